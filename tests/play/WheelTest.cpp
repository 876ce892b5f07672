/*  The lucky wheel.  */
#include "play/JournalLines.h"
#include "play/Pupil.h"
#include "play/Riches.h"
#include "play/Windfalls.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

using namespace testing;

// Spins the lucky wheel as a player would and compares what he sees with what he is paid. Open
// brings him to the wheel, and SpinAndWin plays one spin through to taking the prize, so a test
// enters the game first, then opens, then spins. The winner is not asked of the logic: it is read
// from the positions on the screen and checked against the amounts held before. Other tests go to
// the logic directly for weights, amounts and saved counters. Each test has a playthrough of its
// own.
class WheelTest : public Test {
protected:
    // The camera moves first, because the tap goes to the place in the city and has to find it on
    // the screen.
    void Open() {
        LookAtWheel(play);
        play.Tap(*World::Find("City/Places/WheelOfFortune"));
        play.WaitToSee("Stand/Wheel");
        play.Wait(0.5);
    }
    // A prize that is neither currency nor commodity makes the cast to a reference throw, so it
    // cannot be counted as something else.
    int HeldOf(const Reward& prize) {
        const auto* const money = dynamic_cast<const CurrencyReward*>(&prize);
        return money ? AmountOf(play, money->currency.type)
                     : AmountOf(play, dynamic_cast<const CommodityReward&>(prize).commodityType);
    }
    /*  Spins, and expects the prize under the pointer to be the one that is shown and paid.  */
    void SpinAndWin(std::string_view button) {
        const std::vector<WheelItem> prizes = Wheel().Items();
        // The winner is not known yet, so the amount held is noted for each place.
        std::vector<int> before;
        for (const WheelItem& prize : prizes) before.push_back(HeldOf(*prize.reward));
        // The spot is taken before the first tap, so the second lands there even if the button has
        // gone. Two quick taps must still make one spin.
        const Vector2 pixel = Spot(play.Get(button)).Reach();
        for (int tap = 0; tap < 2; ++tap) play.Tap(pixel);
        play.Wait(0.8);
        // The back key in mid-turn must not cost him the prize, which is still awaited below.
        play.PressBack();
        play.Picture("turning");
        play.WaitToSee("Won/Scrim", 2);
        play.Wait(0.2);
        play.Picture("stopped");

        const auto pathOf = [](int place) { return Format("Wheel/Prize{0}/Prize", place); };
        // The pointer is at the top, so the winner is the prize with the greatest y: heights of
        // 300, 420 and 380 give place 1.
        int top = 0;
        for (int place = 1; place < std::ssize(prizes); ++place)
            if (Spot(play.Get(pathOf(place))).Pixel().y > Spot(play.Get(pathOf(top))).Pixel().y) top = place;
        const Reward& prize = *prizes[top].reward;
        // Checked before Won/Take is tapped, since the pay does not wait for it. With 40 held and
        // a prize of 5 it must be 45; a second payment would show as 50.
        EXPECT_EQ(HeldOf(prize), before[top] + prize.Amount());
        play.Wait(1.4);
        play.Picture("won");
        EXPECT_EQ(play.Read("Won/Prize/Count"), "+" + play.Read(pathOf(top)));
        play.Tap("Won/Take");
        // A won ticket would change the buttons and the counts of the next steps.
        SetMoney(play, SkipIts(0));
        play.Wait(0.2);
    }
    LogicWheelOfFortune& Wheel() { return play.Gym().Get<LogicWheelOfFortune>(); }

    Playthrough play;
};

