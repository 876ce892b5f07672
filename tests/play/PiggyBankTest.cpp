/*  The piggy bank. Its purchase goes through every course in PurchasesTest.  */
#include "engine/BuildKind.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/iap/PurchaseCommands.h"
#include "game/shop/proteinbank/ProteinBankOfferTemplateFactory.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Guests.h"
#include "play/JournalLines.h"
#include "play/Purchases.h"
#include "play/Riches.h"
#include "play/Windfalls.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {

using namespace testing;

// Takes the piggy bank from its first appearance to its end, mostly by restarting the game at
// shifted times. EnterWith starts from a prepared save, Open and Close go through the page as a
// player would, and Piggy gives the state that results. Between restarts the tests look at the
// icon, the points and the money.
class PiggyBankTest : public Test {
protected:
    using State = ProteinBankOfferState;

    void EnterWith(const Json& save) {
        play.PutSave(save);
        play.Enter();
        play.Wait(0.5);
    }
    void Open() {
        play.Tap("RightRail/PiggyBank");
        play.WaitToSee("Bank/Points");
        play.Wait(0.6);
    }
    void Close() {
        play.Tap("Frame/Close");
        play.Wait(0.6);
    }
    // The level must be above the present one, or there is no reward to collect. Whatever windows
    // follow are closed with back until none is left.
    void RiseTo(int level) {
        while (play.Level() < level) play.Gym().Get<IPlayerProfileManager>().AddExperience(200);
        play.Wait(1.5);
        play.Tap("LevelUp/Collect");
        play.Wait(2);
        for (; GUIRoot::Windows().TopWindow(); play.Wait(0.6)) play.PressBack();
    }
    LogicProteinBankOffer& Piggy() { return play.Gym().Get<LogicProteinBankOffer>(); }
    // A reference into the running game's data, so a test can set the points as well as read them.
    // It has to be fetched anew after each start.
    int& Points() { return Piggy().data.saveData.currentCurrencyAmount; }

    Playthrough play;
};

