/*
 * Checks small view helpers by their visible results after a number of frames: the scale of a
 * punched object, the place of a follower, the range of a wanderer, the label of a gauge and the
 * picture names of a sprite set. Each test builds its own objects, and the tests share no helpers
 * of their own.
 */
#include "engine/Play.h"

#include "engine/files/Resources.h"
#include "engine/objects/Setting.h"
#include "game/ui/effects/FollowSmooth.h"
#include "game/ui/effects/GaugeAnimator.h"
#include "game/ui/effects/Punch.h"
#include "game/ui/effects/WanderAround.h"
#include "game/ui/widgets/SpritesList.h"

namespace Quillfen::Liftora {
namespace {

using ViewToolsTest = PlayTest;

TEST_F(ViewToolsTest, PunchesInARowEndAtTheScaleThatIsGiven) {
    SceneObject& marker = World::Create("Marker");
    for (int punch = 0; punch < 3; ++punch) {
        Punch(marker, 2, 0.2f, 0.5f);
        Frames(6);
        EXPECT_GT(marker.transform.LocalScale().x, 2);
        // A punch that took the swollen scale of the one before as its base would climb past this
        // limit within the three rounds.
        EXPECT_LE(marker.transform.LocalScale().x, 2.2f);
    }
    Frames(30);
    EXPECT_EQ(marker.transform.LocalScale(), Vector3(2));
}

TEST_F(ViewToolsTest, AFollowerTakesUpTurnsAndHeightsByItsDamping) {
    SceneObject& runner = World::Create("Runner");
    runner.transform.SetYaw(270);
    const struct {
        float damping;
        // One frame takes up damping / 60 of the difference, at most all of it. Damping 30 gives
        // half: the yaw goes from 0 to -45 and the height from 0 to 2.5, so 3 units behind is
        // (2.1213, 2.5, -2.1213). With 600 the turn and the height are reached at once.
        Vector3 place;
    } table[] = {{0, {0, 0, -3}}, {30, {2.1213f, 2.5f, -2.1213f}}, {600, {3, 5, 0}}};
    for (const auto& [damping, place] : table) {
        auto& follower = World::Create("Camera").Add<FollowSmooth>();
        follower.target.Set(&runner);
        follower.rotationDamping.Set(damping);
        follower.heightDamping.Set(damping);
        Frames(1);
        EXPECT_LT(glm::distance(follower.GetTransform().Position(), place), 0.001f) << damping;
    }
}

TEST_F(ViewToolsTest, WhatWandersStaysAboutThePlaceWhereItWasPut) {
    auto& balloon = World::Create("Balloon").Add<WanderAround>();
    balloon.StartWandering();
    for (const Vector3 place : {Vector3(0), Vector3(10, 0, 0)}) {
        // Moved from outside while it wanders, it must take the new place as its centre and not
        // drift back to the old one.
        balloon.GetTransform().SetLocalPosition(place);
        Frames(600);
        EXPECT_THAT(glm::distance(balloon.GetTransform().LocalPosition(), place),
                    testing::AllOf(testing::Gt(0), testing::Lt(0.7f)));
    }
}

TEST_F(ViewToolsTest, AGaugeJumpsAtFirstAndThenRuns) {
    SceneObject& object = World::Create("Gauge");
    object.MakeRectangle();
    auto& gauge = object.Add<GaugeAnimator>();
    gauge.sliderToAnimate.Set(&object.Add<Bar>());
    gauge.textToAnimate.Set(&object.Add<Text>());
    const struct {
        float value;
        int frames;
        // The first value shows at once, and the next is approached over frames: 44% after one,
        // 99% in the end. 0.9949 must not read as 100%, and the full value shows a text key
        // instead of a percentage.
        const char* label;
    } steps[] = {{0.4f, 1, "40%"}, {0.9949f, 1, "44%"}, {0.9949f, 300, "99%"}, {1, 1, "idCompleted"}};
    for (const auto& [value, frames, label] : steps) {
        gauge.value.Set(value);
        Frames(frames);
        EXPECT_EQ(gauge.textToAnimate()->Shown(), label);
    }
}

TEST_F(ViewToolsTest, PicturesAreFoundByTheirNumbers) {
    Resources::SetFolders(Resources::FindFolders({"look"}));
    const struct {
        const char* set;
        int index;
        const char* icon;
    } table[] = {
        {"stats", 0, "stats/Cardio"},
        {"exercise state", 12, "exercise state/Cardio"},
        {"exercise state", 1, ""},
        {"stats", -1, ""},
        {"", 0, ""},
        {"misspelt", 0, ""},
    };
    for (const auto& [set, index, icon] : table) {
        Object view;
        Setting<SpritesList> list{&view, "icons"};
        list.Read(Json(set));
        EXPECT_EQ(list()[index], icon) << set << " " << index;
    }
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("misspelt")));
    // Set for the whole process, so emptied again for the tests that follow.
    Resources::SetFolders({});
}

}
}
