/*
 * Turns the fingers and the mouse of each frame into gestures and tells them to listeners. Each
 * finger has a trace from its first frame to its last, which remembers whether it was alone, has
 * moved or was held long; Follow updates it and Lift judges it by that. Two fingers pinch and
 * twist by comparing their line with that of the frame before. The wheel and the right mouse
 * button give the same pinch and twist notices. Advance has to run once a frame, as movements and
 * times are counted by the frame.
 */
#include "engine/pointer/Gestures.h"

#include "engine/Log.h"
#include "engine/interface/Screen.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/objects/SceneObject.h"
#include "engine/pointer/Picking.h"
#include "engine/pointer/PointerInput.h"
#include "engine/pointer/PointerSystem.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

namespace {
constexpr float threshold = 8, usualDots = 160; /* pixels, at so many dots an inch */
constexpr float tapTime = 0.3f, longTapTime = 0.5f;
constexpr float pinchOfNotch = 60;   /* pixels */
constexpr float wheelEaseRate = 16;  /* per second */
constexpr float twistOfPixel = 0.3f; /* degrees */

/*  Hands the wheel to the innermost list under the mouse that can follow it. True over
    any list, even one that cannot.  */
bool ScrollListAt(const Vector2& pixel, float notches) {
    const std::vector<PointerHit> hits = Picking::Elements(pixel);
    bool isOverList = false;
    for (const SceneObject* object = hits.empty() ? nullptr : hits[0].object.Get(); object; object = object->Parent()) {
        Scroll* const list = object->Get<Scroll>();
        // While the pointer system is disabled the list stays still, but the wheel still counts as
        // used and does not zoom.
        if (list && PointerSystem::Current().IsEnabled() && list->TurnWheel(notches)) return true;
        isOverList |= list != nullptr;
    }
    return isOverList;
}
}

int Gestures::DragThreshold() {
    const float dots = Screen::Current().Facts().dotsPerInch;
    // The same way on the glass for every screen: 320 dots an inch give 16 pixels. Where the
    // density is not known, it stays at 8.
    return static_cast<int>(std::lround(threshold * (dots > 0 ? dots / usualDots : 1)));
}

void Gestures::Tell(Notice& notice, Gesture::Kind kind, Gesture gesture) {
    gesture.kind = kind;
    Guard("[Gestures] a listener", [&] { notice(gesture); });
}

void Gestures::Advance() {
    const std::vector<Finger>& fingers = PointerInput::Current().Fingers();
    for (const Finger& finger : fingers) {
        if (finger.phase == Finger::Phase::Began) traces_.push_back({finger.index});
        const auto trace = std::ranges::find(traces_, finger.index, &Trace::finger);
        // Stays false once a second finger was down, even after that one is lifted, so the rest of
        // a pinch makes no tap.
        trace->isAlone &= fingers.size() == 1;

        Gesture gesture{.finger = finger.index, .touchCount = static_cast<int>(fingers.size())};
        gesture.start = finger.start;
        gesture.position = finger.position;
        if (finger.phase != Finger::Phase::Stays) {
            const std::vector<PointerHit> elements = Picking::Elements(finger.position);
            if (!elements.empty()) gesture.element = elements.front().object;
        }
        if (finger.phase == Finger::Phase::Began) Tell(touchStart, Gesture::Kind::TouchStart, gesture);
        Follow(finger, *trace, gesture);
        if (finger.phase == Finger::Phase::Ended) {
            Lift(finger, *trace, gesture);
            traces_.erase(trace);
        }
    }
    if (fingers.size() > 1) CompareTwo(fingers[0], fingers[1]);
    UseMouse();
}

