/*
 * Turns what the window tells into one consistent state per frame. Input is only queued with its
 * time; NextFrame ages the fingers, clears what belongs to a single frame and then takes from the
 * queue, in order, as much as the frame can show. Take decides what has to wait, while Move and
 * PutDown change the fingers.
 */
#include "engine/pointer/PointerInput.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace engine {

void PointerInput::Tell(QueuedInput input) {
    input.toldAt = time_;
    queue_.push_back(input);
}

void PointerInput::NextFrame(float seconds) {
    time_ += seconds;
    std::erase_if(fingers_, [](const Finger& finger) { return finger.phase == Finger::Phase::Ended; });
    for (Finger& finger : fingers_) {
        finger.phase = Finger::Phase::Stays;
        finger.movement = Vector2(0);
        finger.seconds += seconds;
    }
    mouseMovement_ = Vector2(0);
    wheel_ = 0;
    hasPresses_ = false;
    // The first input that has to wait holds back all behind it, so the order is kept. A touch and
    // its lift told together take two frames: the lift is refused while the finger is in Began and
    // ends it in the next frame.
    const auto later = std::ranges::find_if_not(queue_, [this](const QueuedInput& input) { return Take(input); });
    queue_.erase(queue_.begin(), later);
    buttons_[0] = std::ranges::any_of(
        fingers_, [](const Finger& finger) { return finger.isMouse && finger.phase != Finger::Phase::Ended; });
    if (!fingers_.empty()) position_ = fingers_.front().position;
}

bool PointerInput::Take(const QueuedInput& input) {
    if (input.event == Event::Turn) {
        wheel_ += input.notches;
        wheelPosition_ = mousePosition_;
        return true;
    }
    if (input.event == Event::Move) {
        // As no move is taken after a press or release in the same frame, Move cannot overwrite
        // Began or Ended with Moved.
        if (!hasPresses_) Move(input);
        return !hasPresses_;
    }
    const bool isDown = input.event == Event::Down;
    const auto finger = std::ranges::find(fingers_, input.finger, &Finger::id);
    if (input.button != MouseButton::Left) {
        buttons_[static_cast<size_t>(input.button)] = isDown;
    } else if (finger == fingers_.end()) {
        if (isDown) PutDown(input);
    } else {
        // The same finger waits for the next frame; different ones may come down in one.
        if (finger->phase == Finger::Phase::Began || finger->phase == Finger::Phase::Ended) return false;
        if (!isDown) finger->phase = Finger::Phase::Ended;
    }
    hasPresses_ = true;
    return true;
}

void PointerInput::Move(const QueuedInput& input) {
    if (input.finger == mouse) {
        mouseMovement_ += input.at - mousePosition_;
        position_ = mousePosition_ = input.at;
    }
    const auto finger = std::ranges::find(fingers_, input.finger, &Finger::id);
    if (finger == fingers_.end() || input.at == finger->position) return;
    finger->phase = Finger::Phase::Moved;
    finger->movement += input.at - finger->position;
    finger->position = input.at;
}

void PointerInput::PutDown(const QueuedInput& input) {
    // The lowest free index. A finger that has just ended still holds its own: with 0 ended and 1
    // down, a new one gets 2 in this frame, but 0 in the next.
    int index = 0;
    while (std::ranges::find(fingers_, index, &Finger::index) != fingers_.end()) ++index;
    const bool isMouse = input.finger == mouse;
    const Vector2& at = isMouse ? mousePosition_ : input.at;
    fingers_.push_back(
        {.id = input.finger, .index = index, .isMouse = isMouse, .start = at, .position = at, .toldAt = input.toldAt});
}

int PointerInput::TouchCount() const {
    return static_cast<int>(std::ranges::count_if(
        fingers_, [](const Finger& finger) { return !finger.isMouse || finger.phase == Finger::Phase::Began; }));
}

}
