/*  What a Task or a Routine can await, and the scheduler that resumes it:

        co_await NextFrame();         co_await GameSeconds(0.5);      co_await RealSeconds(1);
        co_await Until([this] { return isReady; });                   co_await EndOfFrame();

    A wait that began in one frame ends in a later one at the earliest; only the end of the frame comes in the same.
    For work on another thread see Background.h.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/objects/Object.h"

#include <coroutine>
#include <functional>
#include <vector>

namespace engine {

class Coroutine;

struct Wait {
    enum class Kind : uint8_t { Frame, GameTime, RealTime, Test, FrameEnd };
    Kind kind = Kind::Frame;
    double seconds = 0; /* from now; once it waits, the moment at which it is over */
    std::function<bool()> test;
    std::exception_ptr testError; /* thrown into the waiting code */
    int64_t begunFrame = 0;

    bool await_ready() const { return false; }
    template <std::derived_from<Coroutine> Promise> void await_suspend(std::coroutine_handle<Promise> frame) {
        frame.promise().WaitFor(*this);
    }
    void await_resume() const {
        if (testError) std::rethrow_exception(testError);
    }
};

inline Wait NextFrame() { return {}; }
/*  Waits by the game's clock, which follows the time scale. 0 or less is the next frame, here and below.  */
inline Wait GameSeconds(double seconds) { return {Wait::Kind::GameTime, seconds, {}, {}, 0}; }
inline Wait RealSeconds(double seconds) { return {Wait::Kind::RealTime, seconds, {}, {}, 0}; }
/*  Calls the test once a frame, from the next frame on, until it says true.  */
inline Wait Until(std::function<bool()> test) { return {Wait::Kind::Test, 0, std::move(test), {}, 0}; }
/*  Waits until everything has been drawn.  */
inline Wait EndOfFrame() { return {Wait::Kind::FrameEnd, 0, {}, {}, 0}; }

class Waits : public EnginePart<Waits> {
public:
    ~Waits();

    /*  May be called from any thread: the call runs in the main thread's next frame, in the order of posting.  */
    static void Post(std::function<void()> call);
    static bool IsMainThread();

    /*  The steps of the frame.  */
    void Resume();
    void ResumeFrameEnd();

    /*  How many coroutines exist; for tests that look for growth.  */
    static size_t CountCoroutines();

private:
    friend class Coroutine;
    using List = std::vector<Coroutine*>;
    void Add(Coroutine& coroutine, Wait& wait);
    void Forget(Coroutine& coroutine);
    List& ListOf(const Coroutine& waiting);
    static bool IsOver(Coroutine& waiting);
    static bool RunTest(Coroutine& waiting);
    static void Run(List& list);

    List routines_, tasks_, frameEnd_;
    std::vector<std::function<void()>> calls_;
};

}
