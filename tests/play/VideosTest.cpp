/*  Rewarded videos and breaks, from the feature that asks down to the card on the screen.  */
#include "play/Videos.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Pieces.h"
#include "play/Trainers.h"

#include "engine/sound/SoundMixer.h"
#include "game/core/config/DataTables.h"
#include "game/features/achievements/AchievementEvents.h"
#include "game/features/achievements/AchievementSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/ads/Advertisements.h"
#include "game/services/ads/HouseAds.h"
#include "game/services/ads/LogicAdvertisements.h"
#include "play/Guests.h"
#include "play/JournalLines.h"
#include "play/Riches.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Runs the whole game with the real house ads behind a thin layer, so that a test can time notices
// or make loads fail. Most tests first let the cooldown pass, then begin a video and look at
// answers, money or the journal.
class VideosTest : public Test {
protected:
    /*  Shows the card unless a test plays the service's notices by hand.  */
    struct Service : HouseAds {
        void Show(AdKind kind, const std::string& placement) override {
            if (!isByHand) HouseAds::Show(kind, placement);
        }
        void Load(AdKind kind, const std::string& adUnitId) override {
            // Each failing load uses up one of the count: with 2, two loads fail and the third
            // goes through. The failure is reported before Load returns, so the caller has to
            // stand being called back from within its own call.
            if (failingLoads == 0) return HouseAds::Load(kind, adUnitId);
            --failingLoads;
            Notices(kind).loadFailed(3);
        }
        bool isByHand = false;
        int failingLoads = 0;
    };

    void EnterAt(int level) {
        play.PutSave(Playthrough::SaveOf({.level = level}));
        // One shared object under both types, so that the Service a test changes is the one the
        // game uses.
        play.InApp([](Context& app) { app.Bind<Service, IAdsMediation>().Shared(); });
        play.Enter();
        // Takes away all tickets, because a ticket is used in place of a video and no card would
        // come up.
        SetMoney(play, SkipIts(0));
    }
    // Asks the gym anew each time, since a reload or a restart replaces it.
    LogicAdvertisements& Ads() { return play.Gym().Get<LogicAdvertisements>(); }
    bool IsOffered() { return Ads().IsRewardedVideoAvailable(placement, /*noLimits=*/false); }
    // Collects every call in a list instead of keeping the last, so a missing or a second answer
    // shows as well as a wrong one.
    bool Begin() {
        return Ads().ShowRewardedVideo([this](bool earned) { answers.push_back(earned); }, placement);
    }
    /*  Keeps out the reload that a long pause brings.  */
    void PassMinutes(int minutes) {
        // The flag is up for the pause alone. Left on, it would change how the game behaves in the
        // rest of the test.
        play.GetGame().noReloadAfterPause = true;
        play.Pause(minutes * 60);
        play.GetGame().noReloadAfterPause = false;
        play.Frames(1);
    }
    static int Watched() { return Advertisements::Instance()->AdData()->videoWatchedCount; }
    // Takes any volume below 0 as silence, which works as long as the music normally plays at 0 or
    // above.
    static bool IsSilent() { return SoundMixer::Current().GroupVolume("Music") < 0; }

    Playthrough play;
    const std::string placement = "LevelUpReward";
    std::vector<bool> answers;
};

