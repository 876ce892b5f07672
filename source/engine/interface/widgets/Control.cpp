/*
 * Turns what a finger does into press, down, up and hold, and moves the depth at which the control
 * is drawn. FingerDown starts the sinking and the timer for "hold"; FingerUp ends both, and does
 * nothing if no finger was down. Tap asks CanBeUsed before it goes on to Press, which code can
 * also call directly.
 */
#include "engine/interface/widgets/Control.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/InterfaceLook.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Group.h"
#include "engine/pointer/PointerSystem.h"

namespace engine {

bool Control::CanBeUsed() const { return IsEnabled() && Group::IsInteractive(GetObject()); }

Vector2 Control::PointUnder(const Vector2& pixel) const {
    const Canvas* const canvas = Canvas::Of(GetObject());
    const auto point = GetObject().GetRectangle()->PointUnder(pixel, canvas ? canvas->SeenBy() : nullptr);
    return point.value_or(Vector2(0));
}

void Control::OnDisabled() {
    // A control disabled under a finger would otherwise remain held, and its "down" would have no
    // "up".
    FingerUp();
    SetPointedAt(false);
}

void Control::SetPointedAt(bool isPointedAt) {
    if (std::exchange(isPointedAt_, isPointedAt) != isPointedAt) LookChanged();
}

void Control::Press() {
    OnPress();
    press();
}

void Control::Tap() {
    if (!CanBeUsed()) return OnRefusedTap();
    PointerSystem::Current().controlPressed(*this);
    Press();
}

void Control::FingerDown() {
    if (isHeld_ || !CanBeUsed()) return;
    isHeld_ = true;
    Sink(1, "press");
    holding_ = CallAfter(this, holdTime, [this] { hold(); }).InRealTime();
    down();
}

void Control::Sink(float depth, std::string_view motion) {
    InterfaceLook* const look = InterfaceLook::Current();
    if (!look) return;
    const MotionStyle& style = look->Motion(motion);
    const auto show = [this](float now) {
        depth_ = now;
        LookChanged();
    };
    // The new motion starts from the depth the stopped one had reached, so a quick tap shows no
    // jump.
    sinking_.Stop();
    sinking_ = Follow<float>(this, depth_, depth, style.time, show).With(style.ease.ease).InRealTime();
}

void Control::Recoil() {
    depth_ = 1;
    Sink(0, "release");
}

void Control::FingerUp() {
    if (!std::exchange(isHeld_, false)) return;
    Sink(0, "release");
    holding_.Stop();
    up();
}

}
