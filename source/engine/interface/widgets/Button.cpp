#include "engine/interface/widgets/Button.h"

#include "engine/files/Resources.h"
#include "engine/objects/World.h"
#include "engine/pointer/PointerSystem.h"

namespace engine {

void Button::OnRefusedTap() {
    const bool isGreyed = !button() && !busy() && Control::CanBeUsed();
    if (!isGreyed) return;
    constexpr float shrinking = -0.08f, seconds = 0.3f;
    refusal_.Finish(); // swings in a row don't add up
    refusal_ = PunchScale(GetObject(), Vector3(shrinking), seconds, /*swings=*/2).InRealTime();
    PointerSystem::Current().controlRefused(*this);
}

void Button::ShowBusy() {
    if (busy() && !busySign_)
        if (const Shared<SceneObject> dots = Resources::Load<SceneObject>("BusyDots"))
            busySign_ = &World::Copy(*dots, &GetObject());
    if (busySign_) busySign_->SetActive(busy());
}

}
