#include "engine/interface/widgets/Button.h"

#include "engine/files/Resources.h"
#include "engine/interface/widgets/WidgetSurface.h"
#include "engine/objects/World.h"
#include "engine/pointer/PointerSystem.h"

namespace engine {

void Button::OnRefusedTap() {
    const bool isSeen =
        GetObject().Get<WidgetSurface>() || !GetObject().Children().empty(); // else it only catches taps
    const bool isGreyed = !button() && !busy() && Control::CanBeUsed();
    if (!isGreyed || !isSeen) return;
    constexpr float shrinking = -0.08f, seconds = 0.3f;
    refusal_.Finish(); // swings in a row don't add up
    // Whoever else scales it would leave it at the size that it has now.
    if (!Tweens::Moves(&GetObject()))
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
