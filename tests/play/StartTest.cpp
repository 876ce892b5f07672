/*
 * Plays whole sessions of the game, from launch to quit, and checks what the player, the save
 * folder and the log are left with. Each test owns a Playthrough, puts files or replacement
 * services in place through it, and then drives the game with taps and waits. Replacements go in
 * before Start or Enter, so that the contexts being built already hold them. Start leaves the game
 * at its loading, where a test can look at the launch or answer a question; Enter is used where
 * only the gym matters. Several tests enter repeatedly on one Playthrough, to see what outlives a
 * session.
 */
#include "Allocations.h"
#include "engine/Facts.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Preferences.h"
#include "engine/interface/Texts.h"
#include "engine/interface/widgets/Gauge.h"
#include "game/app/startup/BootCommands.h"
#include "game/core/framework/IAddonInstaller.h"
#include "game/core/framework/LogicComponent.h"
#include "game/core/framework/LogicGuard.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/util/Priority.h"
#include "game/features/career/CareerConfig.h"
#include "game/features/tutorials/ITutorialsProvider.h"
#include "game/features/tutorials/LogicTutorial.h"
#include "game/features/tutorials/ResourcesScenarioProvider.h"
#include "game/gym/persons/ILogicPersonManager.h"
#include "game/services/legal/UserLegal.h"
#include "game/services/server/Messaging.h"
#include "game/services/server/Session.h"
#include "game/services/social/SocialManager.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "platform/reports/IUserReporting.h"
#include "play/Guests.h"
#include "play/Services.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

TEST(StartTest, ANewPlayerWithoutANetworkGetsHisGymAndLeavesIt) {
    Playthrough play;
    std::vector<std::string> told;
    play.InApp([&](Context& app) {
        app.Get<Signals::PerformingLoadingStep>().AddListener(
            &app, [&told](LoadingStep step) { told.emplace_back(NameOf(step)); });
    });
    // The gym's signal writes to the same list as the app's loading steps, so the list also proves
    // where "new" falls: after "Launching" and before "BuildingRooms".
    play.InGym([&](Context& gym) {
        gym.Get<Signals::GameStarted>().AddListener(&gym,
                                                    [&told](bool isNew) { told.emplace_back(isNew ? "new" : "old"); });
    });
    play.Start();
    EXPECT_TRUE(play.IsLoadingScreenUp());
    EXPECT_THAT(play.Texts(), AllOf(Contains(HasSubstr(Facts::Current().version)), Each(Not(StartsWith("[")))));
    std::vector<float> progress;
    // The condition is evaluated again and again while waiting, so it doubles as the sampler: each
    // look at the game adds one reading of the gauge.
    play.WaitUntil("the launch", [&] {
        progress.push_back(World::Find("Global UI/Splash")->GetBelow<Gauge>(Among::All)->GetValue());
        return play.GetGame().HasStarted();
    });
    EXPECT_TRUE(std::ranges::is_sorted(progress));
    // Readings may repeat, as in 0, 0, 0.4, 1. A bar that jumps from 0 straight to 1 is sorted as
    // well, but fails here for want of a value in between.
    EXPECT_THAT(progress, IsSupersetOf<std::vector<Matcher<float>>>({0, AllOf(Gt(0), Lt(1)), 1}));

    play.WaitForGym();
    EXPECT_THAT(told, ElementsAre("LoadingScene", "Connecting", "Connected", "Downloading", "Downloaded", "Launching",
                                  "new", "BuildingRooms"));
    EXPECT_TRUE(play.GetGame().isFirstSession);
    EXPECT_TRUE(play.Gym().Get<LogicGuard>().arePersistentsLoaded);
    EXPECT_TRUE(World::Find("City/_Rooms/Club"));
    EXPECT_THAT(play.TextsOverGym(), IsEmpty());
    EXPECT_EQ(play.DeviceSave()["PlayerProfile"]["data"]["level"].Whole(), 1);
    EXPECT_GT(play.App().Get<CareerConfig>().general.levelToStart, 0) << "the tables of add-ons are filled, too";
    EXPECT_EQ(play.Logged("[Analytics] Total Loading Duration, Duration = 0, Level = 1"), 1);

    play.Gym().Get<Signals::QuitFromApp>().Dispatch(false);
    play.WaitForEnd();
    EXPECT_EQ(play.Logged("[Analytics] Quit, IsCriticalError = 0"), 1);
    EXPECT_EQ(play.Logged("[Analytics] Application Quit"), 1);
    EXPECT_TRUE(play.GetGame().IsReadOnly()) << "nothing is written while the gym is taken apart";
    EXPECT_THAT(play.errors, IsEmpty());
    // Both contexts are still questioned after the end, so the Playthrough has to keep them
    // reachable until it is destroyed itself.
    EXPECT_THAT(play.App().FindMissing(), IsEmpty());
    EXPECT_THAT(play.Gym().FindMissing(), IsEmpty());
}

