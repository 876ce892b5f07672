/*  What the outside services hear of the game, read from the journal.  */
#include "game/core/config/DataTables.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/features/friends/FriendSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/Lootbox.h"
#include "game/player/rewards/RewardSignals.h"
#include "game/services/network/Player.h"
#include "game/services/server/Session.h"
#include "play/JournalLines.h"
#include "play/Riches.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Each case makes one thing happen and compares everything the journal gained by it, in order, so
// a line too many fails just as a missing one does.
TEST(AnalyticsTest, EachServiceHearsEventsInItsOwnWords) {
    Playthrough play;
    play.EnterAt(30);
    // Entering the game writes lines of its own, which would otherwise count for the first case.
    TakeJournal(play);
    IAnalytics& hub = play.App().Get<IAnalytics>();
    const int lastDetailedLevel = DataTables::Instance().balanceData.tutorial.levelForDetailAnalytics;
    const auto detailAt = [&](int level) { hub.SetCurrentLevel(level), hub.DetailedGameEvent("Fine Print"); };
    // Sent for a friend and for a followee, but only one line is expected of the two.
    const auto follow = [&](PlayerType type) {
        play.App().Get<Signals::FollowerChanged>().Dispatch(std::make_shared<Player>("p", 3, type));
    };
    // The box holds 5 RavUrora and nothing else, so its line shows resources=0 and coins=0, and
    // the income line that follows has value=5.
    const auto openBox = [&] {
        const auto box = play.Gym().Get<ILootboxGenerator>().CreateCustom(LootboxType::Big,
                                                                          {MakeShared<CurrencyReward>(RavUrora(5))});
        box->source = "Race";
        play.Gym().Get<Signals::LootboxOpened>().Dispatch(box.get());
    };

    // clang-format off
    const struct {
        // Some results are worked out on the way. An eCpm of 500 is the price of a thousand views,
        // so one view gives a sum of 0.5. A placement that is not given is written as "<empty>".
        // Names turn into small letters with underscores for analytics, but the purchase keeps its
        // own spelling, and of its receipt only the id "t1" is expected. The detailed event is
        // sent at the last detailed level and at the one above it, and is heard once.
        std::function<void()> happen;
        // An empty list means that no service may hear anything, as with the Coins spent in "Shop"
        // on an item without a name.
        std::vector<Matcher<std::string>> heard;
    } cases[] = {
        {[&] { hub.GameEvent("Save Upload Conflict: In-Game", {{"Current RavUrora", 12}, {"Kind", "Default B"}, {"On", true}, {"None", {}}}); },
         {R"(analytics: save_upload_conflict_in_game current_ravurora=12 kind="default_b" on="true" none=null)"}},
        {[&] { hub.GameEvent("RateUS"); }, {"analytics: rateus", "attribution: af_rate"}},
        {[&] { hub.ProgressionEvent(5, true, {{"Coin balance", 9}}); },
         {R"(attribution: af_level_achieved af_level="5")", "attribution: level_achieved_05_fraud", "app events: fb_mobile_level_achieved fb_level=5",
          "analytics: Level_5_reach", "analytics: level_up coin_balance=9 level=5", "analytics: Leveled_up_to_05"}},
        {[&] { hub.GameEvent("Watch VideoAd", {{"Level", 7}, {"eCpm", 500.0}}); },
         {R"(analytics: watch_videoad placement="<empty>" level=7)", "attribution: video_ad_watched",
          R"(app events: Ad Watch $sum=0.5 placement="<empty>" fb_currency="USD")"}},
        {[&] { hub.BusinessEvent("EUR", *Decimal::Parse("4.90"), {"Bank", "gems"}, "Shop", "secret receipt", "t1"); },
         {R"(attribution: $currency code="EUR")",
          R"(attribution: af_purchase af_currency="EUR" af_revenue="4.90" af_quantity="1" af_content_type="Bank" af_content_id="gems" af_receipt_id="t1")"}},
        {[&] { hub.SpendMoneyEvent("RavUrora", 9, 4, {"Skip", "repair"}); },
         {HasSubstr("spend_virtual_currency"), StartsWith("app events: fb_mobile_spent_credits $sum=4")}},
        {[&] { hub.SpendMoneyEvent("Coins", 9, 4, {"Shop", ""}); }, {}},
        {[&] { hub.TutorialFinishEvent(); },
         {"analytics: tutorial_complete", R"(attribution: af_tutorial_completion af_success="true")", "app events: fb_mobile_tutorial_completion"}},
        {[&] { play.App().Get<Session>().onLoginSuccess({"p7"}); }, {R"(analytics: $user_property cid="p7")"}},
        {[&] { follow(PlayerType::Friend), follow(PlayerType::Followee); }, {StartsWith("analytics: follower_added level=30")}},
        {openBox,
         {R"(analytics: lootboxopened source="race" type="big" playerlevel=30 resources=0 coins=0 ravurora=5)",
          EndsWith(R"(value=5 level=30 source="Lootbox" source_name="Race")")}},
        {[&] { detailAt(lastDetailedLevel), detailAt(lastDetailedLevel + 1); }, {"analytics: fine_print"}},
    };
    // clang-format on
    for (const auto& each : cases) {
        each.happen();
        EXPECT_THAT(TakeJournal(play), ElementsAreArray(each.heard));
    }
    // Checked before the faulty event, so that the single error below can come only from that one.
    EXPECT_THAT(play.errors, IsEmpty());

    // The level is a word here, where the case above gave a number.
    hub.GameEvent("Watch VideoAd", {{"Level", "high"}});
    EXPECT_THAT(play.errors, SizeIs(1)) << "an adapter's error is logged, and does not reach the sender";
}

