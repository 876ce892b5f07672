/*  Other players: visits, help, likes, the leaderboard, and signing in.  */
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/time/Waits.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/features/friends/FriendSignals.h"
#include "game/features/friends/IFriendsManager.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/legal/IUserLegal.h"
#include "game/services/network/NetworkSignals.h"
#include "game/services/network/NetworkStatus.h"
#include "game/services/network/Player.h"
#include "game/services/server/Messaging.h"
#include "game/services/server/ServerApi.h"
#include "game/services/social/AvatarLoader.h"
#include "game/services/social/ISocialManager.h"
#include "game/services/social/SocialClients.h"
#include "game/ui/hud/FeatureHudButtons.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/windows/WindowTypes.h"
#include "platform/social/AvatarDecoder.h"
#include "play/Online.h"
#include "play/Pieces.h"
#include "play/Riches.h"
#include "play/RunProgram.h"

#include <turbojpeg.h>

namespace Quillfen::Liftora {

namespace {

using namespace testing;

/*  Selects a piece that waits for help, puts its panel away once, and taps the wrench until it is mended.  */
void MendForFriend(Playthrough& play) {
    // Needs a piece in this state in the gym that is now open. The reference is used until the
    // end, so the gym must not change meanwhile.
    const Equipment& piece = *Handle(PiecesOf(play).FindEquipment({.states = {EquipmentState::BrokenHelpRequested}}));
    PiecesOf(play).SelectEquipmentRequest(piece.Id());
    play.Wait(1.5);
    EXPECT_TRUE(play.Reads("FriendRepair.Hint"));
    play.PressBack();
    play.Wait(0.5);
    EXPECT_FALSE(play.Reads("FriendRepair.Hint"));
    PiecesOf(play).SelectEquipmentRequest(piece.Id());
    play.Wait(1.5);
    // The hint goes away when the work is done, which ends the loop early; 16 taps are the limit.
    // The state of the piece is waited for separately, as it may change later than the panel.
    for (int tap = 0; tap < 16 && play.Reads("FriendRepair.Hint"); ++tap) play.Tap(play.Get("FriendRepair/Step"));
    play.WaitUntil("the repair", [&piece] { return piece.State() == EquipmentState::BrokenHelpReceived; }, 60);
}

// Replaces the equipment in a player's save with a single leg extension. Its id 0 is the number by
// which the tests select it and find it again after loading. The state is given as text, so a test
// can begin with a piece that is just broken or with one that already waits for help.
Json SaveWithBrokenPiece(PlayerProfileData player, const char* state = "Broken") {
    Json save = Playthrough::SaveOf(player);
    const Json piece = Json::Map({{"id", 0},
                                  {"estateType", Kinds::legExtension},
                                  {"roomName", "Club"},
                                  {"state", state},
                                  {"placement", WriteJson(PlacementInRoom{{3, 2}, 2})}});
    save.Set("Equipment", Json::Map({{"equipmentData", Json::List({piece})}}));
    return save;
}

/*  Counts those of this process. The first request to anywhere opens some that stay.  */
int CountSockets() {
    int count = 0;
    std::error_code gone;
    // A link to a socket reads like "socket:[123]". The listing may include a descriptor that is
    // closed before its link is read; with an error code that gives an empty path, which counts as
    // 0, instead of an exception.
    for (const auto& open : std::filesystem::directory_iterator("/proc/self/fd"))
        count += read_symlink(open.path(), gone).string().starts_with("socket:");
    return count;
}

TEST(ZidaTest, WithoutAServerSheIsVisitedAndHelpedAndNothingElseIsOffered) {
    // Taken before the game exists and compared at the end while it still runs, so a connection
    // that the game opened and kept would show.
    const int sockets = CountSockets();
    Playthrough play;
    play.PutSave(SaveWithBrokenPiece({.level = 12}));
    play.Enter();
    PiecesOf(play).SelectEquipmentRequest(0);
    play.Wait(1);
    play.Picture("repair");
    EXPECT_TRUE(play.Reads("RepairPanel.Buy"));
    // Paying for the repair is possible alone, but asking friends for help needs a server, so that
    // button must be missing.
    EXPECT_FALSE(play.Reads("idRepairRequest"));
    PiecesOf(play).DeselectEquipment();
    play.Gym().Get<Signals::WindowRequestSignal>().Dispatch(WindowTypes::HQ());
    play.WaitToRead("HQ.Staff");
    play.Wait(0.5);
    play.Picture("headquarters");
    EXPECT_FALSE(play.Reads("HQ.Leaderboard"));
    play.PressBack();
    // Noted before the visit, to show later that mending a piece in another gym has neither cost
    // nor earned anything at home.
    const int coins = CoinsOf(play);

    play.Wait(1);
    play.Tap(*World::FindFirst<FriendsHudButton>());
    play.WaitToRead("Friends.Visit");
    play.Wait(0.5);
    play.Picture("list");
    EXPECT_FALSE(play.Reads("idFindFriends") || play.Reads("idConnect") || play.Sees("Body/Wait"));
    play.Tap("Friends.Visit");
    play.WaitForNextGym();
    EXPECT_EQ(play.Read("Owner/Facts/Name"), "Zida");
    // Likes and following are kept by the server, so her gym must offer neither.
    EXPECT_FALSE(play.Sees("Likes/Heart") || play.Reads("Friends.Follow"));
    MendForFriend(play);
    play.Wait(1);
    play.Picture("helped");

    play.Gym().Get<Signals::RestoreLiftora>().Dispatch();
    play.WaitForNextGym();
    // Level, coins and the piece that is still broken show that the visited gym has not been
    // written over the player's own.
    EXPECT_EQ(play.Level(), 12);
    EXPECT_EQ(CoinsOf(play), coins);
    EXPECT_EQ(PiecesOf(play).FindEquipmentById(0)->State(), EquipmentState::Broken);
    EXPECT_EQ(CountSockets(), sockets);
}

// Plays several devices and accounts in one test against one test server. Taking another device
// changes whose save is played, while what the server has been told stays, so one player can find
// what another has done.
class FriendsTest : public Online {
protected:
    // The order matters: the save goes to the device that was taken last, and entering reads it.
    // To go on with what a device already holds, tests call TakeDevice and Enter without this.
    void Begin(const std::string& device, const std::string& user, const Json& save) {
        TakeDevice(device, user);
        play.PutSave(save);
        Enter();
    }

