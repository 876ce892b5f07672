/*  Special offers: when they come and go, and the carousel that shows them.  */
#include "game/core/localization/Loc.h"
#include "game/core/state/DebugSettings.h"
#include "game/features/news/INewsProvider.h"
#include "game/features/news/NewsEntry.h"
#include "game/player/profile/ExpLevel.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/offers/SpecialOffersProvider.h"
#include "game/ui/windows/GUIRoot.h"
#include "platform/time/DeviceTrustedTime.h"
#include "play/JournalLines.h"
#include "play/Purchases.h"
#include "play/Riches.h"
#include "play/Services.h"

#include <gmock/gmock.h>
#include <map>

namespace Quillfen::Liftora {
namespace {

class OffersTest : public testing::Test {
protected:
    OffersTest() { play.hasOffers = true; }

    void EnterAtLevel(int level) {
        play.Install("content/GrowthFund/GrowthFundData.json", "[]"); // it would be one more page
        play.PutSave(Playthrough::SaveOf({.level = level, .experienceFract = Decimal(0.5), .alreadyShowAds = true}));
        play.Enter();
        play.Wait(0.5);
    }
    /*  Each row is laid over an offer that begins at once and runs for an hour.  */
    void UseRows(std::initializer_list<std::string_view> rows) {
        // The members of a row replace those of the same name as a whole and are not merged: with
        // "content": {"bucks": 7} the 700 coins are gone. Tests call this before they enter, since
        // the game reads the table that is installed by then.
        Json table = Json::List();
        for (const std::string_view row : rows) {
            Json offer = Json::Parse(R"({"view": "PromoOffer", "localisationHeaderKey": "offer_fresh_coins",
                "inapp": "offer_fresh_coins", "content": {"coins": 700}, "limit": {"minutes": 60}})");
            // Set before the row's own members, so a row can bring other triggers, or an empty
            // list with which it does not begin by itself.
            offer.Set("triggers", Json::Parse(Format("[{0}]", Trigger("ConditionTrigger", R"("requirements": [])"))));
            for (const auto& [name, value] : Json::Parse(row).Members()) offer.Set(name, value);
            table.Add(offer);
        }
        play.Install("content/BalanceTables/offers.json", table.Write());
    }
    static std::string Trigger(std::string_view kind, std::string_view members) {
        // The doubled braces come out of Format as single ones. The members go in as they are, so
        // they must be valid JSON without the outer braces.
        return Format(R"({{"$type": "Quillfen.Liftora.Common.Triggers.{0}, Liftora", {1}}})", kind, members);
    }

    SpecialOffersProvider& Provider() { return play.Gym().Get<SpecialOffersProvider>(); }
    // Asks for the types of offer that the window shows by default, and keeps the provider's
    // order, on which the ElementsAre checks depend.
    std::vector<std::string> Running() {
        std::vector<std::string> ids;
        for (const auto& offer : Provider().GetAvailableOffersByType(SpecialOffersWindowOptions().offers))
            ids.push_back(offer->Id());
        return ids;
    }
    // Lets time go by within the same gym: without the flag a long pause could load another one.
    // The 0.6 seconds afterwards give the provider frames in which to notice the new time, and
    // they count as time passed too.
    void PassTime(TimeSpan time) {
        play.GetGame().noReloadAfterPause = true;
        play.Pause(time.Seconds());
        play.Wait(0.6);
    }