// One free spin, then one for the first video and two for the second, which makes the three. The
// rest begins after the last of them.
TEST_F(WheelTest, OneSpinIsFreeVideosEarnThreeMoreAndThenItRests) {
    play.EnterAt(12);
    LookAtWheel(play);
    play.Picture("estate");
    EXPECT_TRUE(play.Sees("WheelIcon(Clone)") && !play.Sees("WheelIcon(Clone)/Cost"));
    Open();
    play.Picture("free");
    SpinAndWin("Buttons/Free");
    EXPECT_THAT(TakeJournal(play), Contains(ContainsRegex("wheeloffortune_collect player_level=12")));

    for (const int spins : {1, 2}) {
        play.Wait(spins == 2 ? 61 : 0); // the pause between two videos
        play.WaitToSee("Buttons/Video", 121);
        play.Tap("Buttons/Video");
        WatchVideo(play);
        play.Wait(0.5);
        play.Picture("earned");
        for (int spin = 0; spin < spins; ++spin) SpinAndWin("Buttons/Spin");
        EXPECT_FALSE(Wheel().CanSpin());
    }
    // A ticket does not shorten the rest. This one stays in his wallet and is counted again
    // further down.
    Give(play, SkipIts(1));
    play.Wait(0.2);
    play.Picture("resting");
    EXPECT_FALSE(play.Sees("Buttons/Ticket"));
    play.PressBack();
    play.Wait(0.5);
    EXPECT_FALSE(play.Sees("WheelIcon(Clone)"));

    // After 8.1 hours the rest is over, but the free spin is not back: he needs a ticket. It
    // returns after the 12 further hours below.
    play.Restart(TimeSpan::FromHours(8.1));
    Open();
    play.Restart(); // the rest that has been served does not begin again
    Open();
    const Vector2 ticket = Spot(play.Get("Buttons/Ticket")).Reach();
    Give(play, SkipIts(1));
    for (int tap = 0; tap < 2; ++tap) play.Tap(ticket);
    // One ticket was left from the rest and one has just been given; two taps spend one, so 2 - 1
    // = 1.
    EXPECT_EQ(AmountOf(play, CurrencyType::SkipIts), 1);
    EXPECT_FALSE(Wheel().HasFreeSpins());
    play.Restart(TimeSpan::FromHours(12));
    EXPECT_TRUE(SpinForFree(play));
    EXPECT_TRUE(Wheel().CanSpin()) << "the free spin has left him the one that he had paid for";
    EXPECT_THAT(play.errors, IsEmpty());
    EXPECT_THAT(play.warnings, IsEmpty());
}

TEST_F(WheelTest, ARestartInMidSpinPaysNothingAndLeavesTheSpin) {
    play.EnterAt(12);
    // The second round taps the free button again, so it also proves that the first has left him
    // the spin.
    for (const bool isKilled : {true, false}) {
        Open();
        const Json before = play.DeviceSave();
        play.Tap("Buttons/Free");
        play.Wait(1.5);
        if (isKilled) play.Kill();
        play.Restart();
        // Only the parts that hold his possessions are compared, as text.
        for (const char* const part : {"Wallet", "Storage"})
            EXPECT_EQ(play.DeviceSave()[part].Write(), before[part].Write());
    }
    EXPECT_TRUE(SpinForFree(play));
    play.Kill();
    // Setting the clock back by thirty hours must not bring a free spin.
    play.Restart(TimeSpan::FromHours(-30));
    EXPECT_FALSE(SpinForFree(play));
}

TEST_F(WheelTest, BelowItsLevelTheWheelAndItsSignSayWhenItTurns) {
    // The levels on either side of the threshold.
    for (const int level : {11, 12}) {
        if (play.IsRunning()) play.Kill();
        play.EnterAt(level);
        // Zooms out until the sign of the far view can be tapped.
        for (int pinch = 0; pinch < 4; ++pinch) play.Pinch(0.3f);
        LookAtWheel(play);
        play.Wait(1);
        play.Picture("map");
        play.Tap(play.Get("Global View [WheelOfFortune]"));
        play.Wait(0.6);
        play.Picture("opened");
        if (level == 12)
            EXPECT_TRUE(play.Sees("Buttons/Free"));
        else
            EXPECT_THAT(play.Read("Content/Description"), EndsWith(" 12"));
    }
}

