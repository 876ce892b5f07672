/*
 * Checks the test finger itself and how windows take quick taps. Balls lined up before the camera
 * show when a tap gets through to its target and when it is refused. A double tap in a full club
 * then shows that a button which comes up under the finger does not act on the second half.
 */
#include "play/Playthrough.h"

#include "engine/drawing/Camera.h"
#include "engine/pointer/Collider.h"
#include "engine/pointer/Raycaster.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Riches.h"
#include "play/Trainers.h"

namespace Quillfen::Liftora {
namespace {

// Each ball sits on the line through the middle of the screen, so balls differ only in depth and
// size.
SceneObject& PutBall(const char* name, float distance, float radius) {
    SceneObject& camera = Camera::Main()->GetObject();
    if (!camera.Get<Raycaster>()) camera.Add<Raycaster>();
    SceneObject& ball = World::Create(name);
    ball.transform.SetPosition(Camera::Main()->FromShares({0.5f, 0.5f, distance}));
    ball.Add<Collider>().body.Set({.kind = ColliderShape::Kind::Ball, .size = {radius, 0, 0}});
    return ball;
}

TEST(HandsTest, AFingerFindsWhatPeepsOutAndNotWhatIsCovered) {
    Playthrough play;
    play.Enter();
    play.Picture("new-game");
    // Seen from the camera, Behind spans about 0.5 / 8 = 0.06, Small 0.05 / 5 = 0.01 and Large 0.6
    // / 4 = 0.15. Small leaves a rim to tap, Large covers all.
    const SceneObject& behind = PutBall("Behind", 8, 0.5f);
    PutBall("Small", 5, 0.05f);
    EXPECT_NO_THROW(play.Tap(behind));
    PutBall("Large", 4, 0.6f);
    EXPECT_THAT([&] { play.Tap(behind); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("Large is in the way")));
}

TEST(HandsTest, TheSecondHalfOfADoubleTapTakesNothingFromThePlayer) {
    Playthrough play;
    play.SetScreen(Playthrough::phone);
    play.EnterAt(20);
    Give(play, Coins(1'000'000));
    while (TrainersOf(play).size() < 3) AddTrainer(play);
    WaitForFullHouse(play);
    // Hiring costs coins and kicking adds to those who leave, so either changes this pair. The
    // full house keeps guests from coming and going by themselves.
    const auto held = [&] { return std::pair(CoinsOf(play), GuestsOf(play, PersonState::Leaving).size()); };
    const struct {
        std::string_view window, first, second; /* which comes up in the same place */
    } rows[] = {{"Places/Guests", "item_1/Next", "item_1/KickButton"}, {"", "Places/Trainers", "item_3/btnHire"}};
    for (const auto& [window, first, second] : rows) {
        SCOPED_TRACE(second);
        GUIRoot::HideWindows();
        play.Wait(1);
        if (!window.empty()) play.Tap(window);
        play.Wait(1);
        const auto before = held();
        const Vector2 pixel = Spot(play.Get(first)).Reach();
        play.Tap(pixel);
        play.Wait(0.3);
        play.Tap(pixel);
        play.Wait(1.5);
        play.Picture("unread");
        EXPECT_EQ(held(), before);
        // The same button must work once the player has had time to read it.
        play.Tap(second);
        play.Wait(0.1);
        EXPECT_NE(held(), before);
    }
}

}
}
