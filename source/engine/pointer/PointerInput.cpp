#include "engine/pointer/PointerInput.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace engine {

void PointerInput::PressMouse(MouseButton button) {
    if (button == MouseButton::Left)
        queue_.push_back({Event::Down, mouse});
    else
        buttons_[static_cast<size_t>(button)] = true;
}
void PointerInput::ReleaseMouse(MouseButton button) {
    if (button == MouseButton::Left)
        queue_.push_back({Event::Up, mouse});
    else
        buttons_[static_cast<size_t>(button)] = false;
}

void PointerInput::NextFrame(float seconds) {
    std::erase_if(fingers_, [](const Finger& finger) { return finger.phase == Finger::Phase::Ended; });
    for (Finger& finger : fingers_) {
        finger.phase = Finger::Phase::Stays;
        finger.movement = Vector2(0);
        finger.seconds += seconds;
    }
    mouseMovement_ = Vector2(0);
    wheel_ = std::exchange(turned_, 0.0f);
    std::erase_if(queue_, [this](const QueuedInput& input) { return Take(input); });
    buttons_[0] = std::ranges::any_of(
        fingers_, [](const Finger& finger) { return finger.isMouse && finger.phase != Finger::Phase::Ended; });
    if (!fingers_.empty()) position_ = fingers_.front().position;
}

bool PointerInput::Take(const QueuedInput& input) {
    const auto found = std::ranges::find(fingers_, input.finger, &Finger::id);
    if (found == fingers_.end()) {
        if (input.finger == mouse && input.event == Event::Move) MoveMouseTo(input.at);
        if (input.event == Event::Down) PutDown(input);
        return true;
    }
    Finger& finger = *found;
    if (finger.phase == Finger::Phase::Began || finger.phase == Finger::Phase::Ended) return false;
    if (input.event == Event::Up) finger.phase = Finger::Phase::Ended;
    if (input.event != Event::Move || input.at == finger.position) return true;
    finger.phase = Finger::Phase::Moved;
    finger.movement += input.at - finger.position;
    finger.position = input.at;
    if (finger.isMouse) MoveMouseTo(input.at);
    return true;
}

void PointerInput::PutDown(const QueuedInput& input) {
    int index = 0;
    while (std::ranges::find(fingers_, index, &Finger::index) != fingers_.end()) ++index;
    const bool isMouse = input.finger == mouse;
    const Vector2& at = isMouse ? mousePosition_ : input.at;
    fingers_.push_back({.id = input.finger, .index = index, .isMouse = isMouse, .start = at, .position = at});
}

void PointerInput::MoveMouseTo(const Vector2& to) {
    mouseMovement_ += to - mousePosition_;
    position_ = mousePosition_ = to;
}

int PointerInput::TouchCount() const {
    return static_cast<int>(std::ranges::count_if(
        fingers_, [](const Finger& finger) { return !finger.isMouse || finger.phase == Finger::Phase::Began; }));
}

}
