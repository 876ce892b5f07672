#include "engine/Play.h"

namespace engine {
namespace {

class TweenTest : public PlayTest {
protected:
    SceneObject& object = World::Create("Coin");
    float X() const { return object.transform.LocalPosition().x; }
    int ends = 0;
    std::function<void()> count = [this] { ++ends; };
};

TEST_F(TweenTest, EasesBeginAndEndWhereTheyShould) {
    for (int number = 0; number <= 38; ++number) {
        const auto ease = static_cast<Ease>(number);
        const bool comesBack = ease == Ease::Shake || ease == Ease::Punch || ease == Ease::PingPong;
        EXPECT_NEAR(Eased(ease, 0), 0, 1e-3) << number;
        EXPECT_NEAR(Eased(ease, 1), comesBack ? 0 : 1, 1e-3) << number;
    }
    EXPECT_NEAR(Eased(Ease::OutQuad, 0.5f), 0.75f, 1e-6);
    EXPECT_NEAR(Eased(Ease::InOutCubic, 0.25f), 0.0625f, 1e-6);
    EXPECT_GT(Eased(Ease::OutBack, 0.7f), 1);
    EXPECT_NEAR(Eased(Ease::OutBounce, 0.5f), 0.765625f, 1e-6);
}

TEST_F(TweenTest, BeginsWhereTheTargetIsAfterItsDelay) {
    MoveLocalTo(object, {10, 0, 0}, 0.5f).After(0.5f).With(Ease::Linear).Then(&object, count);
    Frames(15);
    object.transform.SetLocalPosition({2, 0, 0});
    Frames(30);
    EXPECT_NEAR(X(), 6, 0.01);
    Frames(15);
    EXPECT_EQ(X(), 10);
    Frames(10);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, ThereAndBackEndsAtItsBeginningAndAnInactiveObjectGoesOn) {
    MoveLocalTo(object, {1, 0, 0}, 0.1f).Repeat(2, Repeats::ThereAndBack).Then(&object, count);
    object.SetActive(false);
    Frames(6);
    EXPECT_EQ(X(), 1);
    Frames(17);
    EXPECT_EQ(ends, 0);
    Frames(1);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, AnEndlessTweenThatTakesNoTimeEnds) {
    for (const float seconds : {0.0f, 5e-7f, 1e-6f}) {
        object.transform.SetLocalPosition({0, 0, 0});
        MoveLocalTo(object, {1, 0, 0}, seconds).Repeat(-1);
        Frames(2);
        EXPECT_EQ(X(), 1) << seconds;
    }
}

TEST_F(TweenTest, DiesWithItsObject) {
    const Tween tween = MoveLocalTo(object, {1, 0, 0}, 0.5f).Then(&object, count);
    Frames(5);
    EXPECT_TRUE(Tweens::Moves(&object));
    object.Destroy();
    EXPECT_TRUE(tween.HasEnded());
    EXPECT_FALSE(Tweens::Moves(&object));
    Frames(60);
    EXPECT_EQ(ends, 0);
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(TweenTest, StopsFinishesRewindsAndPauses) {
    const auto move = [this] {
        object.transform.SetLocalPosition({1, 0, 0});
        const Tween tween = MoveLocalTo(object, {3, 0, 0}, 1).With(Ease::Linear).Then(&object, count);
        Frames(30);
        return tween;
    };
    move().Stop();
    EXPECT_NEAR(X(), 2, 0.01);
    move().Rewind();
    EXPECT_EQ(X(), 1);
    EXPECT_EQ(ends, 0);
    move().Finish();
    EXPECT_EQ(X(), 3);
    EXPECT_EQ(ends, 1);
    const Tween held = move();
    held.Pause();
    Frames(90);
    EXPECT_NEAR(X(), 2, 0.01);
    held.Resume();
    Frames(30);
    EXPECT_EQ(X(), 3);
}

TEST_F(TweenTest, PunchesAndShakesEndExactlyWhereTheyBegan) {
    object.transform.SetLocalPosition({0.1f, 0.2f, 0.3f});
    PunchScale(object, Vector3(0.2f), 0.3f);
    ShakePosition(object, Vector3(1), 0.3f);
    Frames(5);
    EXPECT_NE(X(), 0.1f);
    Frames(20);
    EXPECT_EQ(object.transform.LocalPosition(), Vector3(0.1f, 0.2f, 0.3f));
    EXPECT_EQ(object.transform.LocalScale(), Vector3(1));
}

TEST_F(TweenTest, SequencesRunTheirPartsInTime) {
    std::vector<std::string> notes;
    const auto note = [&notes](std::string what) {
        return [&notes, what] { notes.push_back(what + std::to_string(Clock::Current().Frame())); };
    };
    Sequence(&object)
        .Add(note("first"))
        .Add(MoveLocalTo(object, {1, 0, 0}, 0.1f).Then(&object, note("moved")))
        .Wait(0.1f)
        .Add(note("last"))
        .At(0.05f, note("beside"))
        .GetTween()
        .Then(&object, note("end"));
    Frames(20);
    EXPECT_THAT(notes, ElementsAre("first1", "beside3", "moved6", "last12", "end12"));
    const Sequence stopped = Sequence(&object).Wait(0.1f).Add(note("never"));
    stopped.GetTween().Stop();
    Frames(20);
    EXPECT_EQ(notes.size(), 5u);
}

TEST_F(TweenTest, ACallEndsWithItsOwnOwnerAndMayAddAnother) {
    Owned<Object> listener = Make<Object>();
    const Tween tween = MoveLocalTo(object, {1, 0, 0}, 0.1f);
    tween.Then(listener.get(), [] { ADD_FAILURE(); });
    tween.Then(&object, [this, tween] {
        for (int more = 0; more < 9; ++more) tween.Then(&object, count);
        count();
    });
    listener = nullptr;
    Frames(10);
    EXPECT_EQ(ends, 10);
}

TEST_F(TweenTest, ASequenceIsControlledLikeASingleTween) {
    using Step = std::function<void(Sequence&)>;
    std::string calls;
    const auto note = [&calls](char letter) { return [&calls, letter] { calls += letter; }; };
    const Step stop = [](Sequence& all) { all.GetTween().Stop(); };
    const Step finish = [](Sequence& all) { all.GetTween().Finish(); };
    const struct {
        std::string_view name;
        Step atStart, inFirstCall;
        int frames;
        std::string_view calls;
        float x;
    } cases[] = {
        {"plain", {}, {}, 20, "abc.", 3},
        {"stopped by a call", {}, stop, 20, "a", 1},
        {"paused by a call", {}, [](Sequence& all) { all.GetTween().Pause(); }, 20, "a", 1},
        {"rewound by a call", {}, [](Sequence& all) { all.GetTween().Rewind(); }, 20, "a", 0},
        {"finished at once", finish, {}, 0, "abc.", 3},
        {"finished by a call", {}, finish, 6, "abc.", 3},
        {"stopped while it finishes", finish, stop, 20, "a", 1},
        {"repeated", [](Sequence& all) { all.GetTween().Repeat(2); }, {}, 15, "abc", 0.5f},
        {"repeated to its end", [](Sequence& all) { all.GetTween().Repeat(2); }, {}, 24, "abcabc.", 3},
        {"on its way back", [](Sequence& all) { all.GetTween().Repeat(1, Repeats::ThereAndBack); }, {}, 15, "abc", 2},
        {"there and back", [](Sequence& all) { all.GetTween().Repeat(1, Repeats::ThereAndBack); }, {}, 24, "abc.", 0},
        {"added to by a call",
         {},
         [&](Sequence& all) {
             for (const char letter : std::string_view("defgh")) all.Add(note(letter));
             all.Add(MoveLocalTo(object, {5, 0, 0}, 0.1f));
         },
         20,
         "abcdefgh.",
         5},
    };
    for (const auto& each : cases) {
        calls.clear();
        object.transform.SetLocalPosition({0, 0, 0});
        Sequence all(&object);
        all.Add(MoveLocalTo(object, {1, 0, 0}, 0.1f).With(Ease::Linear)).Add([&] {
            calls += 'a';
            if (each.inFirstCall) each.inFirstCall(all);
        });
        all.Add(note('b')).Add(MoveLocalTo(object, {3, 0, 0}, 0.1f).With(Ease::Linear)).Add(note('c'));
        all.GetTween().Then(&object, note('.'));
        if (each.atStart) each.atStart(all);
        Frames(each.frames);
        EXPECT_EQ(calls, each.calls) << each.name;
        EXPECT_NEAR(X(), each.x, 0.01) << each.name;
        all.GetTween().Stop();
        EXPECT_FALSE(Tweens::Moves(&object)) << each.name;
    }
}

TEST_F(TweenTest, ACurveLeadsThroughItsPoints) {
    const Curve curve({{0, 100}, {0.5f, 50}, {1, 10}});
    for (const auto& [at, value] : {std::pair{-1.0f, 100.0f}, {0.25f, 75.0f}, {0.5f, 50.0f}, {2.0f, 10.0f}})
        EXPECT_EQ(curve.At(at), value);
    const Spline spline({{-1, 0, 0}, {0, 0, 0}, {1, 0, 0}, {3, 0, 0}, {4, 0, 0}});
    EXPECT_NEAR(spline.At(0.5f).x, 1.5f, 0.05f);
    EXPECT_EQ(spline.At(1), Vector3(3, 0, 0));
}

}
}