/*  In a slow frame a finger may have gone a long way before it was lifted.  */
void Gestures::Follow(const Finger& finger, Trace& trace, Gesture gesture) {
    const bool isDown = finger.phase != Finger::Phase::Ended, moves = finger.movement != Vector2(0);
    // Stays true when the finger comes back to its start. It is also checked in the last frame, so
    // a quick swipe is a drag and not a tap.
    trace.hasMoved |= glm::distance(finger.start, finger.position) > static_cast<float>(DragThreshold());
    const bool isLong = isDown && finger.seconds >= longTapTime && trace.isAlone && !trace.hasMoved;
    // The exchange comes last, so that the mark is set only when the long tap is due, and it is
    // told once for each touch.
    if (isLong && !std::exchange(trace.isLong, true)) Tell(longTapStart, Gesture::Kind::LongTapStart, gesture);
    if (!moves && finger.phase != Finger::Phase::Began) return;
    if (gesture.element) Tell(overElement, Gesture::Kind::OverElement, gesture);

    // Only the finger with the oldest trace drags; when it is lifted, the next one takes its
    // place.
    const bool leads = &trace == traces_.data();
    if (!leads || !trace.hasMoved || !moves) return;
    if (!std::exchange(isDragging_, true)) Tell(dragStart, Gesture::Kind::DragStart, gesture);
    Tell(drag, Gesture::Kind::Drag, gesture);
}

void Gestures::Lift(const Finger& finger, const Trace& trace, const Gesture& gesture) {
    // When in this frame it was lifted is not known, so a slow one makes no tap too long.
    const float seconds = finger.seconds - Clock::Current().UnscaledFrameTime();
    if (std::exchange(isDragging_, false))
        Tell(dragEnd, Gesture::Kind::DragEnd, gesture);
    else if (trace.isAlone && !trace.hasMoved && seconds < tapTime)
        Tell(simpleTap, Gesture::Kind::SimpleTap, gesture);
    if (gesture.element) Tell(elementTouchUp, Gesture::Kind::ElementTouchUp, gesture);
    Tell(touchUp, Gesture::Kind::TouchUp, gesture);
}

// --------------------------------------------------------------------------------------------------- pinches and turns

void Gestures::CompareTwo(const Finger& first, const Finger& second) {
    if (first.phase == Finger::Phase::Began || second.phase == Finger::Phase::Began) return; // one moved before that
    // Takes each finger's movement back. If the second moves 10 to the right and ends 110 from a
    // resting first, the line was 100 long, which makes a pinch of 10 outwards.
    const Vector2 now = second.position - first.position, before = now - second.movement + first.movement;
    if (now == before) return;
    Gesture gesture{.touchCount = 2};
    gesture.start = first.start;
    gesture.position = first.position;
    Pinch(gesture, glm::length(now) - glm::length(before));
    // The signed angle between the two lines, from their cross and dot products; unlike a
    // difference of two angles it does not jump at the half turn. From (1, 0) to (0, 1) it is 90.
    gesture.twist = std::atan2(before.x * now.y - before.y * now.x, glm::dot(before, now)) / degree;
    if (gesture.twist != 0) Tell(twist, Gesture::Kind::Twist, gesture);
}

void Gestures::Pinch(Gesture gesture, float change) {
    gesture.pinch = std::abs(change);
    if (change < 0) Tell(pinchIn, Gesture::Kind::PinchIn, gesture);
    if (change > 0) Tell(pinchOut, Gesture::Kind::PinchOut, gesture);
}

/*  A wheel turns in notches. Its pinch is spread over the next frames, so that a zoom glides.  */
float Gestures::TakeWheelStep(float notches) {
    wheelPinchLeft_ += notches * pinchOfNotch;
    // Depends on the time and not on the number of frames. At 60 frames a second the share is
    // about 0.23, so one notch gives 14 pixels first and leaves 46.
    const float share = 1 - std::exp(-wheelEaseRate * Clock::Current().UnscaledFrameTime());
    // The last bit goes at once, so the rest reaches zero and the pinches stop.
    const float step = std::abs(wheelPinchLeft_) < 1 ? wheelPinchLeft_ : wheelPinchLeft_ * share;
    wheelPinchLeft_ -= step;
    return step;
}

void Gestures::UseMouse() {
    const PointerInput& input = PointerInput::Current();
    Gesture gesture{.touchCount = 2};
    gesture.start = gesture.position = input.Position();
    const bool isForList = input.Wheel() != 0 && ScrollListAt(input.WheelPosition(), input.Wheel());
    // Runs without a turn of the wheel too, since an earlier one may still be gliding.
    Pinch(gesture, TakeWheelStep(isForList ? 0 : input.Wheel()));
    if (!std::exchange(isTurning_, input.IsHeld(MouseButton::Right))) return; // it moved before it was pressed
    gesture.twist = input.MouseMovement().x * twistOfPixel;
    if (gesture.twist != 0) Tell(twist, Gesture::Kind::Twist, gesture);
}

}
