/*  Whatever goes wrong as the game starts: the player is told, and can go on or leave. Nothing hangs.  */
#include "engine/files/Files.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/Saver.h"
#include "game/features/news/NewsProvider.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/features/tutorials/LogicTutorial.h"
#include "game/gym/persons/LogicPersonManagerGame.h"
#include "game/gym/rooms/LogicRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/services/ads/HouseAds.h"
#include "game/services/server/ServerApi.h"
#include "game/services/server/Session.h"
#include "game/services/social/SocialManager.h"
#include "platform/analytics/JournalServices.h"
#include "platform/configuration/IRemoteConfiguration.h"
#include "platform/store/LocalStore.h"
#include "platform/time/DeviceTrustedTime.h"
#include "play/Services.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;
using enum GenericNetworkStatus;

/*  Throws the first time; a second try goes well.  */
bool hasFailed = false;
// std::exchange hands back the old flag as it sets it: the first call sees false and throws, the
// second sees true and returns. The flag is global, so a test that uses it has to put it back to
// false before its own start.
void FailOnce() {
    if (!std::exchange(hasFailed, true)) throw std::runtime_error("oh no");
}

struct SilentAds : HouseAds {
    // The task waits for never, so whoever awaits it needs a time limit of his own; the SilentAds
    // row gives the start 7 seconds.
    Task<> Initialize(std::string, std::string) override { return After(never); }
};
// Neither method is a coroutine, so the exception leaves at the call itself, not when the task is
// awaited. The question about consent throws too: getting past the failed start of the ads is not
// enough.
struct BrokenAds : HouseAds {
    Task<> Initialize(std::string, std::string) override { throw std::runtime_error("oh no"); }
    std::optional<bool> GetTcfConsent(int) const override { throw std::runtime_error("oh no"); }
};
struct SilentAnalytics : JournalAnalytics {
    // Nothing here completes this task, so it stays pending, without a result or an error.
    Task<DependencyStatus> CheckDependencies() override { return checked.GetTask(); }
    Completion<DependencyStatus> checked;
};
struct BrokenAnalytics : JournalAnalytics {
    // Throws at every event, not just at the first, so the start has to get along with each
    // failing call.
    void LogEvent(std::string, GameEventParams) override { throw std::runtime_error("oh no"); }
};
struct SilentStore : LocalStore {
    // Drops the listener without a word of success or failure, so the wait can't end through a
    // callback.
    void Initialize(std::vector<CatalogProduct>, Handle<IStoreListener>) override {}
};
struct SilentConfiguration : Object, IRemoteConfiguration {
    Task<Texts> Fetch(TimeSpan) override { return fetched.GetTask(); }
    Completion<Texts> fetched;
};
// Counts the tries: after none or one the result is Error, from the second on it is Success. The
// first try fails, and a retry mends it, whether the player or a test asks for it.
struct ClockWithoutNetwork : DeviceTrustedTime {
    void InitTrustedUtcTime() override { ++attempts; }
    TrustedTimeResult Result() const override {
        return attempts > 1 ? TrustedTimeResult::Success : TrustedTimeResult::Error;
    }
    int attempts = 0;
};
struct BrokenServer : ServerApi {
    Task<BootResponse> BootAsync(float, float) override {
        // Waiting for a frame makes the failure come late, inside a running coroutine, instead of
        // at the call as in BrokenSocial. Both ways have to end in the same message for the
        // player.
        co_await NextFrame();
        FailOnce();
        co_return BootResponse();
    }
};
struct BrokenSocial : SocialManager {
    Task<> InitializeAsync() override { throw std::runtime_error("oh no"); }
};
struct BrokenSaver : Saver {
    Task<> LoadFromSave(SaveData save) override {
        // Fails before the base class has seen the save, so that gym stays without it. At the next
        // load the flag is set and the save goes on to Saver unchanged.
        FailOnce();
        return Saver::LoadFromSave(std::move(save));
    }
};
struct BrokenPersons : LogicPersonManagerGame {
    void OnInjected() override { FailOnce(); }
};
// Stands for the manager and for its one room at once. The members that a finished room would need
// throw, so a start that used the room too early would show it.
struct RoomsInTheMaking : LogicRoomManagerGame, IRoomView {
    std::vector<Handle<Room>> AllRooms() const override { return {&Get(RoomType::Club)}; }
    // The method is const but the handle needs a view that can change, hence the cast. It hands
    // out itself, whichever room is asked for.
    Handle<IRoomView> GetView(RoomType) const override { return const_cast<RoomsInTheMaking*>(this); }
    bool IsReady() const override { return isReady; }
    bool IsActivated() const override { return false; }
    RoomConductor& GetRoomConductor() const override { throw std::logic_error("not built"); }
    RoomType GetRoomType() const override { return RoomType::Club; }
    const std::string& RoomName() const override { throw std::logic_error("not built"); }
    SceneObject& RoomObject() const override { throw std::logic_error("not built"); }
    DisplayMode ActorsDisplayMode() const override { return {}; }
    Vector3 HomeFocusPosition() const override { return {}; }
    void StartTransitionToRoom(std::function<void(bool)>) override {}
    bool ShowAt(const Vector3&, ScreenHalf, std::function<void(bool)>) const override { return false; }
    PlacementInRoom FindFreeSpaceForEquipment(const IEquipmentActor&, FindPlacementOptions) const override {
        return {};
    }
    // Fixed when the object is made: the first gets false and stays unready for good, the next
    // gets true. Nothing throws here, so the start has to give up by a time limit of its own,
    // within the 32 seconds of its row; the manager made after the restart is ready at once.
    const bool isReady = std::exchange(hasFailed, true);
};
struct BrokenTutorials : LogicTutorial {
    // Throws each time, without FailOnce, because there is no second try: the row expects the same
    // gym to go on, with no dialogue and a line in the log.
    void StartNeededSequences() override { throw std::runtime_error("oh no"); }
};
struct BrokenNews : NewsProvider {
    void OnGameStarted(const GameStartedData&) override { throw std::runtime_error("oh no"); }
};

