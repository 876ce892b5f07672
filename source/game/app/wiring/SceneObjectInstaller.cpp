/*
 * Copies templates into the present scene as a JSON record lists them. GameContextInstallersHolder
 * reads one record per add-on and calls Install() at once, so the parents must be in the world by
 * then.
 */
#include "game/app/wiring/SceneObjectInstaller.h"

#include "engine/files/Resources.h"
#include "engine/objects/World.h"
#include "engine/records/RecordType.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

void SceneObjectInstaller::ObjectPlacement::Describe(RecordType& record) {
    record.Field("Path", &ObjectPlacement::path);
    record.Field("GameObject", &ObjectPlacement::gameObject);
}

void SceneObjectInstaller::Describe(RecordType& record) { record.Field("objects", &SceneObjectInstaller::objects); }

void SceneObjectInstaller::Install() const {
    for (const ObjectPlacement& placement : objects) {
        const auto parent = World::Find(placement.path);
        const Shared<SceneObject> source = Resources::Load<SceneObject>(placement.gameObject);
        // A template named "HudPiggyBank" appears as "HudPiggyBank [Module-installed]", so code
        // that looks for the copy by name needs the suffix.
        if (parent && source)
            World::Copy(*source, parent).SetName(source->Name() + " [Module-installed]");
        else
            Debug::LogError("[Addons] {0} cannot be placed below {1}: one of the two is not there",
                            placement.gameObject, placement.path);
    }
}

}
