/*  The dynamic bank: the day's gifts, packs and exchanges.  */
#include "engine/interface/Rectangle.h"
#include "play/Pupil.h"
#include "play/Purchases.h"
#include "play/Riches.h"
#include "play/StoreMoves.h"
#include "play/Videos.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

// Uses the bank as a player would: enters at a chosen level, opens it from the coin or gem
// counter, then takes gifts, watches videos, buys and exchanges. Balances show what was paid, and
// the badge on the coin counter shows whether something is waiting. Replaced balance tables and
// lessons left open must be set up before EnterAtLevel starts the game. After CollectPurchase the
// tests open the bank anew from a counter.
class DynamicBankTest : public testing::Test {
protected:
    void EnterAtLevel(int level) {
        play.PutSave(Playthrough::SaveOf({.level = level, .experienceFract = Decimal(0.5)}));
        play.Enter();
        play.Wait(0.5);
    }
    void Open(std::string_view counter) {
        play.Tap(Format("Hud/{0}/Bank", counter));
        play.Wait(0.6);
    }
    // Finds the pixel once, so the second tap lands there even if the first has taken the button
    // away. A gift or price counted twice would then show in the balance.
    void DoubleTap(std::string_view path) {
        const Vector2 pixel = Spot(play.Get(path)).Reach();
        for (int tap = 0; tap < 2; ++tap) play.Tap(pixel);
    }
    bool HasBadge() { return play.Sees("Hud/Coins/Badge"); }

    Playthrough play;
};

TEST_F(DynamicBankTest, EachDayHasAGiftAndThenOneForAVideo) {
    EnterAtLevel(9);
    EXPECT_TRUE(HasBadge());
    EXPECT_FALSE(play.Sees("Hud/Gems/Badge"));
    Open("Coins");
    play.Picture("gift");
    // While the day's gift is waiting, the item that asks for a video stays hidden.
    EXPECT_FALSE(play.Sees("DynamicBankAdItem(Clone)/Foot"));
    DoubleTap("Small/Take");
    play.Wait(0.2);
    play.Enter(); // killed under the window of thanks
    // The gift is paid before the thanks are closed, and once in spite of two taps.
    EXPECT_EQ(CoinsOf(play), 150);

    // Set anew before each long pause, so that the session goes on instead of loading again.
    play.GetGame().noReloadAfterPause = true;
    play.Pause(900); // videos rest after each start
    EXPECT_TRUE(HasBadge());
    Open("Coins");
    play.Picture("video");
    EXPECT_FALSE(play.Sees("Small/Take"));
    play.Tap("Small/Video");
    // A video closed early pays nothing, and the next one has to wait for another pause.
    play.Tap("HouseAd.CloseEarly");
    play.GetGame().noReloadAfterPause = true;
    play.Pause(900);
    play.Tap("Small/Video");
    WatchVideo(play);
    CollectPurchase(play);
    // 150 from the gift and 200 from the one video watched to its end.
    EXPECT_EQ(CoinsOf(play), 350);
    EXPECT_FALSE(HasBadge());

    play.Restart(TimeSpan::FromDays(1));
    play.Wait(0.5);
    EXPECT_TRUE(HasBadge());
    Open("Coins");
    EXPECT_TRUE(play.Sees("Small/Take") && !play.Sees("DynamicBankAdItem(Clone)/Foot"));
    play.Tap("Small/Take");
    CollectPurchase(play);
    Open("Coins");
    play.GetGame().noReloadAfterPause = true;
    // A full day, so midnight is crossed whatever the hour. The video offered in the open bank
    // must still pay afterwards, without using up the new day's gift.
    play.Pause(86400); // midnight passes over the open bank
    play.Tap("Small/Video");
    WatchVideo(play);
    CollectPurchase(play);
    // 350 from before, 150 from the second day's gift and 200 from its video.
    EXPECT_EQ(CoinsOf(play), 700);
    EXPECT_TRUE(HasBadge()) << "the new day's gift waits";
    EXPECT_THAT(play.warnings, testing::IsEmpty());
}

TEST_F(DynamicBankTest, TheGiftThatALessonAddsIsGivenOnce) {
    play.LeaveOpen("Expand");
    EnterAtLevel(5);
    play.WaitUntil("the lesson", [] { return Pupil::Step().starts_with("Expand"); });
    const int gems = GemsOf(play);
    // The first round takes the gift, the second finds it gone and stops there.
    for (const bool isThere : {true, false}) {
        Open("Gems");
        EXPECT_EQ(play.Sees("Small/Take"), isThere);
        if (!isThere) break;
        play.Tap("Small/Take");
        CollectPurchase(play);
    }
    // Measured against the balance at the start of the lesson, so gems the save brought do not
    // matter.
    EXPECT_EQ(GemsOf(play), gems + 10);
}

TEST_F(DynamicBankTest, TheRegularTakesHisGift) {
    EnterAtLevel(15);
    EXPECT_TRUE(TakeDailyGift(play));
    // The second call on the same day finds nothing to take, and the balance stays at 2.
    EXPECT_FALSE(TakeDailyGift(play));
    EXPECT_EQ(GemsOf(play), 2);
}

