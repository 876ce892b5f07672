/*  The state of one running tween or sequence, behind the Tween handle. Only the tween system uses it.  */
#pragma once

#include "engine/motion/Tween.h"

#include <vector>

namespace engine {

struct Motion {
    enum class State : uint8_t { Running, Paused, Ended };
    struct EndCall {
        Handle<Object> owner;
        std::function<void()> call;
    };
    /*  An entry of a sequence: a tween or a call.  */
    struct Entry {
        double start = 0;
        std::shared_ptr<Motion> motion;
        std::function<void()> call;
        double playedSeconds = 0; /* of the motion, in this run of the sequence */
        bool isCalled = false;
    };

    Handle<Object> owner;
    std::function<void()> begin;
    std::function<void(float)> step;
    std::vector<EndCall> ends;
    std::vector<Entry> entries;
    Curve curve;
    double delay = 0;
    double duration = 0; /* of one run in one direction */
    int runs = 1;        /* negative: endless */
    Repeats repeats = Repeats::FromStart;
    Ease ease = Ease::OutQuad;
    bool isReal = false;
    bool isSequence = false;
    bool isInSequence = false; /* its sequence advances it */
    int64_t startFrame = 0;
    State state = State::Running;

    bool IsOver() const { return state == State::Ended || !owner; }
    /*  The delay and all runs; an endless motion counts as one run.  */
    double TotalSeconds() const { return delay + RunSeconds() * std::max(1, runs); }

    void Advance(double seconds);
    void Finish();
    void Stop();
    void ShowStart() { ShowAt(0); }
    /*  Stops it and drops its callbacks, which may hold its own handle.  */
    void Release();

private:
    double RunSeconds() const { return repeats == Repeats::ThereAndBack ? 2 * duration : duration; }
    void Begin();
    void Show(float share);
    void ShowAt(double secondsIntoRun);
    void PlayEntries();
    void Restart();
    void RestartEntries();

    double waitedSeconds_ = 0;
    double runTime_ = 0;
    int finishedRuns_ = 0;
    bool hasBegun_ = false;
    bool isFinishing_ = false; /* stays set after the end, which tells a finished motion from a stopped one */
};

}