    // The heart is waited for because it appears only once the server has answered. The tap alone
    // sends nothing yet: the like goes out when the visit ends or the game is paused, and callers
    // choose which.
    void VisitAndTapHeart(const std::string& profileId) {
        play.Gym().Get<Signals::SwitchToAnotherGym>().Dispatch(std::make_shared<Player>(profileId));
        WaitForNextGym();
        play.WaitToSee("Likes/Heart", patience);
        play.Tap("Likes/Heart");
    }

    void TapTwice(std::string_view path) {
        // The place is worked out once, before the first tap, as that tap may remove or move the
        // button. The second then hits whatever is there by now, as a hasty player's would.
        const Vector2 pixel = Spot(play.Get(path)).Pixel();
        play.Tap(pixel);
        play.Tap(pixel);
    }

    SocialNetwork& Network() { return *play.App().Get<ISocialManager>().Get(SocialNetworkType::Facebook); }

    // Stops at the consent and does not wait for the sign-in, so the caller can await the link, a
    // choice between two gyms or a failure.
    void Connect() {
        Open(WindowTypes::FriendsList());
        TapTwice("Connect/Button");
        play.Tap("Consent.Accept");
    }

    // Suits an account that has no other gym on the server. Where one exists the player is asked
    // to choose first, and the link would not come by itself; such tests use Connect.
    void SignIn() {
        Connect();
        Until("the link", [this] { return Network().IsSynced(); });
        play.Gym().Get<Signals::WindowHideRequest>().Dispatch();
        play.Wait(3);
    }

    void OpenTab(const char* tab) {
        Open(WindowTypes::FriendsList());
        // Works only for a tab that will have a row to visit, since that is what the last wait
        // looks for. The short wait before it gives the rows of the former tab time to go, so they
        // aren't taken for the new ones.
        play.Tap(tab);
        play.Wait(0.3);
        play.WaitToRead("Friends.Visit", patience);
    }

    void GoHome() {
        play.Gym().Get<Signals::RestoreLiftora>().Dispatch();
        WaitForNextGym();
    }

