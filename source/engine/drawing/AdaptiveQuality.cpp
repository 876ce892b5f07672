/*
 * Chooses how finely the world is drawn from the time that pictures took. Begin sets the finest
 * step and the length of a frame, Take gathers times, and Judge turns the middle one of a set into
 * a step through GoTo. A step is an index into Quality::steps, whose work falls from row to row;
 * Judge relies on that order when it foretells times.
 */
#include "engine/drawing/AdaptiveQuality.h"

#include "engine/Log.h"

#include <algorithm>
#include <numeric>

namespace engine {

/*  The work was measured in a full gym, drawn in software.  */
const std::array<Quality, 6> Quality::steps = {{
    {.samples = 4, .shadowPixels = 2048, .share = 1, .isSimple = false, .work = 1},
    {.samples = 2, .shadowPixels = 1024, .share = 1, .isSimple = false, .work = 0.97f},
    {.samples = 2, .shadowPixels = 1024, .share = 0.75f, .isSimple = false, .work = 0.69f},
    {.samples = 2, .shadowPixels = 1024, .share = 1, .isSimple = true, .work = 0.11f},
    {.samples = 2, .shadowPixels = 1024, .share = 0.75f, .isSimple = true, .work = 0.085f},
    {.samples = 2, .shadowPixels = 1024, .share = 0.5f, .isSimple = true, .work = 0.06f},
}};

size_t Quality::FirstStep(bool isSimple) {
    return size_t(std::ranges::find(steps, isSimple, &Quality::isSimple) - steps.begin());
}

namespace {
constexpr double secondsBetweenMeasures = 0.1;
constexpr size_t measures = 7; /* of which the middle one counts */
constexpr size_t fewMeasures = 3;
constexpr double longWait = 0.6; /* seconds that so few pictures may take before something is done */
/*  Shares of a frame: beyond the first a picture is too slow, and a finer one should stay below the second.  */
constexpr double mostOfAFrame = 0.75, spareInAFrame = 0.5;
}

void AdaptiveQuality::Begin(bool isSimple, double secondsOfAFrame) {
    secondsOfAFrame_ = secondsOfAFrame;
    const size_t first = Quality::FirstStep(isSimple);
    // Begin runs in each frame, so an unchanged guess returns here, or the chosen step and the
    // measures would be lost every time.
    if (first == first_) return;
    first_ = step_ = first;
    taken_.clear();
}

void AdaptiveQuality::Take(double now, double seconds) {
    due_ = now + secondsBetweenMeasures;
    taken_.push_back(seconds);
    // Three pictures of 0.25 s make 0.75 s and are judged at once, without waiting for seven.
    const bool isLongWait =
        taken_.size() >= fewMeasures && std::accumulate(taken_.begin(), taken_.end(), 0.0) > longWait;
    if (taken_.size() < measures && !isLongWait) return;
    const auto middle = taken_.begin() + std::ptrdiff_t(taken_.size() / 2);
    std::ranges::nth_element(taken_, middle);
    Judge(now, *middle);
    taken_.clear();
}

void AdaptiveQuality::Judge(double now, double seconds) {
    const auto secondsAt = [&](size_t step) { return seconds * double(Quality::steps[step].work / Current().work); };
    const size_t last = Quality::steps.size() - 1;
    if (seconds > secondsOfAFrame_ * mostOfAFrame && step_ < last) {
        if (std::exchange(isTrial_, false)) patience_ *= 2;
        // At 60 frames a second the limit is 12.5 ms: 20 ms at step 0 foretell 19.4 and 13.8 ms
        // for the next two, then 2.2 ms, so it goes straight to step 3.
        size_t step = step_ + 1;
        while (step < last && secondsAt(step) > secondsOfAFrame_ * mostOfAFrame) ++step;
        GoTo(step, now);
    } else if (step_ > first_ && now - changedAt_ > patience_ &&
               secondsAt(step_ - 1) < secondsOfAFrame_ * spareInAFrame) {
        isTrial_ = true;
        GoTo(step_ - 1, now);
    }
}

void AdaptiveQuality::GoTo(size_t step, double now) {
    // Logged before step_ changes, since the text compares the old step with the new one.
    Log::Info("[Drawing] pictures of the world take {0} quality {1}", step > step_ ? "too long for" : "little time at",
              step_);
    step_ = step;
    changedAt_ = now;
}

}