    Playthrough play;
};

TEST_F(OffersTest, TheShippedOffersKeepTheirCalendarForSixtyDays) {
    EnterAtLevel(30);
    play.PressBack();
    std::map<std::string, std::vector<int>> days;
    for (int day = 0; day < 60; ++day) {
        // Noted before the purchase below, so day 33 still belongs to builders_crate.
        for (const std::string& id : Running()) days[id].push_back(day);
        if (day == 33) Provider().GetOfferById("builders_crate")->Purchase();
        PassTime(TimeSpan::FromDays(1));
        Provider().Deserialize(Provider().Serialize()); // all that a new gym would do to them
        Provider().OnPostLoad({}, {}).Detach();
    }
    // The crate returns every 8 days until it is bought on day 33, so 41, 49 and 57 are missing.
    // The kit comes every 11 days. The coins come every 15, and their next day would be 60, one
    // past the loop. As whole maps are compared, an offer that is not named here fails the test as
    // well.
    const std::map<std::string, std::vector<int>> expected{{"first_friends", {0, 1}},
                                                           {"team_of_champions", {2, 3, 4}},
                                                           {"builders_crate", {1, 9, 17, 25, 33}},
                                                           {"store_room_kit", {3, 14, 25, 36, 47, 58}},
                                                           {"fresh_coins", {0, 15, 30, 45}}};
    EXPECT_EQ(days, expected);
    EXPECT_THAT(play.errors, testing::IsEmpty());
}

TEST_F(OffersTest, TheEndOfTheCalendarEndsThem) {
    // Puts the clock half a second before the last date there is. An end reckoned as now plus an
    // hour or a day would lie beyond what a DateTime can hold.
    play.StayAway(DateTime::most - play.Now() - TimeSpan::FromSeconds(0.5));
    EnterAtLevel(30);
    play.Wait(2);
    EXPECT_THAT(Running(), testing::IsEmpty());
}

TEST_F(OffersTest, ANewLevelBringsTheFirstOfferWhichRunsOutOverRestarts) {
    // Half of level 6 is already done, and the loop below adds experience in steps of 20 until
    // level 7 is reached, so the test need not know how much a level takes.
    EnterAtLevel(6);
    EXPECT_FALSE(play.Sees("RightRail/Promo"));
    while (play.Level() < 7) play.Gym().Get<IPlayerProfileManager>().AddExperience(20);
    play.Tap("idCollect");
    play.WaitToRead("offer_first_friends");
    play.Wait(1.5);
    play.Picture("first");
    EXPECT_EQ(play.Read("OfferPack(Clone)/Discount"), "-60%");
    EXPECT_THAT(TakeJournal(play), testing::Contains(testing::HasSubstr(R"(player_ltv="0" price="1_99")")));
    // A single offer gives the carousel nothing to turn to.
    EXPECT_FALSE(play.Sees("Switcher/Next"));
    play.Tap("Switcher/Close");
    play.Wait(1);
    play.Picture("hud");

    // The offer lasts two days, as the calendar test has it on days 0 and 1. At least 2.5 seconds
    // have been played since it appeared, so no more than 12.5 are left after this restart, and it
    // ends within the wait below.
    play.Restart(TimeSpan::FromDays(2) - TimeSpan::FromSeconds(15));
    play.WaitToRead("idLastChance", 15);
    play.Tap("Switcher/Close");
    play.Wait(1);
    EXPECT_FALSE(play.Sees("RightRail/Promo"));
    EXPECT_THAT(play.warnings, testing::IsEmpty());
}

TEST_F(OffersTest, TheCarouselTurnsAndGreetsWithAnotherOfferAtEachStart) {
    EnterAtLevel(16);
    // After a day and a half first_friends is still running and builders_crate, which begins on
    // day 1, has joined it, so there are two offers to turn between.
    play.Restart(TimeSpan::FromDays(1.5));
    play.WaitToRead("offer_builders_crate");
    play.Wait(0.5);
    play.Picture("crate");
    play.Tap("Switcher/Next");
    play.WaitToRead("offer_first_friends");
    play.Tap("Switcher/Previous");
    play.WaitToRead("offer_builders_crate");
    play.Tap("Switcher/OfferThumbnail(Clone)");
    play.WaitToRead("PiggyBank.Header");
    EXPECT_FALSE(play.Reads("offer_builders_crate"));

    // The last start greeted with the crate, so this one has to choose the other offer.
    play.Restart();
    play.WaitToRead("offer_first_friends");
    // Now it is day 3.5: first_friends ended with day 2, and store_room_kit began on day 3.
    play.Restart(TimeSpan::FromDays(2));
    play.WaitToRead("offer_store_room_kit");
    play.Wait(0.5);
    play.Picture("kit");
}

TEST_F(OffersTest, RowsThatCannotBeShownAreHiddenWithOneLineEach) {
    // Four rows ask for something the game does not have: a view, a product, a resource and a
    // currency. The next two are merely out of date or meant for a newer version, and must be
    // hidden without a warning. The last shows that the rows before it do not spoil the table.
    UseRows({R"({"id": "view", "view": "Downloaded"})", R"({"id": "product", "inapp": "nothing"})",
             R"({"id": "goods", "content": {"resources": {"Gold_01": 1}}})",
             R"({"id": "price", "price": {"currencies": {"Pearls": 5}}})",
             R"({"id": "past", "limit": {"date": "2020-01-01T00:00:00Z"}, "RepeatOfferOnTimeLimit": true})",
             R"({"id": "later", "minVersion": "99.1"})", R"({"id": "good", "maxVersion": "99.1"})"});
    EnterAtLevel(8);
    EXPECT_THAT(Running(), testing::ElementsAre("good"));
    EXPECT_THAT(play.warnings,
                testing::UnorderedElementsAre(testing::HasSubstr("'view'"), testing::HasSubstr("'product'"),
                                              testing::HasSubstr("'goods'"), testing::HasSubstr("Pearls")));
}

TEST_F(OffersTest, AStopgapComesOnlyWhileNoOtherOfferRuns) {
    UseRows({R"({"id": "usual"})", R"({"id": "stopgap", "type": "Promo", "priority": 1, "triggers": [
        {"$type": "Quillfen.Liftora.SpecialOffers.NoAvailableOffersTrigger, Liftora", "requirements": []}]})"});
    EnterAtLevel(8);
    EXPECT_THAT(Running(), testing::ElementsAre("usual"));
    // The hour of the first offer is over and it does not repeat, so nothing holds the stopgap
    // back any more.
    play.Restart(TimeSpan::FromHours(2));
    EXPECT_THAT(Running(), testing::ElementsAre("stopgap"));
}

