#include "engine/interface/widgets/Button.h"

#include "engine/files/Resources.h"
#include "engine/objects/World.h"

namespace engine {

void Button::ShowBusy() {
    if (busy() && !busySign_)
        if (const Shared<SceneObject> dots = Resources::Load<SceneObject>("BusyDots"))
            busySign_ = &World::Copy(*dots, &GetObject());
    if (busySign_) busySign_->SetActive(busy());
}

}
