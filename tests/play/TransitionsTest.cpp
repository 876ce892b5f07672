/*  Reloading the gym, visiting a friend's, and coming home.  */
#include "engine/Facts.h"
#include "engine/files/Settings.h"
#include "engine/interface/Texts.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/LocalizationDataProviders.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/Saver.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/GymOwner.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/services/network/Player.h"
#include "game/services/server/Session.h"
#include "game/shop/offers/SpecialOffersProvider.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"
#include "platform/reports/IUserReporting.h"
#include "play/Guests.h"
#include "play/Riches.h"
#include "play/Services.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;
using namespace Signals;

// Leads a playthrough from one gym to the next by the signals the game itself uses, and looks at
// what is kept, what is shown meanwhile and what remains of the gym that was left.
// GameStateGameCount tells how many gyms there have been since the start, so a refused transition
// leaves it unchanged. Gym() gives the present gym and is asked anew after each change, while
// signals that must work between two gyms go through App(). The tests start from a save of level
// 3, which is how home is told from the friend's level 58.
class TransitionsTest : public Test {
protected:
    TransitionsTest() { play.PutSave(Playthrough::SaveOf({.level = 3})); }
    ILogicPlayerProfile& Profile() { return play.Gym().Get<ILogicPlayerProfile>(); }
    // One second beyond the pause that makes the game reload. Two seconds less is therefore just
    // too short for it.
    double LongPause() const { return DataTables::Instance().balanceData.gameCore.reloadGamePauseTime.Seconds() + 1; }
    Playthrough play;
};

