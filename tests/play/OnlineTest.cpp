/*  The game server and the small services around it, over real HTTPS: the wire, the
    cloud save, and what goes wrong.  */
#include "play/Online.h"
#include "engine/records/Bson.h"
#include "engine/records/Cipher.h"
#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/IDateTime.h"
#include "game/services/network/INetworkStatusChecker.h"
#include "game/services/network/InternetChecker.h"
#include "game/services/network/NetworkSignals.h"
#include "game/services/network/Player.h"
#include "game/services/network/RestAPIHelper.h"
#include "game/services/server/IServerApi.h"
#include "game/shop/catalog/view/ShopWindow.h"
#include "game/ui/windows/WindowTypes.h"
#include "play/Purchases.h"

#include <fstream>
#include <regex>

namespace Quillfen::Liftora {

namespace {

using namespace testing;
using Manner = TestServer::Reply::Manner;

class OnlineTest : public Online {
protected:
    IServerApi& Api() { return play.App().Get<IServerApi>(); }
    // Reads what the server holds, whatever level the running game has.
    int64_t CloudLevel(const std::string& id) { return server.SaveOf(id)["PlayerProfile"]["data"]["level"].Whole(); }

    /*  A player of level 7 uploads his gym, and then his device loses it. Returns his profile id.  */
    std::string LoseDeviceSave() {
        play.PutSave(Playthrough::SaveOf({.level = 7, .experience = 400}));
        Enter();
        Upload();
        // Asked before Quit, since the id comes from the running app. The files are removed after
        // it, when no game is left that could write them again. The backup goes too, or the next
        // start could restore the gym from the device. The ids stay, and by them the server knows
        // the player again.
        const std::string id = ProfileId();
        play.Quit();
        remove(LocalSaveWorker::SaveFullPath());
        remove(BackupOf(LocalSaveWorker::SaveFullPath()));
        return id;
    }

    // Counts in the server's copy, so a purchase that has not gone up yet is not seen.
    size_t Purchases() { return server.SaveOf(ProfileId())["InAppPurchases"]["purchaseHistory"].Size(); }
    // The argument is the number of purchases the server should have afterwards, not how many to
    // make. Nothing here asks for an upload: the game has to send the purchase by itself, and
    // before the player collects it.
    void BuyGemsAndUpload(size_t purchases) {
        play.Tap("Hud/Gems/Bank");
        play.Wait(0.6);
        play.Tap("Small/Buy");
        play.Tap("TestStore.Buy");
        Until("the purchase", [&] { return Purchases() == purchases; });
        CollectPurchase(play);
    }

