/*
 * Takes a tween or sequence through its delay, its runs and its end. Advance spends the time,
 * PlayEntries passes a sequence's time on to its entries, and ShowAt turns a moment of a run into
 * a share for the step callback. Callbacks may stop, pause or extend the motion, so state and
 * owner are tested again once the entries have played. Finish makes the end calls, Stop makes
 * none, and Release drops the callbacks for good.
 */
#include "engine/motion/Motion.h"

#include "engine/Log.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
// Absorbs rounding in summed frame times: ten steps of 0.1 add up to just under 1 and would
// otherwise cost another frame.
constexpr double tweenTolerance = 1e-6;

template <class Call> void GuardTween(const Motion& motion, Call&& call) {
    Guard([&motion] { return "[Motion] a tween of " + (motion.owner ? ClassName(*motion.owner) : "something gone"); },
          call);
}
}

// hasBegun_ is never cleared, so the start value is read once and later runs set out from the same
// place.
void Motion::Begin() {
    if (!std::exchange(hasBegun_, true) && begin) GuardTween(*this, begin);
}

void Motion::Advance(double seconds) {
    if (waitedSeconds_ < delay) {
        waitedSeconds_ += seconds;
        if (waitedSeconds_ + tweenTolerance < delay) return;
        // Time beyond the delay goes to the run: with a delay of 0.5, 0.48 waited and a step of
        // 0.05, 0.03 is left.
        seconds = std::max(waitedSeconds_ - delay, 0.0);
        waitedSeconds_ = delay;
    }
    Begin();
    runTime_ += seconds;
    const bool isOnce = ease == Ease::Once || ease == Ease::Clamp;
    while (true) {
        PlayEntries();
        if (state != State::Running || !owner) return;
        if (runTime_ + tweenTolerance < RunSeconds()) break;
        const bool isLastRun = runs >= 0 && ++finishedRuns_ >= runs;
        // A run of no length must end here, or an endless motion would never leave the loop.
        if (isLastRun || isOnce || duration <= tweenTolerance) return Finish();
        runTime_ = std::max(0.0, runTime_ - RunSeconds());
        if (isSequence) ShowStart();
        RestartEntries();
    }
    // On the way out, the entries have already set their values in PlayEntries.
    const bool isOnWayBack = runTime_ > duration;
    if (!isSequence || isOnWayBack) ShowAt(runTime_);
}

/*  Brings the entries of a sequence up to its time, or to their ends when it finishes. Each call may stop or pause the
    sequence, or add to it.  */
void Motion::PlayEntries() {
    if (!std::ranges::is_sorted(entries, {}, &Entry::start)) std::ranges::stable_sort(entries, {}, &Entry::start);
    for (size_t at = 0; at < entries.size() && !IsOver(); ++at) {
        Entry& entry = entries[at];
        const bool isDue = state == State::Running && runTime_ + tweenTolerance >= entry.start;
        if (!isDue && !isFinishing_) continue;
        if (const std::shared_ptr<Motion> motion = entry.motion) {
            if (motion->IsOver()) continue;
            const double played = std::max(0.0, runTime_ - entry.start);
            // Hands on only the time since the last pass. It is used up even while the entry is
            // paused, so a resumed entry does not catch up.
            const double seconds = played - std::exchange(entry.playedSeconds, played);
            if (isFinishing_)
                motion->Finish();
            else if (motion->state == State::Running)
                motion->Advance(seconds);
        } else if (!std::exchange(entry.isCalled, true)) {
            // Calls a copy, since the call may add entries and so move the vector's storage.
            GuardTween(*this, std::function(entry.call));
        }
    }
}

void Motion::Show(float share) {
    if (owner && step) GuardTween(*this, [&] { step(share); });
}

/*  Sets the values for a moment of a run, without any calls.  */
void Motion::ShowAt(double secondsIntoRun) {
    if (!hasBegun_) return;
    // Mirrors the way back: with a duration of 2, second 3 shows the same as second 1.
    const double seconds = secondsIntoRun <= duration ? secondsIntoRun : 2 * duration - secondsIntoRun;
    for (size_t at = entries.size(); at-- > 0;) { // the earlier of two tweens on one value must win
        const std::shared_ptr<Motion> motion = entries[at].motion;
        if (!motion) continue;
        const double into = seconds - entries[at].start - motion->delay;
        if (into <= 0)
            motion->ShowStart();
        else if (into + motion->delay < motion->TotalSeconds())
            motion->ShowAt(std::fmod(into, motion->RunSeconds()));
    }
    const auto time = static_cast<float>(seconds > 0 ? seconds / duration : 0);
    Show(ease == Ease::Curve ? curve.At(time) : time <= 0 ? 0 : Eased(ease, time));
}

void Motion::Finish() {
    if (std::exchange(isFinishing_, true)) return;
    Begin();
    PlayEntries();
    if (IsOver()) return;
    state = State::Ended;
    const bool endsAtStart =
        repeats == Repeats::ThereAndBack || ease == Ease::Shake || ease == Ease::Punch || ease == Ease::PingPong;
    if (isSequence && endsAtStart)
        ShowStart();
    else
        Show(endsAtStart ? 0 : ease == Ease::Curve ? curve.At(1) : 1);
    for (size_t at = 0; at < ends.size(); ++at)
        if (const EndCall end = ends[at]; end.owner) GuardTween(*this, end.call); // a copy: the call may add more
}

void Motion::Stop() {
    if (state == State::Ended) return;
    state = State::Ended;
    // Marks it as stopped rather than finished, so that Restart does not revive it in the next run
    // of its sequence.
    isFinishing_ = false;
    for (const Entry& entry : entries)
        if (entry.motion) entry.motion->Stop();
}

void Motion::Restart() {
    const bool wasStopped = state == State::Ended && !isFinishing_;
    if (wasStopped) return;
    state = State::Running;
    isFinishing_ = false;
    waitedSeconds_ = runTime_ = 0;
    finishedRuns_ = 0;
    RestartEntries();
}

void Motion::RestartEntries() {
    for (Entry& entry : entries) {
        entry.playedSeconds = 0;
        entry.isCalled = false;
        if (entry.motion) entry.motion->Restart();
    }
}

void Motion::Release() {
    Stop();
    isInSequence = false;
    for (const Entry& entry : std::exchange(entries, {}))
        if (entry.motion) entry.motion->Release();
    ends.clear();
    begin = nullptr;
    step = nullptr;
}

}