TEST(StartTest, AGymInWhichNothingHappensAllocatesNothing) {
    Playthrough play;
    play.PutSave(Playthrough::SaveOf({.level = 3}));
    // A login that succeeds at once leaves no later attempt that could fall into the measured
    // stretch.
    play.InApp(Use<Session, ScriptedSession>(/*failures=*/0, /*delay=*/0));
    play.Enter();
    WaitForFullHouse(play);
    LetGuestsStandStill(play);
    // The count is taken only after the house is full and the guests stand still, since arrivals
    // and walks are not part of a gym in which nothing happens.
    const size_t before = CountAllocations();
    Engine::Current().RunFor(10);
    EXPECT_EQ(CountAllocations(), before);
}

TEST(StartTest, TheDeviceKeepsItsIdentityToItself) {
    Playthrough play;
    play.Start();
    // Stops between the launch and the first gym, the stretch in which the identity must not have
    // reached the disk yet.
    play.WaitUntil("the launch", [&] { return play.Logged("[RC] Configs applied") > 0; });
    const FilePath file = play.folder / "localdata.dat";
    EXPECT_FALSE(exists(file)) << "before a gym runs";
    play.WaitForGym();
    const std::string clientId = play.App().Get<LocallySavedData>().ClientId();
    const std::string deviceId = play.App().Get<ResettableDeviceId>().value;
    EXPECT_THAT(clientId, MatchesRegex("[A-Za-z0-9_-]{24}"));
    EXPECT_THAT(deviceId, MatchesRegex("[0-9a-f]{2}-[0-9a-f]{30}"));
    using enum std::filesystem::perms;
    EXPECT_EQ(status(file).permissions(), owner_read | owner_write);
    EXPECT_EQ(ReadBytes(BackupOf(file)), ReadBytes(file)) << "from the first one on";
    // Changed after the first save, so that the next session proves two things: the old client id
    // is kept, and a later change is written too.
    play.App().Get<LocallySavedData>().SetProfileId("p7");

    // A new session on the same folder. The values are asked for anew through App() after each
    // Enter, and compared with copies, not with references into the session before.
    play.Enter();
    EXPECT_EQ(play.App().Get<LocallySavedData>().ClientId(), clientId);
    EXPECT_EQ(play.App().Get<LocallySavedData>().ProfileId(), "p7");
    EXPECT_EQ(play.App().Get<ResettableDeviceId>().value, deviceId);
    // Two gyms have run by now, hence exactly two lines, each of a 19-digit number, " res." and a
    // Windows line end.
    EXPECT_THAT(Preferences::Shared().Text("_tutorial_history"), MatchesRegex("(5[0-9]{18} res\\.\r\n){2}"));

    // The mark makes the stored id 34 characters long, which is not its form. A fresh one has 2 +
    // 1 + 30 = 33, so the size rules out that the spoilt id was kept, and the inequality that it
    // was merely trimmed.
    Preferences::Shared().Set("device::resettable_id", "!" + deviceId);
    play.Enter();
    EXPECT_THAT(play.App().Get<ResettableDeviceId>().value, AllOf(SizeIs(33), Ne(deviceId)));
    EXPECT_EQ(play.Logged(clientId), 0);
}

