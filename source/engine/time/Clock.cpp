/*
 * Reads the device's clocks and turns the difference between two readings into a frame time, from
 * which game time and seen time are summed.
 */
#include "engine/time/Clock.h"

#include <algorithm>
#include <ctime>
#include <stdexcept>

namespace engine {

namespace {
double SecondsOf(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}
}

double DeviceTime::Seconds() const {
#ifdef CLOCK_BOOTTIME
    return SecondsOf(CLOCK_BOOTTIME);
#else
    return SecondsOf(CLOCK_MONOTONIC);
#endif
}

DateTime DeviceTime::Utc() const {
    timespec now{};
    clock_gettime(CLOCK_REALTIME, &now);
    // Both parts are in steps of 100 nanoseconds.
    return DateTime(1970, 1, 1) + TimeSpan(now.tv_sec * TimeSpan::perSecond + now.tv_nsec / 100);
}

Clock::Clock(std::shared_ptr<TimeSource> source)
    : source_(std::move(source))
    , begin_(source_->Seconds())
    , utcAtStart_(source_->Utc())
    , last_(begin_) {}

void Clock::NextFrame() {
    source_->NextFrame();
    const double now = source_->Seconds();
    // A stall of two seconds counts as a third of one; last_ takes the real reading, so later
    // frames do not make up the rest.
    frameTime_ = std::clamp(static_cast<float>(now - last_), 0.0f, longestFrame);
    last_ = now;
    ++frame_;
    gameTime_ += FrameTime();
    seenTime_ += UnscaledFrameTime();
}

}
