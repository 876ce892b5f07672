/*
 * Plays the gym's camera with synthetic fingers, a mouse and scripted moves in a running game, and
 * checks where the view looks, how far it is zoomed and how it is turned. The fixture enters the
 * gym before each test, so a test body may use the rig from its first line. Results are measured
 * in two ways: by the distance of the looked-at point from a remembered one, and by the pixel on
 * which a point of the world appears. Input and animations take effect only while frames pass, so
 * a check has to follow a wait that is long enough, or deliberately too short, for the motion it
 * is about.
 */
#include "engine/drawing/Camera.h"
#include "engine/pointer/Collider.h"
#include "engine/pointer/PointerInput.h"
#include "engine/pointer/PointerSystem.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/camera/DragController.h"
#include "game/gym/camera/GlobalViewData.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/input/PointerEventsRouter.h"
#include "game/ui/input/TapBlocker.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"
#include "play/Club.h"
#include "play/Pieces.h"
#include "play/Playthrough.h"

#include <gmock/gmock.h>

using namespace testing;

namespace Quillfen::Liftora {

class CameraRigTest : public Test {
protected:
    void SetUp() override { play.Enter(); }

    static CameraController& Rig() { return *CameraController::Instance(); }
    // Gives pixels, the same units as At, so that a point of the world and a place on the screen
    // can be compared by distance.
    static Vector2 PixelOf(const Vector3& point) { return Vector2(Camera::Main()->ToScreen(point)); }
    // Distance in world units between the looked-at point and the given one. Tests that compare it
    // with exactly 0 demand that the view has not moved at all.
    static float Off(const Vector3& point) { return glm::distance(Rig().LookAtPoint(), point); }
    // Takes shares of the screen, so that At(0.5, 0.5) is its middle at whatever resolution the
    // tests run.
    static Vector2 At(float x, float y) { return Screen::Current().Size() * Vector2(x, y); }
    bool IsMapShown() { return play.Gym().Get<GlobalViewData>().IsGlobalViewEnabled(); }

    /*  A ball that hangs before everything else in the middle of the screen, and counts its clicks.  */
    SceneObject& HangBall() {
        SceneObject& ball = World::CreateIn(*Rig().GetObject().GetScene(), "Ball");
        ball.transform.SetPosition(Camera::Main()->RayThrough(At(0.5f, 0.5f)).At(6));
        ball.Add<Collider>().body.Set({.kind = ColliderShape::Kind::Ball, .size = Vector3(1.2f)});
        // As a child of the rig's object the ball goes along with it, so that a pan does not leave
        // it behind.
        ball.SetParent(&Rig().GetObject());
        auto& router = ball.Add<PointerEventsRouter>();
        router.onPointerClick.Add(&router, [this](PointerData&) { ++clicks; });
        // Counted apart from the ball's own clicks: one plain tap on the ball raises both
        // counters, and a blocked one must leave this counter alone.
        play.App().Get<Signals::UserTappedOnScreen>().AddListener(&router, [this](const Gesture&) { ++freeTaps; });
        return ball;
    }

