/*  The gesture recogniser: taps, drags, pinches and twists anywhere on the screen, whatever lies under them. The
    wheel of a mouse pinches, unless it is over a list, which it scrolls; the right button twists.

        Gestures::Current().drag.Add(this, &DragController::OnDrag);      // void (const Gesture& gesture)

    A drag begins beyond a few pixels. When a second finger joins it, it goes on with a touch count of 2 and ends as one
    of 2 when either finger lifts; what the other one does then is a drag of its own.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/objects/Event.h"
#include "engine/values/Maths.h"

#include <vector>

namespace engine {

class SceneObject;
struct Finger;

struct Gesture {
    enum class Kind : uint8_t {
        TouchStart,
        OverElement,
        LongTapStart,
        DragStart,
        Drag,
        PinchIn,
        PinchOut,
        Twist,
        DragEnd,
        SimpleTap,
        ElementTouchUp,
        TouchUp
    };
    Kind kind = Kind::TouchStart;
    int finger = 0;
    int touchCount = 1; /* with those that lift now */
    Vector2 start{0}, position{0};
    Handle<SceneObject> element; /* the part of the interface under the finger */
    float pinch = 0;             /* pixels by which the fingers have moved, never negative */
    float twist = 0;             /* degrees, against the clock */
};

class Gestures : public EnginePart<Gestures> {
public:
    using Notice = Event<const Gesture&>;
    Notice touchStart;
    Notice overElement; /* when it comes down there, and while it moves there */
    Notice longTapStart;
    Notice dragStart, drag, dragEnd;
    Notice pinchIn, pinchOut, twist;
    Notice simpleTap;
    Notice elementTouchUp; /* lifted from a part of the interface */
    Notice touchUp;        /* always the last one of a finger */

    /*  Pixels that a finger may move without dragging.  */
    static int DragThreshold();

    /*  The engine calls this once a frame.  */
    void Advance();

private:
    /*  What a finger can still become.  */
    struct Trace {
        int finger;
        bool hasMoved = false, isAlone = true, isLong = false;
    };

    void Tell(Notice& notice, Gesture::Kind kind, Gesture gesture);
    void Follow(const Finger& finger, Trace& trace, Gesture gesture);
    void Lift(const Finger& finger, const Trace& trace, const Gesture& gesture);
    void CompareTwo(const Finger& first, const Finger& second);
    void UseMouse();
    float TakeWheelStep(float notches);
    void Pinch(Gesture gesture, float change);

    std::vector<Trace> traces_;
    float wheelPinchLeft_ = 0; /* pixels */
    bool isDragging_ = false;
    bool isTurning_ = false; /* by the right button */
};

}