TEST_F(TransitionsTest, ToAFriendAndAnotherAndHomeAgain) {
    play.Enter();
    Profile().SetAlreadyShowAds(); // not saved yet
    // What the device holds before the trip. Nothing done in the friend's gym may change it, not
    // even the request to save at once and the new level that follow.
    const Json saved = play.DeviceSave();
    play.Gym().Get<WindowRequestSignal>().Dispatch(WindowTypes::FriendsList());
    // The second visit starts from a friend's gym, not from home, and must leave the way home as
    // it was.
    for (int visit = 0; visit < 2; ++visit) {
        play.GoToZida();
        play.WaitForNextGym();
        EXPECT_TRUE(play.GetGame().IsInDemoMode());
        EXPECT_EQ(play.Level(), 58);
    }
    EXPECT_EQ(play.Gym().Get<GymOwner>().Owner()->profileId, SettingsOf<NetworkCoreSettings>().zidaProfileId);
    EXPECT_EQ(play.Logged("Visit FriendGym, Duration = 0, Friend level = 58"), 2);
    EXPECT_THAT(play.Gym().FindMissing(), IsEmpty());
    EXPECT_FALSE(play.Gym().IsBound<SpecialOffersProvider>());
    play.Gym().Get<SaveRequested>().Dispatch(SaveType::Immediate);
    play.Gym().Get<LevelUpSignal>().Dispatch(59);
    play.Wait(10);
    EXPECT_EQ(play.DeviceSave(), saved);
    EXPECT_THAT(play.TextsOverGym(), IsEmpty());

    play.Gym().Get<RestoreLiftora>().Dispatch();
    play.WaitForNextGym();
    EXPECT_EQ(play.Level(), 3);
    // This was set but not saved before leaving, so the way out has to have kept the player's own
    // state and not just the last save.
    EXPECT_TRUE(Profile().AlreadyShowAds());
    EXPECT_EQ(play.Logged("Return from Friend Loading Duration, Duration = 0, Level = 3"), 1);
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(TransitionsTest, AFriendsGymThatCannotBeShownLeavesThePlayerAtHome) {
    // What the friend's place answers, after what delay, which message must appear, and which
    // button leads on. In order: nothing, something unreadable, an answer that does not come, and
    // twice a save that this client is too old for.
    const struct {
        std::optional<Json> save;
        double delay;
        const char *reads, *taps;
    } cases[] = {
        {{}, 0, "SaveGameDemoLoadingFailedMessage", "idReturn"},
        {"no save", 0, "SaveGameDemoLoadingFailedMessage", "idReturn"},
        {Playthrough::SaveOf({}), never, "SaveGameDemoLoadingFailedMessage", "idReturn"},
        {Playthrough::SaveOf({}, Playthrough::today, 29), 0, "FriendsGymErrorOldClient", "idReturn"},
        {Playthrough::SaveOf({}, Playthrough::today, 29), 0, "FriendsGymErrorOldClient", "UpdateGameButton"},
    };
    play.Enter();
    for (const auto& each : cases) {
        UsePlace(SaveOrigin::Friend, each.save, each.delay)(play.App());
        play.GoToZida();
        play.WaitToRead("SplashScreenMessageSwitchingToFriendSaveGame");
        // The limit leaves time for the game to give up on the answer that does not come.
        play.WaitToRead(each.reads, 62);
        play.Tap(each.taps);
        play.WaitForGym();
    }
    // Still the first gym: none of the five failed trips may have taken it down.
    EXPECT_EQ(play.GetGame().GameStateGameCount(), 1);
    // Only the last row taps the button that leads to the store.
    EXPECT_EQ(play.Logged("[Store]"), 1);
}

TEST_F(TransitionsTest, AFriendsGymThatFailsToLoadLeadsHome) {
    // Lets the player's own save load and fails on a friend's, so the error strikes after the old
    // gym has been left.
    struct OwnGymOnly : Saver {
        Task<> LoadFromSave(SaveData save) override {
            if (!save.IsLocalSave()) throw std::runtime_error("oh no");
            return Saver::LoadFromSave(std::move(save));
        }
    };
    play.InGym([](Context& gym) { gym.Bind<ISaver>().To<OwnGymOnly>(); });
    play.Enter();
    play.GoToZida();
    play.WaitToRead("Startup.FailedMessage");
    play.Tap("idRestart");
    play.WaitForGym();
    EXPECT_TRUE(play.GetGame().IsInMainMode());
    EXPECT_EQ(play.Level(), 3);
}

TEST_F(TransitionsTest, TheLoadingScreenLivesOnWhileTheGymIsAway) {
    play.Enter();
    // Three seconds without an answer hold the game between two gyms, long enough to look at the
    // loading screen.
    UsePlace(SaveOrigin::Remote, {}, 3)(play.App());
    play.Gym().Get<ReloadGameCompletely>().Dispatch();
    play.WaitToRead("SplashScreenMessageSyncDownload");
    EXPECT_TRUE(Tweens::Moves(World::Find("Global UI/Splash")->DeepChild("Busy")->Child("A")));
}

TEST_F(TransitionsTest, OneTransitionAtATime) {
    play.Enter();
    play.Gym().Get<RestoreLiftora>().Dispatch(); // he is at home
    EXPECT_FALSE(play.IsLoadingScreenUp());

    play.GoToZida();
    // Sends all four requests again and again until the wanted gym is there, as a player who taps
    // on everything. They go through the app because there may be no gym just then.
    const auto tapWildly = [&](int gyms) {
        play.WaitUntil("the gym", [&] {
            if (play.GetGame().GameStateGameCount() == gyms) return true;
            play.App().Get<SwitchToAnotherGym>().Dispatch(std::make_shared<Player>("nobody"));
            play.App().Get<RestoreLiftora>().Dispatch();
            play.App().Get<ReloadGym>().Dispatch();
            play.App().Get<ReloadGameCompletely>().Dispatch();
            return false;
        });
        play.WaitForGym();
        // A request that had been put off instead of dropped would start another transition in
        // this time and raise the count.
        play.Wait(2);
        EXPECT_EQ(play.GetGame().GameStateGameCount(), gyms);
    };
    tapWildly(2);
    EXPECT_EQ(play.Level(), 58);
    play.Gym().Get<RestoreLiftora>().Dispatch();
    tapWildly(3);
    EXPECT_EQ(play.Level(), 3);
}

TEST_F(TransitionsTest, LongPausesReloadTheGymAndLeaveNothingBehind) {
    play.Enter();
    WaitForFullHouse(play);
    play.Pause(LongPause() - 2);
    play.Wait(1);
    EXPECT_EQ(play.GetGame().GameStateGameCount(), 1);

    std::vector<std::pair<size_t, size_t>> living;
    for (int pause = 0; pause < 4; ++pause) {
        play.Gym().Get<LevelUpSignal>().Dispatch(4); // a sequence that waits for a window
        // A handle becomes empty when its object is gone, so the check after the reload shows that
        // the old gym was really destroyed.
        const Handle<Context> old = &play.Gym();
        play.Pause(LongPause());
        play.WaitForNextGym();
        // Guests who move about would make the counts of objects and coroutines differ from one
        // pause to the next.
        LetGuestsStandStill(play);
        EXPECT_FALSE(old);
        living.emplace_back(World::CountObjects(), Waits::CountCoroutines());
    }
    // The counts are compared with those after the first reload, so anything that one pause leaves
    // behind shows up as growth.
    EXPECT_THAT(living, Each(living.front()));
    EXPECT_EQ(play.Level(), 3);
    // The first gym and four reloads make 5. A listener that outlived its gym would answer too and
    // raise the number.
    EXPECT_EQ(play.Logged("[Saves] Removed save blocker"), 5) << "one listener for each gym";

    play.GoToZida();
    play.WaitForNextGym();
    play.Pause(LongPause());
    play.WaitForNextGym();
    EXPECT_EQ(play.Level(), 3) << "from a friend's gym it leads home";
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(TransitionsTest, AReloadKeepsWhatWasAboutToBeSavedAndNeedsAGoodSave) {
    play.Enter();
    Profile().SetAlreadyShowAds();
    play.Gym().Get<SaveRequested>().Dispatch(SaveType::Soon);
    // The save asked for is still pending here; the reload has to write it before it reads the
    // save back.
    play.Gym().Get<ReloadGym>().Dispatch();
    play.WaitForNextGym();
    EXPECT_TRUE(Profile().AlreadyShowAds());

    play.PutSave("no save");
    play.Gym().Get<ReloadGym>().Dispatch();
    play.Wait(0.1);
    // An unreadable save must stop the reload before the present gym is given up.
    EXPECT_FALSE(play.IsLoadingScreenUp());
    EXPECT_EQ(play.Logged("Could not load local save for reloading, ignoring"), 1);
    play.GoToZida(); // the road is free again
    play.WaitForNextGym();
}

TEST_F(TransitionsTest, ALongPauseDuringTheLoginKeepsTheSaveThatWasChosen) {
    // A day newer than the save on the device, so this one is chosen and level 7 tells it from
    // level 3.
    play.InApp(UsePlace(SaveOrigin::Remote, Playthrough::SaveOf({7, 300}, Playthrough::today + TimeSpan::FromDays(1))));
    play.InApp(Use<Session, ScriptedSession>(0, 2.0));
    play.Start();
    play.WaitUntil("the login", [&] { return play.GetGame().HasStarted(); });
    play.Pause(LongPause());
    // The pause comes while the login is still going on, and the second gym must start from the
    // chosen save and not from the older one on the device.
    play.WaitUntil("the reload", [&] { return play.GetGame().GameStateGameCount() == 2; });
    play.WaitForGym();
    EXPECT_EQ(play.Level(), 7);
}

TEST_F(TransitionsTest, ARestartEndsTheChoiceThatWasUnderWay) {
    play.InApp(UsePlace(SaveOrigin::Remote, {}, 3));
    play.Start();
    play.WaitToRead("SplashScreenMessageSyncDownload");
    play.App().Get<LoadingTrouble>().OfferRestart({"Something", {}});
    play.Tap("idRestart");
    play.WaitForGym(10);
    // The answer of the first start comes after three seconds. Waiting that long lets it arrive
    // late, when it must no longer change anything.
    play.Wait(3);
    play.GoToZida();
    play.WaitForNextGym();
    EXPECT_EQ(play.Level(), 58);
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(TransitionsTest, ADeveloperLooksAtAnotherAccountWithoutWritingAnything) {
    if (!Facts::Current().isDebugBuild) GTEST_SKIP();
    // Nine days older than the device's save, which would lose an ordinary choice. Here it must be
    // shown all the same, while the device keeps level 3.
    play.InApp(UsePlace(SaveOrigin::Remote, Playthrough::SaveOf({}, Playthrough::today - TimeSpan::FromDays(9))));
    play.InApp(Use<DebugSettings, DebugSettings>(DebugSettingsData{.clientId = "somebody"}));
    play.Enter();
    play.Wait(1);
    EXPECT_EQ(play.Level(), 1);
    EXPECT_EQ(play.DeviceSave()["PlayerProfile"]["data"]["level"].Whole(), 3);
}

TEST_F(TransitionsTest, EveryRoadLeadsBackToTheSameGameThreeTimesOver) {
    // Saves first and then reads the device, so it tells what would survive. Only the profile, the
    // wallet and the storage are taken, as other parts may change by themselves.
    const auto progress = [this] {
        play.Gym().Get<SaveRequested>().Dispatch(SaveType::Immediate);
        const Json save = play.DeviceSave();
        return Json::List({save["PlayerProfile"]["data"], save["Wallet"], save["Storage"]}).Write();
    };
    // The order counts: the last road leads home from the friend's gym that the third one has
    // opened. Each round thus ends at home, where progress can be compared.
    const std::function<void()> roads[] = {
        [this] { play.Pause(LongPause()); },
        [this] { play.Gym().Get<ReloadGameCompletely>().Dispatch(); },
        [this] { play.GoToZida(); },
        [this] { play.Gym().Get<RestoreLiftora>().Dispatch(); },
    };
    play.Enter();
    const std::string atFirst = progress();
    Give(play, Coins(500));
    Give(play, CommodityType::Brick, 3);
    ASSERT_TRUE(Profile().SpendMoney(ItemPrice(Coins(120)), {}));
    Profile().AddExperience(12);
    Profile().GiveLevelUpReward();
    play.Wait(3);
    const std::string reached = progress();
    // If the deeds above had changed nothing, all later comparisons would hold for the wrong
    // reason.
    ASSERT_NE(reached, atFirst);
    WaitForFullHouse(play);
    play.Restart();

    std::vector<std::tuple<size_t, size_t, int>> living;
    for (int round = 0; round < 3; ++round) {
        // Makes the count of log lines belong to this round alone, so that the three rounds can be
        // compared.
        play.log.clear();
        for (const auto& take : roads) {
            take();
            play.WaitForNextGym();
        }
        LetGuestsStandStill(play);
        EXPECT_EQ(progress(), reached);
        living.emplace_back(World::CountObjects(), Waits::CountCoroutines(),
                            play.Logged("[Saves] Removed save blocker"));
    }
    EXPECT_THAT(living, Each(living.front()));
    play.Restart();
    EXPECT_EQ(progress(), reached);
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(TransitionsTest, ACompleteReloadLogsOutAndChoosesTheSaveAnew) {
    play.InApp(Use<Session, ScriptedSession>(0, 0.0));
    play.Enter();
    play.GoToZida();
    play.WaitForNextGym();
    // Put in place while the player is away, so level 7 can only come from a fresh choice and not
    // from what was loaded at the start.
    UsePlace(SaveOrigin::Remote, Playthrough::SaveOf({7, 300}, Playthrough::today + TimeSpan::FromDays(1)))(play.App());
    play.Gym().Get<ReloadGameCompletely>().Dispatch();
    play.WaitForNextGym();
    EXPECT_TRUE(play.GetGame().IsInMainMode());
    EXPECT_EQ(play.Level(), 7);
    EXPECT_EQ(static_cast<ScriptedSession&>(play.App().Get<Session>()).logouts, 1);
    // There is no friend's gym to return from any more, so the request must do nothing.
    play.Gym().Get<RestoreLiftora>().Dispatch();
    EXPECT_FALSE(play.IsLoadingScreenUp()) << "the home that he had left is forgotten";
}

TEST_F(TransitionsTest, AReportOfAProblemHasASaveAtAnyMoment) {
    play.Enter();
    play.GoToZida();
    std::set<int64_t> levels;
    // Asks for the attachment on each look, also between the gyms; at a moment without a readable
    // save the parsing or the level would fail.
    play.WaitUntil("the friend", [&] {
        const Bytes attached = play.App().Get<IUserReporting>().saveProvider();
        // The save may come as plain text or packed; its beginning tells which.
        const Json save =
            TextOf(attached).starts_with("{\"header") ? Json::Parse(TextOf(attached)) : UnpackSave(attached);
        levels.insert(save["PlayerProfile"]["data"]["level"].Whole());
        return play.GetGame().GameStateGameCount() == 2;
    });
    // Both the player's own level and the friend's must have turned up on the way.
    EXPECT_THAT(levels, IsSupersetOf({3, 58}));
}

TEST_F(TransitionsTest, AnotherLanguageIsEverywhereAfterTheReload) {
    play.InApp(UsePlace(SaveOrigin::Remote, {}, 1.5)); // long enough for a tip
    play.Enter();
    Loc::Instance().SetLanguage("ar", *play.App().New<ILocalizationDataProvider>("DataTables"));
    std::set<std::string> read;
    // Gathers all texts seen on the way, those of the loading screen included, until the given gym
    // is there and the screen is gone. If that is so already, it takes a single look, as with the
    // settings window below.
    const auto look = [&](int gyms) {
        play.WaitUntil("the gym", [&] {
            for (const std::string& text : play.Texts()) read.insert(text);
            return play.GetGame().GameStateGameCount() == gyms && !play.IsLoadingScreenUp();
        });
    };
    play.Gym().Get<ReloadGym>().Dispatch();
    look(2);
    play.Gym().Get<WindowRequestSignal>().Dispatch(WindowTypes::Settings());
    play.Wait(0.5);
    look(2);
    EXPECT_TRUE(engine::Texts::IsRightToLeft());
    // A new start counts its gyms from 1 again, and the language must have been kept.
    play.Start(); // and the next day
    look(1);

    // Parts of the game's title stay in Latin letters in any language, so they are taken out
    // before the check.
    for (const char* const ofTheTitle : {"Lift", "ra"}) read.erase(ofTheTitle);
    // More than six different texts must have been read, or the test for Latin letters would prove
    // little.
    EXPECT_THAT(read, AllOf(SizeIs(Gt(6u)), Each(Not(ContainsRegex("[A-Za-z]")))));
}

}

}
