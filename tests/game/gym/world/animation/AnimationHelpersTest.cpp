/*
 * Runs animators with small plans written in the test, whose one state carries the behaviour in
 * question. The behaviour acts on components beside the animator or on animators of related
 * objects, and the tests check what arrives there. Frames are a sixtieth of a second, so numbers
 * of frames stand for times and distances.
 */
#include "engine/Play.h"
#include "game/app/wiring/Features.h"
#include "game/gym/world/animation/AnimationCompleteRouter.h"
#include "game/gym/world/animation/WaypointsWalker.h"

namespace Quillfen::Liftora {
namespace {

class AnimationHelpersTest : public PlayTest {
protected:
    // Plans name their behaviours by class, so the classes have to be registered before a plan is
    // read.
    AnimationHelpersTest() { Features::RegisterClasses(); }

    /*  An animator with one looping state of a second, which has this behaviour.  */
    static Animator& Animate(SceneObject& object, std::string_view behaviour = "") {
        Animator& animator = object.Add<Animator>();
        // Doubled braces are literal ones for Format, and {0} takes the behaviour or stays an
        // empty list. "Own" is 7 and "Value" 0 in each animator, so a "Value" of 7 shows that it
        // was set from outside or by the behaviour.
        animator.SetPlan(AnimationPlan::Read(Json::Parse(
            Format(R"({{"parameters": {{"Value": 0.0, "Own": 7.0}}, "states": {{"a": {{"behaviours": [{0}]}}}}}})",
                   behaviour))));
        return animator;
    }
};

TEST_F(AnimationHelpersTest, EveryLoopIsReportedOnce) {
    SceneObject& object = World::Create("Guest");
    AnimationCompleteRouter& router = object.Add<AnimationCompleteRouter>();
    std::vector<int> loops;
    router.animationCompleteEvent.Add(&router, [&](int loop) { loops.push_back(loop); });
    Animate(object, R"({"is": "Quillfen.Liftora.View.AnimatorHelpers.AnimationCompleteStateBehaviour"})");
    Frames(200);
    // 200 frames are 3.3 seconds, enough for three whole loops. The count starts at 1.
    EXPECT_THAT(loops, testing::ElementsAre(1, 2, 3));
}

TEST_F(AnimationHelpersTest, AParameterReachesTheRelativesThatAreNamed) {
    // "Siblings" includes the object itself. A path narrows the choice and does not widen it:
    // "Childs" with the path of a grandchild reaches nobody, since a grandchild is not a direct
    // child.
    const std::pair<const char*, const char*> cases[] = {
        {R"("setFor": "Self")", "own "},
        {R"("setFor": "Parent")", "parent "},
        {R"("setFor": "Siblings")", "own sibling "},
        {R"("setFor": "Childs")", "child "},
        {R"("setFor": "ChildsTree")", "child grandchild "},
        {R"("setFor": "ChildsTree", "objectPath": "child/grandchild")", "grandchild "},
        {R"("setFor": "Childs", "objectPath": "child/grandchild")", ""},
    };
    for (const auto& [settings, reached] : cases) {
        SceneObject &parent = World::Create("parent"), &own = World::Create("own", &parent),
                    &child = World::Create("child", &own);
        for (SceneObject* other :
             {&parent, &World::Create("sibling", &parent), &child, &World::Create("grandchild", &child)})
            Animate(*other);
        // The object's own animator comes last. No frame passes before the check, so the parameter
        // is handed on as the state is entered, and the relatives must have their animators by
        // then.
        Animate(
            own,
            Format(
                R"({{"is": "Quillfen.Liftora.View.AnimatorHelpers.SetParameterStateBehaviour", "parameterName": "Value", "otherParameter": "Own", {0}}})",
                settings));
        std::string names;
        for (const char* const name : {"parent", "own", "sibling", "child", "grandchild"})
            if ((name == parent.Name() ? &parent : parent.DeepChild(name))->Get<Animator>()->Get(HashOf("Value")) == 7)
                names += name + std::string(" ");
        EXPECT_EQ(names, reached) << settings;
    }
}

TEST_F(AnimationHelpersTest, AWalkerGoesRoundItsRouteAndFollowsItWhenItMoves) {
    SceneObject& route = World::Create("Route");
    for (const Vector3 at : {Vector3(0, 0, 0), Vector3(2, 0, 0), Vector3(2, 0, 2)})
        World::Create("Waypoint", &route).transform.SetPosition(at);
    SceneObject& car = World::Create("Car");
    WaypointsWalker& walker = car.Add<WaypointsWalker>();
    walker.routes.Set({&route.Add<WaypointsRouteDefinition>()});
    FindSetting(walker, "movementSpeeds")->Read(Json::Parse(R"([{"name": "Drive", "moveSpeed": 2}])"));
    Animate(
        car,
        R"({"is": "Quillfen.Liftora.View.WaypointsWalker.WaypointsWalkerStateBehaviour", "speedsTag": "Drive", "speedMultiplierParameter": "Value"})");
    const auto distanceTo = [&](Vector3 point) { return glm::distance(car.transform.Position(), point); };

    // A second and a half at speed 2 makes 3 units: 2 to the corner and 1 towards (2, 0, 2).
    Frames(91);
    EXPECT_LT(distanceTo({2, 0, 1}), 0.1f);
    route.transform.SetPosition({1, 0, 0});
    // The car does not jump with the route. It needs this half second, 1 unit at its usual speed,
    // to get back to the same spot of the moved route.
    Frames(30);
    EXPECT_LT(distanceTo({3, 0, 1}), 0.1f);
    // Almost 4 units: 1 to the last waypoint and 2.83 back to the first, which closes the round.
    // The rest of 0.1 is within the tolerance.
    Frames(118);
    EXPECT_LT(distanceTo({1, 0, 0}), 0.15f);
}

}
}