    // Expects a server that answers again, holding a gym of level 7, and a device with another
    // gym. It follows the conflict from the first save to the choice of the cloud's gym.
    void MeetConflictAndKeepCloud(const std::string& id) {
        Save();
        play.WaitToRead("InGameSyncSaveConflictMessage", patience);
        // Gives a wrong upload time to arrive, so that the level checked below would show it.
        play.Wait(5);
        play.Picture("conflict");
        EXPECT_EQ(CloudLevel(id), 7);
        // There is no such player, so the search fails. Restarting in the middle of it must still
        // lead back to the conflict, with neither gym lost.
        play.Gym().Get<Signals::SwitchToAnotherGym>().Dispatch(std::make_shared<Player>("nobody"));
        play.Wait(1);
        play.Tap("idRestart"); // while somebody's gym is being looked for
        play.WaitToRead("SaveGameDemoLoadingFailedMessage", patience);
        play.Tap("idReturn");
        play.WaitToRead("SaveConflictViewHeader", patience);
        play.Wait(1.5);
        EXPECT_THAT(play.Texts(), Contains(id)) << "a start that stops can be reported";
        play.Picture("choice");
        play.TapAlias("btnUseCloud");
        WaitForSession();
        EXPECT_EQ(play.Level(), 7);
        // Once the choice is made, saves have to go up again; while a conflict stands they do not.
        Upload();
    }
};

TEST_F(OnlineTest, TheGymComesBackFromTheServer) {
    LoseDeviceSave();
    Enter();
    EXPECT_EQ(play.Level(), 7);
    // Fetching a lost gym is a normal start and leaves nothing in the log to worry about.
    EXPECT_THAT(play.warnings, IsEmpty());
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(OnlineTest, ANewGameDoesNotReplaceACopyThatHasNotArrived) {
    const std::string id = LoseDeviceSave();
    // Without a number of times this lasts until Mend. Start is used instead of Enter because the
    // game stops at a question before there is a session.
    server.Spoil("/api/profile/", {.code = 503});
    Start();
    play.WaitToRead("Startup.ServerSilent", patience);
    play.Picture("silent");
    play.Tap("idContinue");
    WaitForSession();
    EXPECT_EQ(play.Level(), 1);

    play.Quit(); // now the device has the new game, and the server is still not heard at the start
    // This time no question is waited for: the device has a save to play with. The conflict shows
    // up later, at the first save that the mended server can compare with its own.
    Enter();
    server.Mend();
    MeetConflictAndKeepCloud(id);
}

TEST_F(OnlineTest, NorOneThatHasArrivedDamaged) {
    const std::string id = LoseDeviceSave();
    // Spoils the answer at the start alone. The one asked for before the upload is whole again,
    // and reveals the gym of level 7.
    server.Spoil("/api/profile/", {.body = R"({"save": "bm8gc2F2ZQ=="})", .times = 1});
    Start();
    play.WaitToRead("Saves.CloudUnreadable", patience);
    play.Picture("unreadable");
    play.Tap("Saves.NewGame");
    WaitForSession();
    MeetConflictAndKeepCloud(id);
}

TEST_F(OnlineTest, AServerThatAnswersWithoutASaveGetsOne) {
    play.PutSave(Playthrough::SaveOf({.level = 6}));
    // A server that says it has no save is not the same as a silent one: here nothing can be lost,
    // so the upload must go through without a conflict.
    server.Spoil("/api/profile/", {.body = R"({"save": null})", .times = 2}); // at the start, and before the upload
    Enter();
    Upload();
}

TEST_F(OnlineTest, WhatWasPaidForGoesUpAtOnce) {
    const FilePath file = preferredSettingsFolder / "NetworkCoreSettings.json";
    Json settings = Json::ReadFile(file);
    // Sets the regular upload to ten times the patience of the waits, so it cannot be what brings
    // the purchase to the server in time.
    settings.Set("saveGameUploadRate", 10 * patience);
    // The stream is a temporary and closes at the end of this statement, so the file is complete
    // before the game reads it.
    std::ofstream(file) << settings.Write();
    play.PutSave(Playthrough::SaveOf({.level = 6}));
    Enter();
    // The second purchase shows that the first did not just go up with an upload made at the start
    // of the session.
    for (const size_t purchases : {1, 2}) BuyGemsAndUpload(purchases);
}

TEST_F(OnlineTest, AGameThatLacksAPurchaseDoesNotReplaceTheOneThatHasIt) {
    const Json before = Playthrough::SaveOf({.level = 6});
    play.PutSave(before);
    Enter();
    BuyGemsAndUpload(1);
    play.Quit();
    // Puts back the save from before the purchase. The level is the same in both, so it is the
    // missing purchase that has to raise the conflict.
    play.PutSave(before);
    server.Spoil("/api/profile/", {.code = 503}); // or the other device has bought it since this one has looked
    Enter();
    server.Mend();
    Save();
    play.WaitToRead("InGameSyncSaveConflictMessage", patience);
    EXPECT_EQ(Purchases(), 1u);
}

TEST_F(OnlineTest, EachEndpointHasItsVerbPathAndBody) {
    Enter();
    const std::string client = play.App().Get<LocallySavedData>().ClientId();
    // Counted after entering, to show further down that the calls in between use the boot document
    // already fetched.
    const size_t boots = server.Requests("boot.json").size();
    constexpr auto network = SocialNetworkType::GooglePlay;
    // Awaits a call that has already been started, then compares the last request containing the
    // words with the expected line. That line is a format: {0} stands for the client id and
    // doubled braces for single ones. A request without a body leaves a space at the end of the
    // line, and must have no content type either.
    const auto sends = [&](auto task, std::string_view words, const std::string& line) {
        Await(task);
        ASSERT_THAT(server.Requests(words), Not(IsEmpty())) << line;
        const TestServer::Request sent = server.Requests(words).back();
        EXPECT_EQ(Format("{0} {1} {2}", sent.method, sent.target, sent.body), Format(line, client));
        EXPECT_EQ(sent.contentType.empty(), sent.body.empty()) << line;
    };
    // The slash and the question mark are escaped, so a strange id stays one part of the path and
    // cannot lead to another endpoint.
    sends(Api().FollowAsync("../x?y"), "/follow/", "POST /api/followers/follow/{0}/..%2Fx%3Fy ");
    sends(Api().ProvideHelpAsync("p", 5), "/provide/", "POST /api/help/{0}/p/provide/equip/5 ");
    sends(Api().GetLeaderboardAsync(20, true, "fitpoints"), "/leaderboard/",
          R"(GET /api/leaderboard/fitpoints/{0} {{"friendsOnly":true,"startIndex":20}})");
    sends(Api().GetSocialStatus(network, "u", false), "/social/", "GET //api/social/{0}/GooglePlay/u detailed=False");
    sends(Api().LinkSocialNetworkAsync(LinkSocialNetworkAction::SaveCurrent, network), "/link/",
          "POST /api/link/{0}/save_current/GooglePlay ");
    sends(Api().SendFriends({"N", "i", "", network, {"f"}}), "/GooglePlay",
          R"(POST //api/friends/{0}/GooglePlay {{"id":"i","name":"N","email":"","friends":["f"]}})");
    sends(Api().GetCidAsync("p", "k"), "/admin/", R"(POST /api/admin/getcid {{"pid":"p","key":"k"}})");
    sends(Api().RevokePrivateDataCollectingConsent(), "/revoke/", "POST //api/profile/revoke/{0} ");
    sends(Api().DeleteAccount(), "/delete/", "POST //api/profile/delete/{0} ");

    // Escaping does not help with these: dots stay as they are, and an empty part or a step
    // upwards would change the path. They are refused before anything is sent, as is the call in
    // read-only mode, so the server sees no unfollow at all.
    for (const char* const id : {"", ".", ".."})
        EXPECT_EQ(Await(Api().UnfollowAsync(id)), GenericNetworkStatus::InvalidRequest);
    play.GetGame().SwitchToReadOnly();
    EXPECT_EQ(Await(Api().UnfollowAsync("p")), GenericNetworkStatus::ForbiddenInReadOnly);
    EXPECT_THAT(server.Requests("/unfollow"), IsEmpty());

    EXPECT_EQ(server.Requests("boot.json").size(), boots);
    play.Pause(1);
    Await(Api().GetLikesAsync("p"));
    EXPECT_GT(server.Requests("boot.json").size(), boots) << "a pause empties the cache";

    const RestRequestInfo time{.apiURL = "/time"};
    const HttpAnswer answer =
        Await(play.App().Get<HttpClient>().Send(*RestAPIHelper::CreateRequest(server.Address(), time)));
    // The server's time was set once, at the start, to a second after the game's, and does not
    // follow the seconds played since.
    EXPECT_EQ(RestAPIHelper::ProcessRequestResponse<int64_t>(answer, time).second,
              Playthrough::today.UnixSeconds() + 1);
}

TEST_F(OnlineTest, EachBadAnswerIsAStatusAndPlayGoesOn) {
    using enum GenericNetworkStatus;
    Enter();
    // Put into some of the bad answers below, so that the search at the end of the test finds it
    // if the game logs what it received.
    const std::string secret = play.App().Get<LocallySavedData>().ClientId();
    const std::pair<TestServer::Reply, GenericNetworkStatus> cases[] = {
        {{.body = "/reachable", .manner = Manner::Redirects}, InvalidResponse},
        {{.body = std::string(9 << 20, ' ')}, ConnectionFailed},
        {{.body = R"({"likes": )", .manner = Manner::IsCutOff}, ConnectionFailed},
        {{.body = "<html>" + secret}, InvalidResponse},
        {{.body = R"({"likes": ")" + secret + R"("})"}, InvalidResponse},
        {{.body = ""}, InvalidResponse},
        {{.code = 400, .body = secret}, InvalidRequest},
        {{.code = 500}, InvalidResponse},
        {{.body = R"({"likes": 3, "more": []})"}, OK},
    };
    for (const auto& [reply, status] : cases) {
        // Takes away the previous bad answer, so that one case is tried at a time.
        server.Mend();
        server.Spoil("/likes/", reply);
        EXPECT_EQ(Await(Api().GetLikesAsync("p")).genericStatus, status) << reply.body.substr(0, 20);
        EXPECT_EQ(play.App().Get<INetworkStatusChecker>().CachedStatus(), status);
    }
    // The redirect was reported and not followed.
    EXPECT_THAT(server.Requests("/reachable"), IsEmpty());

    struct Listener : Object {
        int changes = 0;
    } hud;
    play.App().Get<Signals::NetworkStatusChanged>().AddListener(&hud, [&hud](GenericNetworkStatus) { ++hud.changes; });
    server.Spoil("/api/", {.code = 500});
    // The last case above left the status at OK. The first of these failures changes it and the
    // next two repeat it, so listeners hear of one change.
    for (int again = 0; again < 3; ++again) Await(Api().FollowAsync("p"));
    EXPECT_EQ(hud.changes, 1);
    Await(Api().LikeAsync("p"));
    play.WaitToRead("CannotLike");
    play.Tap("idContinue");
    Await(Api().RevokePrivateDataCollectingConsent());
    play.WaitToRead("CannotRevoke");
}

TEST_F(OnlineTest, ALikeGoesOutOnceWhenTheServerHangsUpOnAKeptConnection) {
    Enter();
    // Leaves an open connection behind for the like to use. A client may quietly repeat a request
    // when such a connection breaks, but a like could then count twice, so it has to be reported
    // as failed after one try.
    Await(Api().GetLikesAsync("p"));
    server.Spoil("/like/", {.manner = Manner::HangsUp});
    EXPECT_EQ(Await(Api().LikeAsync("p")).genericStatus, GenericNetworkStatus::ConnectionFailed);
    EXPECT_THAT(server.Requests("/like/"), SizeIs(1));
}

TEST_F(OnlineTest, OnlyTheRightCertificateIsTrustedAndAStallHoldsNoFrame) {
    Enter();
    const TestServer impostor(ShippedSaveKey());
    const std::string port = server.Address().substr(server.Address().rfind(':'));
    auto& http = play.App().Get<HttpClient>();
    // In turn: another server with a certificate of its own, the right server under a name its
    // certificate does not cover, plain HTTP to the HTTPS port, and an address that is no web
    // address.
    for (const std::string& address :
         {impostor.Address(), "https://localhost" + port, "http://127.0.0.1" + port, std::string("file:///etc")})
        EXPECT_EQ(Await(http.Send({.address = address + "/reachable"})).state, HttpState::Error) << address;
    EXPECT_THAT(server.Requests("/reachable"), IsEmpty());

    server.Spoil("/time", {.manner = Manner::Stalls});
    // A timeout of 0 sets no limit, so this request is still open after the one beside it has run
    // out at 0.3 seconds. It is left open on purpose: quitting must not wait for it.
    const Task<HttpAnswer> endless = http.Send({.address = server.Address() + "/time", .timeout = 0});
    EXPECT_THAT(Await(http.Send({.address = server.Address() + "/time", .timeout = 0.3})).state,
                AnyOf(HttpState::TimedOut, HttpState::ConnectionTimedOut));
    EXPECT_FALSE(endless.IsDone());
    play.Quit();
}

TEST_F(OnlineTest, TheBootDocumentDecidesWhatThePlayerIsTold) {
    const auto document = [this](std::string_view members) {
        // The server's address has to be in the document, or the game could not go on to play
        // after the message. The members are inserted as they stand, so the {0} in the maintenance
        // message reaches the game unfilled.
        return TestServer::Reply{.body =
                                     Format(R"({{"servers": {{"default": "{0}"}}, {1}}})", server.Address(), members)};
    };
    struct Case {
        TestServer::Reply reply;
        const char *message, *button;
    };
    const Case cases[] = {
        {document(R"("force_update_to": "0.0", "message": "Back at {0}")"),
         "GenericNetworkStatusServerMaintenanceMessage", "idContinue"},
        {{.body = "rubbish"}, "GenericNetworkStatusInvalidResponseMessage", "idContinue"},
        {{.body = "{", .manner = Manner::IsCutOff}, "StartupSyncNetworkError", "idRetry"},
        {{.code = 404}, "idUpdateGameDescription", "idUpdateBtn"},
        {document(R"("versions": {"android": {"minimal": "0.0", "required": "99.0-abc"}})"), "idUpdateGameDescription",
         "idUpdateBtn"},
    };
    int device = 0;
    for (const auto& [reply, message, button] : cases) {
        // A new device for each case keeps what one start has stored out of the next.
        TakeDevice(std::to_string(++device), "ada");
        server.Mend();
        server.Spoil("boot.json", reply);
        Start();
        play.WaitToRead(message, patience);
        play.Picture("told");
        // Retry asks for the document again and needs a good one. After idContinue the game must
        // get by with the answer it had, and the update button ends it.
        if (button == std::string_view("idRetry")) server.Mend();
        play.Tap(button);
        button == std::string_view("idUpdateBtn") ? play.WaitForEnd() : play.WaitForGym(patience);
    }
    // The log runs on over all five starts. Two of them end in an update, and each kind is logged
    // once.
    EXPECT_EQ(play.Logged(R"(Type = "Hard")"), 1);
    EXPECT_EQ(play.Logged(R"(Type = "Soft")"), 1);
}

TEST_F(OnlineTest, TheDevicesClockMovesNoTrustedTime) {
    server.Spoil("/time", {.body = "about noon", .times = 1});
    Start();
    play.WaitToRead("NoInternet.Message", patience);
    play.Picture("clock");
    // Long enough for further tries, if the game made any by itself.
    play.Wait(100);
    EXPECT_EQ(play.Logged("Failed to fetch real time."), 1) << "the window waits for the player";
    play.Tap("idRetry");
    // The server's time stays one second after today. Reckoned from the device's start, the result
    // would include the 100 seconds spent at the window and exceed the 60 allowed.
    const auto sinceToday = [this] { return (play.App().Get<IDateTime>().UtcNow() - Playthrough::today).Seconds(); };
    WaitForSession();
    EXPECT_THAT(sinceToday(), AllOf(Gt(0), Lt(patience))) << "counted from the answer";

    play.Quit();
    play.StayAway(TimeSpan::FromDays(3));
    // Not the fixture's Start, which would set the server's time to the device's. The device is
    // now three days ahead, and the game must still keep to the server.
    play.Start();
    WaitForSession();
    EXPECT_THAT(sinceToday(), AllOf(Gt(0), Lt(patience)));
}

TEST_F(OnlineTest, ARemotePriceShowsInTheShopAndIsKeptForAnHour) {
    std::string shop = *ReadText("content/BalanceTables/EquipmentShop.json");
    shop = std::regex_replace(shop, std::regex(R"("Coins": \d+)"), R"("Coins": 777)");
    // The second entry is no readable table. It must not keep the good one from being used.
    server.SetConfiguration(Json::Map({{"EquipmentShop", shop}, {"fruitTrees", "id,\"what"}}));
    play.PutSave(Playthrough::SaveOf({.level = 5}));
    const auto machines = std::make_shared<ShopWindowOptions>();
    machines->category = ShopItemType::Equipment;
    // The minutes add up between the starts: the first fetches, the second comes after 30 and uses
    // what was kept, and the third comes 70 minutes after the fetch and asks again. The second
    // number counts all the fetches so far.
    for (const auto& [minutesAway, fetches] : {std::pair(0, 1u), {30, 1u}, {40, 2u}}) {
        play.StayAway(TimeSpan::FromMinutes(minutesAway));
        Enter();
        play.Gym().Get<Signals::WindowWithOptionsRequest>().Dispatch(WindowTypes::XShop(), machines);
        play.Wait(0.6);
        EXPECT_TRUE(Shows("777"));
        EXPECT_EQ(server.Requests("/configuration").size(), fetches);
        play.Quit();
    }
}

TEST_F(OnlineTest, TheConnectionCheckKnowsAStrangersAnswer) {
    Enter();
    auto& checker = play.Gym().Get<InternetChecker>();
    EXPECT_TRUE(Await(checker.StartChecking()));
    // The server still answers, but with other words, as a login page in between would. It is the
    // body that decides, not that something has replied.
    server.Spoil("/reachable", {.body = "Welcome to the hotel"});
    EXPECT_FALSE(Await(checker.StartChecking()));
}

TEST_F(OnlineTest, AReportCountsAsSentOnlyWhenTheServerSaysSo) {
    Enter();
    server.Spoil("/reports", {.code = 500, .times = 1});
    Open(WindowTypes::UserReportWindowType());
    play.Tap("idSubmit");
    play.WaitToRead("idUserReportError", patience);
    // After the error the form offers the button again, so the report can be sent without being
    // opened anew.
    play.WaitToRead("idSubmit", 12);
    play.Tap("idSubmit");
    Until("the form to close", [this] { return !play.Reads("idTitleReport"); });
    // Both tries reached the server, and the form closed after the second alone.
    ASSERT_EQ(server.Requests("/reports").size(), 2u);
    EXPECT_THAT(server.Requests("/reports")[1].body, HasSubstr(ProfileId()));
}

TEST_F(OnlineTest, TheIdsOfAnOlderVersionAreTakenOver) {
    play.Install("content/Keys/net_data.bytes", "an old secret");
    play.Install("content/Keys/net_data_salt.bytes", "and salt");
    const Bytes key = Cipher::Key(BytesOf("an old secret"), BytesOf("and salt"));
    // The device has to be taken first, because that decides which folder Folders::Cache names.
    // The old file must then be there before the game starts, since the ids are taken over at the
    // start.
    const auto clientAfter = [&](const char* device, const Bytes& file) {
        TakeDevice(device, "ada");
        WriteSafely(Folders::Cache() / "net_data.dat", file);
        Enter();
        return play.App().Get<LocallySavedData>().ClientId();
    };
    const Bytes file = Cipher::Encrypt(ToBson(Json::Map({{"clientID", "the-old-client"}})), key);
    EXPECT_EQ(clientAfter("whole", file), "the-old-client");
    // A file cut short by 5 bytes cannot be decrypted, and the last one decrypts well but holds no
    // id. In both cases the game makes an id of 24 characters, which cannot be mistaken for the
    // old one with its 14.
    EXPECT_THAT(clientAfter("cut", Bytes(file.begin(), file.end() - 5)), SizeIs(24));
    EXPECT_THAT(clientAfter("nameless", Cipher::Encrypt(ToBson(Json::Map()), key)), SizeIs(24));
}

}

}
