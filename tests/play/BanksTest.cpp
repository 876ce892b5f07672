/*  The three older banks, the window of thanks, and coins from the offer wall.  */
#include "engine/files/Folders.h"
#include "engine/files/Preferences.h"
#include "game/core/state/DebugSettings.h"
#include "game/services/ads/Advertisements.h"
#include "game/shop/bank/BankWindowOptions.h"
#include "game/shop/iap/InAppPurchasesProcessor.h"
#include "game/shop/iap/OfferWallRewarder.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Purchases.h"
#include "play/Riches.h"
#include "play/Services.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

// The constructor only prepares the banks and the save. Each test enters the game itself, so that
// it can still change settings or tables first, which have to be in place before the start.
class BanksTest : public testing::Test {
protected:
    BanksTest() {
        UseOlderBanks(play);
        play.PutSave(Playthrough::SaveOf({.level = 6, .experienceFract = Decimal(0.5)}));
    }
    // Goes the whole way by touch, from the coins in the Hud to the window of thanks. The purchase
    // is collected at the end, so that the Hud can be tapped again and this can run twice in a
    // row.
    void BuyLargestPackOfGems() {
        play.Tap("Hud/Coins/Bank");
        play.Tap("Bank.TabGems");
        play.Wait(0.3);
        play.Picture("gems");
        play.Tap("Packs/Real");
        play.Wait(0.5);
        play.Picture("question");
        play.Tap("TestStore.Buy");
        play.Wait(1);
        play.Picture("thanks");
        CollectPurchase(play);
    }

    Playthrough play;
};

// The first purchase brings 1800 gems and the second 900, so the bonus doubles only the first. The
// saved history has to hold both.
TEST_F(BanksTest, OnlyTheFirstPackHoldsABonusAndEndsTheBreaks) {
    play.Enter();
    BuyLargestPackOfGems();
    EXPECT_EQ(GemsOf(play), 1800);
    EXPECT_FALSE(Advertisements::Instance()->CanShowInterstitial());
    EXPECT_EQ(play.Logged("[Analytics] in-app Purchase"), 1);
    BuyLargestPackOfGems();
    EXPECT_EQ(GemsOf(play), 2700);
    EXPECT_EQ(play.DeviceSave()["InAppPurchases"]["purchaseHistory"].Size(), 2u);
}

TEST_F(BanksTest, TicketsCostGemsOnceForADoubleTapAndOutlastAKill) {
    play.Enter();
    // Enough for two purchases: one costs 65 and leaves 75, while a double payment would leave 10
    // and be seen.
    Give(play, RavUrora(140));
    play.Tap("Hud/Coins/Bank");
    play.Tap("Bank.TabTickets");
    play.Wait(0.3);
    play.Picture("tickets");
    // The place is looked up once, so the second tap hits the same pixel, whatever stands there by
    // then.
    const Vector2 price = Spot(play.Get("Packs/Soft")).Reach();
    for (int tap = 0; tap < 2; ++tap) play.Tap(price);
    play.WaitToRead("InApp.Header");
    EXPECT_FALSE(play.Reads("InApp.NoMoreAds"));
    // Enters again without leaving first, so the gems and tickets below come from what was already
    // saved.
    play.Enter();
    EXPECT_EQ(std::pair(GemsOf(play), AmountOf(play, CurrencyType::SkipIts)), std::pair(75, 40));
}

TEST_F(BanksTest, AGiftNeedsNoStore) {
    // The store fails to start, and the window opens all the same because its options skip the
    // check of the store.
    play.InApp(Use<DebugSettings, DebugSettings>(
        DebugSettingsData{.storeInitialization = StoreInitDebugState::SimulateInitFailure}));
    play.Enter();
    const auto options = std::make_shared<BankWindowOptions>();
    options->freeAmount = 500;
    options->forceNoCheckStore = true;
    GUIRoot::Instance()->ShowWindowWithOptions(WindowTypes::CoinsBank(), options);
    play.Wait(0.3);
    play.Picture("gift");
    play.Tap("Collect");
    CollectPurchase(play);
    EXPECT_EQ(CoinsOf(play), 500);
}

