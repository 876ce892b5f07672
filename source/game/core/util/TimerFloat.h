/*  A countdown. It runs by the device's clock, also while the program sleeps. One that is saved goes on where it stood;
    its owner moves it on by the time that has passed since:

        cooldown = TimerFloat(quest.cooldownSeconds);
        if (cooldown.SecondsToFinish() <= 0) …
        cooldown.FastForward(timePassedSinceSave.Seconds());  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  The clock of all countdowns: the device's UTC time. It stands still while that is set to before the program's start,
    or to the calendar's last year.  */
struct TimeHelper {
    static DateTime Now();
    static DateTime RealtimeStartupDateTime();
    /*  Nothing shipped uses it yet.  */
    static double RealtimeSinceStartup() { return (Now() - RealtimeStartupDateTime()).Seconds(); }
};

class TimerFloat {
public:
    TimerFloat() = default; /* it is over */
    explicit TimerFloat(float secondsTotal) { SetSecondsTotal(secondsTotal); }

    float SecondsTotal() const { return secondsTotal_; }
    float SecondsToFinish() const;
    void SetSecondsToFinish(float seconds);
    float SecondsPassed() const;
    /*  The share that has passed.  */
    float Ratio() const;

    TimeSpan TimeLeft() const;
    DateTime EndDateTime() const; /* in UTC */
    /*  Counts whole seconds, and is negative while the timer runs.  */
    int TimeSinceCompletion() const;

    /*  There is never more time left than the total, also when the seconds are negative.  */
    void FastForward(double seconds);
    void Complete() { FastForward(secondsTotal_); }

    /*  The one with less time left comes first. Nothing shipped uses it yet.  */
    std::partial_ordering CompareTo(const TimerFloat& other) const {
        return SecondsToFinish() <=> other.SecondsToFinish();
    }

    static void Describe(RecordType& record);

private:
    void SetSecondsTotal(float seconds);
    /*  Clocks may be set back.  */
    const TimerFloat& Normalized() const;

    float secondsTotal_ = 0;
    mutable DateTime end_ = DateTime::least;
};

}