TEST_F(OffersTest, AClockThatWasAheadMakesNoOfferLast) {
    UseRows({R"({"id": "hour"})"});
    EnterAtLevel(8);
    // The offer's start now lies 400 days in the future. It may still run, but an end kept from
    // that clock would let it last 400 days and an hour. The next restart shows that it is gone
    // after the hour.
    play.Restart(-TimeSpan::FromDays(400));
    EXPECT_THAT(Running(), testing::ElementsAre("hour"));
    play.Restart(TimeSpan::FromHours(1));
    EXPECT_THAT(Running(), testing::IsEmpty());
}

/*  The device's clock was set after the start, or a server says what time it is.  */
struct OtherTime : DeviceTrustedTime {
    DateTime GetTrustedUtcTime() const override { return DeviceTrustedTime::GetTrustedUtcTime() + ahead; }
    // Static, so that a test can set it before the game has made its object. It outlasts a game,
    // and is therefore set anew before each start.
    static inline TimeSpan ahead;
};

TEST_F(OffersTest, AnOfferEndsInTimeWhateverTheDevicesClockSays) {
    play.InApp([](Context& app) { app.Bind<OtherTime, ITrustedTime>().Shared(); });
    UseRows({R"({"id": "hour"})"});
    // First the trusted time is a second behind the device's clock, then ten minutes ahead of it.
    for (const double seconds : {-1.0, 600.0}) {
        OtherTime::ahead = TimeSpan::FromSeconds(seconds);
        if (play.IsRunning()) play.Quit();
        // Puts a fresh save in place, so the second round does not meet the ended offer of the
        // first.
        EnterAtLevel(8);
        ASSERT_THAT(Running(), testing::ElementsAre("hour"));
        // Entering has taken 0.5 seconds and PassTime adds 0.6 to its pause, so about 3599.1 of
        // the 3600 seconds are used up and the offer must still run. The 4 seconds that follow
        // take it past its end.
        PassTime(TimeSpan::FromHours(1) - TimeSpan::FromSeconds(2));
        EXPECT_THAT(Running(), testing::ElementsAre("hour"));
        play.Wait(4);
        EXPECT_THAT(Running(), testing::IsEmpty()) << seconds;
    }
}

TEST_F(OffersTest, APaidOfferArrivesAsItWasSoldThoughItsRowHasChanged) {
    UseTroubledStore(play);
    UseRows({R"({"id": "changing"})"});
    EnterAtLevel(8);
    play.App().Get<TroubledStore>().answers = 0;
    play.Tap("Price/Real");
    play.Tap("TestStore.Buy");
    play.Kill();
    // Both the product and the goods differ from those that were bought. The 700 coins expected
    // below come from the default row that was in force at the purchase; 5 would mean that the new
    // row had been asked.
    UseRows({R"({"id": "changing", "inapp": "offer_first_friends", "content": {"coins": 5}})"});
    play.Enter();
    CollectPurchase(play);
    EXPECT_EQ(CoinsOf(play), 700);
}