TEST(StartTest, TheIdentityIsFoundWhereverItLies) {
    // The second text breaks off inside the string, so it is no valid JSON, although the id could
    // be made out by eye.
    const Bytes good = ToUtf16(R"({"ClientId": "mine", "ProfileId": null})"), cut = ToUtf16(R"({"ClientId": "mine)");
    // Each row lists the files found at the start, the client id expected from them, whether the
    // player is told of a loss, and whether the saves are loaded. One good copy is enough, be it
    // in the cache folder or the backup. With both copies spoilt, a new id of 24 characters is
    // made and the player is told. A file that parses but has null for an id counts as neither:
    // nothing is told, and the saves stay unread.
    const struct {
        std::vector<std::pair<const char*, Bytes>> files;
        Matcher<std::string> clientId;
        bool isTold = false, readsSaves = true;
    } cases[] = {
        {{{"cache/localdata.dat", good}}, "mine"},
        {{{"localdata.dat", cut}, {"localdata.dat.bak", good}}, "mine"},
        {{{"localdata.dat.bak", good}}, "mine"},
        {{{"localdata.dat", cut}, {"localdata.dat.bak", {1, 2, 3}}}, SizeIs(24), true},
        {{{"localdata.dat", ToUtf16(R"({"ClientId": null})")}}, "", false, false},
    };
    for (const auto& each : cases) {
        Playthrough play;
        for (const auto& [name, bytes] : each.files) WriteSafely(play.folder / name, bytes);
        play.Enter();
        EXPECT_THAT(play.App().Get<LocallySavedData>().ClientId(), each.clientId);
        EXPECT_EQ(play.Reads("Startup.IdentityLost"), each.isTold);
        EXPECT_EQ(play.Logged("[Saves] All saves loaded.") > 0, each.readsSaves);
        // Holds for the spoilt files too: a complaint about one must not quote its contents.
        EXPECT_EQ(play.Logged("mine"), 0);
    }
}

/*  Folders in their places stand for files that the system refuses to read.  */
TEST(StartTest, FilesThatMayNotBeReadAreLeftToThePlayer) {
    const std::map<std::string, std::string> texts{
        {"savegame.dat", std::string(TextOf(PackSave(Playthrough::SaveOf({.level = 7}))))},
        {"localdata.dat", std::string(TextOf(ToUtf16("{\n  \"ClientId\": \"mine\",\n  \"ProfileId\": null\n}")))},
        {"preferences.json", R"({"LocalizationLanguage": "de"})"},
        {"store_ledger.json", R"({"sold": "7"})"},
    };
    enum class Way { MendsThem, PlaysWithoutThem, Leaves };
    for (const Way way : {Way::MendsThem, Way::PlaysWithoutThem, Way::Leaves}) {
        SCOPED_TRACE(static_cast<int>(way));
        Playthrough play;
        // Every file is treated together with its backup, as one readable copy would be enough to
        // go on with.
        const auto copiesOf = [&](const std::string& name) {
            return std::array{play.folder / name, BackupOf(play.folder / name)};
        };
        // The inner folder serves twice. It keeps the outer one from being empty, so a plain
        // remove fails on it, and at the end it shows that the very same folder is still there.
        for (const auto& [name, text] : texts)
            for (const FilePath& copy : copiesOf(name)) create_directories(copy / "refused");
        play.Start();
        play.WaitToRead("Saves.Refused");
        if (way == Way::MendsThem) {
            for (const auto& [name, text] : texts) {
                // A file cannot take the place of a folder with something in it, so the folder
                // goes first.
                for (const FilePath& copy : copiesOf(name)) remove_all(copy);
                WriteSafely(play.folder / name, BytesOf(text));
                WriteSafely(BackupOf(play.folder / name), BytesOf(text));
            }
            // Were defaults written now, they would replace the mended file, and the language
            // would not be "de" below.
            play.Pause(1); // in which the preferences are written, if they have changed
            play.Tap("idRetry");
            play.WaitForGym();
            EXPECT_THAT(play.TextsOverGym(), IsEmpty());
            EXPECT_EQ(play.Level(), 7);
            EXPECT_EQ(Texts::Code(), "de");
            for (const char* const name : {"localdata.dat", "store_ledger.json"})
                for (const FilePath& copy : copiesOf(name)) EXPECT_EQ(ReadText(copy), texts.at(name)) << copy;
            // After a successful retry nothing may have been put aside, since the files were never
            // damaged, only refused.
            for (const auto& file : std::filesystem::directory_iterator(play.folder.Path()))
                EXPECT_THAT(file.path().string(), Not(HasSubstr("damaged")));
            continue;
        }
        play.Tap("idContinue");
        play.WaitToRead("Saves.NoOlder");
        play.Tap(way == Way::Leaves ? "idQuitGame" : "Saves.NewGame");
        // Quitting from the question ends the game by itself; the other way leads into a gym,
        // which has to be quit.
        if (way == Way::Leaves) {
            play.WaitForEnd();
        } else {
            play.WaitForGym();
            EXPECT_THAT(play.TextsOverGym(), IsEmpty());
            play.Quit();
        }
        play.Kill();
        // Who starts anew finds the refused ones moved, "savegame.dat" to
        // "savegame.dat.damaged-1", with their contents. Who leaves finds them where they were.
        const char* const aside = way == Way::PlaysWithoutThem ? ".damaged-1" : "";
        for (const auto& [name, text] : texts)
            for (const FilePath& copy : copiesOf(name))
                EXPECT_TRUE(exists(FilePath(copy.string() + aside) / "refused")) << copy;
    }
}

