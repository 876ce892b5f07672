/*  The growth fund. Its purchase goes through every course in PurchasesTest.  */
#include "game/shop/growthfund/GrowthFundWindow.h"
#include "play/JournalLines.h"
#include "play/Purchases.h"
#include "play/Riches.h"
#include "play/Windfalls.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

using namespace testing;

// The playthrough is a member here, so the tests look at its errors and warnings themselves.
class GrowthFundTest : public Test {
protected:
    // Writes a track of its own in place of the game's. It has to be installed before EnterAt, as
    // the track is read when the game starts.
    void InstallTrack(std::initializer_list<std::tuple<const char*, int, const char*, int, bool>> rewards) {
        Json track = Json::List();
        for (const auto& [id, level, type, amount, isPremium] : rewards)
            track.Add(Json::Map({{"Id", id},
                                 {"Requirement", Json::Map({{"Value", level}})},
                                 {"Reward", Json::Map({{"RewardType", type},
                                                       {"SpritePath", "fund_small_coins"},
                                                       {"Amount", amount},
                                                       {"IsPremium", isPremium}})}}));
        play.Install("content/GrowthFund/GrowthFundData.json", track.Write());
    }
    void EnterAt(int level) {
        play.EnterAt(level);
        play.Wait(0.5);
    }
    void Open() {
        play.Tap("RightRail/GrowthFund/Button");
        play.WaitToSee("Track/Columns");
        play.Wait(0.6);
    }
    void BuyPremium() {
        play.Tap("Side/Foot/Buy");
        play.Tap("TestStore.Buy");
        play.Wait(2);
        play.Picture("thanks");
        CollectPurchase(play);
    }
    // The columns are the track's children in order, counted from 0, and a line is "Regular" or
    // "Premium".
    SceneObject& Gift(int column, const char* line) {
        return *play.Get("Track/Columns").Children()[column]->Child(line);
    }

    Playthrough play;
};

TEST_F(GrowthFundTest, BothLinesPayOnceWhatTheLevelHasReached) {
    EnterAt(9);
    play.Picture("hud");
    Open();
    play.Picture("waiting");
    // The spot is taken once, so the second tap falls where the gift was even though it is
    // collected by then.
    const Vector2 first = Spot(Gift(0, "Regular")).Reach();
    for (int tap = 0; tap < 2; ++tap) play.Tap(first);
    play.Wait(0.3);
    play.Picture("flying");
    EXPECT_TRUE(play.Reads("idCollected"));
    // At level 9 the third column is not reached yet. Neither line may pay, and the premium one
    // may not ask for the purchase either. The first column is reached, so there the premium gift
    // does ask.
    play.Tap(Gift(2, "Regular"));
    play.Tap(Gift(2, "Premium"));
    EXPECT_FALSE(play.Reads("GrowthFund.PremiumRequiredHeader"));
    play.Tap(Gift(0, "Premium"));
    play.Wait(0.6);
    play.Picture("premium-required");
    play.Tap("Required/Card/MainButton");
    play.Wait(1);
    // 400 coins are the first regular gift paid once, in spite of two taps.
    EXPECT_EQ(std::pair(CoinsOf(play), GemsOf(play)), std::pair(400, 0));
    EXPECT_THAT(TakeJournal(play),
                IsSupersetOf({ContainsRegex("growthfund_opened"), ContainsRegex("collect.*free_05")}));

    BuyPremium();
    EXPECT_TRUE(CollectGrowthFund(play));
    play.Picture("claimed");
    play.Kill(); // in mid-flight
    play.Enter();
    play.Wait(0.5);
    // The sum is taken from the track itself: both lines, each reward up to level 9, the gift
    // collected before the purchase included. As the wallet started empty, the amounts must match
    // exactly, though the game was killed while the rewards were still flying.
    std::map<CurrencyType, int> due;
    for (const GrowthFundData& data : GrowthFundDataBase::GetBattlePassFromDataBase())
        if (data.level <= 9) due[data.reward.Money().type] += data.reward.amount;
    for (const auto& [type, amount] : due) EXPECT_EQ(AmountOf(play, type), amount) << NameOf(type);
    EXPECT_FALSE(CollectGrowthFund(play));
    EXPECT_THAT(play.errors, IsEmpty());
    EXPECT_THAT(play.warnings, IsEmpty());
}

TEST_F(GrowthFundTest, ItIsThereFromItsLevelUntilAllThatCanBePaidIsClaimed) {
    // The second "a" repeats an id and "thing" is of a kind that cannot be paid, so both are
    // dropped with a warning. What is left pays 1 + 10 = 11 coins.
    InstallTrack({{"a", 2, "Coins", 1, false},
                  {"a", 3, "Coins", 1000, false},
                  {"thing", 3, "Item", 1, true},
                  {"b", 2, "Coins", 10, true}});
    EnterAt(2);
    EXPECT_FALSE(play.Sees("RightRail/GrowthFund/Button"));
    EXPECT_THAT(play.warnings, ElementsAre(HasSubstr("\"a\""), HasSubstr("\"thing\"")));
    play.Kill();
    EnterAt(9);
    Open();
    BuyPremium();
    CollectGrowthFund(play);
    play.Wait(2);
    play.Tap("Frame/Close");
    // The first pass looks at the running game, the second at the same game after a restart.
    for (int start = 0; start < 2; ++start, play.Restart()) {
        play.Wait(0.6);
        EXPECT_EQ(CoinsOf(play), 11);
        EXPECT_FALSE(play.Sees("RightRail/GrowthFund/Button"));
        EXPECT_THAT(play.App().Get<IShufflableOfferListProvider>().GetShufflableOfferList(), IsEmpty());
    }
}

TEST_F(GrowthFundTest, TheTrackOpensOnTheFirstRewardThatWaits) {
    play.EnterAt(58);
    GrowthFund& fund = play.Gym().Get<GrowthFund>();
    // Columns 0 to 8 are claimed without the window, so column 9 is the first that waits and must
    // be in reach without scrolling.
    for (size_t column = 0; column < 9; ++column) fund.Claim(fund.GetRegularData()[column]);
    play.Wait(2);
    Open();
    play.Picture("late");
    EXPECT_TRUE(Spot(Gift(9, "Regular")).TryReach());
}

TEST(GrowthFundRulesTest, TheBarAndTheShadeFollowTheLevel) {
    const int levels[] = {5, 9, 20};
    // The middle of column i is at i + 0.5. Level 7 is halfway from 5 to 9, so the bar stands at
    // 0.5 + 0.5 = 1, and the last level fills it to the end at 3. The shade counts the levels not
    // yet reached: 3 at level 4, none at 20.
    const std::tuple<int, float, int> cases[] = {{4, 0.25f, 3}, {5, 0.5f, 2}, {7, 1, 2}, {9, 1.5f, 1}, {20, 3, 0}};
    for (const auto& [level, bar, shade] : cases) {
        EXPECT_EQ(GrowthFundWindowViewModel::CalculateXPSliderValue(levels, level), bar) << level;
        EXPECT_EQ(GrowthFundWindowViewModel::CalculateShadowSliderPosition(levels, level), shade) << level;
    }
}

}
}
