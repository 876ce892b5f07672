/*
 * Feeds touches, mouse moves and wheel turns to PointerInput and checks which gestures come out of
 * Gestures, and in which order. The fixture hangs one listener on the notices it lists, and that
 * listener writes each gesture down as a short text. A test queues its input, lets frames pass
 * with After and compares the texts it gets back, while the newest gesture stays at hand for its
 * position, pinch or twist. Input queued between two such calls is judged together, so the order
 * of those calls is part of what is tested.
 */
#include "engine/pointer/Gestures.h"

#include "engine/interface/InterfaceTest.h"
#include "engine/pointer/PointerInput.h"
#include "engine/records/Enumeration.h"

namespace engine {
namespace {

class GesturesTest : public InterfaceTest {
protected:
    GesturesTest() {
        Gestures& gestures = Gestures::Current();
        for (Gestures::Notice* notice :
             {&gestures.touchStart, &gestures.overElement, &gestures.longTapStart, &gestures.dragStart, &gestures.drag,
              &gestures.dragEnd, &gestures.pinchIn, &gestures.pinchOut, &gestures.twist, &gestures.simpleTap,
              &gestures.elementTouchUp, &gestures.touchUp})
            notice->Add(&listener, [this](const Gesture& gesture) {
                // An entry is the kind, the finger, a slash and the count of touches: "Drag0/2" is
                // finger 0 dragging while two are counted.
                heard.push_back(std::string(NameOf(gesture.kind)) + std::to_string(gesture.finger) + "/" +
                                std::to_string(gesture.touchCount));
                last = gesture;
            });
    }
    // The list is emptied as it is handed over, so an expectation sees only what came since the
    // last call. A bare After(1) throws away the notices of a preparing step.
    std::vector<std::string> After(int frames) {
        Frames(frames);
        return std::exchange(heard, {});
    }