// Enter and Restart make two starts, so the lines of a start are expected twice. The reload of the
// gym in between the restart and the purchase must not add a third.
TEST(AnalyticsTest, TheJournalTellsOfStartsAndSpendingButNotWhoHeIs) {
    Playthrough play;
    play.Enter();
    play.Restart();
    play.Gym().Get<Signals::ReloadGym>().Dispatch();
    play.WaitForNextGym();
    // The player has 50 coins and spends 20, which the journal has to show as a balance of 50
    // before the purchase and a value of 20.
    SetMoney(play, Coins(50));
    ASSERT_TRUE(play.Gym().Get<IPlayerProfileManager>().SpendMoney(ItemPrice(Coins(20)), {"Shop", "treadmill"}));

    // Taken once and kept, since all the expectations below look at the same lines.
    const std::vector<std::string> journal = TakeJournal(play);
    EXPECT_THAT(journal, Contains("analytics: app_open").Times(2));
    EXPECT_THAT(journal, Contains(StartsWith("analytics: $session_timeout"))) << "the last words before quitting";
    EXPECT_THAT(journal, Contains("analytics: tcf_startup_consent tcfConsentAdMob=null"));
    EXPECT_THAT(journal, Contains(StartsWith(R"(performance: loading state="ColdStart")")).Times(2));
    EXPECT_THAT(journal, Contains(R"(analytics: spend_virtual_currency virtual_currency_name="Coins" )"
                                  R"(balance_pre_spend=50 value=20 level=1 target_type="Shop" target_name="treadmill")")
                             .Times(1));
    const std::string& clientId = play.App().Get<LocallySavedData>().ClientId();
    // Every line contains the empty string, so the search below says something only if there is an
    // id.
    ASSERT_THAT(clientId, Not(IsEmpty()));
    EXPECT_THAT(journal, Each(Not(HasSubstr(clientId))));
    EXPECT_THAT(play.warnings, Each(Not(HasSubstr("[APT]"))));
}

TEST(AnalyticsTest, AFullJournalBeginsAnewAndOneThatCannotBeWrittenCostsOneLine) {
    Playthrough play;
    const FilePath file = play.folder / Journal::fileName, older = play.folder / Journal::olderFileName;
    // The file is filled to exactly the largest size before the game starts, so the first lines
    // written have to go into a new one.
    WriteSafely(file, Bytes(Journal::largestFile, '\n'));
    play.Enter();
    play.Wait(6);
    // The full file is kept under the older name with its whole length, and the new one begins
    // with this start of the game.
    EXPECT_EQ(file_size(older), Journal::largestFile);
    EXPECT_THAT(ReadText(file).value(), HasSubstr("app_open"));

    play.warnings.clear();
    remove(file);
    // A folder under the journal's name cannot be opened for writing, so each attempt to write
    // fails.
    create_directory(file);
    // Two rounds, each with an event, a pause and some frames, give the journal two occasions to
    // complain, yet one warning is all that may come.
    for (int round = 0; round < 2; ++round) {
        play.App().Get<IAnalytics>().GameEvent("Anything");
        play.Pause(1);
        play.Frames(2);
    }
    EXPECT_THAT(play.warnings, ElementsAre(HasSubstr("journal")));
}

}

}