    // Asks for the messages now, so a test need not wait until the game does so by itself.
    void Poll() { play.Gym().Get<Messaging>().RefreshMessages(); }
};

// Ben asks for help and uploads his gym, Ada visits him on her own device, and Ben comes back to
// find what she did. The three parts depend on this order, as they meet only through the server.
TEST_F(FriendsTest, AdaFollowsVisitsLikesAndRepairsAndBenAccepts) {
    server.SetUser("ada", "Ada");
    server.SetUser("ben", "Ben");
    // At Ben's level a player is told that there will be videos; Ada is not, as it isn't hers.
    Begin("ben", "ben", SaveWithBrokenPiece({.level = 14, .fitPoints = 900, .alreadyShowAds = true}));
    EXPECT_THAT(server.Requests("/people"), IsEmpty()) << "before he consents";
    SignIn();
    PiecesOf(play).SelectEquipmentRequest(0);
    play.Tap("idRepairRequest");
    play.WaitToRead("idRepairRequested", patience);
    // Without this the server would not have the piece that waits for help, and Ada could neither
    // see the call nor mend anything.
    Upload();
    // Has to be read while Ben's device is played, since it is the profile of the current player.
    // Ada's part and the last part both use it.
    const std::string ben = ProfileId();

    Begin("ada", "ada", Playthrough::SaveOf({.level = 11, .fitPoints = 400}));
    SignIn();
    Upload();
    OpenTab("Tabs/FindFriends");
    play.Wait(1);
    play.Picture("strangers");
    EXPECT_TRUE(Shows("Ben") && play.Reads("Friends.NeedsHelp"));
    // The second tap falls into the beginning visit and must not disturb it.
    TapTwice("Rows/Visit");
    WaitForNextGym();
    play.Tap("Friends.Follow");
    play.WaitToRead("Friends.Unfollow", patience);
    play.WaitToSee("Likes/Heart", patience);
    play.Tap("Likes/Heart");
    EXPECT_TRUE(play.Sees("Owner/Facts/NeedsHelp"));
    MendForFriend(play);
    EXPECT_FALSE(play.Sees("Owner/Facts/NeedsHelp"));
    play.Picture("visit");
    EXPECT_THAT(server.Requests("/like/"), IsEmpty()) << "until she leaves";
    GoHome();
    // Exactly one request is expected: leaving sends the like, and it isn't sent twice.
    Until("the like", [this] { return server.Requests("/like/").size() == 1; });
    EXPECT_EQ(Await(play.App().Get<IServerApi>().GetLikesAsync(ben)).result->likes, 1);
    EXPECT_EQ(play.Logged("Follower added, Level = 11"), 1);
    EXPECT_EQ(play.Logged("Gym Liked, Level = 11, Friend Level = 14"), 1);

    Open(WindowTypes::Leaderboard());
    play.Tap("Tabs/Friends");
    Until("the board", [this] { return Shows("Ben"); });
    play.Wait(1);
    play.Picture("leaderboard");
    // The rows are read as one text, so the pattern also checks the order: 900 points stand above
    // 400.
    EXPECT_THAT(play.Read("Page/Rows"), ContainsRegex("Ben 900.*Ada 400"));

    OpenTab("Tabs/Followers");
    EXPECT_TRUE(Shows("1/10"));
    play.Tap("Friends.Unfollow");
    play.WaitToRead("idUnfollowConfirmQuestion");
    play.Wait(0.5);
    play.Picture("unfollow");
    // The question uses the same label for its button, so the first tap only asks and this one
    // unfollows.
    play.Tap("Friends.Unfollow");
    play.WaitToRead("Friends.NoFollowers", patience);

    TakeDevice("ben", "ben");
    // An empty mailbox hides Ada's help while Ben enters, so the piece is still broken and its
    // panel offers to sell the repair. The news then arrives with that panel open, which is the
    // case to be checked.
    server.Spoil("/mailbox/", {.body = R"({"messages": []})"});
    Enter();
    const Equipment& piece = *PiecesOf(play).FindEquipmentById(0);
    PiecesOf(play).SelectEquipmentRequest(0);
    play.WaitToRead("RepairPanel.Buy");
    server.Mend();
    Poll();
    Until("the word of the repair", [&piece] { return piece.State() == EquipmentState::BrokenHelpReceived; });
    play.Wait(0.5);
    EXPECT_FALSE(play.Reads("RepairPanel.Buy")) << "there is nothing left to pay for";
    EXPECT_EQ(piece.latestFixedMessage->name, "Ada");
    // A face can be shown before her photo has been loaded, so the name of the icon is checked
    // too.
    Until("her picture", [this] {
        return play.Sees("Avatar/Face") &&
               play.Get("Avatar/Face").Get<Icon>()->icon().name.starts_with("portrait:photo");
    });
    play.Wait(1);
    play.Picture("repaired");
    // Tapping the icon above the piece accepts the help. The piece goes back to work, and one
    // request takes the message out of the mailbox.
    play.Tap(*ActorOf(play, piece).GetOverheadUIIcon());
    Until("the mailbox to empty", [&] { return server.CountMessages(ben) == 0; });
    EXPECT_EQ(piece.State(), EquipmentState::Idle);
    EXPECT_THAT(server.Requests("/remove"), SizeIs(1));
    EXPECT_THAT(play.warnings, IsEmpty());
    EXPECT_THAT(play.errors, IsEmpty());
}

// The heart is a switch, so the two visits are counted against each other: the first like makes 1,
// and tapping again in the second visit takes it back to 0. Neither visit ends by going home.
TEST_F(FriendsTest, ALikeCountsHoweverTheVisitEnds) {
    const std::string ben = server.AddPlayer("ben", PackSave(Playthrough::SaveOf({.level = 8})));
    const auto likes = [&] { return Await(play.App().Get<IServerApi>().GetLikesAsync(ben)).result->likes; };
    Begin("phone", "ada", Playthrough::SaveOf({.level = 9}));
    VisitAndTapHeart(ben);
    play.App().Get<Signals::ReloadGameCompletely>().Dispatch(); // as when another device has played on
    WaitForNextGym();
    EXPECT_EQ(likes(), 1);
    EXPECT_FALSE(play.Reads("CannotLike"));

    VisitAndTapHeart(ben);
    // The change must have been sent by the time Quit is done, as the kill leaves no later chance.
    // The game is entered again only because the count is asked for through its app.
    play.Quit();
    play.Kill();
    Enter();
    EXPECT_EQ(likes(), 0);
}

TEST_F(FriendsTest, AHeartThatTheServerMissedIsShownAsItIs) {
    const std::string ben = server.AddPlayer("ben", PackSave(Playthrough::SaveOf({.level = 8})));
    Begin("phone", "ada", Playthrough::SaveOf({.level = 9}));
    VisitAndTapHeart(ben);
    server.Spoil("/like/", {.code = 500, .times = 1});
    // Leaving the game for a moment sends the waiting like, and this is the request that the
    // server fails.
    play.Pause(1);
    play.WaitToRead("CannotLike", patience);
    play.Tap("idContinue");
    play.Tap("Likes/Heart");
    // Either state of the heart is accepted here. What matters is that after going home the server
    // counts the same, 1 for a lit heart and 0 for a dark one.
    const int shown = play.Sees("Heart/On");
    GoHome();
    EXPECT_EQ(Await(play.App().Get<IServerApi>().GetLikesAsync(ben)).result->likes, shown);
}

TEST_F(FriendsTest, HelpThatTheServerRefusesIsSentAgainByOneTap) {
    const std::string ben = server.AddPlayer("ben", PackSave(SaveWithBrokenPiece({.level = 8}, "BrokenHelpRequested")));
    Begin("phone", "ada", Playthrough::SaveOf({.level = 9}));
    play.Gym().Get<Signals::SwitchToAnotherGym>().Dispatch(std::make_shared<Player>(ben));
    WaitForNextGym();
    // Only one answer fails, so the second try meets a server that works.
    server.Spoil("/provide/", {.code = 500, .times = 1});
    const auto select = [this] {
        PiecesOf(play).SelectEquipmentRequest(0);
        play.Wait(1.5);
    };
    select();
    while (server.Requests("/provide/").empty()) play.Tap(play.Get("FriendRepair/Step"));
    play.WaitToRead("CannotHelp", patience);
    play.Picture("refused");
    play.Tap("idContinue");
    EXPECT_FALSE(play.Reads("FriendRepair.Hint"));
    select();
    // The work was finished before the refusal, so a single step is enough to send the help again.
    play.Tap(play.Get("FriendRepair/Step"));
    Until("the word of it", [this] { return play.Logged("Fix Help Requested") == 1; });
}

TEST_F(FriendsTest, ASecondDeviceTakesOverTheGymAndTheGiftIsPaidOnce) {
    Begin("phone", "ada", Playthrough::SaveOf({.level = 9}));
    // The gift for signing in is 10 gems. The same sum is expected on the tablet later: its own
    // sign-in must not add another 10.
    const int gems = GemsOf(play);
    SignIn();
    EXPECT_EQ(GemsOf(play), gems + 10);
    Upload();
    const std::string ada = ProfileId();

    Begin("tablet", "ada", Playthrough::SaveOf({.level = 6}));
    Connect();
    // The tablet's gym has level 6 and the account's has level 9, so the player must choose before
    // anything is replaced.
    play.WaitToSee("btnUseCloud", patience);
    play.Wait(1.5);
    play.Picture("both");
    // The account's level is wrapped in markup, which is why it is looked for between the
    // brackets; the device's ends as plain text.
    EXPECT_THAT(play.Read("txtCloudLevel"), HasSubstr(">9<"));
    EXPECT_THAT(play.Read("txtDeviceLevel"), EndsWith("6"));
    TapTwice("btnUseCloud");
    WaitForNextGym();
    Upload();
    EXPECT_EQ(ProfileId(), ada);
    EXPECT_EQ(play.Level(), 9);
    EXPECT_EQ(GemsOf(play), gems + 10);

    TakeDevice("phone", "ada");
    Enter();
    // Nobody taps Connect here: the phone was signed in before and has to do it by itself.
    Until("her own sign-in", [this] { return Network().IsSynced(); });
    Open(WindowTypes::Settings());
    Until("her name", [this] { return Shows("ada"); });
    play.Picture("settings");
    // While she plays on the phone, the tablet is switched on again.
    const Ending tablet =
        RunProgram(play.folder.Path(), "--headless --for 20 --folder tablet --settings tablet-settings");
    // The tablet is played by a process of its own while the phone's game stays open in this one.
    // Its output is shown if it fails.
    EXPECT_EQ(tablet.status, 0) << tablet.said;
    Save();
    play.WaitToRead("InGameSyncSaveConflictMessage", patience);
    // Two hours in the background and another attempt to save must leave this time as it is. A
    // later time would make the idle phone look newer than the tablet.
    const DateTime saved = SavedAt(play.DeviceSave());
    play.Pause(7200);
    play.Wait(5);
    Save();
    EXPECT_EQ(SavedAt(play.DeviceSave()), saved) << "a gym that only waits is not the newer one";
    EXPECT_EQ(play.Logged("Connect to Facebook"), 1);
}

// Both gyms are at level 1, so the level can't decide. With 0 earned the account's gym comes
// without a question; with 5 the player has something to lose and must be asked.
TEST_F(FriendsTest, ANewPlayerIsAskedBeforeTheAccountsGymTakesAwayWhatHeHasEarned) {
    server.AddPlayer("ada", PackSave(Playthrough::SaveOf({.level = 1, .fitPoints = 77})));
    for (const int earned : {0, 5}) {
        // A device name for each case gives both a new game, as no save is put there.
        TakeDevice(Format("earned {0}", earned), "ada");
        Enter();
        // A lesson keeps the game from saving, so the file does not know what he has earned in it.
        play.App().Get<Signals::ChangeSaveBehaviour>().Dispatch(SaveBehaviour::SaveDisabled,
                                                                SaveBlockingContext::Tutorial);
        play.Gym().Get<IPlayerProfileManager>().AddExperience(earned);
        Connect();
        if (earned == 0) {
            WaitForNextGym();
            EXPECT_FALSE(play.Sees("btnUseDevice"));
        } else {
            play.WaitToSee("btnUseDevice", patience);
        }
    }
}

TEST_F(FriendsTest, AVisitWhileTheServerAnswersChangesNothingAboutTheGymThatWasChosen) {
    // Holds the answer back until a loading screen is up, so the visit is certain to have begun
    // before the chosen gym arrives. After that it passes the call on to the usual server code.
    struct SlowServer : ServerApi {
        explicit SlowServer(const Playthrough& play)
            : play(play) {}
        Done RestoreAccountFromSocialNetworkAsync(SocialNetworkType network, std::string id) override {
            co_await engine::Until([this] { return play.IsLoadingScreenUp(); });
            co_return co_await ServerApi::RestoreAccountFromSocialNetworkAsync(network, std::move(id));
        }
        const Playthrough& play;
    };
    // Has to be set before the first Begin, so that the app is built with the slow server in it.
    play.InApp([this](Context& app) { app.Bind<IServerApi>().To(Make<SlowServer>(play)).Shared(); });
    server.AddPlayer("ada", PackSave(Playthrough::SaveOf({.level = 9})));
    // The three cases are a visit that loads, a game that is killed during the visit, and a visit
    // that fails. The text also names the device, so the cases share no save.
    for (const std::string friendsGym : {"is seen", "is on its way as the game ends", "cannot be read"}) {
        // Spoils the friend's gym for the last case only. It has to be the last, as the file is
        // not put back.
        if (friendsGym == "cannot be read") play.Install("content/Saves/savegame_demo.json", "no save");
        Begin(friendsGym, "ada", Playthrough::SaveOf({.level = 6}));
        Connect();
        play.WaitToSee("btnUseCloud", patience);
        play.Wait(1.5);
        play.TapAlias("btnUseCloud");
        play.Wait(1);
        play.Tap("Rows/Visit");
        if (friendsGym == "cannot be read") {
            play.WaitToRead("SaveGameDemoLoadingFailedMessage", patience);
            play.Tap("idReturn");
        } else if (friendsGym != "is seen") {
            // The account's gym must reach the device's save although another gym is on its way to
            // the screen. Once level 9 is in the file, the game may be killed and still begin with
            // it.
            Until("the answer", [&] { return play.DeviceSave()["PlayerProfile"]["data"]["level"].Whole() == 9; });
            play.Kill();
            Enter();
        }
        const Game& game = play.GetGame();
        // All three cases must end in the player's own gym at level 9, neither in the friend's gym
        // nor at the level 6 he began with.
        Until("the gym", [&] { return game.HasStarted() && game.IsInMainMode() && play.Level() == 9; });
        play.WaitForGym();
        Upload();
    }
}

TEST_F(FriendsTest, ATapTooManyOnConnectVisitsNobody) {
    Begin("phone", "ada", Playthrough::SaveOf({.level = 9}));
    SignIn(); // with his consent, for which he isn't asked again
    Network().SignOut();
    Open(WindowTypes::FriendsList());
    play.Wait(1);
    EXPECT_FALSE(play.Reads("Friends.ConnectPrize")) << "he has had it";
    EXPECT_TRUE(play.Reads("Leaderboard.Connect"));
    // Kept as a place on the screen, because the button will be gone when the second tap comes.
    const Vector2 connect = Spot(play.Get("Connect/Button")).Pixel();
    play.Tap(connect);
    Until("the offer to go", [&] { return !play.Sees("Connect/Button"); });
    // Gives the list two frames to settle, so the second tap falls on what has taken the button's
    // place. It must not start a visit.
    play.Frames(2);
    play.Tap(connect);
    play.Wait(1);
    EXPECT_TRUE(play.Gym().Get<Game>().IsInMainMode());
    EXPECT_TRUE(play.Sees("Rows/Visit"));
}

TEST_F(FriendsTest, ASignInThatOutlivesItsGymIsPaidForInTheNext) {
    Begin("phone", "ada", Playthrough::SaveOf({.level = 9}));
    const int gems = GemsOf(play);
    Connect();
    // The gym is replaced while the sign-in is still under way, so the gift has to be added to the
    // gym that comes next.
    play.Gym().Get<Signals::ReloadGym>().Dispatch();
    WaitForNextGym();
    Until("the gift", [&] { return GemsOf(play) == gems + 10; });
    EXPECT_TRUE(Network().IsSynced());
}

TEST_F(FriendsTest, KeepingTheDevicesGymMovesTheAccountUnlessTheServerRefuses) {
    const std::string other = server.AddPlayer("ada", PackSave(Playthrough::SaveOf({.level = 9})));
    Begin("tablet", "ada", Playthrough::SaveOf({.level = 6}));
    server.Spoil("/relink/", {.code = 500, .times = 1});
    Connect();
    // The first round meets the failed move and ends signed in but without a link. The second goes
    // through the accounts in the settings, meets a working server and ends with the link, where
    // the loop stops.
    for (const SocialNetworkState reached : {SocialNetworkState::LoggedIn, SocialNetworkState::LoggedInAndSynced}) {
        play.WaitToSee("btnUseDevice", patience);
        play.Wait(1.5);
        // In both rounds nothing may be logged as connected before the choice has been made; after
        // the loop there is one entry.
        EXPECT_EQ(play.Logged("Connect to Facebook"), 0);
        play.TapAlias("btnUseDevice");
        Until("the end of the sign-in", [&] { return Network().State() == reached; });
        EXPECT_FALSE(play.Sees("Body/Wait"));
        if (reached != SocialNetworkState::LoggedIn) break;
        Open(WindowTypes::Settings());
        play.Tap("Accounts/People");
    }
    EXPECT_EQ(play.Level(), 6);
    EXPECT_EQ(play.Logged("Connect to Facebook"), 1);

    play.Gym().Get<Signals::SwitchToAnotherGym>().Dispatch(std::make_shared<Player>(other));
    WaitForNextGym();
    // The answer breaks off in the middle, as with a lost connection. Going home signs in again
    // and meets it, and the link must survive.
    server.Spoil("/people", {.body = "{", .manner = TestServer::Reply::Manner::IsCutOff});
    GoHome();
    Until("another sign-in", [this] { return play.Logged("nothing changes") == 1; });
    EXPECT_TRUE(Network().IsSynced()) << "the network is only out of reach";

    // The broken answer has not been mended, so after signing out a new sign-in must fail too.
    // This time there is no link to keep, and the network stays signed out.
    Network().SignOut();
    Open(WindowTypes::Settings());
    play.Wait(2);
    EXPECT_TRUE(play.Reads("idConnect"));
    play.Tap("Accounts/People");
    play.WaitToRead("GenericNetworkStatusConnectionFailedHeader");
    EXPECT_EQ(Network().State(), SocialNetworkState::LoggedOut) << "until he signs in again";
    play.Tap("idOk");
    play.WaitToSee("Accounts/People");
}

TEST_F(FriendsTest, WhoPaysForTheRepairCallsHisFriendsOff) {
    Begin("ben", "ben", SaveWithBrokenPiece({.level = 15}));
    Equipment& piece = *PiecesOf(play).FindEquipmentById(0);
    Await(PiecesOf(play).AskForHelpRequest(0));
    Poll();
    play.Wait(1);
    // The call for help lies in his own mailbox as one message, where it would stay if the repair
    // didn't remove it.
    EXPECT_EQ(server.CountMessages(ProfileId()), 1u);
    EXPECT_TRUE(piece.RepairEquipmentRequest({}, 0, /*timeSeconds=*/60));
    Until("the call to end", [this] { return server.CountMessages(ProfileId()) == 0; });
}

TEST_F(FriendsTest, TheListOutlivesAServerThatFails) {
    server.AddPlayer("ben", PackSave(Playthrough::SaveOf({})));
    Begin("ada", "ada", Playthrough::SaveOf({.level = 11}));
    auto& friends = play.App().Get<IFriendsManager>();
    Until("the list", [&friends] { return friends.Friends().size() == 1; });
    EXPECT_THAT(server.Requests("/picture"), IsEmpty()) << "before anybody looks at it";
    // A second player on the server lets the test tell a new list, which has two, from the old
    // one, which has one.
    server.AddPlayer("cem", PackSave(Playthrough::SaveOf({})));
    // The short path catches more than one kind of request, which is why two failures are awaited
    // below.
    server.Spoil("/api/f", {.code = 500});
    play.App().Get<Signals::FriendsExpired>().Dispatch();
    Until("the failure", [this] { return play.Logged("Unexpected response") == 2; });
    play.Wait(1);
    EXPECT_THAT(friends.Friends(), SizeIs(1));
    Open(WindowTypes::FriendsList());
    play.Tap("Tabs/Followers");
    // The result is not awaited here, as the failure is expected to show itself as a message on
    // the screen.
    friends.Follow(friends.Friends().front()).Detach();
    play.WaitToRead("GenericNetworkStatusInvalidResponseHeader");
    play.Tap("idOk");
    play.Tap("Tabs/Followers");
    play.WaitToRead("Friends.NoFollowers");
    server.Mend();
    // Nothing asks for the list again here, so the game itself has to try once more after the
    // failure.
    Until("another try", [&friends] { return friends.Friends().size() == 2; });

    play.App().Get<Signals::NetworkStatusChanged>().Dispatch(GenericNetworkStatus::ConnectionFailed);
    play.Wait(0.5);
    EXPECT_TRUE(play.Reads("GenericNetworkStatusNetworkUnavailableHeader"));
    EXPECT_TRUE(play.Reads("Friends.Visit")) << "Zida is there without a connection";
    play.Tap("Tabs/Followers");
    play.Wait(0.5);
    EXPECT_FALSE(play.Reads("Friends.NoFollowers")) << "who is offline may follow many";
}

TEST_F(FriendsTest, TheLeaderboardPagesAndFindsThePlayer) {
    // Rival 1 has 990 points, and each one after has 10 fewer, down to 550 for the last. With 655
    // Ada comes after Rival 34, who has 660, and before Rival 35 with 650, so she is 35th.
    for (int rival = 1; rival <= 45; ++rival)
        server.AddPlayer(Format("Rival {0}", rival), PackSave(Playthrough::SaveOf({.fitPoints = 1000 - rival * 10})));
    Begin("ada", "ada", Playthrough::SaveOf({.level = 11, .fitPoints = 655}));
    Upload();
    const auto pageBegins = [this](std::string first) {
        // The name may stand a few characters in, but not further; if it is missing, find gives a
        // huge number and the test goes on waiting. The blank after the number keeps "Rival 1 "
        // from matching Rival 10, and the check for the waiting sign leaves out rows that are
        // about to be replaced.
        Until(first, [&] { return play.Read("Page/Rows").find(first) < 5 && !play.Sees("Space/Wait"); });
    };
    Open(WindowTypes::HQ());
    play.Tap("HQ.Leaderboard");
    play.WaitToSee("Page/Rows");
    pageBegins("Rival 1 ");
    play.Wait(0.6);
    play.Picture("top");
    play.Tap("Leaderboard.Me");
    // The page around her begins ten places above her 35th.
    pageBegins("Rival 25 ");
    play.Wait(0.5);
    play.Picture("around");

    server.Spoil("/leaderboard/", {.code = 500, .times = 1});
    play.Tap("Leaderboard.Top");
    play.WaitToRead("Leaderboard.Error", patience);
    play.Tap("idRetry");
    pageBegins("Rival 1 ");

    play.Tap("Tabs/Friends");
    play.WaitToRead("Leaderboard.Connect", patience);
    play.Picture("connect");
    // A failed connection is reported as if by the network. After its message is closed, the tab
    // must still offer to connect, and the other tab must still fill.
    play.App().Get<Signals::ReportNetworkStatus>().Dispatch(GenericNetworkStatus::ConnectionFailed);
    play.Tap("idOk");
    play.WaitToRead("Leaderboard.Connect", patience);
    play.Tap("Tabs/Everyone");
    play.WaitToSee("Page/Rows");
    pageBegins("Rival 1 ");
    play.PressBack();

    Open(WindowTypes::FriendsList());
    play.Wait(1);
    // The value 1 is the upper end of the list.
    EXPECT_EQ(play.Get("Body/Scroll").Get<Scroll>()->Scrolled().y, 1) << "a long list begins with Zida";
}

TEST_F(FriendsTest, HostileAnswersReachNothing) {
    const std::string damaged = server.AddPlayer("mallory", PackSave("no save"));
    // The entries are a bare number, ids that look like paths, a level given as text, levels far
    // out of range, and names with a placeholder, markup, control characters or only wide spaces.
    // The list has to show what it can of them and pass over the rest.
    server.Spoil("/find/", {.body = R"({"suggestions": [7, {"profile_id": "../delete/x", "level": "high"},
        {"profile_id": "../x", "id_network": "../me", "title_network": "Facebook", "name": "{0}<color=red>\u202e\n!"},
        {"profile_id": "giant", "level": 2147483647, "name": "\u3000\u3000"}, {"profile_id": "dwarf", "level": -5}]})"});
    server.Spoil("/picture", {.body = "\x89PNG and then nothing"});
    Begin("ada", "ada", SaveWithBrokenPiece({.level = 11}));
    SignIn();
    OpenTab("Tabs/FindFriends");
    EXPECT_TRUE(Shows("{0}<color=red>!"));
    EXPECT_TRUE(play.Reads("Friends.Nameless"));
    // Levels are held between 0 and 99: the largest int becomes 99, -5 becomes 0 and 60 stays.
    for (const auto& [told, shown] : {std::pair(2147483647, 99), {-5, 0}, {60, 60}}) {
        FriendInfo info;
        info.level = told;
        EXPECT_EQ(Player::From(info).level, shown);
    }
    // The byte that is not valid UTF-8 becomes one replacement character, and the name is cut to
    // 40 characters, not bytes: a, the replacement and 38 of the 99 letters b.
    EXPECT_EQ(CleanName("a\xFF" + std::string(99, 'b')), "a\uFFFD" + std::string(38, 'b'));
    // Names that would look blank become empty, although none of them is made of plain spaces
    // alone.
    for (const char* const unseen : {" \u200b \u3164", "\u3000\u2003\u00a0", "\u200d \ufe0f"})
        EXPECT_EQ(CleanName(unseen), "");
    play.Picture("hostile");