    PointerInput& input = PointerInput::Current();
    Object listener;
    std::vector<std::string> heard;
    // Each notice overwrites it, so after several in one batch it holds the last one of the list.
    Gesture last;
};

TEST_F(GesturesTest, OneFinger) {
    // The id 5 is reported as finger 0: gestures number the fingers by place, not by the id passed
    // to Touch.
    input.Touch(5, {100, 100});
    EXPECT_THAT(After(1), ElementsAre("TouchStart0/1"));
    EXPECT_EQ(last.start, last.position);
    // Six pixels are too few for a drag, and the ten frames that follow are too few for a long
    // tap, so the lift still makes a tap.
    input.MoveTouch(5, {106, 100});
    EXPECT_THAT(After(10), IsEmpty());
    input.LiftTouch(5);
    EXPECT_THAT(After(1), ElementsAre("SimpleTap0/1", "TouchUp0/1"));

    input.Touch(5, {100, 100});
    After(1);
    input.LiftTouch(5);
    // The lift is reported before the clock jumps, so the long frame must not be added to the time
    // the finger was down.
    time->Move(1);
    EXPECT_THAT(After(1), ElementsAre("SimpleTap0/1", "TouchUp0/1")) << "the frame was slow, not the finger";

    input.Touch(5, {100, 100});
    After(1);
    // The single entry also shows that a long tap is announced once, however long the finger
    // stays.
    EXPECT_THAT(After(40), ElementsAre("LongTapStart0/1"));
    input.LiftTouch(5);
    EXPECT_THAT(After(1), ElementsAre("TouchUp0/1")) << "too long for a tap";

    Screen::Current().Set({.dotsPerInch = 320}); // twice as many pixels for the same way
    input.Touch(5, {100, 100});
    // At this density 15 pixels are still no drag, and the 17 of the next move are one.
    input.MoveTouch(5, {115, 100});
    EXPECT_THAT(After(2), ElementsAre("TouchStart0/1"));
    input.MoveTouch(5, {117, 100});
    EXPECT_THAT(After(1), ElementsAre("DragStart0/1", "Drag0/1"));
    // The finger returns to within a pixel of its start, but a drag that has begun stays one: the
    // lift gives DragEnd and no tap.
    input.MoveTouch(5, {101, 100});
    input.LiftTouch(5);
    EXPECT_THAT(After(1), ElementsAre("Drag0/1", "DragEnd0/1", "TouchUp0/1"));
    EXPECT_EQ(last.position, Vector2(101, 100));

    input.Touch(5, {100, 100});
    input.MoveTouch(5, {200, 100});
    input.LiftTouch(5);
    EXPECT_THAT(After(2), ElementsAre("TouchStart0/1", "DragStart0/1", "Drag0/1", "DragEnd0/1", "TouchUp0/1"))
        << "a quick finger on a slow machine has not tapped where it was lifted";
}

TEST_F(GesturesTest, ASecondFingerJoinsTheDrag) {
    input.Touch(1, {100, 100});
    input.MoveTouch(1, {120, 100});
    After(2);
    input.Touch(2, {220, 100});
    EXPECT_THAT(After(1), ElementsAre("TouchStart1/2"));
    // The fingers were 100 pixels apart, at 120 and 220, and are now 90 apart: a pinch of 10,
    // positive for coming closer.
    input.MoveTouch(1, {130, 100});
    EXPECT_THAT(After(1), ElementsAre("Drag0/2", "PinchIn0/2"));
    EXPECT_EQ(last.pinch, 10);
    // Seen from finger 0 at (130, 100), the other goes from 90 pixels to the right to 90 pixels
    // above. The distance stays, so there is a twist of 90 degrees and no pinch.
    input.MoveTouch(2, {130, 190});
    EXPECT_THAT(After(1), ElementsAre("Twist0/2"));
    EXPECT_NEAR(last.twist, 90, 0.001f);
    // This ends the drag of both. The finger that stays begins a new one, for which a single
    // pixel, 130 to 131, is enough.
    input.LiftTouch(2);
    EXPECT_THAT(After(1), ElementsAre("DragEnd1/2", "TouchUp1/2"));
    input.MoveTouch(1, {131, 100});
    EXPECT_THAT(After(1), ElementsAre("DragStart0/1", "Drag0/1"));
    input.LiftTouch(1);
    EXPECT_THAT(After(1), ElementsAre("DragEnd0/1", "TouchUp0/1"));
}

TEST_F(GesturesTest, TheMouseHasAWheelAndARightButton) {
    input.MoveMouse({50, 50});
    // A wheel turn is told as a pinch of two touches at the place of the mouse, although no finger
    // is down.
    input.TurnWheel(-1);
    EXPECT_THAT(After(1), ElementsAre("PinchIn0/2"));
    EXPECT_GT(last.pinch, 0);
    EXPECT_EQ(last.position, Vector2(50, 50));
    EXPECT_THAT(After(30), Not(IsEmpty())); // a notch glides out
    input.PressMouse(MouseButton::Right);
    input.MoveMouse({40, 50});
    EXPECT_THAT(After(2), ElementsAre("Twist0/2"));
    EXPECT_LT(last.twist, 0);
    input.ReleaseMouse(MouseButton::Right);
    input.MoveMouse({80, 50});
    EXPECT_THAT(After(1), IsEmpty());
}

TEST_F(GesturesTest, InASlowFrameAMovementCountsOnlyForWhatWasDownMeanwhile) {
    input.MoveMouse({300, 50});
    input.PressMouse(MouseButton::Right);
    EXPECT_THAT(After(2), IsEmpty());
    // Only the 10 pixels up to the release count, which make a twist of 3. The 190 after it must
    // add nothing, though all three calls fall between the same two frames.
    input.MoveMouse({310, 50});
    input.ReleaseMouse(MouseButton::Right);
    input.MoveMouse({500, 50});
    EXPECT_THAT(After(2), ElementsAre("Twist0/2"));
    EXPECT_NEAR(last.twist, 3, 0.001f);

    input.Touch(1, {100, 100});
    After(1);
    // The first finger moved before the second came down, so its drag is told before TouchStart1,
    // but already with a count of two.
    input.MoveTouch(1, {150, 100});
    input.Touch(2, {200, 100});
    EXPECT_THAT(After(2), ElementsAre("DragStart0/2", "Drag0/2", "TouchStart1/2"));
    // With the lift queued before the move, the shared drag ends first and the remaining finger
    // then starts its own.
    input.LiftTouch(2);
    input.MoveTouch(1, {100, 100});
    EXPECT_THAT(After(2), ElementsAre("DragEnd1/2", "TouchUp1/2", "DragStart0/1", "Drag0/1"));
}

TEST_F(GesturesTest, TellWhichElementIsUnderTheFinger) {
    canvas.Get<Canvas>()->canvas.Set(std::nullopt); // it is that of the screen
    const SceneObject& card = Show(R"({"at": "BL", "width": 100, "height": 100, "touch": true})");
    Frames(1);
    // The card fills the bottom left 100 by 100, so this is its middle.
    input.Touch(1, {50, 50});
    EXPECT_THAT(After(1), ElementsAre("TouchStart0/1", "OverElement0/1"));
    EXPECT_EQ(last.element, &card);
    input.LiftTouch(1);
    EXPECT_THAT(After(1), ElementsAre("SimpleTap0/1", "ElementTouchUp0/1", "TouchUp0/1"));
}

}
}
