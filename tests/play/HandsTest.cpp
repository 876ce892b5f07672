#include "play/Playthrough.h"

#include "engine/drawing/Camera.h"
#include "engine/pointer/Collider.h"
#include "engine/pointer/Raycaster.h"

namespace Quillfen::Liftora {
namespace {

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
    const SceneObject& behind = PutBall("Behind", 8, 0.5f);
    PutBall("Small", 5, 0.05f);
    EXPECT_NO_THROW(play.Tap(behind));
    PutBall("Large", 4, 0.6f);
    EXPECT_THAT([&] { play.Tap(behind); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("Large is in the way")));
}

}
}
