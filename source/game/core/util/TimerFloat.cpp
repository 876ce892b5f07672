/*
 * Keeps a countdown as its total and the moment it ends, so nothing has to tick; what is left is
 * worked out on reading. TimeHelper::Now supplies the present, held between the program's start
 * and the year 9999. Most readings go through Normalized first, which corrects the end after the
 * clock was changed.
 */
#include "game/core/util/TimerFloat.h"

#include "engine/Log.h"
#include "engine/records/RecordType.h"
#include "engine/time/Clock.h"
#include "engine/values/Rounding.h"
#include "game/core/framework/Debug.h"

#include <algorithm>

namespace Quillfen::Liftora {

DateTime TimeHelper::RealtimeStartupDateTime() { return Clock::Current().UtcAtStart(); }

DateTime TimeHelper::Now() {
    static bool isWrong = false;
    const DateTime now = Clock::Current().Utc(), start = RealtimeStartupDateTime();
    // The exchange gives the former state, so the warning comes once per jump and not at each
    // call.
    if (!std::exchange(isWrong, now < start) && isWrong)
        Debug::LogWarning(
            "Time jumped backwards! Initial date: {0}, Current date: {1}, delta: {2}. Will use zero delta",
            start.Text(), now.Text(), (now - start).Seconds());
    // A countdown that began at the end of the calendar would be over at once, and its owner would renew it for ever.
    static const DateTime latest(9999, 1, 1);
    return std::min(std::max(now, start), latest);
}

namespace {
TimeSpan SpanOf(double seconds) { return TimeSpan(Truncate<int64_t>(seconds * TimeSpan::perSecond)); }

float NotNegative(float seconds) {
    // Not a number fails this comparison as well and ends as 0.
    if (seconds >= 0) return seconds;
    Debug::LogError("[Time] Wrong value! A countdown of {0} s ends at once", seconds);
    return 0;
}
}

void TimerFloat::SetSecondsTotal(float seconds) {
    secondsTotal_ = NotNegative(seconds);
    end_ = TimeHelper::Now() + SpanOf(secondsTotal_);
}

float TimerFloat::SecondsToFinish() const {
    const DateTime now = TimeHelper::Now(), end = Normalized().end_;
    return end > now ? static_cast<float>((end - now).Seconds()) : 0;
}

void TimerFloat::SetSecondsToFinish(float seconds) { end_ = TimeHelper::Now() + SpanOf(NotNegative(seconds)); }

const TimerFloat& TimerFloat::Normalized() const {
    // With 20 of 60 seconds left, a clock set back by 600 would show 620; the end is drawn in to
    // 60 from now. It is mutable because const readings correct it, too.
    end_ = std::min(end_, TimeHelper::Now() + SpanOf(secondsTotal_));
    return *this;
}

float TimerFloat::SecondsPassed() const { return secondsTotal_ - Normalized().SecondsToFinish(); }

float TimerFloat::Ratio() const {
    // A total of 0 would mean a division by zero.
    if (secondsTotal_ > 0) return SecondsPassed() / secondsTotal_;
    Log::Info("TimerFloat: secondsTotal = 0");
    return 0;
}

TimeSpan TimerFloat::TimeLeft() const { return SpanOf(Normalized().SecondsToFinish()); }

DateTime TimerFloat::EndDateTime() const { return Normalized().end_; }

int TimerFloat::TimeSinceCompletion() const { return Truncate((Clock::Current().Utc() - EndDateTime()).Seconds()); }

void TimerFloat::FastForward(double seconds) {
    // Negative seconds move the end away, and Normalized then limits it to the total.
    end_ = end_ - SpanOf(seconds);
    Normalized();
}

void TimerFloat::Describe(RecordType& record) {
    // The total has to be set before the seconds left, since SetSecondsTotal starts the countdown
    // afresh and would overwrite them.
    record.Computed("secondsTotal", &TimerFloat::SecondsTotal, &TimerFloat::SetSecondsTotal);
    record.Computed("secondsToFinish", &TimerFloat::SecondsToFinish, &TimerFloat::SetSecondsToFinish);
}

}