using Arrange = std::function<void(Playthrough&)>;
// Captures the change by value, since it runs long after the table of troubles was built and
// copied into the test's parameters.
Arrange InApp(Playthrough::Change change) {
    return [change](Playthrough& play) { play.InApp(change); };
}
// Key is what the game asks for and Service what it gets. The extra word template is needed
// because the type that Bind returns depends on Key.
template <class Key, class Service> Arrange InGym() {
    return [](Playthrough& play) { play.InGym([](Context& gym) { gym.Bind<Key>().template To<Service>(); }); };
}
// The answers are given in order. NoConnection queues two failures and taps idRetry twice; the
// third attempt finds none queued and is expected to succeed.
Arrange Server(std::deque<BootResponse> answers, double delay = 0) {
    return InApp(Use<IServerApi, ScriptedServer>(std::move(answers), delay));
}
// Captures a pointer and a view, not the characters, so both have to outlive the function, as
// string literals do. An empty optional stands for a missing file.
Arrange File(const char* file, std::optional<std::string_view> text) {
    return [=](Playthrough& play) { play.Install(file, text); };
}
// Sets up both places a save can come from. BothSavesDamaged puts plain strings in both, so
// neither can stand in for the other.
Arrange Saves(Json device, Json server) {
    return [=](Playthrough& play) {
        play.PutSave(device);
        play.InApp(UsePlace(SaveOrigin::Remote, server));
    };
}

enum class End { Plays, PlaysOffline, Quits };
struct Trouble {
    const char* name;
    Arrange arrange;
    double seconds;                                            /* the longest that he waits, to be told or to play */
    std::vector<std::pair<const char*, const char*>> dialogue; /* what he reads, and what he taps */
    End end = End::Plays;
    const char* logged = nullptr;
};
// GoogleTest finds this by argument-dependent lookup, so it has to stay in the namespace of
// Trouble. What it prints becomes part of the test's name: each row needs a unique name without
// spaces.
void PrintTo(const Trouble& trouble, std::ostream* out) { *out << trouble.name; }

