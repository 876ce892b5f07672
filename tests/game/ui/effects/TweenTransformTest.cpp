/*
 * Plays single tween entries frame by frame and compares position, scale, yaw or opacity with
 * values worked out by hand. MakeThing builds an object at a known pose with one linear entry, and
 * the tests start it with RunTween, let frames pass and read the transform. Completion events and
 * callbacks both write to the string calls, so their order can be checked too. The numbers rest on
 * 60 frames to a second.
 */
#include "game/ui/effects/TweenTransform.h"

#include "engine/Play.h"

#include "engine/interface/widgets/Group.h"
#include "engine/objects/World.h"

namespace Quillfen::Liftora {
namespace {

class TweenTransformTest : public PlayTest {
protected:
    /*  A thing with one entry that takes a second at an even pace, unless the settings say otherwise.  */
    TweenTransform& MakeThing(std::string_view settings) {
        SceneObject& thing = World::Create("Thing");
        // Kept inactive until pose, entry and listener are in place, so that what starts on
        // activation, such as an autoRun entry, finds them complete.
        thing.SetActive(false);
        thing.transform.SetLocalPosition({1, 2, 3});
        thing.transform.SetLocalAngles({0, 350, 0});
        auto& table = thing.Add<TweenTransform>();
        // The doubled braces come out as single ones: "repeat": 2 becomes {"repeat": 2}.
        Json entry = Json::Parse(Format("{{{0}}}", settings));
        if (!entry.Has("time")) entry.Set("time", 1);
        entry.Set("easeType", "linear");
        table.tweens.Read(Json::List({entry}));
        table.onComplete.Add(&table, [this](int) { calls += "event "; });
        thing.SetActive(true);
        return table;
    }
    Delegate<void()> Note(Object& owner) {
        return {&owner, [this] { calls += "callback "; }};
    }