TEST_F(DynamicBankTest, TheWelcomeChestIsSoldOnceAndUsesUpTheDoubling) {
    EnterAtLevel(20);
    Open("Gems");
    play.Picture("first");
    play.Tap("Big/Buy");
    play.Tap("TestStore.Buy");
    play.Wait(1);
    play.Picture("chest");
    CollectPurchase(play);
    Open("Gems");
    play.Picture("later");
    // Once bought, the chest is no longer offered.
    EXPECT_FALSE(play.Sees("Big/Buy"));
    play.Tap("Small/Buy");
    play.Wait(0.5);
    play.Picture("question");
    play.Tap("TestStore.Buy");
    CollectPurchase(play);
    // The exact sum of both purchases, so a pack that still came doubled would show.
    EXPECT_EQ(GemsOf(play), 160 + 900);
}

TEST_F(DynamicBankTest, AnExchangeTakesItsPriceOnce) {
    EnterAtLevel(20);
    // Enough for two exchanges at 100 each, so that a second one would not fail for lack of gems
    // and go unnoticed.
    Give(play, RavUrora(205));
    Open("Gems");
    play.Tap("Tabs/Tickets");
    play.Wait(0.2);
    play.Picture("tickets");
    play.Tap("Tabs/Other");
    play.Wait(0.2);
    play.Picture("other");
    EXPECT_LE(play.Get("Other/Cells").GetRectangle()->Size().x, play.Get("Content/Other").GetRectangle()->Size().x)
        << "a shelf that fits does not scroll into nothing";
    DoubleTap("Small/Change");
    play.Wait(1.5);
    // One exchange turns 205 gems into 105 and gives 55 platinum; two would leave 5 and 110.
    EXPECT_EQ(std::pair(GemsOf(play), AmountOf(play, CurrencyType::Platinum)), std::pair(105, 55));
    // One gem short of the price: neither balance may change.
    SetMoney(play, RavUrora(99));
    play.Tap("Small/Change");
    play.Wait(1.5);
    EXPECT_EQ(std::pair(GemsOf(play), AmountOf(play, CurrencyType::Platinum)), std::pair(99, 55));
    play.PressBack(); // he wants no more gems
    play.Wait(0.5);
    // Going back from the offer of gems returns him to the shelf he came from.
    EXPECT_TRUE(play.Sees("Other/Cells"));
}

TEST_F(DynamicBankTest, RowsThatNameWhatThereIsNotAreHiddenWithOneLineEach) {
    // Four rows each name one thing the game lacks: a product, a currency, an extra item, and a
    // currency to change into. The big row is sound and must still be sold.
    play.Install("content/BalanceTables/DynamicBankConfig.json", R"({"ShouldUseDynamicBank": true,
        "RegularItems": [
            {"ItemSize": "Small", "InAppItem": {"InAppId": "nothing", "CurrencyType": "Coins", "Amount": 1}},
            {"ItemSize": "Small", "InAppItem": {"InAppId": "coins_1", "CurrencyType": "Pearls", "Amount": 1}},
            {"ItemSize": "Small", "InAppItem": {"InAppId": "coins_2", "CurrencyType": "Coins", "Amount": 1,
                                                "OptionalItems": [{"OptionalItemType": "Anvil", "Amount": 1}]}},
            {"ItemSize": "Big", "ItemName": "dynamic_welcome_chest", "PackageMainIconId": 1, "MainIconId": 13,
             "InAppItem": {"InAppId": "coins_3", "CurrencyType": "Coins", "Amount": 1}}],
        "ConvertableBankItems": [
            {"ConvertFromType": "Coins", "ConvertValueFrom": 1, "ConvertToType": "Pearls", "ConvertValueTo": 1}]})");
    EnterAtLevel(20);
    Open("Gems");
    EXPECT_FALSE(play.Sees("Small/Foot") || play.Reads("Bank.TabCoins"));
    EXPECT_TRUE(play.Sees("Big/Buy"));
    using testing::HasSubstr;
    // Asks for exactly four warnings in whatever order, each matched once. Pearls stands twice,
    // for the row that sells them and for the exchange into them.
    EXPECT_THAT(play.warnings, testing::UnorderedElementsAre(HasSubstr("nothing"), HasSubstr("Pearls"),
                                                             HasSubstr("Anvil"), HasSubstr("Pearls")));
}

TEST_F(DynamicBankTest, AGiftForAVideoAloneMakesNoTab) {
    play.Install("content/BalanceTables/DynamicBankConfig.json", R"({"ShouldUseDynamicBank": true,
        "AdItems": [{"TabName": "Coins", "LevelStartTo": 99, "PlacementId": "DynamicBankAdItemClaim",
                     "InAppItem": {"CurrencyType": "Coins", "Amount": 1, "IsFree": true}}]})");
    EnterAtLevel(20);
    // Marks the gift as taken without playing through it, which leaves the video as the sole way
    // to the item.
    play.Gym().Get<LogicDynamicBank>().Data().freeItemCollectedToday = true;
    Open("Gems");
    EXPECT_FALSE(play.Reads("Bank.TabCoins"));
    // The bank was opened from the gems, so it is closed to come in again from the coins.
    play.PressBack();
    play.Wait(0.5);
    Open("Coins");
    EXPECT_TRUE(play.Sees("DynamicBankAdItem(Clone)/Foot")) << "the counter leads to it";
}

}
}