// clang-format off
const Trouble troubles[] = {
    // A step fails.
    {"AStepOfTheStart", InApp(Use<IServerApi, BrokenServer>()), 1, {{"Startup.FailedMessage", "idRetry"}}},
    {"AStepAndHeGivesUp", InApp(Use<IServerApi, BrokenServer>()), 1, {{"Startup.FailedMessage", "idQuitGame"}}, End::Quits, "IsCriticalError = 1"},
    {"BindingTheGym", InGym<ILogicPersonManager, BrokenPersons>(), 1, {{"Startup.FailedMessage", "idRestart"}}},
    {"LoadingTheSave", InGym<ISaver, BrokenSaver>(), 1, {{"Startup.FailedMessage", "idRestart"}}},
    {"ARoomThatIsNeverBuilt", InGym<IRoomManager, RoomsInTheMaking>(), 32, {{"Startup.FailedMessage", "idRestart"}}},
    {"AStepBehindTheLoadingScreen", InGym<ILogicTutorial, BrokenTutorials>(), 1, {}, End::Plays, "StartNeededTutorialsCommand"},
    {"AFeatureThatNeverStarts", InGym<INewsProvider, BrokenNews>(), 1, {}, End::Plays, "oh no"},

    // Files are missing or damaged.
    {"NoSettings", File("content/Settings/AppSettingsData.json", {}), 3, {{"Startup.SettingsMissing", "idContinue"}}, End::Plays,
     "Error while loading settings from path Settings/AppSettingsData"},
    {"DamagedSettings", File("content/Settings/NetworkCoreSettings.json", R"({"timeout": "soon"})"), 1, {{"Startup.SettingsMissing", "idContinue"}}},
    {"NoGymScene", File("look/scenes/City1.json", {}), 1, {{"Startup.FailedMessage", "idRestart"}, {"Startup.FailedMessage", "idQuitGame"}}, End::Quits},
    {"ADamagedTable", File("content/BalanceTables/fruitTrees.csv", "id,\"what"), 1, {}, End::Plays, "fruitTrees"},
    {"ADamagedIdentity", [](Playthrough& play) { WriteSafely(play.folder / "localdata.dat", BytesOf("???")); }, 1, {{"Startup.IdentityLost", "idContinue"}}},
    {"AnIdentityThatCannotBeWritten", [](Playthrough& play) { create_directories(play.folder / "localdata.dat.tmp/in the way"); }, 1, {}, End::Plays,
     "writing the device's identity"},
    {"BothSavesDamaged", Saves("no save", "none either"), 1,
     {{"StartupErrorSaveParsinfError", "idSupport"}, {"idTitleReport", "idSubmit"}, {"UserReport.KeptHeader", "idOk"}, {"StartupErrorSaveParsinfError", "idQuitGame"}}, End::Quits},
    {"ASaveOfANewerGame", Saves(Playthrough::SaveOf({}), Playthrough::SaveOf({}, Playthrough::today, 29)), 1,
     {{"StartupErrorOldClient", "UpdateGameButton"}}, End::Quits, "[Store]"},

    // The game server.
    {"ALateServer", Server({}, 15), 17, {}},
    {"ASilentServer", Server({}, never), 62, {{"StartupSyncNetworkError", "idRetry"}}},
    {"NoConnection", Server({{ConnectionFailed}, {NetworkUnavailable}}), 1, {{"StartupSyncNetworkError", "idRetry"}, {"StartupSyncNetworkError", "idRetry"}}},
    {"AStrangeAnswer", Server({{OK, InvalidResponse}}), 1, {{"GenericNetworkStatusInvalidResponseMessage", "idContinue"}}, End::PlaysOffline},
    {"Maintenance", Server({{OK, ServerMaintenance}}), 1, {{"GenericNetworkStatusServerMaintenanceMessage", "idContinue"}}, End::PlaysOffline},
    {"MaintenanceAndHeLeaves", Server({{OK, ServerMaintenance}}), 1, {{"GenericNetworkStatusServerMaintenanceMessage", "idQuitGame"}}, End::Quits, "IsCriticalError = 0"},
    {"ATooOldGame", Server({{OK, OutdatedVersion}}), 1, {{"idUpdateGameDescription", "idUpdateBtn"}}, End::Quits, R"(Application Update, Type = "Hard")"},
    {"ANewerGame", Server({{ConnectionFailed, OK, true}}), 1, {{"idUpdateGameDescription", "idUpdateBtn"}}, End::Quits, R"(Application Update, Type = "Soft")"},
    {"ASilentServerSave", InApp(UsePlace(SaveOrigin::Remote, {}, never)), 62, {{"Startup.ServerSilent", "idContinue"}}},
    {"ASilentLogin", InApp(Use<Session, ScriptedSession>(0, never)), 62, {}},
    {"BrokenSocialNetworks", [](Playthrough& play) { play.InApp(Use<Session, ScriptedSession>(0, 0.0)), play.InApp(Use<ISocialManager, BrokenSocial>()); }, 1, {}, End::Plays, "oh no"},
    {"NoTrustedTime", InApp(Use<ITrustedTime, ClockWithoutNetwork>()), 8, {{"NoInternet.Message", "idRetry"}}, End::Plays, "Failed to fetch real time."},

    // Services that he does not miss: he waits a little, and is told nothing.
    {"SilentAds", InApp(Use<IAdsMediation, SilentAds>()), 7, {}},
    {"BrokenAds", InApp(Use<IAdsMediation, BrokenAds>()), 1, {}},
    {"SilentAnalytics", InApp(Use<IAnalyticsService, SilentAnalytics>()), 7, {}},
    {"BrokenAnalytics", InApp(Use<IAnalyticsService, BrokenAnalytics>()), 1, {}},
    {"ASilentStore", InApp(Use<IStoreService, SilentStore>()), 5, {}},
    {"ASilentConfiguration", InApp(Use<IRemoteConfiguration, SilentConfiguration>()), 4, {}},
};
// clang-format on

