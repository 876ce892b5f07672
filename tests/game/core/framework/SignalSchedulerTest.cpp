/*
 * Checks two services that turn the passing of time into signals. SignalScheduler sends a signal
 * at a set time or again and again, and its listeners here add a letter to a string that After()
 * takes away. NextDayDetector reports how many local midnights have passed, both while the game
 * runs and after an absence.
 */
#include "game/GamePlay.h"

#include "game/core/framework/NextDayDetector.h"
#include "game/core/framework/SignalScheduler.h"
#include "game/core/state/DebugClocks.h"

namespace Quillfen::Liftora {
namespace {

class Tea : public Signal<> {};
class Lunch : public Signal<> {};

class SchedulerTest : public GamePlayTest {
protected:
    std::string heard;
    // The comma expression makes the bindings first, because the scheduler can only be fetched
    // once they exist.
    SignalScheduler& scheduler =
        (context.Bind<SettableDateTime, IDateTime>().Shared(), context.BindEach<Tea, Lunch, GameSignalsScheduler>(),
         context.Get<GameSignalsScheduler>());
    SchedulerTest() {
        context.Get<Tea>().AddListener(&root, [this] { heard += "t"; });
        context.Get<Lunch>().AddListener(&root, [this] { heard += "l"; });
    }
    DateTime In(double seconds) { return Clock::Current().Utc() + TimeSpan::FromSeconds(seconds); }
    std::string After(double seconds) {
        engine.RunFor(seconds);
        return std::exchange(heard, "");
    }
};

TEST_F(SchedulerTest, SendsWhatIsDueTheLatestEntryFirst) {
    scheduler.Schedule<Tea>(In(-5), false);
    scheduler.Schedule<Tea>(In(0.2), false);
    scheduler.Schedule<Lunch>(In(0.2), false);
    scheduler.Schedule<Lunch>(In(5), false);
    // Even the entry that is five seconds overdue is not sent yet; entries are looked at only now
    // and then, here between 0.4 and 0.6 seconds.
    EXPECT_EQ(After(0.4), "");
    EXPECT_EQ(After(0.2), "ltt");
    // With true the new entry replaces the Lunch due at 5 s; otherwise ten seconds would bring
    // two.
    scheduler.Schedule<Lunch>(In(1), true);
    EXPECT_EQ(After(10), "l");
}

TEST_F(SchedulerTest, PeriodsCountFromWhenTheyWereNoticed) {
    scheduler.SchedulePeriodicly<Tea>(TimeSpan::FromSeconds(40), true);
    EXPECT_EQ(After(41), "t");
    // 100 s hold two periods of 40, but one signal is sent, and the next comes 40 s after that:
    // not within 1 + 38 s, but within 41.
    time->Move(100);
    EXPECT_EQ(After(1), "t");
    EXPECT_EQ(After(38), "");
    EXPECT_EQ(After(2), "t");
    // The signal comes at once instead of an hour late.
    time->Move(-3600); // the player sets his clock back
    EXPECT_EQ(After(1), "t");
}

TEST_F(SchedulerTest, ListenersMayScheduleAndFail) {
    context.Get<Tea>().AddOnce(&root, [this] {
        // Replaces entries of Tea only: the waiting Lunch is still sent, in spite of the
        // exception.
        scheduler.Schedule<Tea>(In(1), true);
        throw std::runtime_error("spilt");
    });
    scheduler.Schedule<Lunch>(In(0), false);
    scheduler.Schedule<Tea>(In(0), false);
    EXPECT_EQ(After(1), "tl");
    EXPECT_EQ(After(1), "t");
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("spilt")));
}

TEST_F(GamePlayTest, DaysBeginAtMidnightOfThePlayersPlace) {
    // At three hours ahead of UTC, midnight falls at 21:00 UTC, three hours after the clock's
    // 18:00.
    const UseZone zone(TimeSpan::FromHours(3));
    DebugDateTime clock;
    clock.utcNow = {2026, 5, 1, 18};
    std::string days;
    context.Bind<IDateTime>().To(clock);
    context.BindEach<Signals::NewDayStarted, NextDayDetector>();
    context.Get<Signals::NewDayStarted>().AddListener(&root, [&](int count) { days += std::to_string(count); });
    auto& detector = context.Get<NextDayDetector>();
    EXPECT_EQ(detector.TimeToNextDay(), TimeSpan::FromHours(3));

    // Going back to May 1, 12:00 gives -1 day, which is logged and not sent. The last known day
    // stays May 2, so May 2, 12:00 brings nothing, and May 4, 22:00, which is May 5 here, brings
    // 3.
    const struct {
        DateTime now;
        std::string_view days;
    } table[] = {{{2026, 5, 1, 20, 59}, ""}, {{2026, 5, 1, 21}, "1"}, {{2026, 5, 1, 12}, ""},
                 {{2026, 5, 2, 12}, ""},     {{2026, 5, 4, 22}, "3"}, {{2026, 5, 5, 1}, ""}};
    for (const auto& [now, expected] : table) {
        clock.utcNow = now;
        Frames(2);
        EXPECT_EQ(std::exchange(days, ""), expected) << now.Text();
    }
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("DC = '-1'"), HasSubstr("Zero or negative days")));

    // It is now 04:00 local time. Four hours away reach back to midnight of the same day, five to
    // 23:00 the day before, and 29 to one day earlier still.
    for (const auto& [hours, expected] : {std::pair{4, ""}, {5, "1"}, {29, "2"}}) {
        detector.Restore({});
        detector.OnPostLoad(TimeSpan::FromHours(hours));
        EXPECT_EQ(std::exchange(days, ""), expected) << hours;
    }
}

}
}
