#include "engine/interface/widgets/Button.h"

namespace engine {

void Button::FingerDown() {
    if (isHeld_ || !CanBeUsed()) return;
    isHeld_ = true;
    LookChanged();
    holding_ = CallAfter(this, holdTime, [this] { hold(); }).InRealTime();
    down();
}

void Button::FingerUp() {
    if (!std::exchange(isHeld_, false)) return;
    LookChanged();
    holding_.Stop();
    up();
}

void Button::Tap() {
    if (CanBeUsed()) press();
}

}