TEST(StartTest, TheGameThatCountsIsPlayed) {
    const DateTime now = Playthrough::today, before = now - TimeSpan::FromHours(1);
    constexpr int oldTotal = 90'000; // of a table in which each level took more
    const auto save = [](int level, double share, DateTime at, int total = 400) {
        return Playthrough::SaveOf({level, total, Decimal(share)}, at);
    };
    // Two kinds of useless game: one is a string and no map at all, the other a proper map without
    // anything in it.
    const Json damaged = "no save", withoutPlayer = Json::Map();
    // A purchase weighs against progress. With equal shares the server's game wins unasked, though
    // it is an hour older; with 0.4 against 0.5 the player has to choose.
    const auto withPurchase = [&](int level, double share, DateTime at) {
        Json game = save(level, share, at);
        game.Set("InAppPurchases", Json::Parse(R"({"purchaseHistory": [{"inAppId": "gems", "transactionId": "7"}]})"));
        return game;
    };
    // The level counts first, then the share of it, not the bare points: 0.9 of 90,000 is 81,000
    // and 0.5 of 400 only 200, yet level 4 beats level 3. With equal progress the later game wins,
    // and the device's if the times are equal too. The player is asked when the signs disagree, as
    // when the later game is the one less far.
    const struct {
        std::optional<Json> device, server;
        const char* played;
        // Null where no question is expected. The loop then taps nothing, so a needless question
        // would keep the gym from being reached.
        const char* choice = nullptr;
    } cases[] = {
        {save(4, 0.5, now), {}, "device"},
        {{}, save(4, 0.5, now), "server"},
        {save(4, 0.5, now), save(4, 0.4, before), "device"},
        {save(4, 0.5, now), save(3, 0.9, before, oldTotal), "device"},
        {save(4, 0, now), save(4, 0, before, oldTotal), "device"},
        {save(4, 0.5, before), save(4, 0.5, now), "server"},
        {save(4, 0.5, now), save(4, 0.5, now), "device"},
        {save(4, 0.4, now), save(4, 0.5, before), "server", "btnUseCloud"},
        {save(5, 0.1, before), save(4, 0.9, now, oldTotal), "device", "btnUseDevice"},
        {save(4, 0.5, now), withPurchase(4, 0.4, before), "server", "btnUseCloud"},
        {save(4, 0.5, now), withPurchase(4, 0.5, before), "server"},
        {damaged, save(4, 0.5, now), "server"},
        {save(4, 0.5, before), withoutPlayer, "device"},
    };
    // Labels each game with its origin, so that the winner can be told even from an identical
    // rival. The game comes by value, which leaves the table unmarked, and the string that stands
    // for a damaged one is passed through, having no place for a label.
    const auto mark = [](std::optional<Json> game, const char* place) {
        if (game && game->IsMap()) game->Set("Mark", Json::Map({{"place", place}}));
        return game;
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        Playthrough play;
        if (each.device) play.PutSave(*mark(each.device, "device"));
        play.InApp(UsePlace(SaveOrigin::Remote, mark(each.server, "server")));
        play.Start();
        if (each.choice) {
            play.Wait(3);
            // The question has to hold the launch until it is answered.
            EXPECT_FALSE(play.GetGame().HasStarted());
            play.TapAlias(each.choice);
        }
        play.WaitForGym();
        // Read from the device even when the server's game won: by the time the gym stands, the
        // winner must have been stored here.
        EXPECT_EQ(play.DeviceSave()["Mark"]["place"].Text(), each.played);
        EXPECT_FALSE(play.GetGame().isFirstSession);
    }
}

