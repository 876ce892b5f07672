/*  The calendar of daily gifts.  */
#include "game/core/config/DataTables.h"
#include "game/features/dailybonus/DailyBonusLogic.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Chores.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

// Plays the calendar by touch, starting from a track prepared in memory. EnterOnDay marks the
// first days as claimed, puts a known gift on the next one and restarts; Open then brings up the
// window that TapDay needs. What was claimed is read from the logic, what was paid from the
// player's balances, and the two can differ while a gift is still flying.
class DailyBonusTest : public testing::Test {
protected:
    /*  The player has claimed so many days, and the next one gives this.  */
    void EnterOnDay(int claimed, const Cost& gift) {
        play.PutSave(Playthrough::SaveOf({.level = 8, .experienceFract = Decimal(0.5)}));
        play.Enter();
        DailyBonusSaveModel track = Bonus().Serialize();
        // Days count from 0: with 9 claimed, 0 to 8 are marked and 9 holds the gift.
        for (int day = 0; day < claimed; ++day) (*track.items)[day]->data->claimed = true;
        (*track.items)[claimed]->data->reward = gift;
        Bonus().Deserialize(track);
        play.Restart();
    }
    void Open() {
        play.Tap("LeftRail/DailyBonus");
        play.Wait(0.5);
    }
    void TapDay(int day) { play.Tap(play.Get(Format("DailyBonus/item_{0}", day))); }
    DailyBonusLogic& Bonus() { return play.Gym().Get<DailyBonusLogic>(); }

    Playthrough play;
};

TEST_F(DailyBonusTest, TheGiftFliesToTheCounterOnceADay) {
    EnterOnDay(9, Cost(Cost::CoinsOnly, 240));
    Open();
    play.Picture("waiting");
    // Tomorrow's gift cannot be taken early, and trying must not use up today's.
    TapDay(10);
    EXPECT_TRUE(Bonus().IsAvailable());
    // The spot is found once, beforehand, so that the second tap hits the same pixel even if the
    // button has gone by then.
    const Vector2 collect = Spot(play.Get("DailyBonus/Collect")).Reach();
    for (int tap = 0; tap < 2; ++tap) play.Tap(collect);
    TapDay(9);
    play.Wait(0.25);
    play.Picture("flying");
    EXPECT_EQ(CoinsOf(play), 0);
    play.Wait(1.5);
    play.Picture("collected");
    EXPECT_EQ(CoinsOf(play), 240);

    play.Tap("DailyBonus/BtnClose");
    play.Wait(1.5);
    EXPECT_EQ(play.Read("TopRight/Coins/Pill/Amount"), "240");
    EXPECT_FALSE(play.Sees("LeftRail/DailyBonus"));
    // The tile has left the rail, so the window is opened directly.
    GUIRoot::Instance()->ShowWindow(WindowTypes::DailyBonus());
    play.Wait(0.5);
    TapDay(10);
    play.PressBack();
    // A clock set back to an earlier day must not hand out day 10.
    play.Restart(TimeSpan::FromHours(-30));
    EXPECT_FALSE(Bonus().IsAvailable() || Bonus().Items()[10].claimed);
    // Days without a visit neither reset the track nor skip a gift: day 10 is still next.
    play.Restart(TimeSpan::FromDays(5));
    EXPECT_EQ(std::pair(Bonus().IsAvailable(), Bonus().CurrentDay()), std::pair(true, 10));
    EXPECT_THAT(play.errors, testing::IsEmpty());
}

TEST_F(DailyBonusTest, AKillInMidFlightLosesNothingAndTheLastDayIsNotGivenTwice) {
    EnterOnDay(27, Cost(Cost::BucksOnly, 12));
    Open();
    play.Picture("last-day");
    TapDay(27);
    play.Wait(0.2);
    ASSERT_EQ(GemsOf(play), 0);
    // The claim must already be saved while the balance still shows 0; otherwise the gems would be
    // lost here.
    play.Kill();
    play.Enter();
    EXPECT_EQ(GemsOf(play), 12);
    // After index 27 the track begins again at 0, but its first gift has to wait for another day.
    EXPECT_EQ(std::pair(Bonus().IsAvailable(), Bonus().CurrentDay()), std::pair(false, 0));
    EXPECT_FALSE(Bonus().Items()[0].claimed);
}

TEST_F(DailyBonusTest, MidnightUnderTheOpenWindowBringsTheNextGift) {
    EnterOnDay(0, Cost(CommodityType::Wrench, 3));
    const DateTime now = play.Now().Local();
    // Lands ten seconds before midnight: at 15:00:00 the clock moves on by 8:59:50, to 23:59:50.
    // The waits below then cross midnight with the window open.
    play.Restart(now.Date() + TimeSpan::FromDays(1) - now - TimeSpan::FromSeconds(10));
    Open();
    play.Picture("first-day");
    TapDay(0);
    play.Wait(0.7);
    play.Picture("things-land");
    play.Wait(10);
    TapDay(1);
    EXPECT_TRUE(Bonus().Items()[1].claimed);
    EXPECT_EQ(AmountOf(play, CommodityType::Wrench), 3);
}

TEST_F(DailyBonusTest, TheGiftGoesIntoAFullStorageOfWhichTomorrowsSaysNothing) {
    EnterOnDay(0, Cost(CommodityType::Wrench, 3));
    // Leaves room for two, while the gift is three wrenches.
    Give(play, CommodityType::Brick, play.Gym().Get<IStorage>().Capacity() - 2);
    Open();
    // Tomorrow's is tapped first, while today's is still unclaimed: the gift stays available after
    // day 1 and is gone after day 0.
    for (const int day : {1, 0}) {
        TapDay(day);
        play.Wait(0.5);
        EXPECT_FALSE(play.Reads("confirmStorageFullHeader")) << day;
        EXPECT_EQ(Bonus().IsAvailable(), day != 0);
    }
    play.Wait(2);
    EXPECT_EQ(AmountOf(play, CommodityType::Wrench), 3);
}

TEST_F(DailyBonusTest, TheRegularSellsToMakeRoomForHisGift) {
    EnterOnDay(0, Cost(Cost::CoinsOnly, 240));
    Give(play, CommodityType::Brick, play.Gym().Get<IStorage>().Capacity());
    play.Wait(1);
    // Must come first, as CollectDailyBonus refuses while the storage is more than nine tenths
    // full.
    ASSERT_TRUE(TendStorage(play));
    play.Wait(1);
    ASSERT_TRUE(CollectDailyBonus(play));
    EXPECT_FALSE(Bonus().IsAvailable());
}

TEST_F(DailyBonusTest, TheCalendarBeginsWithItsLevel) {
    play.Enter();
    EXPECT_FALSE(Bonus().IsAvailable());
    const DataTables& tables = DataTables::Instance();
    // The table starts with level 1 at index 0, hence the minus one. The calendar has to open at
    // once, without a restart.
    play.Gym().Get<IPlayerProfileManager>().AddExperience(tables.experienceLevels[tables.dailyBonusDays[0].level - 1]);
    EXPECT_TRUE(Bonus().IsAvailable());
    EXPECT_FALSE(Bonus().Items().at(27).reward.IsFree());
}

}
}