    // A gym that can't be loaded must tell the player so and bring him back to his own, still at
    // level 11.
    const auto turnsBack = [this] {
        play.WaitToRead("SaveGameDemoLoadingFailedMessage", patience);
        play.Tap("idReturn");
        play.WaitForGym();
        EXPECT_EQ(play.Level(), 11);
    };
    play.Tap("Friends.Visit");
    turnsBack();
    play.Gym().Get<Signals::SwitchToAnotherGym>().Dispatch(std::make_shared<Player>(damaged));
    turnsBack();
    // An id from the answer must not turn into a step up in the path of a request.
    EXPECT_THAT(server.Requests("/../"), IsEmpty());
    EXPECT_EQ(play.DeviceSave()["PlayerProfile"]["data"]["level"].Whole(), 11);

    // Five messages are posted and three are to remain. The one that matters comes last: the help
    // for piece 0 must still arrive after those that are malformed or mean nothing here.
    for (const char* const message :
         {R"({"type": "EquipmentFixed", "equipment_id": "all"})",
          R"({"type": "Later", "expirationDate": "2099-01-01T00:00:00Z"})", R"({"type": "Unheard"})",
          R"({"type": "EquipmentBroken", "equipment_id": 77})", R"({"type": "EquipmentFixed", "equipment_id": 0})"})
        server.Post(ProfileId(), Json::Parse(message));
    Poll();
    Until("the unknown and the outdated one to go", [this] { return server.CountMessages(ProfileId()) == 3; });
    EXPECT_EQ(PiecesOf(play).FindEquipmentById(0)->State(), EquipmentState::BrokenHelpReceived);
}

TEST(AvatarTest, OnlyWholePicturesOfASaneSizeAreDecoded) {
    const auto png = [](int width, int height) { return Image(width, height).Write(); };
    const auto jpeg = [](int width, int height) {
        // The cast comes first, so the product is worked out as size_t and not as int.
        const Bytes pixels(size_t(width) * height * 3, 99);
        Bytes file(tjBufSize(width, height, TJSAMP_444));
        unsigned long size = file.size();
        uint8_t* into = file.data();
        const std::unique_ptr<void, decltype(&tjDestroy)> encoder(tjInitCompress(), tjDestroy);
        // The buffer has the largest size that such a picture can need, and the flag forbids the
        // library to replace it, so the result is sure to be in file. The call changes size from
        // the room given to the bytes written, and the file is then cut to that.
        tjCompress2(encoder.get(), pixels.data(), width, 0, height, TJPF_RGB, &into, &size, TJSAMP_444, 80,
                    TJFLAG_NOREALLOC);
        file.resize(size);
        return file;
    };
    // Drops the last quarter, which leaves a good beginning without its end.
    const auto cut = [](Bytes file) { return file.resize(file.size() * 3 / 4), file; };
    // The number is the width expected after decoding, and 0 stands for no picture. A JPEG 600
    // wide comes out at 200, a side of 1025 is refused in both formats, and so are files that are
    // cut short, empty or only two bytes long.
    const std::pair<Bytes, int> widths[] = {{png(40, 40), 40},  {jpeg(600, 300), 200},  {png(1025, 4), 0},
                                            {jpeg(8, 1025), 0}, {cut(png(99, 99)), 0},  {cut(jpeg(400, 400)), 0},
                                            {png(1000, 1), 0},  {Bytes{0xFF, 0xD8}, 0}, {Bytes(), 0}};
    for (const auto& [file, width] : widths)
        EXPECT_EQ(DecodeAvatar(file).value_or(Image()).width, width) << file.size();
}

TEST_F(FriendsTest, APlatformsOwnNetworkTriesAsOftenAsItMayAndNeverLinksANamelessAccount) {
    // Stands in for the platform's service. It never counts as signed in beforehand, so the
    // outcome of a login rests on agrees, which the test switches.
    struct Games : Object, IGamesService {
        bool IsAuthenticated() const override { return false; }
        Task<bool> Authenticate() override { co_return agrees; }
        std::string UserId() const override { return "g1"; }
        std::string UserName() const override { return "Ada"; }
        Task<bool> ReportScore(int64_t, std::string) override { co_return false; }
        Task<bool> ReportProgress(std::string, float) override { co_return true; }
        bool agrees = false;
    };
    // Consent is given without asking, so it can't be the reason why a login fails.
    struct Consenting : UserLegalStub {
        Task<bool> TryGetConsentToProcessPersonalDataAsync() override { co_return true; }
    } legal;
    play.InApp([](Context& app) { app.Bind<Games, IGamesService>(); });
    Enter();
    const Owned<SocialNetwork> center = play.App().Create<GameCenterNetwork>(),
                               nameless = play.App().Create<GooglePlayNetwork>();

    EXPECT_TRUE(center->AutoLogin());
    Await(center->LoginAndSync(&legal));
    // One refusal ends the automatic tries. An explicit login is still possible, and once it
    // succeeds the automatic one is allowed again.
    EXPECT_FALSE(center->AutoLogin());
    play.App().Get<Games>().agrees = true;
    Await(center->LoginAndSync(&legal));
    EXPECT_TRUE(center->AutoLogin() && center->LoginAsynchronously() && center->TakesScores());
    // The service above answers every score with false, so this must leave one entry in the log.
    center->ReportScore(5, "fit");
    EXPECT_EQ(play.Logged("Failed to report progress of 5 for leaderboard: fit."), 1);

    Await(nameless->LoginAndSync(&legal));
    // Consent and the service's agreement are not enough here: the network must end signed out,
    // without the server having heard of it.
    EXPECT_EQ(nameless->State(), SocialNetworkState::LoggedOut);
    EXPECT_THAT(server.Requests("GooglePlay"), IsEmpty());
}

}

}