// Bound per gym, so each gym counts from 0, unlike the session, whose attempts add up across gyms.
struct CountedMessaging : Messaging {
    void Init() override { ++starts; }
    int starts = 0;
};

TEST(StartTest, TheLoginIsTriedWhileThePlayerPlaysAndEndsWithItsGym) {
    Playthrough play;
    play.InApp(Use<Session, ScriptedSession>(3, 0.0));
    play.InGym([](Context& gym) { gym.Bind<Messaging, CountedMessaging>().To<CountedMessaging>(); });
    play.Enter();
    // The cast relies on the binding above. The reference may be kept over the reload because the
    // session belongs to the app, not to the gym.
    auto& session = static_cast<ScriptedSession&>(play.App().Get<Session>());
    EXPECT_EQ(session.attempts, 1);
    play.Gym().Get<Signals::ReloadGym>().Dispatch();
    play.WaitForNextGym();
    play.Wait(6);
    // One attempt before the reload and two after it. Had the old gym gone on trying beside the
    // new one, there would be more.
    EXPECT_EQ(session.attempts, 3) << "the first gym's, and two of this one";
    EXPECT_EQ(play.Gym().Get<CountedMessaging>().starts, 0);
    play.Wait(20);
    // Three failures are scripted, so the fourth attempt is the first to succeed, and only then is
    // messaging started, once.
    EXPECT_EQ(session.attempts, 4);
    EXPECT_EQ(play.Gym().Get<CountedMessaging>().starts, 1);
}

TEST(StartTest, SocialNetworksSignInWithConsentOnly) {
    // One class plays three networks, told apart by manner: "again" does not log in by itself but
    // asks for a renewed login, "beside" logs in without being waited for, and "first" does the
    // ordinary thing.
    struct Network : SocialNetwork {
        Network(std::string& notes, std::string manner)
            : notes(notes)
            , manner(std::move(manner)) {}
        SocialNetworkType Type() const override { return SocialNetworkType::GameCircle; }
        Task<bool> TryLoginAsync() override { co_return false; }
        Task<std::optional<UserData>> GetUserDataAsync() override { co_return std::nullopt; }
        bool AutoLogin() const override { return manner != "again"; }
        bool LoginAsynchronously() const override { return manner == "beside"; }
        Task<> LoginAndSync(Handle<IUserLegal>) override {
            co_await After(manner == "beside" ? 3 : 0.1);
            notes += manner + " ";
        }
        Task<bool> NeedRelogin(Handle<IPlayerProfileManager>) override { co_return manner == "again"; }
        std::string& notes;
        std::string manner;
    };
    struct Networks : SocialManager {
        explicit Networks(std::string* notes)
            : again(*notes, "again")
            , beside(*notes, "beside")
            , first(*notes, "first") {}
        std::vector<Handle<SocialNetwork>> GetAll() const override { return {&again, &beside, &first}; }
        // Mutable, because GetAll is const and yet hands out handles through which the networks
        // are changed.
        mutable Network again, beside, first;
    };
    struct Consent : UserLegal {
        bool HasGivenConsentToProcessPersonalData() const override { return true; }
    };
    for (const bool consents : {false, true}) {
        // Declared before the playthrough, and so destroyed after it: the networks write to it
        // through a reference.
        std::string notes;
        Playthrough play;
        play.InApp(Use<Session, ScriptedSession>(0, 0.0));
        play.InApp(Use<ISocialManager, Networks>(&notes));
        if (consents) play.InGym([](Context& gym) { gym.Bind<IUserLegal>().To<Consent>(); });
        play.Enter();
        EXPECT_TRUE(play.App().Get<ISocialManager>().IsInitialized());
        // The order differs from that of GetAll: the automatic login precedes the renewed one.
        // "beside" takes 3 against 0.1 and is missing, as the entry does not wait for it. Without
        // consent nobody logs in, though the manager still counts as initialized.
        EXPECT_EQ(notes, consents ? "first again " : "");
    }
}