TEST_F(PiggyBankTest, ItComesWithItsLevelIsFilledByGuestsAndBrokenForAVideo) {
    EnterWith(Playthrough::SaveOf({.level = 9}));
    EXPECT_FALSE(play.Sees("RightRail/PiggyBank"));
    RiseTo(10);
    EXPECT_TRUE(play.Sees("PiggyBank/Badge"));
    Open();
    play.Picture("empty");
    play.Tap(play.Get("Claim/Ad"));
    EXPECT_FALSE(IsVideoUp(play));
    play.Tap("Rule/Info");
    play.Wait(0.5);
    play.Picture("conditions");
    play.Tap("idOk");
    Close();

    // One point short, so that a single guest's exercise brings it to 300 and makes the bank
    // ready.
    Points() = 299;
    SetMoney(play, SkipIts(0));
    PersonVisitor& guest = WaitForGuest(play);
    SendToTrain(play, guest);
    WaitForState(play, guest, PersonState::Workout);
    // The guest is used again after the pause, so the game must not be loaded anew during it.
    play.GetGame().noReloadAfterPause = true;
    play.Pause(3600);
    WaitForState(play, guest, PersonState::ExerciseComplete);
    play.Wait(0.5);
    play.Picture("filling");
    EXPECT_EQ(Points(), 300);
    EXPECT_TRUE(play.Sees("PiggyBank/Ready") && !play.Sees("PiggyBank/Badge"));

    const int coins = CoinsOf(play);
    Open();
    play.WaitToSee("Claim/Ad/Video", 121);
    play.Picture("ready");
    play.Tap("Claim/Ad");
    WatchVideo(play);
    play.Wait(0.3);
    play.Picture("shaking");
    play.Wait(0.7);
    play.Picture("broken");
    EXPECT_THAT(TakeJournal(play),
                IsSupersetOf({ContainsRegex("piggy_bank_event_start"), ContainsRegex("progress.*target_value=.500"),
                              ContainsRegex("milestone_reached.*number=.2"), ContainsRegex("event_end.*[Ff]inished")}));
    EXPECT_THAT(play.warnings, IsEmpty());
    play.Kill();
    play.Enter();
    EXPECT_EQ(CoinsOf(play), coins + 800);

    // The next bank is still away after 4 days and there after 1.1 more, empty again.
    play.Restart(TimeSpan::FromDays(4));
    EXPECT_FALSE(play.Sees("RightRail/PiggyBank"));
    play.Restart(TimeSpan::FromDays(1.1));
    play.WaitToSee("RightRail/PiggyBank");
    EXPECT_EQ(Points(), 0);
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(PiggyBankTest, OnlyTheActionsOfItsTemplateCount) {
    // Every case does the same things: it spends 40 coins and 7 RavUrora and takes one rewarded
    // video. The first template counts none of it, the second the one video, the third the 7
    // RavUrora.
    const struct {
        int level;
        const char* id;
        int points;
    } cases[] = {{10, "guests_10", 0}, {24, "videos_24", 1}, {32, "saver_32", 7}};
    for (const auto& [level, id, points] : cases) {
        if (play.IsRunning()) play.Kill();
        EnterWith(SaveWithPiggy(level, id, 0));
        for (const Currency money : std::initializer_list<Currency>{Coins(40), RavUrora(7)}) {
            Give(play, money);
            ASSERT_TRUE(play.Gym().Get<IPlayerProfileManager>().SpendMoney(ItemPrice(money), {"Shop", "towel"}));
        }
        Give(play, SkipIts(1));
        play.Gym().Get<LogicWheelOfFortune>().ShowRewardedVideo();
        EXPECT_EQ(Points(), points) << id;
    }
}

TEST_F(PiggyBankTest, TheLastChanceWaitsUntilItsPageHasBeenSeenAndClosed) {
    EnterWith(SaveWithPiggy(10, "guests_10", 160));
    Open();
    Close();
    // Enters 20 seconds before the day is over, so the end comes while the game runs, within the
    // 25 seconds of the wait.
    play.Restart(TimeSpan::FromDays(1) - TimeSpan::FromSeconds(20));
    play.WaitToRead("idPiggyBankEnded", 25);
    // Closing another page must not count as declining the last chance.
    play.Tap("RightRail/GrowthFund/Button");
    play.Wait(0.6);
    Close();
    play.Restart(TimeSpan::FromDays(3));
    Open();
    ASSERT_TRUE(play.Reads("idNoAds"));
    Close(); // he could not have claimed it
    RiseTo(11);
    ASSERT_EQ(Piggy().State(), State::LastChance);
    const int coins = CoinsOf(play);
    // Now he can claim it, so from here on closing the page after seeing it would end the offer.
    Give(play, SkipIts(1));
    Open();
    play.Picture("last-chance");
    ShowPurchaseNotAvailable();
    play.Wait(1);
    GUIRoot::View<ConfirmWnd>().Hide();
    play.Wait(1);
    ASSERT_EQ(Piggy().State(), State::LastChance); // the word about the store has pushed it aside for a while
    play.Restart();                                // to quit is not to decline
    ASSERT_EQ(Piggy().State(), State::LastChance);
    Open();
    play.Tap("Frame/Next"); // he has seen it
    Close();
    EXPECT_EQ(Piggy().State(), State::Finished);
    EXPECT_FALSE(play.Sees("RightRail/PiggyBank"));
    EXPECT_EQ(CoinsOf(play), coins);
}

TEST_F(PiggyBankTest, AClockThatWasAheadNeitherStretchesItNorKeepsTheNextAway) {
    EnterWith(SaveWithPiggy(10, "guests_10", 160));
    // The saved times now lie 400 days ahead. Two days later the offer must have run out all the
    // same.
    play.Restart(-TimeSpan::FromDays(400));
    play.Restart(TimeSpan::FromDays(2));
    ASSERT_EQ(Piggy().State(), State::LastChance);
    Give(play, SkipIts(1)); // or he could not have claimed it
    Open();
    Close();
    // The same for the wait after the end: it still holds at first, but is over 5 days later, not
    // after 400.
    play.Restart(-TimeSpan::FromDays(400));
    EXPECT_EQ(Piggy().State(), State::Disabled);
    play.Restart(TimeSpan::FromDays(5));
    EXPECT_EQ(Piggy().State(), State::New);
}

TEST_F(PiggyBankTest, ClosingTheLastChanceWhileTheStoreIsSlowLosesNothing) {
    const engine::BuildKind testers(/*isDebug=*/true);
    EnterWith(SaveWithPiggy(32, "saver_32", 70));
    play.Restart(TimeSpan::FromDays(2));
    Open();
    play.Tap("Claim/InApp");
    play.Tap("TestStore.Delay");
    // The page is closed before the store answers; the gems must come all the same.
    Close();
    play.Wait(LocalStore::lateAnswerSeconds + 2);
    EXPECT_EQ(GemsOf(play), 80);
    EXPECT_EQ(Piggy().State(), State::Finished);
}

TEST_F(PiggyBankTest, ATemplateThatIsGoneOrFaultyIsNotShown) {
    // Each row is a text in the table, its replacement and the number of warnings expected. A
    // template that is merely gone causes none, a faulty one causes one.
    const std::tuple<const char*, const char*, int> changes[] = {{"saver_32", "saver_33", 0},
                                                                 {R"(["RavUrora"])", R"(["ravurora"])", 1},
                                                                 {"[20, 60, 120]", "[]", 1},
                                                                 {"piggy_big", "piggy_huge", 1}};
    const std::string file = "content/BalanceTables/ProteinBankOfferConfig.json", shipped = ReadText(file).value();
    for (const auto& [from, to, lines] : changes) {
        SCOPED_TRACE(to);
        if (play.IsRunning()) play.Kill();
        // Each round changes a fresh copy of the shipped table, at the first match. The text must
        // occur there, or replace throws.
        play.Install(file, std::string(shipped).replace(shipped.find(from), std::strlen(from), to));
        Json save = SaveWithPiggy(32, "saver_32", 70);
        if (lines > 0) save.Set("ProteinBankOffer", Json::Parse(R"({"SaveData": {"OfferState": 4}})"));
        play.warnings.clear();
        EnterWith(save);
        EXPECT_EQ(Piggy().State(), State::Disabled);
        EXPECT_FALSE(play.Sees("RightRail/PiggyBank"));
        EXPECT_THAT(play.warnings, SizeIs(lines));
    }
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST(PiggyBankRulesTest, TheTemplateIsChosenByLevelAndCooldown) {
    ProteinBankOfferConfig config;
    for (const auto& [id, level] : {std::pair("5", 5), {"10", 10}, {"10b", 10}, {"20", 20}})
        config.templates.Set(id, {.unlockLevel = level});
    const DateTime now = Playthrough::today, later = now + TimeSpan::FromDays(1), never;
    // Without cooldowns the nearest unlock level at or above the player's wins, so 12 gives "20";
    // above them all, the highest does, so 25 gives "20". Among equals the first is taken. A
    // template cooling down until later is passed over, so 10 falls to "10b" and 25 to "10". A
    // default date on the one that would be chosen gives none, with no substitute.
    const std::tuple<int, Map<std::string, DateTime>, std::string> cases[] = {
        {3, {}, "5"},
        {10, {}, "10"},
        {12, {}, "20"},
        {25, {}, "20"},
        {10, {{"10", later}}, "10b"},
        {25, {{"20", later}}, "10"},
        {3, {{"5", never}}, "none"},
        {25, {{"20", never}}, "none"},
        {10, {{"5", later}, {"10", later}, {"10b", later}, {"20", later}}, "none"}};
    for (const auto& [level, cooldowns, chosen] : cases)
        EXPECT_EQ(ProteinBankOfferTemplateFactory::GetCurrentTemplate(config, cooldowns, level, now).value_or("none"),
                  chosen)
            << level;
}

}
}
