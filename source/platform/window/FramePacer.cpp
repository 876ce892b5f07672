/*
 * Finds how many refreshes a frame lasts, and measures whether the display really holds frames to
 * that pace. NextFrame sets a pace of its own only when it does not.
 */
#include "platform/window/FramePacer.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace platform {

namespace {
constexpr double usualRate = 60;
constexpr double leastRate = 55; /* frames a second */
constexpr double watchSeconds = 0.5;
constexpr double tolerance = 1.15; /* displays and clocks are not exact */
}

bool FramePacer::SetDisplay(int refreshRate, bool isSlow) {
    const double rate = refreshRate > 0 ? refreshRate : usualRate;
    const bool isOther = std::exchange(refreshRate_, rate) != rate;
    if ((std::exchange(isSlow_, isSlow) == isSlow) && !isOther) return false;
    // At 144 Hz this gives floor(144 / 55) = 2, and at 60 Hz 1, or 2 when slow; max lifts the 0 of
    // 50 Hz to 1.
    refreshes_ = std::max(1, int(std::floor(rate / (isSlow ? leastRate / 2 : leastRate))));
    ownPace_ = 0;
    watched_ = 0;
    return true;
}

double FramePacer::NextFrame(double shown) {
    if (ownPace_ == 0) Watch(shown);
    if (ownPace_ == 0) return shown;
    next_ = std::max(next_ + ownPace_, shown); // no hurry after a slow frame
    return next_;
}

void FramePacer::Watch(double shown) {
    if (watched_++ == 0) watchedFrom_ = shown;
    const double seconds = shown - watchedFrom_;
    if (seconds < watchSeconds) return;
    // 31 calls in 0.5 seconds enclose 30 frames, so the rate is 60.
    const double rate = (std::exchange(watched_, 0) - 1) / seconds;
    if (rate < tolerance / SecondsOfAFrame()) return;
    // Some window systems wait for each refresh, but not for several.
    const bool waitsForOne = rate < refreshRate_ * tolerance;
    ownPace_ = waitsForOne ? SecondsOfAFrame() : (isSlow_ ? 2 : 1) / usualRate;
    next_ = shown;
}

}