TEST_F(WheelTest, ItsLessonLeadsToTheFirstSpin) {
    // Has to come before he enters, so that the lesson is still ahead of him.
    play.LeaveOpen("WheelOfFortune");
    play.EnterAt(12);
    Pupil pupil(play);
    play.WaitUntil("the arrow", [&] { return pupil.Aim().has_value(); }, 10);
    play.Wait(1);
    play.Picture("arrow");
    play.Tap(*pupil.Aim());
    play.WaitToRead("Tutorial.WheelOfFortune.Spin");
    play.Wait(1);
    play.Picture("hint");
    SpinAndWin("Buttons/Free");
    play.WaitUntil("its end", [] { return Pupil::Step().empty(); }, 10);
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(WheelTest, DrawsKeepTheWeights) {
    constexpr int draws = 100'000;
    play.EnterAt(12);
    // The items are drawn once; the loop only spins, so the weights stay the same for all draws.
    Wheel().RandomizeItems();
    const std::vector<WheelItem>& items = Wheel().Items();
    std::vector<int> drawn(items.size());
    for (int draw = 0; draw < draws; ++draw) ++drawn.at(Wheel().Spin());
    double total = 0;
    for (const WheelItem& item : items) total += item.weight;
    for (size_t place = 0; place < items.size(); ++place) {
        const double expected = draws * items[place].weight / total;
        // The square root of the expected count is slightly more than its standard deviation. A
        // prize with a tenth of the weight is expected 10000 times and may be off by 400.
        EXPECT_NEAR(drawn[place], expected, 4 * std::sqrt(expected)) << place;
    }
}

TEST_F(WheelTest, WhoTapsBesideItUntilItStopsStillSeesWhatHeHasWon) {
    play.EnterAt(12);
    Open();
    play.Tap("Buttons/Free");
    // The time counts only while the prize is shown. Once seen, it must be there at each look
    // until 1.2 seconds are full, in spite of the taps beside it.
    for (double seenFor = 0; seenFor < 1.2; play.Wait(0.2)) {
        if (play.Sees("Won/Scrim")) seenFor += 0.2;
        ASSERT_TRUE(seenFor == 0 || play.Sees("Won/Scrim"));
        play.Tap(Vector2(10, 300));
    }
}

TEST_F(WheelTest, AFaultyPrizeIsOneLineInTheLogAndNeverWon) {
    // By weight the last row would win one spin in 101. The test expects its 3 without fail, so
    // neither row of weight 50 may take part.
    play.Install("content/BalanceTables/WheelOfFortune.json", R"({"items": [
        {"type": "Currency", "subtype": "coins", "value": 5, "weight": 50},
        {"type": "SportResource", "value": 1, "weight": 50},
        {"type": "Currency", "subtype": "RavUrora", "value": 3, "weight": 1}]})");
    play.EnterAt(12);
    Open();
    SpinAndWin("Buttons/Free");
    EXPECT_EQ(GemsOf(play), 3);
    EXPECT_THAT(play.errors, ElementsAre(HasSubstr("Wheel Item")));
}

// Halves go to the even number: 100 + 2.5 * 1 = 102.5 gives 102, and 100 + 2.5 * 3 = 107.5 gives
// 108. A dispersion of 10 spreads 108 over 103 to 112; one of 1 does not move it.
TEST(WheelRulesTest, AmountsGrowWithTheLevelAndScatter) {
    const struct {
        int level, dispersion, least, most;
    } cases[] = {{1, 0, 102, 102}, {3, 0, 108, 108}, {3, 1, 108, 108}, {3, 10, 103, 112}};
    for (const auto& [level, dispersion, least, most] : cases) {
        std::set<int> amounts;
        const WheelItemConfig row{.value = 100, .levelCoefficient = 2.5f, .dispersion = dispersion};
        // So many draws that both ends of the range turn up; the set is sorted, so they are its
        // first and last.
        for (int draw = 0; draw < 500; ++draw) amounts.insert(WheelItemsFactory::CalculateAmount(row, level));
        EXPECT_EQ(std::pair(*amounts.begin(), *amounts.rbegin()), std::pair(least, most));
    }
}

TEST_F(WheelTest, ASaveIsFittedToTheSpinsOfAPeriod) {
    using Counters = std::tuple<int, int, bool>; /* spins, views, and whether it rests */
    // Five views are cut to the three allowed, and the spins by the same two, from 3 to 1. Spins
    // without views are dropped. The rest runs exactly when both counters are full: it is added to
    // 3 and 3, and taken from 2 and 3.
    const std::pair<Counters, Counters> cases[] = {{{3, 5, false}, {1, 3, false}},
                                                   {{3, 3, false}, {3, 3, true}},
                                                   {{2, 3, true}, {2, 3, false}},
                                                   {{3, 0, false}, {0, 0, false}}};
    play.Start();
    for (const auto& [saved, loaded] : cases) {
        WheelOfFortuneSaveModel save{.spinsMade = get<0>(saved), .viewsMade = get<1>(saved)};
        if (get<2>(saved)) save.timer.emplace(60);
        WofSavePostProcessor::PostProcess(save, 3, 60);
        EXPECT_EQ(Counters(save.spinsMade, save.viewsMade, save.timer.has_value()), loaded);
    }
}

}
}