struct NotingAddon : IAddonInstaller {
    NotingAddon(std::vector<std::string>& notes, std::string name, Priority priority, bool fails)
        : notes(notes)
        , name(std::move(name))
        , priority(priority)
        , fails(fails) {}
    std::string_view Name() const override { return name; }
    Priority GetPriority() const override { return priority; }
    void InstallApplication(Context&) override { Note("app"); }
    void InstallMainModeComponents(Context&) override { Note("main"); }
    void InstallDemoModeComponents(Context&) override { Note("demo"); }
    void Prepare(Context&) override { Note("logic"); }
    // Notes the step before failing, so a step that throws is listed as well.
    void Note(const char* step) {
        notes.push_back(name + " " + step);
        if (fails) throw std::runtime_error("oh no");
    }
    std::vector<std::string>& notes;
    std::string name;
    Priority priority;
    bool fails;
};

// The app step goes from high to low priority, the two later ones from low to high. Low throws in
// each of its three steps, which makes three log entries, and High still gets all of its own.
TEST(StartTest, AddonsComeInTheirOrderAndNoneStopsTheOthers) {
    std::vector<std::string> notes;
    Playthrough play;
    play.Add(std::make_shared<NotingAddon>(notes, "Low", Priority::Low, true));
    play.Add(std::make_shared<NotingAddon>(notes, "High", Priority::High, false));
    // The first object names a parent that does not exist. It is logged and passed over, and the
    // second must be placed all the same.
    play.Install("content/Installers/High.json", R"({"objects": [{"Path": "Nowhere", "GameObject": "Badge"},
                                                                 {"Path": "_GUIRoot/PopUps", "GameObject": "Badge"}]})");
    play.Enter();
    EXPECT_THAT(notes, ElementsAre("High app", "Low app", "Low main", "High main", "Low logic", "High logic"));
    EXPECT_EQ(play.Logged("Error installing Low addon. Exception details:\r\noh no"), 3);
    EXPECT_EQ(play.Logged("cannot be placed below Nowhere"), 1);
    EXPECT_TRUE(World::Find("_GUIRoot/PopUps")->Child("Badge [Module-installed]"));
    EXPECT_THAT(static_cast<ResourcesScenarioProvider&>(play.Gym().Get<ICutScenesProvider>()).TutorialFolders(),
                ElementsAre("Scenarios/Tutorials/General", "Tutorials.WheelOfFortune", "Tutorials.Career",
                            "Tutorials.Trainer"));
}

TEST(StartTest, LogicThatNobodyStartsIsAnError) {
    struct Forgotten : LogicComponent {};
    Playthrough play;
    // Asked for once but never started, which has to yield exactly one error, with the name of the
    // type in it.
    play.InGym([](Context& gym) {
        gym.Bind<Forgotten>();
        gym.Get<Forgotten>();
    });
    play.Enter();
    EXPECT_THAT(play.errors, ElementsAre(AllOf(HasSubstr("Nobody has started"), HasSubstr("Forgotten"))));
}

}

}
