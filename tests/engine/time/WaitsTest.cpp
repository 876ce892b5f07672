/*
 * Checks when coroutines go on, on which thread, and when they end. Most tests start routines or
 * tasks, move the clock on with Frames and compare the notes taken on the way, each of which
 * carries the number of its frame. Take hands over the notes gathered so far and leaves none
 * behind, so each comparison sees just what came since the last one. The later tests are about
 * lifetime: work bound to a component, a window or an argument must end with it, and those who
 * wait for that work must hear of it.
 */
#include "engine/Notes.h"

#include "engine/time/Background.h"
#include "engine/time/InTime.h"

#include <thread>

namespace engine {
namespace {

// The frame number at the end lets one comparison check both the order and the moment, as in "part
// 1".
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
    // The coroutine keeps its own copy of the pointer, so the use count outside shows whether its
    // frame still exists.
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
    // The object has to stand before the worker: members are set up in the order they are
    // declared, and the worker is added to it.
    SceneObject& object = World::Create("Worker");
    Worker& worker = object.Add<Worker>();
};

TEST_F(WaitsTest, RoutinesGoOnInTheExpectedFrames) {
    // Frames are a sixtieth of a second. At half speed 0.5 game seconds take one real second, or
    // 60 frames, while 0.5 real seconds take 30.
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
        // Set before the frame runs, so the condition first holds in frame 41.
        ready = frame > 40;
        Frames(1);
    }
    std::vector<std::string> expected;
    for (const auto& each : cases) expected.push_back(each.name + std::string(" ") + std::to_string(each.frame));
    // Three of the waits end in frame 1, and their order within it is left open.
    EXPECT_THAT(Take(), testing::UnorderedElementsAreArray(expected));
}

TEST_F(WaitsTest, RoutinesWaitForPartsAndForOthers) {
    // 0.05 game seconds are three frames at full speed. Whoever awaits a routine goes on in the
    // same frame in which it ends, so "after" also carries a 3 and "whole" a 1.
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
    // One owner is the test, the other the waiting routine.
    EXPECT_EQ(held.use_count(), 2);
    // Switching the object off destroys the coroutine at once, which frees its pointer without a
    // frame passing. Switching it on again brings nothing back, though the 70 frames are more than
    // the 60 it would have waited.
    object.SetActive(false);
    EXPECT_EQ(held.use_count(), 1);
    object.SetActive(true);
    Frames(70);
    EXPECT_THAT(Take(), IsEmpty());

    object.SetActive(false);
    // Starting a routine on an inactive object is refused with a log line, and what it was given
    // is released.
    worker.StartRoutine(worker.Holding(held));
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("not active")));
    EXPECT_EQ(held.use_count(), 1);
}

