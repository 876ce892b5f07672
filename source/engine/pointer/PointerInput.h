/*  What fingers and the mouse do. Whoever owns the window, or a test, says it as it happens; the
    game reads the state of the frame:

        input.Touch(0, {100, 80});  input.MoveTouch(0, {140, 80});  input.LiftTouch(0);
        …
        if (PointerInput::Current().WentDown()) …

    Every press and every release is seen in a frame of its own, however quickly they follow each other, and what moves
    after it is seen in the next one. Pixels count from the lower left corner. The mouse is a finger while its left
    button is down.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/values/Maths.h"

#include <array>
#include <cstdint>
#include <vector>

namespace engine {

enum class MouseButton : uint8_t { Left, Right, Middle };

struct Finger {
    enum class Phase : uint8_t { Began, Stays, Moved, Ended };
    int64_t id = 0; /* as the device calls it */
    int index = 0;  /* 0 for the first one */
    bool isMouse = false;
    Phase phase = Phase::Began;
    Vector2 start{0}, position{0};
    Vector2 movement{0}; /* in this frame */
    float seconds = 0;   /* since it came down */
    double toldAt = 0;   /* by the clock's SeenTime: when the press was told, though it may have waited for its frame */
};

class PointerInput : public EnginePart<PointerInput> {
public:
    // What happens.
    void Touch(int64_t finger, const Vector2& at) { Tell({Event::Down, finger, at}); }
    void MoveTouch(int64_t finger, const Vector2& to) { Tell({Event::Move, finger, to}); }
    void LiftTouch(int64_t finger) { Tell({Event::Up, finger}); }
    void MoveMouse(const Vector2& to) { Tell({Event::Move, mouse, to}); }
    void PressMouse(MouseButton button = MouseButton::Left) { Tell({Event::Down, mouse, {}, button}); }
    void ReleaseMouse(MouseButton button = MouseButton::Left) { Tell({Event::Up, mouse, {}, button}); }
    void TurnWheel(float notches) { Tell({.event = Event::Turn, .finger = mouse, .notches = notches}); }

    // The frame.
    void NextFrame(float seconds);
    const std::vector<Finger>& Fingers() const { return fingers_; }
    /*  A mouse counts in the frame of its press only.  */
    int TouchCount() const;
    /*  The left button or the first finger.  */
    bool WentDown() const { return !fingers_.empty() && fingers_.front().phase == Finger::Phase::Began; }
    bool WentUp() const { return !fingers_.empty() && fingers_.front().phase == Finger::Phase::Ended; }
    bool IsDown() const { return !fingers_.empty() && !WentUp(); }
    /*  Where the first finger is, or the mouse, also while no button is down.  */
    const Vector2& Position() const { return position_; }
    bool IsHeld(MouseButton button) const { return buttons_[static_cast<size_t>(button)]; }
    const Vector2& MouseMovement() const { return mouseMovement_; }
    float Wheel() const { return wheel_; }
    /*  Where the mouse was when its wheel turned last.  */
    const Vector2& WheelPosition() const { return wheelPosition_; }

private:
    static constexpr int64_t mouse = -1;
    enum class Event : uint8_t { Down, Move, Up, Turn };
    struct QueuedInput {
        Event event;
        int64_t finger;
        Vector2 at{0};
        MouseButton button = MouseButton::Left;
        float notches = 0;
        double toldAt = 0;
    };
    void Tell(QueuedInput input);
    /*  False when it has to wait for the next frame.  */
    bool Take(const QueuedInput& input);
    void Move(const QueuedInput& input);
    void PutDown(const QueuedInput& input);

    double time_ = 0; /* the clock's SeenTime */
    std::vector<QueuedInput> queue_;
    std::vector<Finger> fingers_;
    std::array<bool, 3> buttons_{};
    Vector2 position_{0}, mousePosition_{0}, mouseMovement_{0}, wheelPosition_{0};
    float wheel_ = 0;
    bool hasPresses_ = false; /* a button was pressed or released in this frame */
};

}
