/*
 * Counts points without any periodic update: a timer runs towards the next point, and Value works
 * out from its end how many have come due. The timer exists only while something is to come back;
 * Add drops it when the value is full, and TrySpend starts it again. For saves, the serialized
 * form keeps the value and the time of the last point, and ApplyTo adds what came due in between.
 */
#include "game/core/util/AutoRestoringValue.h"

#include "engine/records/RecordType.h"
#include "engine/values/Rounding.h"

#include <algorithm>

namespace Quillfen::Liftora {

AutoRestoringValue::AutoRestoringValue(int value, int maxValue, TimeSpan restoreSpan)
    : value_(value)
    , maxValue_(maxValue)
    , restoreSpan_(std::max(Truncate(restoreSpan.Seconds()), 1)) {
    if (value < maxValue) StartTimer(static_cast<float>(restoreSpan_));
}

void AutoRestoringValue::StartTimer(float seconds) {
    restoreTimer_ = TimerFloat(seconds);
    Stamp();
}

// Without a clock there is no time to save, and ApplyTo then takes the saved value as it is.
void AutoRestoringValue::Stamp() { lastIncreaseTime_ = dateTime ? std::optional(dateTime->UtcNow()) : std::nullopt; }

int AutoRestoringValue::Value() {
    if (isPaused_ || !restoreTimer_ || restoreTimer_->SecondsToFinish() > 0) return value_;
    const int overrun = restoreTimer_->TimeSinceCompletion();
    // One point for the timer's own end and one for each full span after it. With a span of 60 and
    // an overrun of 130 that makes 3, and the next timer runs 60 - 10 = 50 seconds, so the rhythm
    // is kept.
    Add(overrun / restoreSpan_ + 1);
    if (value_ < maxValue_) StartTimer(static_cast<float>(restoreSpan_ - overrun % restoreSpan_));
    return value_;
}

std::optional<TimeSpan> AutoRestoringValue::TimeTillNextRestore() const {
    if (isPaused_ && pausedTimer_) return TimeSpan::FromSeconds(*pausedTimer_);
    if (!restoreTimer_) return {};
    if (restoreTimer_->SecondsToFinish() > 0) return restoreTimer_->TimeLeft();
    return TimeSpan::FromSeconds(restoreSpan_ - restoreTimer_->TimeSinceCompletion() % restoreSpan_);
}

void AutoRestoringValue::Add(int delta) {
    value_ = std::min(value_ + delta, maxValue_);
    if (value_ < maxValue_) return;
    restoreTimer_.reset();
    Stamp();
}

bool AutoRestoringValue::TrySpend(int amount) {
    if (value_ < amount) return false;
    value_ -= amount;
    // A running timer is left alone, or each spending would put off the next point.
    if (!restoreTimer_) StartTimer(static_cast<float>(restoreSpan_));
    return true;
}

void AutoRestoringValue::UpdateMaximum(int maxValue, bool restoreToMaximum) {
    maxValue_ = maxValue;
    if (restoreToMaximum) FullRestore();
}

void AutoRestoringValue::Pause() {
    isPaused_ = true;
    // Keeps the seconds left instead of the end, so that time spent in the pause brings nothing
    // closer.
    pausedTimer_ = restoreTimer_ ? std::optional(restoreTimer_->SecondsToFinish()) : std::nullopt;
    restoreTimer_.reset();
}

void AutoRestoringValue::Unpause() {
    isPaused_ = false;
    if (pausedTimer_) StartTimer(*pausedTimer_);
}

void AutoRestoringValue::SetValues(int value, std::optional<DateTime> lastIncreaseTime) {
    value_ = value;
    lastIncreaseTime_ = lastIncreaseTime;
    if (value >= maxValue_) return;
    const double passed = lastIncreaseTime ? (dateTime->UtcNow() - *lastIncreaseTime).Seconds() : 0;
    // Set directly and not by StartTimer, which would replace the saved time with the present.
    // With a span of 60 and the last point 45 seconds ago, 15 remain; the clamp covers a clock set
    // back and a point long overdue.
    restoreTimer_ = TimerFloat(static_cast<float>(std::clamp<double>(restoreSpan_ - passed, 0, restoreSpan_)));
}

AutoRestoringValueSerialized AutoRestoringValueSerialized::CreateFrom(AutoRestoringValue& from) {
    const int value = from.Value(); // adds what is due, which moves the time
    return {value, from.LastIncreaseTime()};
}

void AutoRestoringValueSerialized::ApplyTo(AutoRestoringValue& into, const IDateTime& dateTime,
                                           float secondsPerPoint) const {
    if (!lastIncreaseTime) return into.SetValues(std::min(lastValue, into.MaxValue()), {});
    const double elapsed = (dateTime.UtcNow() - *lastIncreaseTime).Seconds();
    const int points = RoundDown(static_cast<float>(elapsed) / secondsPerPoint);
    const int restored = std::clamp(RoundDown(static_cast<double>(points) + lastValue), 0, into.MaxValue());
    // The time moves on by whole points only, so a begun one is not lost: at 30 seconds per point,
    // 2 points and 100 seconds give 5 points and a time 90 seconds later, with 10 left over for
    // the next.
    into.SetValues(restored,
                   *lastIncreaseTime + TimeSpan::FromSeconds(double{secondsPerPoint} * (restored - lastValue)));
}

void AutoRestoringValueSerialized::Describe(RecordType& record) {
    record.Field("val", &AutoRestoringValueSerialized::lastValue);
    record.Field("attime", &AutoRestoringValueSerialized::lastIncreaseTime);
}

}