    // Declared before the playthrough and therefore destroyed after it, so the callbacks that
    // write to the counters cannot outlive them.
    int clicks = 0, freeTaps = 0;
    Playthrough play;
};

TEST_F(CameraRigTest, TheGroundStaysUnderTheFingerFromEveryDistanceAndSide) {
    play.Picture("first-view");
    const Vector3 home = Rig().LookAtPoint();
    // Differing zooms and yaws, because a pan that ignored either of them could still look right
    // in a single pose.
    for (const auto [zoom, yaw] : {std::pair{1.0f, 45.0f}, {0.6f, 160.0f}, {0.1f, -70.0f}}) {
        Rig().Animate({.position = home, .rotation = yaw, .zoom = zoom});
        // Lets the animation end first; otherwise the ground under the finger would be measured in
        // a view that still moves.
        play.Wait(1.1);
        const Vector2 from = At(0.45f, 0.45f), step{7, 4};
        const Vector3 held = *Rig().GroundAt(from);
        PointerInput::Current().Touch(0, from);
        play.Frames(1);
        // The touch took the first frame, so the first move is already 14 by 8 pixels, and at
        // frame 24 the finger is 168 by 96 pixels from its start.
        for (int frame = 2; frame < 25; ++frame) {
            const Vector2 finger = from + step * static_cast<float>(frame);
            PointerInput::Current().MoveTouch(0, finger);
            play.Frames(1);
            ASSERT_LT(glm::distance(PixelOf(held), finger), 2) << zoom << ", frame " << frame;
        }
        const Vector3 left = Rig().LookAtPoint();
        PointerInput::Current().LiftTouch(0);
        play.Wait(0.5);
        // Exactly 0: half a second after the finger has gone, the view has not glided on from
        // where the pan left it.
        EXPECT_EQ(Off(left), 0);
    }
}

TEST_F(CameraRigTest, NeitherAPanNorAPinchTaps) {
    SceneObject& ball = HangBall();
    play.Drag(At(0.5f, 0.5f), At(0.53f, 0.5f));
    play.Pinch(1.2f);
    EXPECT_EQ(clicks + freeTaps, 0);

    play.Tap(At(0.5f, 0.5f));
    EXPECT_THAT(std::pair(clicks, freeTaps), Pair(1, 1));
    // Each way of blocking is tried by itself: the first is taken back before the TapBlocker is
    // added. Both taps must leave freeTaps at the 1 of the plain tap.
    World::FindFirst<DragController>()->BlockAllTaps();
    play.Tap(At(0.5f, 0.5f));
    World::FindFirst<DragController>()->AllowAllTaps();
    ball.Add<TapBlocker>();
    play.Tap(At(0.5f, 0.5f));
    EXPECT_EQ(freeTaps, 1);
}

TEST_F(CameraRigTest, TwoFingersZoomAndTurnAndFarOutIsTheMap) {
    const Vector3 home = Rig().LookAtPoint();
    const float zoom = Rig().CurrentZoomValue(), yaw = Rig().RotationAngle();
    // A point to the right of the middle betrays the sense of the turn: it must sink below 0.54 of
    // the height, while a turn the other way would raise it.
    const Vector3 atRight = *Rig().GroundAt(At(0.6f, 0.5f));
    play.Pinch(1.3f, 30);
    EXPECT_GT(Rig().CurrentZoomValue(), zoom);
    EXPECT_NEAR(AngleDifference(yaw, Rig().RotationAngle()), 30, 1);
    EXPECT_GT(PixelOf(atRight).y, At(0, 0.54f).y); // the gym turns the way the fingers do
    EXPECT_EQ(Off(home), 0);

    // Bounded, so that a zoom that never comes down to 0 fails the check below instead of looping
    // for ever.
    for (int pinch = 0; pinch < 12 && Rig().CurrentZoomValue() > 0; ++pinch) play.Pinch(0.3f, 0, 0.2);
    EXPECT_TRUE(IsMapShown());
    play.Picture("map");
    // Only the zoom is given. Zooming in again must be enough to leave the map.
    Rig().Animate({.zoom = 0.6f});
    play.Wait(0.6);
    EXPECT_FALSE(IsMapShown());
}

TEST_F(CameraRigTest, AFingerThatStaysAfterAPinchPansOnWithoutAJump) {
    PointerInput& input = PointerInput::Current();
    play.PutFinger(At(0.4f, 0.5f));
    play.MoveFinger(At(0.45f, 0.5f));
    // A second finger beside the one that play moves. It gets its own number, so that it can be
    // lifted while the first stays down.
    input.Touch(7, At(0.6f, 0.5f));
    play.MoveFinger(At(0.3f, 0.4f));
    input.LiftTouch(7);
    // The rig has to notice that the second finger is gone before the ground is measured, or the
    // point would still belong to the pinch.
    play.Frames(2);
    const Vector3 held = *Rig().GroundAt(At(0.3f, 0.4f));
    play.MoveFinger(At(0.35f, 0.4f), 1);
    EXPECT_LT(glm::distance(PixelOf(held), At(0.35f, 0.4f)), 4);
}

TEST_F(CameraRigTest, TheMousePansItsWheelGlidesAndItsRightButtonTurns) {
    PointerInput& input = PointerInput::Current();
    // A frame passes after each event, so that the rig sees the arrival, the press, the move and
    // the release one after another.
    const auto dragMouse = [&](MouseButton button) {
        input.MoveMouse(At(0.5f, 0.5f));
        play.Frames(1);
        input.PressMouse(button);
        play.Frames(1);
        input.MoveMouse(At(0.6f, 0.5f));
        play.Frames(1);
        input.ReleaseMouse(button);
        play.Frames(1);
    };
    const Vector3 held = Rig().LookAtPoint();
    const float zoom = Rig().CurrentZoomValue(), yaw = Rig().RotationAngle();
    dragMouse(MouseButton::Left);
    EXPECT_LT(glm::distance(PixelOf(held), At(0.6f, 0.5f)), 2);
    dragMouse(MouseButton::Right);
    const float turned = AngleDifference(yaw, Rig().RotationAngle());
    EXPECT_GT(turned, 20);
    Rig().Settings().rotationSpeed = 2;
    dragMouse(MouseButton::Right);
    // The first drag turned by some angle and the second, at speed 2, by twice that, so both
    // together make three times the first.
    EXPECT_NEAR(AngleDifference(yaw, Rig().RotationAngle()), 3 * turned, 1);

    input.TurnWheel(-1);
    play.Frames(1);
    const float firstStep = zoom - Rig().CurrentZoomValue();
    play.Wait(0.5);
    // The first frame may cover less than 0.3 of the whole way, but more than nothing: the wheel
    // starts a glide and does not set the zoom at once.
    EXPECT_THAT(firstStep / (zoom - Rig().CurrentZoomValue()), AllOf(Gt(0), Lt(0.3f)));
    EXPECT_TRUE(PointerSystem::Current().IsEnabled());
}

TEST_F(CameraRigTest, AtTheEdgeOfTheEstateItStopsAndComesBackAtOnce) {
    const CameraSettings& settings = Rig().Settings();
    // The goal lies 500 units off on two axes, to bring the view to the edge. The drag that
    // follows pushes it outwards still.
    Rig().CenterCameraOn(settings.cameraOrigin + Vector3(500, 0, -500));
    play.Wait(0.6);
    play.PutFinger(At(0.7f, 0.5f));
    play.MoveFinger(At(0.3f, 0.5f));
    EXPECT_NEAR(Off(settings.cameraOrigin), settings.cameraMovementRadius, 0.01f);
    play.MoveFinger(At(0.4f, 0.5f));
    // What was dragged beyond the edge must not be stored up: the way back, a tenth of the
    // screen's width, has to bring the view inwards immediately.
    EXPECT_LT(Off(settings.cameraOrigin), settings.cameraMovementRadius - 1);
}

TEST_F(CameraRigTest, AScriptedMoveYieldsOnlyIfItMayBeInterrupted) {
    const Vector3 home = Rig().LookAtPoint(), goal = home + Vector3(8, 0, 0);
    std::vector<bool> told;
    const auto tell = [&told](bool hasArrived) { told.push_back(hasArrived); };

    Rig().CenterCameraOn(goal, tell);
    // The running move may not be interrupted, so this one is refused. Its callback is not told
    // either, which is why a single true is expected below.
    EXPECT_FALSE(Rig().Animate({.position = home, .onComplete = tell}));
    play.Drag(At(0.5f, 0.5f), At(0.6f, 0.6f), 0.2);
    play.Wait(0.5);
    EXPECT_LT(Off(goal), 0.01f);
    EXPECT_THAT(told, ElementsAre(true));

    Rig().CenterCameraOn(home, tell, /*ignoreOldCallback=*/false, /*interruptable=*/true);
    play.PutFinger(At(0.5f, 0.5f));
    play.Wait(0.25);
    // Taken while the finger rests and the move has had a quarter of a second, so it lies
    // somewhere between the start and the goal.
    const Vector3 caught = Rig().LookAtPoint();
    play.MoveFinger(At(0.52f, 0.5f), 0.04);
    play.LiftFinger();
    play.Wait(0.5);
    EXPECT_LT(Off(caught), 1.5f); // not back to where the finger came down, nor on to the goal
    EXPECT_THAT(told, ElementsAre(true, false));

    Rig().FitToViewport(Rig().LookAtPoint() + Vector3(0.5f, 0, 0), tell);
    // No frame passes between the call and this check, so the callback has to come from within the
    // call itself.
    EXPECT_THAT(told, ElementsAre(true, false, false));
}

TEST_F(CameraRigTest, TheViewGivesWayToAPanelOnlyAsFarAsThatHidesWhatWasTappedAndThenReturns) {
    EquipmentActor& machine = ActorOf(play, PieceOf(play, Kinds::treadmill));
    // Looks at a point shifted from the machine by such an offset that the machine appears at the
    // given height of the screen.
    const auto look = [&](float height) {
        Rig().CenterCameraOn(machine.Position() + Rig().GetWorldOffsetForNormalizedScreenPoint({0.5f, height}));
        play.Wait(1);
        return Rig().LookAtPoint();
    };
    const auto choose = [&](bool isChosen) {
        isChosen ? play.Tap(machine.Look()) : play.PressBack();
        play.Wait(0.9);
    };
    // Where the machine stands before the panel opens, and where it must be seen beside it. At 0.6
    // and 0.4 the view stays; at 0.2 it moves until the machine is at 0.32.
    for (const auto& [height, seenAt] : {std::pair(0.6f, 0.6f), {0.4f, 0.4f}, {0.2f, 0.32f}}) {
        SCOPED_TRACE(height);
        const Vector3 home = look(height);
        choose(true);
        play.Picture("beside-the-panel");
        EXPECT_NEAR(PixelOf(machine.Position()).y, At(0, seenAt).y, 4);
        choose(false);
        // Closing the panel does not bring the view back at once: 0.9 seconds later it is still
        // where the panel had put it, and within another second it is home.
        EXPECT_NEAR(PixelOf(machine.Position()).y, At(0, seenAt).y, 4) << "he may go on here";
        play.Wait(1);
        EXPECT_LT(Off(home), 0.01f);
    }

    const std::pair<const char*, std::function<void()>> waysToStay[] = {{"he has moved the view",
                                                                         [&] {
                                                                             play.Drag(At(0.5f, 0.7f), At(0.6f, 0.7f));
                                                                             choose(false);
                                                                         }},
                                                                        {"he presses something while it returns", [&] {
                                                                             // choose waits 0.9 seconds and this adds 0.3, so the
                                                                             // tap comes 1.2 seconds after the panel was closed,
                                                                             // when the return is under way.
                                                                             choose(false);
                                                                             play.Wait(0.3);
                                                                             play.Tap(At(0.9f, 0.7f));
                                                                         }}};
    for (const auto& [why, act] : waysToStay) {
        SCOPED_TRACE(why);
        // Of the three heights above, this is the one at which the view gives way, so that there
        // is a return to prevent.
        const Vector3 home = look(0.2f);
        choose(true);
        act();
        const Vector3 left = Rig().LookAtPoint();
        play.Wait(3);
        EXPECT_LT(Off(left), 0.2f);
        // Without this check, a view that had already been home when the player acted would pass
        // for one that stayed.
        EXPECT_GT(Off(home), 0.3f);
    }
}

TEST_F(CameraRigTest, TheViewStaysAMomentForWhatItWasLedTo) {
    play.Wait(2);
    const Vector3 home = Rig().LookAtPoint(), mailbox = home + Vector3(4, 0, 0);
    bool hasArrived = false;
    Rig().Animate({.position = mailbox, .onComplete = [&](bool) { hasArrived = true; }, .returns = true});
    play.WaitUntil("its arrival", [&] { return hasArrived; });
    // Still there 0.9 seconds after its arrival, and home 1.9 seconds after it: the stay and the
    // way back both have to fit in between.
    play.Wait(0.9);
    EXPECT_LT(Off(mailbox), 0.01f);
    play.Wait(1);
    EXPECT_LT(Off(home), 0.01f);
}

TEST_F(CameraRigTest, AfterPaintingTheViewReturnsFromCloseBy) {
    const Vector3 home = Rig().LookAtPoint();
    const float zoom = Rig().CurrentZoomValue();
    // The pass without a pan comes first, because the one with a pan leaves the view away from
    // home for good.
    for (const bool hasPanned : {false, true}) {
        GUIRoot::Instance()->ShowWindow(WindowTypes::GymCustomize());
        play.Wait(1.5);
        EXPECT_GT(Rig().CurrentZoomValue(), zoom + 0.1f);
        if (hasPanned) play.Drag(At(0.6f, 0.6f), At(0.4f, 0.6f));
        play.PressBack();
        play.Wait(3);
        EXPECT_NEAR(Rig().CurrentZoomValue(), zoom, 0.01f);
        // Checks both directions: untouched, the view must come home; panned, it must not. The
        // zoom returns either way.
        EXPECT_EQ(Off(home) < 0.01f, !hasPanned);
    }
}

TEST_F(CameraRigTest, TheHudAndWindowsHoldItAndItGlidesOnAfterwards) {
    const Vector3 home = Rig().LookAtPoint(), goal = home + Vector3(8, 0, 0);
    const float zoom = Rig().CurrentZoomValue();
    play.Drag(play.Get("Coins/Bank"), At(0.5f, 0.5f));
    EXPECT_EQ(Off(home), 0);

    GUIRoot::View<ConfirmWnd>().OnCustom({.header = "High", .text = "so\nthat\nthe\nfingers\nmeet\nno\nbutton"});
    play.Wait(0.5);
    play.Pinch(1.5f);
    // Asked for while a window is up, the move has to be kept, not dropped: it starts once the
    // window is hidden.
    Rig().CenterCameraOn(goal);
    play.Wait(0.6);
    EXPECT_EQ(Off(home), 0);
    EXPECT_EQ(Rig().CurrentZoomValue(), zoom);

    play.Gym().Get<Signals::WindowHideRequest>().Dispatch();
    play.Frames(4);
    // Four frames after the window has gone, less than 2 of the 8 units are covered, so the view
    // glides and does not jump.
    EXPECT_LT(Off(home), 2);
    play.Wait(1);
    EXPECT_LT(Off(goal), 0.01f);
}

TEST_F(CameraRigTest, NoSwipeTakesThePlayerAwayFromAPieceInHandOrFromPainting) {
    const auto modeAfterSwipes = [this] {
        // At(1, 1) - to mirrors the end of the swipe: one that ends at 0.9 begins at 0.1. Four go
        // one way and four the other, so both neighbouring sides are tried.
        for (const Vector2 to : {At(0.9f, 0.5f), At(0.1f, 0.5f)})
            for (int swipe = 0; swipe < 4; ++swipe) play.Drag(At(1, 1) - to, to, 0.2);
        play.Wait(0.5);
        return GUIRoot::Hud().Mode();
    };
    play.Quit();
    play.TakeSave("tests/saves/level-40.save"); // the sport club begins beside the gym
    play.Enter();
    PickInShop(play, Kinds::treadmill);
    play.Wait(1);
    EXPECT_EQ(modeAfterSwipes(), HUDMode::Editing);
    play.PressBack();
    GUIRoot::Instance()->ShowWindow(WindowTypes::GymCustomize());
    play.Wait(1.5);
    EXPECT_EQ(modeAfterSwipes(), HUDMode::Customize);
    play.PressBack();
    play.Wait(0.5);
    // The counter-check: with no piece in hand and no painting, swipes do lead out of the gym.
    for (int swipe = 0; swipe < 8; ++swipe) play.Drag(At(0.2f, 0.5f), At(0.9f, 0.5f), 0.2);
    EXPECT_FALSE(ClubView(play).IsActivated()); // now he may go
}

TEST_F(CameraRigTest, ACloseUpEndsExactlyWhereItBegan) {
    const Transform& eye = Rig().GetTransform();
    const Vector3 before = eye.Position(), closeUp{3, 2, 3};
    Rig().StashCameraTransformAndMoveTo(closeUp, {10, 90, 0}, 0.2f, 0.2f);
    Rig().CameraMoveGuard(true);
    play.Wait(0.3);
    // While the guard is on, neither this call nor the pinch may move the camera, and the stashed
    // place must survive for the second call below.
    Rig().UnstashIfStashed();
    play.Pinch(1, 30);
    EXPECT_LT(glm::distance(eye.Position(), closeUp), 0.01f);

    Rig().CameraMoveGuard(false);
    Rig().UnstashIfStashed();
    play.Wait(0.3);
    EXPECT_LT(glm::distance(eye.Position(), before), 0.01f);
    // The rig's own idea of where it looks must agree with the camera again, not just the camera's
    // position.
    EXPECT_LT(glm::distance(PixelOf(Rig().LookAtPoint()), At(0.5f, 0.5f)), 1);
}

}
