/*
 * Checks colliders at three levels: one shape against a ray, the search for the nearest body among
 * all of them, and the notices of trigger volumes. The tests place bodies through one shared
 * helper, then ask a collider or the current set directly, or let frames pass so that volumes
 * notice who moved.
 */
#include "engine/pointer/Colliders.h"

#include "engine/Play.h"

namespace engine {
namespace {

// Keeps what it is told in order of arrival. It sits on the same object as the volume it listens
// to.
class Door : public Component, public IVolumeListener {
public:
    void OnTriggerEnter(Collider& body) override { heard.push_back("in " + body.GetObject().Name()); }
    void OnTriggerExit(Collider& body) override { heard.push_back("out " + body.GetObject().Name()); }
    std::vector<std::string> heard;
};

class CollidersTest : public PlayTest {
protected:
    using enum ColliderShape::Kind;

    // Places the object before it gets its collider, so the body never stands at the origin first.
    // The world owns the object; the reference is good until it is destroyed.
    static Collider& Add(const char* name, const Vector3& at, const ColliderShape& shape) {
        SceneObject& object = World::Create(name);
        object.transform.SetPosition(at);
        Collider& body = object.Add<Collider>();
        body.body.Set(shape);
        return body;
    }
};

TEST_F(CollidersTest, RaysMeetBoxesBallsAndCapsules) {
    struct Case {
        const char* what;
        ColliderShape shape;
        Vector3 from, direction;
        float radius;
        std::optional<float> distance;
    };
    // The box spans y 0 to 4 and z -1 to 1, so a ray from z -5 meets it after 4. The capsule has
    // radius 0.5 and a full height of 2, round ends included, so a ray down from y 5 meets its top
    // after 3.
    const ColliderShape box{.kind = Box, .size = {2, 4, 2}, .at = {0, 2, 0}}, ball{.kind = Ball, .size = {1, 0, 0}},
        capsule{.kind = Capsule, .size = {0.5f, 2, 0}, .at = {0, 1, 0}};
    // No distance means a miss, which includes starting inside. The wide ray grows the box by 0.3
    // on every side without rounding its edges: 5 - 1 - 0.3 = 3.7. The ball is met at height 0.6,
    // where its surface is at z -0.8, hence 4.2.
    const Case cases[] = {
        {"a box", box, {0, 3, -5}, {0, 0, 1}, 0, 4},
        {"above a box", box, {0, 4.1f, -5}, {0, 0, 1}, 0, std::nullopt},
        {"a wide ray", box, {0, 4.1f, -5}, {0, 0, 1}, 0.3f, 3.7f},
        {"from inside", box, {0, 3, 0}, {0, 0, 1}, 0, std::nullopt},
        {"away from it", box, {0, 3, -5}, {0, 0, -1}, 0, std::nullopt},
        {"a ball", ball, {0, 0.6f, -5}, {0, 0, 1}, 0, 4.2f},
        {"beside a ball", ball, {1.1f, 0, -5}, {0, 0, 1}, 0, std::nullopt},
        {"the side of a capsule", capsule, {0, 1, -5}, {0, 0, 1}, 0, 4.5f},
        {"the top of a capsule", capsule, {0, 5, 0}, {0, -1, 0}, 0, 3},
        {"past its round end", capsule, {0.4f, 1.95f, -5}, {0, 0, 1}, 0, std::nullopt},
    };
    for (const auto& [what, shape, from, direction, radius, distance] : cases) {
        SCOPED_TRACE(what);
        // The same with everything turned, moved and twice as large.
        for (const float scale : {1.0f, 2.0f}) {
            const Vector3 at(3, 1, 7);
            const Turn turn = scale == 1 ? noTurn : TurnOf({0, 90, 0});
            Collider& body = Add("Body", at, shape);
            body.GetTransform().SetTurn(turn);
            body.GetTransform().SetLocalScale(scale);
            // The direction is turned but not scaled, so it keeps its length and the distance
            // doubles with the body: 4 becomes 8.
            const auto met = body.Meet({at + turn * from * scale, turn * direction}, radius * scale);
            // Stops the test on a mismatch, so the expected distance below is read only if there
            // is one.
            ASSERT_EQ(met.has_value(), distance.has_value());
            if (met) EXPECT_NEAR(*met, *distance * scale, 0.001f);
            body.GetObject().Destroy();
        }
    }
    // The namespace is needed because the fixture's using enum makes plain Box a kind of shape.
    const engine::Box bounds = Add("Person", {1, 0, 0}, capsule).Bounds();
    EXPECT_LT(glm::distance(bounds.most, {1.5f, 2, 0.5f}), 0.001f);
}

TEST_F(CollidersTest, TheNearestOnTheLayersIsHit) {
    Collider& near = Add("Near", {0, 0, 2}, {.kind = Ball, .size = Vector3(1)});
    Collider& far = Add("Far", {0.5f, 0, 6}, {.kind = Ball, .size = Vector3(1)});
    // Lies in front of both balls, but rays pass through triggers.
    Add("Volume", {0, 0, 1}, {.kind = Ball, .size = Vector3(1), .isTrigger = true});
    far.GetObject().layer = 4;
    const Ray ray{{0, 0, -3}, {0, 0, 1}};
    const Colliders& bodies = Colliders::Current();
    EXPECT_EQ(bodies.Cast(ray)->body, &near);
    EXPECT_EQ(bodies.Cast(ray)->point, Vector3(0, 0, 1));
    EXPECT_EQ(bodies.Cast(ray, {1u << 4})->body, &far);
    // The near ball is met after 4, from z -3 to z 1, which is beyond the reach of 3.
    EXPECT_FALSE(bodies.Cast(ray, {}, 3));
    // At x -1.2 the width of 0.3 makes the near ball reachable, as 1.2 is less than 1 + 0.3. The
    // far one is 1.7 away to the side and is missed.
    EXPECT_EQ(bodies.CastAll({{-1.2f, 0, -3}, {0, 0, 1}}, 0.3f).size(), 1u);
    near.SetEnabled(false);
    EXPECT_EQ(bodies.Cast(ray)->body, &far);
    far.GetObject().Destroy();
    EXPECT_FALSE(bodies.Cast(ray));
}

TEST_F(CollidersTest, VolumesTellOnceWhoEntersAndLeaves) {
    Collider& room = Add("Room", {0, 0, 0}, {.kind = Box, .size = {4, 4, 4}, .isTrigger = true});
    Door& door = room.GetObject().Add<Door>();
    Collider& mia = Add("Mia", {5, 0, 0}, {.kind = Ball, .size = Vector3(0.5f), .enters = true});
    Collider& leo = Add("Leo", {5, 0, 0}, {.kind = Ball, .size = Vector3(0.5f), .enters = true});
    // Stands inside the room, but without the enters flag it must not be reported.
    Add("Bench", {0, 0, 0}, {.kind = Box, .size = Vector3(1)});
    Frames(2);
    // The volume ends at x 2. With a radius of 0.5, Mia reaches in to 1.9 here and so has entered;
    // at 2.6 she reaches only 2.1 and has left. Moving on to the middle brings no second notice.
    mia.GetTransform().SetPosition({2.4f, 0, 0});
    Frames(2);
    mia.GetTransform().SetPosition({0, 0, 0});
    leo.GetTransform().SetPosition({0, 0, 0});
    Frames(2);
    mia.GetTransform().SetPosition({2.6f, 0, 0});
    Frames(2);
    // Empties the list while comparing it, so the last check sees only what comes after Leo is
    // switched off.
    EXPECT_THAT(std::exchange(door.heard, {}), ElementsAre("in Mia", "in Leo", "out Mia"));
    leo.SetEnabled(false);
    Frames(2);
    EXPECT_THAT(door.heard, IsEmpty()) << "who is switched off does not leave";
}

}
}
