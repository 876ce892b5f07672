#include "engine/pointer/PointerInput.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace engine {

void PointerInput::PressMouse(MouseButton button) {
    if (button == MouseButton::Left)
        said_.push_back({Event::Down, mouse});
    else
        buttons_[static_cast<size_t>(button)] = true;
}
void PointerInput::ReleaseMouse(MouseButton button) {
    if (button == MouseButton::Left)
        said_.push_back({Event::Up, mouse});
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
    std::erase_if(said_, [this](const Said& said) { return Take(said); });
    buttons_[0] = std::ranges::any_of(
        fingers_, [](const Finger& finger) { return finger.isMouse && finger.phase != Finger::Phase::Ended; });
    if (!fingers_.empty()) position_ = fingers_.front().position;
}

bool PointerInput::Take(const Said& said) {
    const auto found = std::ranges::find(fingers_, said.finger, &Finger::id);
    if (found == fingers_.end()) {
        if (said.finger == mouse && said.event == Event::Move) MoveMouseTo(said.at);
        if (said.event == Event::Down) PutDown(said);
        return true;
    }
    Finger& finger = *found;
    if (finger.phase == Finger::Phase::Began || finger.phase == Finger::Phase::Ended) return false;
    if (said.event == Event::Up) finger.phase = Finger::Phase::Ended;
    if (said.event != Event::Move || said.at == finger.position) return true;
    finger.phase = Finger::Phase::Moved;
    finger.movement += said.at - finger.position;
    finger.position = said.at;
    if (finger.isMouse) MoveMouseTo(said.at);
    return true;
}

void PointerInput::PutDown(const Said& said) {
    int index = 0;
    while (std::ranges::find(fingers_, index, &Finger::index) != fingers_.end()) ++index;
    const bool isMouse = said.finger == mouse;
    const Vector2& at = isMouse ? mousePosition_ : said.at;
    fingers_.push_back({.id = said.finger, .index = index, .isMouse = isMouse, .start = at, .position = at});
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
