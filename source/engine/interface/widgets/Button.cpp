/*
 * Answers taps on a button that cannot be pressed, and shows or hides the sign that stands for its
 * content while it is busy.
 */
#include "engine/interface/widgets/Button.h"

#include "engine/files/Resources.h"
#include "engine/interface/widgets/WidgetSurface.h"
#include "engine/objects/World.h"
#include "engine/pointer/PointerSystem.h"

namespace engine {

void Button::OnRefusedTap() {
    const bool isSeen =
        GetObject().Get<WidgetSurface>() || !GetObject().Children().empty(); // else it only catches taps
    // Asks the base class directly, so a disabled button or one in a refusing group stays still.
    const bool isGreyed = !button() && !busy() && Control::CanBeUsed();
    if (!isGreyed || !isSeen) return;
    Recoil();
    PointerSystem::Current().controlRefused(*this);
}

void Button::ShowBusy() {
    if (busy() && !busySign_)
        if (const Shared<SceneObject> dots = Resources::Load<SceneObject>("BusyDots"))
            busySign_ = &World::Copy(*dots, &GetObject());
    if (busySign_) busySign_->SetActive(busy());
}

}
