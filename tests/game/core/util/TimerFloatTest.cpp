/*
 * Moves a clock by hand and checks what countdown timers and restoring values make of it,
 * including clocks that jump backwards and state that was saved. Both work out their state from
 * the time that has passed when they are asked, so the tests move the clock and then read. The
 * energy tests point the value at a clock of their own, which follows the same moves.
 */
#include "engine/Play.h"

#include "engine/records/RecordType.h"
#include "game/core/state/DebugClocks.h"
#include "game/core/util/AutoRestoringValue.h"
#include "game/core/util/TimerFloat.h"

namespace Quillfen::Liftora {
namespace {

using TimerTest = PlayTest;

TEST_F(TimerTest, CountsDown) {
    // Each change is made 4 seconds into a timer of 10. FastForward(20) gives 4 + 20 - 10 = 14
    // seconds since the end; FastForward(-5) would leave 11 seconds but stops at the full 10.
    const struct {
        std::function<void(TimerFloat&)> change;
        float left;
        int since;
    } table[] = {
        {[](TimerFloat&) {}, 6, -6},
        {[](TimerFloat& timer) { timer.FastForward(20); }, 0, 14},
        {[](TimerFloat& timer) { timer.FastForward(-5); }, 10, -10},
        {[](TimerFloat& timer) { timer.Complete(); }, 0, 4},
        {[](TimerFloat& timer) { timer.SetSecondsToFinish(-1); }, 0, 0},
    };
    for (const auto& [change, left, since] : table) {
        TimerFloat timer(10);
        time->Move(4);
        change(timer);
        EXPECT_FLOAT_EQ(timer.SecondsToFinish(), left);
        EXPECT_FLOAT_EQ(timer.SecondsPassed(), 10 - left);
        EXPECT_FLOAT_EQ(timer.Ratio(), 1 - left / 10);
        EXPECT_EQ(timer.TimeSinceCompletion(), since);
    }
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Wrong value!")));
    EXPECT_EQ(TimerFloat().Ratio(), 0);
}

// Reading does not move the start: after -3600 and +3604 seconds the timer has run for 4. The
// backward jump is logged once although two values are read.
TEST_F(TimerTest, StandsStillWhileTheClockIsBeforeTheStart) {
    const TimerFloat timer(10);
    time->Move(-3600);
    EXPECT_FLOAT_EQ(timer.SecondsToFinish(), 10);
    EXPECT_FLOAT_EQ(timer.Ratio(), 0);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Time jumped backwards!")));
    time->Move(3604);
    EXPECT_FLOAT_EQ(timer.SecondsToFinish(), 6);
}

TEST_F(TimerTest, IsNotOverAtOnceAtTheEndOfTheCalendar) {
    // One second past the last date, where the end of a timer can no longer be written as a date.
    time->Move((DateTime::most - time->Utc()).Seconds() + 1);
    EXPECT_FLOAT_EQ(TimerFloat(10).SecondsToFinish(), 10);
}

TEST_F(TimerTest, IsNeverLongerThanItsWholeLength) {
    time->Move(365 * 24 * 3600);
    const TimerFloat startedInAWrongYear(10);
    // Uncapped, a whole year would be added to the 10 seconds left.
    time->Move(-365 * 24 * 3600);
    EXPECT_EQ(WriteJson(startedInAWrongYear).Write(), R"({"secondsTotal":10.0,"secondsToFinish":10.0})");
}

TEST_F(TimerTest, GoesOnWhereItWasSaved) {
    TimerFloat timer(60);
    time->Move(35);
    const Json saved = WriteJson(timer);
    EXPECT_EQ(saved.Write(), R"({"secondsTotal":60.0,"secondsToFinish":25.0})");
    // The save holds the seconds left and no date, so these 1000 seconds do not count.
    time->Move(1000);
    ReadJson(saved, timer);
    EXPECT_FLOAT_EQ(timer.SecondsToFinish(), 25);
    EXPECT_FLOAT_EQ(timer.SecondsTotal(), 60);
}

/*  Energy by the device's clock.  */
class Energy : public PlayTest {
protected:
    SettableDateTime clock;
    static constexpr int span = 60;
    AutoRestoringValue energy{10, 10, TimeSpan::FromSeconds(span)};
    Energy() { energy.dateTime = &clock; }
    // Gives -1 when nothing is left to restore.
    double Next() { return energy.TimeTillNextRestore().value_or(TimeSpan(-TimeSpan::perSecond)).Seconds(); }
};

TEST_F(Energy, ComesBackPointByPoint) {
    EXPECT_EQ(Next(), -1);
    EXPECT_FALSE(energy.TrySpend(11));
    EXPECT_TRUE(energy.TrySpend(4));
    time->Move(20);
    // Spending while a point is on its way does not restart the span: 60 - 20 = 40 seconds remain.
    EXPECT_TRUE(energy.TrySpend(1));
    EXPECT_EQ(Next(), 40);
    // The first 40 seconds bring 5 to 6, the next 60 bring 7, and the last 30 are half of the
    // following span.
    time->Move(40 + 90); // one span and a half too late
    EXPECT_EQ(Next(), 30);
    EXPECT_EQ(energy.Value(), 7);
    EXPECT_EQ(Next(), 30);
    time->Move(1000);
    EXPECT_EQ(energy.Value(), 10);
    EXPECT_EQ(Next(), -1);
}

TEST_F(Energy, WaitsInPauses) {
    EXPECT_TRUE(energy.TrySpend(5));
    time->Move(20);
    energy.Pause();
    time->Move(1000);
    EXPECT_EQ(energy.Value(), 5);
    EXPECT_EQ(Next(), 40);
    energy.Unpause();
    EXPECT_EQ(Next(), 40);
    time->Move(70);
    // The point earned after 40 of these 70 seconds has not been read yet, and pausing must not
    // lose it.
    energy.Pause();
    energy.Unpause();
    EXPECT_EQ(energy.Value(), 6);
}

TEST_F(Energy, ComesBackWhileTheGameIsClosed) {
    const struct {
        // With a span of 100, 250 seconds turn 3 into 5 and leave 50 to wait. A save dated 1000
        // seconds ahead of the clock gives 0 and a whole span, and a saved 12 is cut to 10.
        int saved, secondsAgo, value, next;
    } table[] = {{3, 250, 5, 50}, {3, 99, 3, 1}, {9, 250, 10, -1}, {3, -1000, 0, 100}, {12, 0, 10, -1}};
    for (const auto& [saved, secondsAgo, value, next] : table) {
        AutoRestoringValue restored(10, 10, TimeSpan::FromSeconds(100));
        restored.dateTime = &clock;
        const DateTime then = Clock::Current().Utc() - TimeSpan::FromSeconds(secondsAgo);
        AutoRestoringValueSerialized{saved, then}.ApplyTo(restored, clock, 100);
        EXPECT_EQ(restored.Value(), value);
        const auto left = restored.TimeTillNextRestore();
        EXPECT_EQ(left ? left->Seconds() : -1, next) << secondsAgo;
    }
}

}
}
