/*  A number of points that comes back one by one until it is full, such as the energy of a careerist. Points that are
    due are added when the value is read.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/core/state/IDateTime.h"
#include "game/core/util/TimerFloat.h"

#include <optional>

namespace Quillfen::Liftora {

class AutoRestoringValue {
public:
    /*  Each point takes whole seconds, at least one.  */
    AutoRestoringValue(int value, int maxValue, TimeSpan restoreSpan);

    int Value();
    int MaxValue() const { return maxValue_; }
    int RestoreSpan() const { return restoreSpan_; } /* seconds for each point */
    float Ratio() { return static_cast<float>(Value()) / static_cast<float>(maxValue_); }
    /*  None while nothing comes back.  */
    std::optional<TimeSpan> TimeTillNextRestore() const;

    void Add(int delta);
    void RestoreOne() { Add(1); }
    void FullRestore() { Add(maxValue_ - Value()); }
    /*  False, and nothing is spent, when there are not enough.  */
    [[nodiscard]] bool TrySpend(int amount);
    void UpdateMaximum(int maxValue, bool restoreToMaximum);

    bool IsPaused() const { return isPaused_; }
    void Pause();
    void Unpause();

    /*  Takes what was saved: the next point comes when its time since the last one is over.  */
    void SetValues(int value, std::optional<DateTime> lastIncreaseTime);
    const std::optional<DateTime>& LastIncreaseTime() const { return lastIncreaseTime_; }
    Handle<IDateTime> dateTime; /* tells the time of the last point */

private:
    void StartTimer(float seconds);
    void Stamp();

    int value_;
    int maxValue_;
    int restoreSpan_;
    std::optional<TimerFloat> restoreTimer_;
    std::optional<float> pausedTimer_; /* seconds that were left */
    std::optional<DateTime> lastIncreaseTime_;
    bool isPaused_ = false;
};

/*  The value's form in saves. What has come back since is added as it is read.  */
struct AutoRestoringValueSerialized {
    int lastValue = 0;
    std::optional<DateTime> lastIncreaseTime;

    static AutoRestoringValueSerialized CreateFrom(AutoRestoringValue& from);
    void ApplyTo(AutoRestoringValue& into, const IDateTime& dateTime, float secondsPerPoint) const;
    static void Describe(RecordType& record);
};

}