TEST_F(WaitsTest, TasksRunOnInRealTimeAndAreCompleteWhenNothingWaits) {
    Clock::Current().SetScale(0);
    // The worker comes in as a parameter, not as a capture. Captures live in the lambda object,
    // which is gone at the end of this statement, while the coroutine still runs.
    const Task<> second = [](Worker&) -> Task<> { co_await RealSeconds(1); }(worker);
    // A task starts running when it is called. With nothing to wait for it is complete on return,
    // and its result can be read without a frame.
    const Task<int> atOnce = [](int value) -> Task<int> { co_return value; }(3);
    EXPECT_EQ(atOnce.Result(), 3);
    Frames(59);
    EXPECT_FALSE(second.IsDone());
    Frames(1);
    EXPECT_TRUE(second.IsDone());
    const Task<int> sum = [](Worker& worker) -> Task<int> {
        // Each part takes a frame, hence the two frames below: (1 + 1) + (10 + 1) = 13.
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
    // Copies of a completion share one state, so completing the source reaches both listeners.
    listen("a", source).Detach();
    listen("b", source).Detach();
    // The listeners go on inside this call, in the order in which they began to wait, so their
    // notes are there before any frame runs.
    source.Complete(5);
    EXPECT_THAT(Take(), ElementsAre("a5 0", "b5 0"));
    EXPECT_FALSE(source.TryComplete(6));
    EXPECT_THROW(source.Complete(6), std::logic_error);
}

TEST_F(WaitsTest, WhatAnotherThreadGivesArrivesOnTheMainThread) {
    const auto onWorker = [](void (*give)(Completion<int>)) {
        const Completion<int> result;
        // Joined at once, so the result has been given before anyone awaits it. It still may not
        // resume a waiter until the main thread runs its next frame.
        std::thread(give, result).join();
        return result.GetTask();
    };
    const std::pair<Task<int>, const char*> cases[] = {
        {onWorker([](Completion<int> result) { result.Complete(9); }), "9"},
        {onWorker([](Completion<int> result) { result.Fail(std::make_exception_ptr(std::range_error("no"))); }), "no"},
        {InBackground([] { return Waits::IsMainThread() ? 0 : 7; }), "7"},
        {InBackground([]() -> int { throw std::runtime_error("disk full"); }), "disk full"},
    };
    for (const auto& [task, expected] : cases)
        [](Task<int> task, std::string expected) -> Task<> {
            // Results and errors share one list of expected texts: a value is compared as a number
            // in text form, an error by its message.
            try {
                EXPECT_EQ(std::to_string(co_await task), expected);
            } catch (const std::exception& error) { EXPECT_EQ(error.what(), expected); }
            Note(Waits::IsMainThread() ? "main" : "worker");
        }(task, expected)
                                                        .Detach();
    EXPECT_THAT(Take(), IsEmpty());
    Frames(1);
    EXPECT_EQ(Take(), std::vector<std::string>(std::size(cases), "main 1"));
}

TEST_F(WaitsTest, ErrorsReachWhoeverAwaitsElseTheLog) {
    worker.Fail().Detach();
    const Task<std::string> caught = [](Worker& worker) -> Task<std::string> {
        // A failed task keeps its error, and each await throws it again. The second one finds the
        // task already finished, so one frame is enough for both.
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
    // Only the detached task is logged. The other one's error went to those who awaited it.
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Worker, awaited by nobody, failed: broken")));
}

class Window : public Object {
public:
    // The second value is the answer given when the window closes before anybody has answered.
    Answer<bool> answered{this, false};
    Task<bool> Ask() { co_return co_await answered; }
    Task<bool> AskAndPause() {
        // Closing the window may give this answer too. The code then runs on to the next wait,
        // where the coroutine ends with its window and its caller gets a GoneError.
        const bool yes = co_await answered;
        co_await NextFrame();
        co_return yes;
    }
    Task<bool> AskAndClose() {
        const bool yes = co_await answered;
        End();
        co_await NextFrame();
        co_return yes;
    }
    using Question = Task<bool> (Window::*)();
    Task<bool> Relay(Question question) { co_return co_await (this->*question)(); }
    Task<> Never() { co_await GameSeconds(1e9); }
    Task<> Follow(size_t other) {
        // Waits a frame first, so that the list is filled before it is looked into.
        co_await NextFrame();
        co_await followers[other];
    }
    std::vector<Task<>> followers;
};

// A free function with no tie to the window, so it outlives it and can tell what the one who asked
// gets to hear.
Task<std::string> Heard(Task<bool> question) {
    try {
        // co_await binds tighter than the question mark, so the choice is made on the answer, not
        // on the task.
        co_return co_await question ? "yes" : "no";
    } catch (const GoneError&) { co_return "gone"; }
}

TEST_F(WaitsTest, AWindowThatClosesGivesItsAnswerOrAnError) {
    const struct {
        Window::Question question;
        bool isAnswered;
        const char* heard;
    } cases[] = {
        {&Window::Ask, true, "yes"},          {&Window::Ask, false, "no"},
        {&Window::AskAndPause, true, "gone"}, {&Window::AskAndPause, false, "gone"},
        {&Window::AskAndClose, true, "gone"},
    };
    // Compared again at the end, to show that no coroutine is left over from any way of closing.
    const size_t before = Waits::CountCoroutines();
    for (const auto& each : cases)
        for (const bool isRelayed : {false, true}) {
            // Each case runs once directly and once through Relay, where a second coroutine of the
            // same window stands between the question and the listener. What is heard must not
            // differ.
            Owned<Window> window = Make<Window>();
            const Task<std::string> heard =
                Heard(isRelayed ? window->Relay(each.question) : (*window.*each.question)());
            if (each.isAnswered) window->answered.Complete(true);
            window = nullptr;
            Frames(1);
            EXPECT_EQ(heard.Result(), each.heard) << &each - cases << (isRelayed ? ", relayed" : "");
        }
    EXPECT_EQ(Waits::CountCoroutines(), before);
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(WaitsTest, TasksThatWaitForEachOtherEndWithTheirWindow) {
    Owned<Window> window = Make<Window>();
    // Follower 0 awaits follower 1 and the other way round, so neither can finish by itself.
    // Closing the window has to break the circle.
    for (const size_t other : {1, 0}) window->followers.push_back(window->Follow(other));
    Frames(1);
    window = nullptr;
    Frames(1);
    EXPECT_EQ(Waits::CountCoroutines(), 0u);
}

TEST_F(WaitsTest, WhoWaitsForEndedWorkIsTold) {
    Owned<Window> window = Make<Window>(), neighbour = Make<Window>();
    const Task<> never = window->Never();
    // Work that ends without completing counts as not done in time, so this gives false and does
    // not throw. WhenAny and WhenAll pass the GoneError on.
    const Task<bool> inTime = InTime(never, 10);
    const Task<size_t> any = WhenAny({never});
    const Task<> all = WhenAll({never});
    // Belongs to the neighbour through its first parameter. Were the waiters told inside the
    // closing of the first window, the catch would run, because the neighbour is still open then.
    // By the next frame the neighbour is closed as well, and nothing may be noted.
    [](Window&, Task<> task) -> Task<> {
        try {
            co_await task;
        } catch (...) { Note("ran in the middle of a teardown"); }
    }(*neighbour, never)
                                    .Detach();
    window = nullptr;
    neighbour = nullptr;
    Frames(1);
    EXPECT_FALSE(inTime.Result());
    EXPECT_THROW(any.Result(), GoneError);
    EXPECT_THROW(all.Result(), GoneError);
    EXPECT_THAT(Take(), IsEmpty());
}

struct IDialog {
    virtual ~IDialog() = default;
    virtual void Show() = 0;
};
struct Dialog : Object, IDialog {
    void Show() override { Note("shown"); }
};

static_assert(survivesWaits<std::string> && survivesWaits<const Dialog&> && survivesWaits<IDialog*>);
// These only point at memory owned by somebody else, which may be gone by the time the coroutine
// goes on.
static_assert(!survivesWaits<std::string_view> && !survivesWaits<std::span<int>> && !survivesWaits<const char*>);
static_assert(!survivesWaits<const std::string&> && !survivesWaits<Wait*>);
[[maybe_unused]] const auto capturing = [count = 1] { return count; };
// A coroutine lambda is handed its own object by reference. Refusing a lambda with captures keeps
// a coroutine from reading them after that object has died.
static_assert(!survivesWaits<decltype(capturing)&>);

TEST_F(WaitsTest, WorkEndsWithWhatItWasGiven) {
    const auto show = [](auto* dialog) -> Task<> {
        co_await NextFrame();
        dialog->Show();
    };
    const auto blink = [](Dialog* dialog) -> Routine {
        co_await NextFrame();
        dialog->Show();
    };
    const auto outwait = [](Dialog* dialog) -> Task<> {
        // The condition ends the dialog, and with it the coroutine that is waiting on this very
        // condition. It then still reads its own captured string, so the condition must stay alive
        // until it has returned. The text is longer than the usual small-string buffer, so that a
        // memory checker can notice a freed one.
        co_await Until([dialog, note = std::string(40, 'x')] { return dialog->End(), note.back() == 'x'; });
        dialog->Show();
    };
    // The dialog ends after the start, before it, or inside the wait, and is also passed as a bare
    // interface. In none of these may Show be reached.
    const std::function<void(Dialog&)> cases[] = {
        [&](Dialog& dialog) { show(&dialog).Detach(), dialog.End(); },
        [&](Dialog& dialog) { show(static_cast<IDialog*>(&dialog)).Detach(), dialog.End(); },
        [&](Dialog& dialog) { worker.StartRoutine(blink(&dialog)), dialog.End(); },
        [&](Dialog& dialog) { dialog.End(), worker.StartRoutine(blink(&dialog)); },
        [&](Dialog& dialog) { outwait(&dialog).Detach(); },
    };
    for (const auto& start : cases) {
        Dialog dialog;
        start(dialog);
        Frames(2);
        EXPECT_THAT(Take(), IsEmpty()) << &start - cases;
        EXPECT_EQ(Waits::CountCoroutines(), 0u);
    }
}

TEST_F(WaitsTest, WhatEndsItselfRunsToItsNextWait) {
    worker.StartRoutine([](Worker& worker) -> Routine {
        // Destroying the object does not cut off the code that is running. The routine ends at its
        // next wait.
        worker.GetObject().Destroy();
        Note("still here");
        co_await NextFrame();
        Note("never");
    }(worker));
    Frames(3);
    EXPECT_THAT(Take(), ElementsAre("still here 0"));
}

class Guest : public Component {
    void OnDestroyed() override { Leave().Detach(); }
    Task<> Leave() {
        // A shared pointer calls its deleter even when it holds null, so this runs when the
        // coroutine's frame is destroyed. It reads a member, so the component must still exist at
        // that moment.
        const std::shared_ptr<void> atEnd(nullptr, [this](void*) { Note(farewell_); });
        co_await NextFrame();
        Note("never");
    }
    std::string farewell_ = "goodbye";
};

TEST_F(WaitsTest, WhatBeginsInTheLastNoticeEndsBeforeItsObjectIsFreed) {
    object.Add<Guest>();
    object.Destroy();
    Frames(2);
    EXPECT_THAT(Take(), ElementsAre("goodbye 1"));
}

TEST_F(WaitsTest, NothingIsAResultToo) {
    // An empty optional is a finished result, not the lack of one.
    const auto look = []() -> Task<std::optional<int>> { co_return std::nullopt; };
    EXPECT_EQ(look().Result(), std::nullopt);
}

TEST_F(WaitsTest, SeveralAtOnce) {
    const auto wait = [](int frames) -> Task<> {
        while (frames-- > 0) co_await NextFrame();
    };
    const Task<> all = WhenAll({wait(1), wait(3)});
    // Gives the index of the first task to finish: wait(1) stands at index 1.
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