class TroubleTest : public TestWithParam<Trouble> {};

TEST_P(TroubleTest, ThePlayerIsToldAndGoesOn) {
    const Trouble& trouble = GetParam();
    // The row before may have left the flag set, and then FailOnce would not throw and
    // RoomsInTheMaking would be ready at once.
    hasFailed = false;
    Playthrough play;
    // Has to come before Start, which already uses the replaced services and files.
    trouble.arrange(play);
    play.Start();
    // The order counts, and each message gets the full time limit for itself. The same text may
    // come twice: NoGymScene restarts at the first and quits at the second, as a restart doesn't
    // bring the scene back.
    for (const auto& [reads, taps] : trouble.dialogue) {
        play.WaitToRead(reads, trouble.seconds);
        play.Tap(taps);
    }

    if (trouble.end == End::Quits) {
        play.WaitForEnd();
        // The program must end without having let him into a gym on the way.
        EXPECT_FALSE(play.GetGame().HasStarted());
    } else {
        // Without a dialogue the row's own limit holds: ALateServer answers after 15 seconds and
        // has 17. After a dialogue the long wait is over, so 3 seconds have to do.
        play.WaitForGym(trouble.dialogue.empty() ? trouble.seconds : 3);
        // Leaves a moment for a window that comes up just after the gym.
        play.Wait(0.1);
        EXPECT_THAT(play.TextsOverGym(), IsEmpty());
        // Checks both ways: a row that ends in Plays fails if the game has quietly gone offline.
        EXPECT_EQ(play.App().Get<IServerApi>().offline, trouble.end == End::PlaysOffline);
        EXPECT_FALSE(play.DeviceSave().IsNull()) << "and his game is saved";
    }
    // Holds for both endings, and asks for at least one such line, not for exactly one.
    if (trouble.logged) EXPECT_GT(play.Logged(trouble.logged), 0);
}
INSTANTIATE_TEST_SUITE_P(, TroubleTest, ValuesIn(troubles), PrintToStringParamName());

TEST(BadStartTest, AGymThatFailsToLoadIsNeverSavedOverTheOldOne) {
    Playthrough play;
    const Json save = Playthrough::SaveOf({.level = 9});
    play.PutSave(save);
    hasFailed = false;
    InGym<ISaver, BrokenSaver>()(play);
    play.Start();
    play.WaitToRead("Startup.FailedMessage");
    // Asks for a save while the failed gym still stands. After idRestart it would be too late, as
    // a sound gym would answer. If the half-loaded state were written, level 9 would be lost.
    play.Gym().Get<Signals::SaveRequested>().Dispatch(SaveType::Immediate);
    play.Tap("idRestart");
    play.WaitForGym();
    EXPECT_EQ(play.Level(), 9);
}

/*  The service of a device, with texts that the game can read.  */
struct RemoteTexts : Object, IRemoteConfiguration {
    // The task is finished from the outset. The career table is the shipped one, so the texts are
    // sound and the edition is what tells one set from another.
    Task<Texts> Fetch(TimeSpan) override {
        return Task<Texts>::Of({{"career", *ReadText("content/BalanceTables/career.json")}, {"edition", edition}});
    }
    // Static, so that a test can change it between starts without getting hold of the service.
    static inline std::string edition;
};

