#include "engine/Notes.h"

#include "engine/time/Task.h"

#include <thread>

namespace engine {
namespace {

void Note(const std::string& what) { notes.push_back(what + " " + std::to_string(Clock::Current().Frame())); }

class Worker : public Component {
public:
    Routine Wait(std::string name, engine::Wait wait) {
        Note(name + " begins");
        co_await wait;
        Note(name);
    }
    Routine Whole() {
        co_await Wait("part", NextFrame());
        Note("whole");
    }
    Routine After(Routine other) {
        co_await other;
        Note("after");
    }
    Routine Holding(std::shared_ptr<int> held) {
        co_await GameSeconds(1);
        Note(std::to_string(*held));
    }
    Task<int> Count(int from) {
        co_await NextFrame();
        Note("counted");
        co_return from + 1;
    }
    Task<> Fail() {
        co_await NextFrame();
        throw std::runtime_error("broken");
    }
};

class WaitsTest : public NotingTest {
protected:
    SceneObject& object = World::Create("Worker");
    Worker& worker = object.Add<Worker>();
};

TEST_F(WaitsTest, RoutinesGoOnInTheExpectedFrames) {
    Clock::Current().SetScale(0.5f);
    bool ready = false;
    struct {
        const char* name;
        Wait wait;
        int frame;
    } cases[] = {
        {"frame", NextFrame(), 1},
        {"zero", GameSeconds(0), 1},
        {"game", GameSeconds(0.5), 60},
        {"real", RealSeconds(0.5), 30},
        {"test", Until([&] { return ready; }), 41},
        {"end of frame", EndOfFrame(), 1},
    };
    for (auto& each : cases) worker.StartRoutine(worker.Wait(each.name, each.wait));
    EXPECT_EQ(Take().size(), std::size(cases)); // the first steps have run
    for (int frame = 1; frame <= 70; ++frame) {
        ready = frame > 40;
        Frames(1);
    }
    std::vector<std::string> expected;
    for (const auto& each : cases) expected.push_back(each.name + std::string(" ") + std::to_string(each.frame));
    EXPECT_THAT(Take(), testing::UnorderedElementsAreArray(expected));
}

TEST_F(WaitsTest, RoutinesWaitForPartsAndForOthers) {
    const Routine other = worker.StartRoutine(worker.Wait("other", GameSeconds(0.05)));
    worker.StartRoutine(worker.After(other));
    worker.StartRoutine(worker.Whole());
    Frames(5);
    EXPECT_THAT(Take(), ElementsAre("other begins 0", "part begins 0", "part 1", "whole 1", "other 3", "after 3"));
}

TEST_F(WaitsTest, RoutinesEndWithTheirObjectForGood) {
    auto held = std::make_shared<int>(7);
    worker.StartRoutine(worker.Holding(held));
    worker.SetEnabled(false); // changes nothing for a routine
    Frames(1);
    EXPECT_EQ(held.use_count(), 2);
    object.SetActive(false);
    EXPECT_EQ(held.use_count(), 1);
    object.SetActive(true);
    Frames(70);
    EXPECT_THAT(Take(), IsEmpty());

    object.SetActive(false);
    worker.StartRoutine(worker.Holding(held));
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("not active")));
    EXPECT_EQ(held.use_count(), 1);
}

TEST_F(WaitsTest, TasksRunOnInRealTimeAndAreCompleteWhenNothingWaits) {
    Clock::Current().SetScale(0);
    const Task<> second = [](Worker&) -> Task<> { co_await RealSeconds(1); }(worker);
    const Task<int> atOnce = [](int value) -> Task<int> { co_return value; }(3);
    EXPECT_EQ(atOnce.Result(), 3);
    Frames(59);
    EXPECT_FALSE(second.IsDone());
    Frames(1);
    EXPECT_TRUE(second.IsDone());
    const Task<int> sum = [](Worker& worker) -> Task<int> {
        co_return co_await worker.Count(1) + co_await worker.Count(10);
    }(worker);
    Frames(2);
    EXPECT_EQ(sum.Result(), 13);
}

TEST_F(WaitsTest, AnAnswerIsActedOnInsideTheCall) {
    Completion<int> source;
    const auto listen = [](std::string name, Completion<int> from) -> Task<> {
        Note(name + std::to_string(co_await from));
    };
    listen("a", source).Detach();
    listen("b", source).Detach();
    source.Complete(5);
    EXPECT_THAT(Take(), ElementsAre("a5 0", "b5 0"));
    EXPECT_FALSE(source.TryComplete(6));
    EXPECT_THROW(source.Complete(6), std::logic_error);

    Completion<int> distant;
    listen("c", distant).Detach();
    std::thread([&] { distant.Complete(9); }).join();
    EXPECT_THAT(Take(), IsEmpty());
    Frames(1);
    EXPECT_THAT(Take(), ElementsAre("c9 1"));
}

TEST_F(WaitsTest, ErrorsReachWhoeverAwaitsElseTheLog) {
    worker.Fail().Detach();
    const Task<std::string> caught = [](Worker& worker) -> Task<std::string> {
        const Task<> failing = worker.Fail();
        std::string all;
        for (int time = 0; time < 2; ++time) {
            try {
                co_await failing;
            } catch (const std::exception& error) { all += error.what(); }
        }
        co_return all;
    }(worker);
    Frames(1);
    EXPECT_EQ(caught.Result(), "brokenbroken");
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Worker, awaited by nobody, failed: broken")));
}

class Window : public Object {
public:
    Answer<bool> answered{this, false};
    Task<bool> Ask() { co_return co_await answered; }
    Task<> Never() { co_await GameSeconds(1e9); }
};

TEST_F(WaitsTest, WorkEndsWithItsObject) {
    const size_t before = Waits::CountCoroutines();
    Owned<Window> window = Make<Window>();
    const Task<bool> answer = window->Ask();
    const Task<> forever = window->Never();
    auto held = std::make_shared<int>(1);
    const Task<> waiting = [](Task<> other, std::shared_ptr<int>) -> Task<> { co_await other; }(forever, held);
    EXPECT_EQ(held.use_count(), 2);
    window = nullptr;
    EXPECT_FALSE(answer.Result());
    EXPECT_TRUE(forever.IsDone());
    EXPECT_EQ(held.use_count(), 1); // nothing can come any more, so whoever waits ends too
    EXPECT_EQ(Waits::CountCoroutines(), before);
}

TEST_F(WaitsTest, WhatEndsItselfRunsToItsNextWait) {
    worker.StartRoutine([](Worker& worker) -> Routine {
        worker.GetObject().Destroy();
        Note("still here");
        co_await NextFrame();
        Note("never");
    }(worker));
    Frames(3);
    EXPECT_THAT(Take(), ElementsAre("still here 0"));
}

TEST_F(WaitsTest, NothingIsAResultToo) {
    const auto look = []() -> Task<std::optional<int>> { co_return std::nullopt; };
    EXPECT_EQ(look().Result(), std::nullopt);
}

TEST_F(WaitsTest, SeveralAtOnce) {
    const auto wait = [](int frames) -> Task<> {
        while (frames-- > 0) co_await NextFrame();
    };
    const Task<> all = WhenAll({wait(1), wait(3)});
    const Task<size_t> any = WhenAny({wait(3), wait(1)});
    Frames(1);
    EXPECT_EQ(any.Result(), 1u);
    Frames(1);
    EXPECT_FALSE(all.IsDone());
    Frames(1);
    EXPECT_TRUE(all.IsDone());
}

}
}