TEST_F(OffersTest, WithoutTheStoreOffersAreHiddenAndKeepTheirState) {
    auto state = StoreInitDebugState::AsIs;
    // Use is called inside the lambda and not handed over directly, so the state is read whenever
    // an app is set up. Handed over once, it would keep its first value and the restarts would
    // change nothing.
    play.InApp(
        [&](Context& app) { Use<DebugSettings, DebugSettings>(DebugSettingsData{.storeInitialization = state})(app); });
    EnterAtLevel(14);
    Provider().GetOfferById("first_friends")->Purchase();
    state = StoreInitDebugState::SimulateInitFailure;
    play.Restart();
    EXPECT_THAT(Running(), testing::IsEmpty());
    state = StoreInitDebugState::AsIs;
    play.Restart();
    // The purchase made before the failure is still remembered, or first_friends would be back as
    // well.
    EXPECT_THAT(Running(), testing::ElementsAre("fresh_coins"));
}

TEST_F(OffersTest, AnOfferForGameMoneyAsksForWhatIsMissingAndIsPaidOnce) {
    UseRows({R"({"id": "swap", "view": "", "price": {"currencies": {"Coins": 500}}, "content": {"bucks": 7}})"});
    EnterAtLevel(8);
    play.Picture("generic");
    // With 40 of 500 coins the player lacks 460, which the confirmed question buys with the 2
    // gems. Paying then leaves 0 coins, and the 7 gems at the end are the offer's own. A second
    // payment or delivery would change these sums.
    Give(play, Coins(40));
    Give(play, RavUrora(2));
    play.Tap("Price/Soft");
    play.WaitUntil("the question",
                   [] { return GUIRoot::Windows().GetCurrentType() == WindowTypes::BuyMissingResources(); });
    play.Wait(0.5);
    play.Tap("Buttons/Confirm");
    CollectPurchase(play);
    EXPECT_EQ(std::pair(CoinsOf(play), GemsOf(play)), std::pair(0, 7));
    EXPECT_THAT(Running(), testing::IsEmpty());
}

TEST_F(OffersTest, WhoLacksMoneyForAnOfferIsLedBackFromTheBankOnce) {
    UseRows({R"({"id": "swap", "view": "", "price": {"currencies": {"Coins": 500}}, "content": {"bucks": 7}})"});
    EnterAtLevel(8);
    play.Tap("Price/Soft");
    play.Wait(1);
    play.Tap("Buttons/Confirm");
    // The windows in the order in which Back uncovers them. The bank must not come up again after
    // the offers are closed, and the last round finds no window and presses nothing.
    const std::vector<WindowType> ways{WindowTypes::DynamicBankWindow(), WindowTypes::SpecialOffersWt(),
                                       WindowTypes::NoWindow()};
    for (const WindowType& each : ways) {
        play.Wait(1);
        EXPECT_EQ(GUIRoot::Windows().GetCurrentType(), each);
        if (GUIRoot::Windows().IsAnyUp()) play.PressBack();
    }
}

TEST_F(OffersTest, PromotionsLeaveTheCarouselOnceTheyAreSeen) {
    UseRows({R"({"id": "placed", "view": "Placement"})",
             R"({"id": "other game", "type": "CrossPromo", "view": "CrossPromo"})",
             R"({"id": "first", "type": "Promo", "view": "MultiOffer", "MultiOfferId": "second"})",
             R"({"id": "second", "triggers": [], "content": {"bucks": 55}})"});
    EnterAtLevel(8);
    play.Picture("cross-promotion");
    play.Tap("CrossPromo.TryOut");
    // The thanks for trying the other game have to be translated: the text may equal the English
    // one in English alone.
    const NewsEntry& thanks = *play.Gym().Get<INewsProvider>().GetNews().front();
    for (const Loc::LocalizationLanguageItem& each : Loc::Instance().AllSupportedLanguages())
        EXPECT_EQ(thanks.TextIn(each.languageId) == thanks.TextIn("English"), each.Code() == "en") << each.languageId;
    // The second offer has no triggers, so it is reached through the first, which names it. Its
    // own content replaces the default 700 coins, hence 0 coins and 55 gems below.
    play.Tap("SpecialOffers.Other");
    play.Picture("second");
    play.Tap("Price/Real");
    play.Tap("TestStore.Buy");
    CollectPurchase(play);
    EXPECT_EQ(std::pair(CoinsOf(play), GemsOf(play)), std::pair(0, 55));
    EXPECT_THAT(Running(), testing::ElementsAre("placed", "first"));
    EXPECT_THAT(play.errors, testing::IsEmpty());
}

}
}