    std::string calls;
};

TEST_F(TweenTransformTest, MovesWhatItsModeSaysAndPutsItBack) {
    const struct {
        const char* settings;
        Vector3 (*read)(const Transform&);
        // Values after 30 frames, or 0.5 s. ScaleLocalY loses 0.25 s to its delay, so y is 1 + 29
        // * 0.25 = 8.25. The ping-pong of 0.4 s is 0.1 s into its way back, three quarters of the
        // way to the target, so y is 1 + 29 * 0.75 = 22.75.
        Vector3 halfWay;
    } cases[] = {
        {R"("mode": "Move")", [](const Transform& at) { return at.Position(); }, {0.5f, 16, 1.5f}},
        {R"("mode": "MoveLocalZ")", [](const Transform& at) { return at.Position(); }, {1, 2, 1.5f}},
        {R"("mode": "ScaleLocalY", "delay": 0.25)", [](const Transform& at) { return at.Scale(); }, {1, 8.25f, 1}},
        {R"("mode": "ScaleLocal", "time": 0.4, "loopType": "ping-pong")",
         [](const Transform& at) { return at.Scale(); },
         {0.25f, 22.75f, 0.25f}},
    };
    for (const auto& [settings, read, halfWay] : cases) {
        TweenTransform& table = MakeThing(std::string(settings) + R"(, "targetTransform": [0, 30, 0])");
        const Vector3 before = read(table.GetTransform());
        table.RunTween(0);
        Frames(30);
        EXPECT_LT(glm::length(read(table.GetTransform()) - halfWay), 0.001) << settings;
        table.ResetToOriginalTransform(0);
        Frames(1);
        EXPECT_EQ(read(table.GetTransform()), before) << settings;
    }
}

TEST_F(TweenTransformTest, OnlyASingleAngleCanTakeTheLongWay) {
    for (const std::string mode : {"Rotate", "RotateLocal", "RotateY"})
        for (const std::string way :
             {"EulerAnglesClosest", "EulerAnglesLongest", "QuaternionLerp", "QuaternionSlerp"}) {
            TweenTransform& table =
                MakeThing(Format(R"("mode": "{0}", "rotationMode": "{1}", "targetTransform": [0, 30, 0])", mode, way));
            table.RunTween(0);
            Frames(30);
            // From 350 to 30 the short way is +40 degrees, which is 10 at half time; the long way
            // is -320, which gives 350 - 160 = 190.
            const bool isLong = mode == "RotateY" && way == "EulerAnglesLongest";
            EXPECT_NEAR(table.GetTransform().Yaw(), isLong ? 190 : 10, 0.01) << mode << " " << way;
        }
}

TEST_F(TweenTransformTest, OnlyTurnsOnTheClosestWayTakeAnotherTarget) {
    const struct {
        const char *mode, *way;
        // With the new target of 50 the short way is +60, so 20 at half time. The values 10 and
        // 190 show that the entry's own target of 30 was kept.
        float halfWay;
    } cases[] = {
        {"Rotate", "EulerAnglesClosest", 20},   {"Rotate", "QuaternionSlerp", 10},
        {"RotateY", "QuaternionSlerp", 20},     {"RotateLocal", "EulerAnglesLongest", 10},
        {"RotateY", "EulerAnglesLongest", 190},
    };
    for (const auto& [mode, way, halfWay] : cases) {
        TweenTransform& table =
            MakeThing(Format(R"("mode": "{0}", "rotationMode": "{1}", "targetTransform": [0, 30, 0])", mode, way));
        table.RunTween(0, Vector3(0, 50, 0), {});
        Frames(30);
        EXPECT_NEAR(table.GetTransform().Yaw(), halfWay, 0.01) << mode << " " << way;
    }
}

TEST_F(TweenTransformTest, CallsBackAtTheEndOrAsItsEntrySays) {
    const std::pair<const char*, const char*> cases[] = {
        {R"("repeat": 2)", "event callback "},
        {R"("callOnCompleteWhenCanceled": true)", "event callback event callback "},
        {R"("repeat": -1)", ""},
        {R"("time": 0)", ""},
        {R"("mode": "AlphaUI_CanvasGroup")", ""},
    };
    for (const auto& [settings, heard] : cases) {
        TweenTransform& table = MakeThing(settings);
        calls.clear();
        // There is one entry, so places -1 and 1 do nothing. The second run of place 0 cancels the
        // first, which reports its end only if the entry asks for that.
        for (const int place : {0, -1, 1, 0}) table.RunTween(place, Note(table));
        // Long enough for two repeats of one second, which take 120 frames.
        Frames(130);
        EXPECT_EQ(calls, heard) << settings;
    }
}

TEST_F(TweenTransformTest, SwitchedOffItGoesBackOrWaits) {
    const struct {
        const char* settings;
        // The way from 1 to 5 stands at 3 after half a second. Switched on again for a quarter of
        // a second, autoRun starts over and reaches 2, while a paused run goes on from 3 to 4.
        float whileOff, later;
    } cases[] = {{"", 1, 1}, {R"(, "autoRun": true)", 1, 2}, {R"(, "pauseOnDisable": true)", 3, 4}};
    for (const auto& [settings, whileOff, later] : cases) {
        TweenTransform& table = MakeThing(std::string(R"("mode": "MoveX", "targetTransform": [5, 0, 0])") + settings);
        table.RunTween(0);
        Frames(30);
        table.GetObject().SetActive(false);
        Frames(30);
        EXPECT_NEAR(table.GetTransform().Position().x, whileOff, 0.001) << settings;
        table.GetObject().SetActive(true);
        Frames(15);
        EXPECT_NEAR(table.GetTransform().Position().x, later, 0.001) << settings;
    }
}

TEST_F(TweenTransformTest, TakesAnotherTargetAndRemembersAnotherState) {
    TweenTransform& table = MakeThing(R"("mode": "AlphaUI_CanvasGroup")");
    Group& group = table.GetObject().Add<Group>();
    table.RunTween(0, Vector3(0.5f), 0.1f, {});
    // One frame more than the 0.1 s of the run, so the opacity has reached 0.5 before it is
    // remembered.
    Frames(7);
    table.RememberCurrentTransform(0);
    group.opacity.Set(0);
    table.ResetToOriginalTransform(0);
    EXPECT_EQ(group.opacity(), 0.5f);
}

}
}
