/*
 * Makes an overhead icon out of a template and a set of overrides, and reads such a set from JSON.
 * Make loads the template, copies it below the manager's object, applies the overrides, names the
 * owner and leaves the icon switched off. If the template or the manager is missing, it logs that
 * and leaves the handle as it was, which is why the other methods test it first.
 */
#include "game/ui/overhead/OverheadIconInstanceHolder.h"

#include "engine/files/Resources.h"
#include "engine/objects/World.h"
#include "game/core/framework/Debug.h"
#include "game/ui/overhead/OverheadUIManager.h"

namespace Quillfen::Liftora {

namespace {
// An empty optional leaves the template's own value. keepToScreen can only be turned on here, and
// additionalOffset counts only along with it.
void Override(OverheadUIIcon& icon, const OverheadIconPrefab& prefab) {
    if (prefab.sortingLayer) icon.sortingLayer.Set(*prefab.sortingLayer);
    if (prefab.scaleDownInDistance) icon.scaleDownInDistance.Set(*prefab.scaleDownInDistance);
    if (prefab.scaleDownInGlobalView) icon.scaleDownInGlobalView.Set(*prefab.scaleDownInGlobalView);
    if (prefab.keepToScreen) {
        icon.keepToScreen.Set(true);
        icon.additionalOffset.Set(prefab.additionalOffset);
    }
    const Shared<SceneObject> arrow =
        prefab.directionArrow.empty() ? nullptr : Resources::Load<SceneObject>(prefab.directionArrow);
    // Without an arrow, distanceToVisible is not passed on either.
    if (!arrow) return;
    icon.directionArrow = &World::Copy(*arrow, &icon.GetObject());
    icon.directionArrow->SetName("DirectionArrow");
    icon.directionArrow->MoveFirst();
    icon.distanceToVisible = prefab.distanceToVisible;
}
}

void OverheadIconHolderBase::Make(const OverheadIconPrefab& prefab, Component* owner) {
    const Shared<SceneObject> source = prefab.prefab.empty() ? nullptr : Resources::Load<SceneObject>(prefab.prefab);
    if (!source || !source->Get<OverheadUIIcon>())
        return Debug::LogError("Overhead Icon Instance Holder prefab is null");
    const OverheadUIManager* const manager = OverheadUIManager::Instance();
    if (!manager)
        return Debug::LogWarning("Overhead UI manager is not present ('{0}' ({1})).", source->Name(), "OverheadUIIcon");

    icon = World::Copy(*source, &manager->GetObject()).Get<OverheadUIIcon>();
    Override(*icon, prefab);
    icon->SetOwner(owner);
    // Comes last, when the overrides and the owner are already in place.
    SetActive(false);
}

void OverheadIconHolderBase::SetActive(bool active) const {
    if (icon) icon->GetObject().SetActive(active);
}

void OverheadIconHolderBase::CleanUp() {
    if (icon) icon->GetObject().Destroy();
    persistent = false;
}

}

void engine::Converter<Quillfen::Liftora::OverheadIconPrefab>::Read(const Json& from,
                                                                    Quillfen::Liftora::OverheadIconPrefab& into,
                                                                    Reading& reading) {
    // A plain string is the template's name by itself. The assignment also puts all other fields
    // back to their defaults, so nothing of an earlier value outlives the reading.
    into = {from.Text()};
    const auto read = [&](const char* name, auto& member) {
        if (from.Has(name)) reading.Read(from[name], member);
    };
    read("prefab", into.prefab);
    read("sortingLayer", into.sortingLayer);
    read("scaleDownInDistance", into.scaleDownInDistance);
    read("scaleDownInGlobalView", into.scaleDownInGlobalView);
    // From here on the keys begin with a capital, unlike the members they fill.
    read("KeepToScreen", into.keepToScreen);
    read("AdditionalOffset", into.additionalOffset);
    read("DirectionArrow", into.directionArrow);
    read("DistanceToVisible", into.distanceToVisible);
}