TEST_F(VideosTest, EveryEndGivesOneAnswerAndTheSoundBack) {
    EnterAt(10);
    // The service belongs to the app, so this reference still holds after the case that reloads
    // the gym.
    Service& service = play.App().Get<Service>();
    AdNotices& notices = service.Notices(AdKind::Rewarded);
    const auto reload = [&] { play.Gym().Get<Signals::ReloadGym>().Dispatch(), play.WaitForNextGym(); };
    const struct {
        const char* name;
        // When true, no card appears and the case sends the notices itself, which allows orders
        // that the card would not produce.
        bool isByHand;
        std::function<void()> end;
        bool pays;
    } cases[] = {
        {"watched", false, [&] { play.Wait(1), play.Picture("break"), WatchVideo(play); }, true},
        {"left early", false, [&] { play.Tap("HouseAd.CloseEarly"); }, false},
        {"left by the back key", false, [&] { play.PressBack(); }, false},
        {"cut off by a reload", false, reload, false},
        {"failed", true, [&] { notices.displayFailed(7); }, false},
        {"its reward comes late", true, [&] { notices.hidden(), play.Frames(5), notices.receivedReward(); }, true},
        {"its reward comes twice", true, [&] { notices.receivedReward(), notices.hidden(), notices.receivedReward(); },
         true},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        // Without this the answers of earlier cases would add up and ElementsAre would fail.
        answers.clear();
        service.isByHand = each.isByHand;
        PassMinutes(1);
        const int watchedBefore = Watched();
        ASSERT_TRUE(IsOffered() && Begin());
        EXPECT_TRUE(IsSilent());
        each.end();
        play.Wait(1);
        // Exactly one element: the reward that comes twice must not answer twice, and the one that
        // comes after hidden must not be answered with false first.
        EXPECT_THAT(answers, ElementsAre(each.pays));
        // The bool counts as 1 or 0, so a video that doesn't pay must leave the count as it was.
        EXPECT_EQ(Watched(), watchedBefore + each.pays);
        EXPECT_FALSE(IsSilent() || IsVideoUp(play) || play.IsMessageUp() || play.GetGame().noReloadAfterPause);
    }
    // Just the case that fails may leave an error; the early exits and the reload are no errors.
    EXPECT_THAT(play.errors, ElementsAre(HasSubstr("watch error")));
    const std::vector<std::string> journal = TakeJournal(play);
    // Three of the seven cases pay: watched, late and twice. The four impressions are the cases
    // that are not played by hand, whether they pay or not.
    EXPECT_THAT(journal, Contains(R"(analytics: watch_videoad placement="LevelUpReward" level=10)").Times(3));
    EXPECT_THAT(journal, Contains(StartsWith("analytics: ad_impression")).Times(4));
}