TEST(BankTroubleTest, TheBankSaysWhyItSellsNothing) {
    using enum StoreInitDebugState;
    for (const auto& [state, text] : {std::pair{SimulateIndefiniteInitTime, "Bank.NotReady"},
                                      {SimulateInitFailure, "Bank.Failed"},
                                      {SimulateNotLoggedIn, "Bank.NotLoggedIn"}}) {
        // Each state needs a playthrough of its own, since the setting is put in place before the
        // game is entered.
        Playthrough play;
        UseOlderBanks(play);
        play.PutSave(Playthrough::SaveOf({.level = 6, .experienceFract = Decimal(0.5)}));
        play.InApp(Use<DebugSettings, DebugSettings>(DebugSettingsData{.storeInitialization = state}));
        play.Enter();
        play.Tap("Hud/Coins/Bank");
        play.WaitToRead(text);
        EXPECT_FALSE(play.Sees("Packs/Real")) << text;
    }
}

TEST_F(BanksTest, APackWithAnUnknownProductIsHidden) {
    // The store does not know the new product, so five packs remain and the one warning names it.
    ChangeTable(play, "Bank_.json", "\"coins_6\"", "\"coins_7\"");
    play.Enter();
    play.Tap("Hud/Coins/Bank");
    play.WaitToSee("Packs/Real");
    EXPECT_EQ(play.Get("CoinsBank/Packs").Children().size(), 5u);
    EXPECT_THAT(play.warnings, testing::ElementsAre(testing::HasSubstr("coins_7")));
}

// The survey's 120 coins are paid first. The game's share adds up from 10 in the preferences, two
// rewards of 10 and one of 50, which makes 80, so the player ends with 200. The entry "junk" has
// no number and brings nothing.
TEST_F(BanksTest, CoinsFromTheOfferWallWaitTheirTurnAndArePaidOnce) {
    play.Enter();
    Preferences& preferences = Preferences::Shared();
    preferences.Set(OfferWallRewarder::preferenceKey, R"({"survey": 120, "junk": "x", "game": 10})");
    play.App().Get<OfferWallRewarder>().RewardHandler("game", 10);
    play.App().Get<OfferWallRewarder>().RewardHandler("game", 10); // the first payment is still being saved
    play.WaitToRead("OfferWall.Header");
    play.Wait(1);
    play.Picture("earned");
    play.App().Get<OfferWallRewarder>().RewardHandler("game", 50);
    // The process dies after the save and before the preferences are written.
    const std::string& paid = play.Gym().Get<InAppPurchasesProcessor>().OfferWallPayment();
    // Puts the payment back as if it were still open, under the id that the save already knows.
    // After the restart the 120 coins must not be paid again.
    preferences.Set(OfferWallRewarder::paymentKey, Format(R"({{"id": "{0}", "coins": 120}})", paid));
    play.Enter();
    EXPECT_EQ(CoinsOf(play), 120);
    play.WaitToRead("OfferWall.Header", 31);
    CollectPurchase(play);
    EXPECT_EQ(CoinsOf(play), 200);
    // Both entries go once nothing is owed, or a later start would find them again.
    EXPECT_FALSE(preferences.Has(OfferWallRewarder::preferenceKey) || preferences.Has(OfferWallRewarder::paymentKey));
}

TEST_F(BanksTest, CoinsFromTheOfferWallAreNotPaidWhileTheDiskMayStillOweThem) {
    play.Enter();
    const FilePath obstacle = Folders::Persistent() / "preferences.json.tmp";
    // A folder stands where the temporary file of the preferences would be written, and since it
    // is not empty, a plain remove cannot clear it away. The preferences cannot be saved, so the
    // reward has to wait.
    std::filesystem::create_directories(obstacle / "full");
    play.App().Get<OfferWallRewarder>().RewardHandler("game", 10);
    play.Wait(31);
    EXPECT_FALSE(play.Reads("OfferWall.Header"));
    // With the way free, the next attempt succeeds and pays the 10 coins that were held back,
    // once.
    std::filesystem::remove_all(obstacle);
    play.WaitToRead("OfferWall.Header", 31);
    CollectPurchase(play);
    EXPECT_EQ(CoinsOf(play), 10);
}

}
}