// Three editions, three stories: a start that fails, two early deaths in a row, and two early
// deaths with a long run between them. The log is counted over all the starts, so each number
// includes those before it.
TEST(BadStartTest, RemoteTablesWithWhichAStartFailsOrDiesAreNotTakenAgain) {
    constexpr const char *drops = "the shipped copy takes their place", *refuses = "until it has others";
    RemoteTexts::edition = "first";
    hasFailed = false;
    Playthrough play;
    play.InApp(Use<IRemoteConfiguration, RemoteTexts>());
    // Fails the first load alone; from then on the flag stays set, and the later refusals must
    // come from the kills.
    InGym<ISaver, BrokenSaver>()(play);
    play.Enter();
    EXPECT_EQ(play.Logged(drops), 1) << "and nobody was asked";
    play.Restart();
    EXPECT_EQ(play.Logged(refuses), 1);

    RemoteTexts::edition = "second";
    play.Restart();
    // The first early death of this edition. The count of refusals stays at 1 until the second, a
    // few lines down.
    play.Kill();
    play.Enter();
    EXPECT_EQ(play.Logged(refuses), 1) << "he may have swiped it away";
    play.Kill();
    play.Enter();
    EXPECT_EQ(play.Logged(refuses), 2) << "it died twice soon after the start";

    RemoteTexts::edition = "third";
    play.Restart();
    play.Kill();
    play.Enter();
    // Eleven seconds count as a gym that ran. The kills before and after it are both early, but no
    // longer in a row, so the count stays at 2.
    play.Wait(11);
    play.Kill();
    play.Enter();
    play.Kill();
    play.Enter();
    EXPECT_EQ(play.Logged(refuses), 2) << "a gym ran on them in between";
}

TEST(BadStartTest, AClockThatComesBackTakesItsWindowAway) {
    Playthrough play;
    play.InApp(Use<ITrustedTime, ClockWithoutNetwork>());
    play.Start();
    // Together with the next wait this puts the window between 5.5 and 7.5 seconds after the
    // start.
    play.Wait(5.5);
    EXPECT_FALSE(play.Reads("NoInternet.Message"));
    play.WaitToRead("NoInternet.Message", 2);
    // The second try, made by the test instead of by a tap: the result turns to Success, and the
    // window has to go by itself.
    play.App().Get<ITrustedTime>().InitTrustedUtcTime();
    play.WaitForGym();
    EXPECT_THAT(play.TextsOverGym(), IsEmpty());
}

TEST(BadStartTest, TheLoadingScreenSaysWhatALongWaitIsFor) {
    const std::pair<Arrange, const char*> cases[] = {
        {Server({}, never), "Startup.WaitsForServer"},
        {InApp(UsePlace(SaveOrigin::Remote, {}, never)), "Startup.WaitsForServer"},
        {InApp(Use<Session, ScriptedSession>(0, never)), "Startup.WaitsForServer"},
        {InApp(Use<ITrustedTime, ClockWithoutNetwork>()), "Startup.WaitsForTime"},
    };
    for (const auto& [arrange, words] : cases) {
        // A new playthrough for each case, so that the silent service of one doesn't delay the
        // next.
        Playthrough play;
        arrange(play);
        play.Start();
        // The words have to come between 3 and 5 seconds: a short wait gets no explanation.
        play.Wait(3);
        EXPECT_FALSE(play.Reads(words));
        play.WaitToRead(words, 2);
        play.Picture("waits");
    }
}

TEST(BadStartTest, AHiddenWindowIsNoSilentServer) {
    Playthrough play;
    // Of the 3602 seconds, 1 passes in view and 3600 while hidden, which leaves about 1. If the
    // hidden hour counted as silence, the network message would come up instead of the gym.
    Server({}, 3602)(play);
    play.Start();
    play.Wait(1);
    play.Pause(3600);
    play.WaitForGym();
}

TEST(BadStartTest, WithoutAFirstSceneTheProgramSaysSoAndEnds) {
    Playthrough play;
    play.Install("look/interface/templates/GlobalUI.json", "{}");
    // Here the failure leaves Start as an exception, not as a message in a window, and its text
    // has to tell the player what to do.
    EXPECT_THAT([&] { play.Start(); }, ThrowsMessage<FileError>(HasSubstr("install it anew")));
}

}

}