TEST_F(VideosTest, QuotaAndCooldownOutlastARestart) {
    EnterAt(10);
    const AdsPeriodConfig period = DataTables::Instance().rewardedAdsConfig.globalSettings.GetPeriodConfigForLevel(10);
    const Owned<Object> view = Make<Object>();
    int notices = 0;
    // Subscribes once, before the loop, so the same subscription has to bring a notice for every
    // cooldown. The view stays alive until the test ends.
    Advertisements::Instance()->SubscribeToRewardedAdCooldownEnd(placement, {view.get(), [&] { ++notices; }});
    for (int video = 1; video <= period.impressions; ++video) {
        EXPECT_FALSE(IsOffered());
        PassMinutes(1);
        play.Wait(2.1);
        EXPECT_EQ(notices, video) << "once for each cooldown";
        ASSERT_TRUE(IsOffered() && Begin());
        WatchVideo(play);
    }
    play.Restart(TimeSpan::FromMinutes(10));
    // Lets the cooldown of the new start pass, so that the refusal can come from the used-up quota
    // alone.
    PassMinutes(1);
    EXPECT_FALSE(IsOffered());

    // The reset time gives the quota back, but the start begins a cooldown again; a minute later
    // both allow a video.
    play.Restart(period.resetTime);
    EXPECT_FALSE(IsOffered()) << "a start begins the cooldown";
    PassMinutes(1);
    EXPECT_TRUE(IsOffered());
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(VideosTest, AVideoMaySkipAnExerciseAfterTheClockWasAhead) {
    EnterAt(10);
    // A function and not a stored value, because the restart below puts another gym in place.
    const auto settings = [this] { return play.Gym().Get<IPersonManager>().ExerciseSkipSettings(); };
    settings()->skipForAdCallback();
    // Turns the clock back, so the use just recorded lies 400 days in the future. It must not
    // block videos until that day comes.
    play.Restart(-TimeSpan::FromDays(400));
    EXPECT_TRUE(settings()->allowAdsPredicate());
}

TEST_F(VideosTest, AVideoThatDoesNotLoadIsAskedForAgain) {
    EnterAt(10);
    PassMinutes(1);
    // Set after the first video has loaded, so that one still plays; the two failures hit the
    // loads that follow it.
    play.App().Get<Service>().failingLoads = 2;
    ASSERT_TRUE(Begin());
    play.Tap("HouseAd.CloseEarly");
    play.Wait(4);
    EXPECT_FALSE(play.App().Get<Service>().IsReady(AdKind::Rewarded));
    play.Wait(3);
    // Deals with the cooldown, so that the last check depends on the video having been loaded at
    // last.
    PassMinutes(1);
    EXPECT_TRUE(IsOffered());
}

TEST_F(VideosTest, ABubbleThatPromisesAVideoTakesNoGems) {
    EnterAt(8);
    SetMoney(play, Coins(5000));
    SetMoney(play, RavUrora(50));
    PassMinutes(5);
    PickInShop(play, Kinds::legExtension);
    play.Wait(0.6);
    play.Tap("PlacementIcon(Clone)/Confirm");
    play.Wait(1);
    const EquipmentActor& boxes = ActorOf(play, PieceOf(play, Kinds::legExtension));
    // The icon's own video is loaded by now. With the next loads failing there is none left after
    // it, and the icon has to go rather than turn to gems.
    play.App().Get<Service>().failingLoads = 2;
    play.Tap(*Handle(boxes.GetOverheadUIIcon()));
    play.Tap("HouseAd.CloseEarly");
    play.Wait(1);
    EXPECT_FALSE(boxes.GetOverheadUIIcon()) << "the next tap would be paid in gems";
    EXPECT_EQ(GemsOf(play), 50);
}

TEST_F(VideosTest, AGuestPaysTwiceForAVideoAndOnceIfItIsLeftEarly) {
    EnterAt(15);
    for (const bool isWatched : {false, true}) {
        PassMinutes(5);
        PersonVisitor& guest = WelcomeGuest(play, Kinds::treadmill, 10);
        guest.SkipAll();
        play.Wait(1);
        // Both are read before the tap, while the guest still has his quest. With a pay of 30, a
        // video left early brings 30 and a watched one 60.
        const int before = CoinsOf(play), pay = guest.VisitorQuest()->GetBaseCoinsReward().baseReward.amount;
        play.Tap("GuestPayIcon(Clone)/RewardMultiplier");
        if (isWatched)
            WatchVideo(play);
        else
            play.Tap("HouseAd.CloseEarly");
        play.Wait(2);
        EXPECT_EQ(CoinsOf(play) - before, isWatched ? 2 * pay : pay);
        EXPECT_EQ(guest.State(), PersonState::Leaving);
    }
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(VideosTest, TheScreenCallsOnlyWhenItHasAVideo) {
    EnterAt(6);
    while (play.Level() < 7) play.Gym().Get<IPlayerProfileManager>().AddExperience(100);
    play.WaitToSee("LevelUp/Reward");
    play.Tap("idCollect");
    play.Wait(4);
    const Equipment& screen = *PiecesOf(play).FindEquipment({.equipmentType = EstateType::Subtype::AdvertisingTV});
    // Looks the icon up each time, as it comes and goes with the video.
    const auto calls = [&] { return ActorOf(play, screen).GetOverheadUIIcon() != nullptr; };
    for (int video = 0; video < 2; ++video) {
        EXPECT_FALSE(calls()) << "it rests after a start and after each video";
        PassMinutes(20);
        play.WaitUntil("its icon", calls);
        play.Picture("screen");
        play.Tap(*Handle(ActorOf(play, screen).GetOverheadUIIcon()));
        WatchVideo(play);
        play.Tap("idCollect");
        play.Wait(1);
    }
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(VideosTest, ATicketTakesThePlaceOfAVideoFromTheirFirstLevelOn) {
    EnterAt(4);
    Give(play, SkipIts(1));
    EXPECT_FALSE(IsOffered());

    play.Quit();
    // Takes the tickets away again, so the one given next is the only one. No minute passes after
    // this start, so the offer comes from the ticket and not from an ended cooldown.
    EnterAt(5);
    Give(play, SkipIts(1));
    ASSERT_TRUE(IsOffered() && Begin());
    // Checked with no wait in between: the ticket answers within the call, and no card comes up.
    EXPECT_THAT(answers, ElementsAre(true));
    EXPECT_EQ(AmountOf(play, CurrencyType::SkipIts), 0);
    EXPECT_FALSE(IsVideoUp(play) || IsOffered());
}

TEST_F(VideosTest, AFixedRewardIsPaidOnceHoweverItsMessageCloses) {
    EnterAt(10);
    const int before = GemsOf(play);
    const std::function<void()> ends[] = {[&] { play.Tap("idCollect"); }, [&] { play.PressBack(); },
                                          [] { GUIRoot::HideWindows(); }, // another window pushes it aside
                                          [&] { play.Enter(); }};         // killed under it
    for (const auto& end : ends) {
        // Pays 3 gems a round, so the four ends make 12. A reward lost with its message would give
        // less, one paid again after the restart more.
        World::FindFirst<IAdsInteractionProvider>()->ConfirmAdReward(Cost(Cost::BucksOnly, 3));
        play.Wait(1);
        end();
        play.Wait(4);
        EXPECT_FALSE(play.Reads("confirmThankYou"));
    }
    EXPECT_EQ(GemsOf(play), before + 12);
}

TEST_F(VideosTest, BreaksKeepTheirDistanceAndSpareWhoHasPaid) {
    EnterAt(17);
    const auto comesWithANewGym = [&] {
        play.Gym().Get<Signals::ReloadGym>().Dispatch();
        play.WaitForNextGym();
        return IsVideoUp(play);
    };
    // The start itself counts for the distance: a reload right after it brings no break, one 15
    // minutes later does.
    EXPECT_FALSE(comesWithANewGym());
    PassMinutes(15);
    ASSERT_TRUE(comesWithANewGym());
    play.WaitToRead("idContinue", 7);
    play.Picture("break-over");
    play.Tap("idContinue");
    EXPECT_EQ(play.Logged("Watch Int Ad, Level = 17"), 1);

    const auto comesWithAClaim = [&] {
        play.Gym().Get<Signals::AchievementClaimed>().Dispatch();
        play.Frames(1);
        return IsVideoUp(play);
    };
    PassMinutes(30);
    play.Wait(3); // the next one is loaded
    EXPECT_FALSE(comesWithAClaim()) << "this moment has a longer cooldown of its own";
    // Makes 60 minutes since the break. The claim refused at 30 must not have begun the cooldown
    // anew, or the last one would be refused too.
    PassMinutes(30);
    Advertisements::Instance()->SetupInAppsCount(1);
    EXPECT_FALSE(comesWithAClaim());
    // No time passes between the two claims, so the purchase is shown to be the one thing that
    // held the break back.
    Advertisements::Instance()->SetupInAppsCount(0);
    EXPECT_TRUE(comesWithAClaim());
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(VideosTest, MomentsOfPlayBringTheirOwnBreaks) {
    EnterAt(20);
    // Waits until the workout has really begun, since that is the moment that brings the break.
    const auto train = [&] {
        PersonVisitor& guest = WelcomeGuest(play, Kinds::treadmill);
        SendToTrain(play, guest);
        WaitForState(play, guest, PersonState::Workout);
    };
    const struct {
        std::function<void()> moment;
        const char* placement;
    } cases[] = {
        {[&] { CompleteDailyActivity::Send(); }, "DailyQuestClaim"},
        {train, "ExerciseStart"},
        {[&] { play.Tap("TopRight/Settings"); }, "WindowOpen"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.placement);
        // Two hours outlast the cooldowns of all three moments, so each is tested apart from the
        // one before.
        PassMinutes(120);
        each.moment();
        play.Wait(1);
        EXPECT_THAT(TakeJournal(play), Contains(HasSubstr(Format(R"(watch_int_ad placement="{0}")", each.placement))));
        // Stops here if no card is up, because the back key would then act on something else.
        ASSERT_TRUE(IsVideoUp(play));
        play.PressBack();
        play.Wait(4); // the next one is loaded
    }
    EXPECT_THAT(play.errors, IsEmpty());
}

}

}
