/*  The saved game as the player meets it: it lasts, and whatever is wrong with the file or the disk, he is told.  */
#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/core/saves/SaveInjector.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/Saver.h"
#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/features/quests/QuestData.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "play/Services.h"

#include <gmock/gmock.h>

#include <fstream>

namespace Quillfen::Liftora {
namespace {

// Puts save files by hand where the game looks for them, runs the game through a Playthrough,
// answers the messages it shows and then compares what lies on the disk. In the first two tests
// the level tells which copy the game has taken: 7 is the main file, 6 the backup and 1 a new
// game. Later tests make writing fail, or follow what a save holds through loading and saving
// again. The last one brings a saver and a component of its own for that.
class SavesTest : public testing::Test {
protected:
    static Bytes FileOfLevel(int level, int version = Serialization::CurrentVersion) {
        return PackSave(Playthrough::SaveOf({.level = level}, Playthrough::today, version));
    }
    // Without bytes only the folder is made and the file stays missing; with empty bytes there is
    // a file of length 0. The cases tell the two apart.
    static void PutFile(const FilePath& file, const std::optional<Bytes>& bytes) {
        std::filesystem::create_directories(file.parent_path());
        if (bytes) std::ofstream(file) << TextOf(*bytes);
    }
    // Needs a running gym, for the signal is taken from the gym's context.
    static void SaveNow(const Playthrough& play) {
        play.Gym().Get<Signals::SaveRequested>().Dispatch(SaveType::Immediate);
    }
};

TEST_F(SavesTest, ADamagedSaveIsNeverLostOrPassedOverInSilence) {
    // Three kinds of harm to the packed bytes: `cut` lacks its last 16, `flipped` differs in a
    // single bit, and `foreign` is whole but packed with a random key.
    const Bytes good = FileOfLevel(7), older = FileOfLevel(6), cut(good.begin(), good.end() - 16);
    Bytes flipped = good;
    flipped[17] ^= 1;
    const Bytes foreign = SavePacker(Cipher::RandomBytes(Cipher::keySize)).Pack(Playthrough::SaveOf({}));
    // This one and the next are packed properly and hold valid JSON, but one has a number where
    // the profile's fields belong and the other has no profile. Good packing alone must not make
    // them pass for a save.
    const Bytes unreadable =
        PackSave(Json::Parse(R"({"header": {"serializationVersion": 28}, "PlayerProfile": {"data": 1}})"));
    const Bytes nobodys = PackSave(Json::Parse(R"({"header": {"serializationVersion": 28}})"));
    // A missing file beside a good backup is no damage, so the first row expects no message. In
    // the last row the file is from a later version: the game must stop there, though the backup
    // could be read.
    const struct {
        std::optional<Bytes> file, backup;
        const char *message, *button;
        int level; /* 0: he quits */
    } cases[] = {
        {{}, older, nullptr, nullptr, 6},
        {cut, older, "Saves.BackupRestored", "idContinue", 6},
        {Bytes(), older, "Saves.BackupRestored", "idContinue", 6},
        {unreadable, older, "Saves.BackupRestored", "idContinue", 6},
        {flipped, foreign, "Saves.Lost", "Saves.NewGame", 1},
        {nobodys, {}, "Saves.Lost", "Saves.NewGame", 1},
        {cut, flipped, "Saves.Lost", "idQuitGame", 0},
        {FileOfLevel(7, Serialization::CurrentVersion + 1), older, "StartupErrorOldClient", "UpdateGameButton", 0},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        Playthrough play;
        const FilePath file = LocalSaveWorker::SaveFullPath();
        PutFile(file, each.file);
        PutFile(BackupOf(file), each.backup);
        play.Start();
        if (each.message) {
            play.WaitToRead(each.message);
            play.Wait(0.5);
            play.Picture(each.message);
            play.Tap(each.button);
        }
        if (each.level == 0) {
            play.WaitForEnd();
            // Whoever quits, or has to update first, must find both files byte for byte as they
            // were.
            EXPECT_EQ(ReadBytes(file), each.file);
            EXPECT_EQ(ReadBytes(BackupOf(file)), each.backup);
            continue;
        }
        play.WaitForGym();
        SaveNow(play);
        // Saved twice, so that the copies set aside are shown to outlast more than one later
        // write.
        SaveNow(play);
        EXPECT_EQ(play.Level(), each.level);
        EXPECT_EQ(play.DeviceSave()["PlayerProfile"]["data"]["level"].Whole(), each.level);
        // Whatever was unusable is kept under a new name. For the missing file of the first row
        // both sides are empty, so no such copy may appear.
        EXPECT_EQ(ReadBytes(file.string() + ".damaged-1"), each.file);
        // The backup is set aside only if it was unusable too, which is so where a new game began;
        // a backup that was restored leaves no damaged copy.
        EXPECT_EQ(ReadBytes(file.string() + ".bak.damaged-1"), each.level == 1 ? each.backup : std::nullopt);
    }
}

/*  A folder in its place stands for a file that the system refuses to read.  */
TEST_F(SavesTest, ASaveThatMayNotBeReadIsGivenUpOnlyByThePlayer) {
    const Bytes good = FileOfLevel(7), older = FileOfLevel(6);
    const struct {
        std::optional<Bytes> backup;
        const char* button;
        int level;
    } cases[] = {{older, "idRetry", 7}, {older, "idContinue", 6}, {{}, "idContinue", 1}};
    for (const auto& [backup, button, level] : cases) {
        SCOPED_TRACE(level);
        Playthrough play;
        const FilePath file = LocalSaveWorker::SaveFullPath();
        // The entry inside shows later whether the folder was left in place or moved away whole.
        create_directories(file / "refused");
        PutFile(BackupOf(file), backup);
        play.Start();
        play.WaitToRead("Saves.Refused");
        play.Tap("idRetry");
        play.WaitToRead("Saves.Refused");
        play.Wait(0.5);
        play.Picture("refused");
        EXPECT_TRUE(exists(file / "refused"));
        EXPECT_EQ(ReadBytes(BackupOf(file)), backup);
        if (level == 7) {
            remove_all(file);
            PutFile(file, good);
        }
        play.Tap(button);
        // Without a backup, going on needs a second consent before a new game begins.
        if (level == 1) {
            play.WaitToRead("Saves.NoOlder");
            play.Tap("Saves.NewGame");
        }
        play.WaitForGym();
        EXPECT_FALSE(play.IsMessageUp());
        SaveNow(play);
        EXPECT_EQ(play.DeviceSave()["PlayerProfile"]["data"]["level"].Whole(), level);
        // Only giving the file up moves it aside. After the successful retry nothing may have been
        // renamed.
        EXPECT_EQ(exists(FilePath(file.string() + ".damaged-1/refused")), level != 7);
    }
}

TEST_F(SavesTest, ProgressIsCountedByTodaysTable) {
    Playthrough play;
    play.PutSave(Playthrough::SaveOf({.level = 7, .experience = 999'999, .experienceFract = Decimal(0.5)}));
    play.Enter();
    SaveNow(play);
    // The stored sum is far too high for level 7 and must not come back as it was. Only an upper
    // bound is checked, so the test holds when the table changes.
    EXPECT_LT(play.DeviceSave()["PlayerProfile"]["data"]["experience"].Whole(), 999'999);
}

/*  An update may take an exercise or a machine out of the game, and a newer build may know more kinds of quests.  */
TEST_F(SavesTest, AQuestForWhatTheGameNoLongerHasCostsOnlyItself) {
    Json save = Playthrough::SaveOf({.level = 8});
    // The first two quests name things by numbers that stand for what is gone, the third is itself
    // of an unknown kind. The level and the empty list of errors then show that the rest was
    // loaded without complaint.
    save.Set("DailyQuests", Json::Parse(R"({"questsData": [{"dailyQuestType": 1, "exercise": 99999},
                                                           {"dailyQuestType": 4, "equipment": 99999},
                                                           {"dailyQuestType": 99}]})"));
    Playthrough play;
    play.PutSave(save);
    play.Enter();
    EXPECT_EQ(play.Level(), 8);
    EXPECT_TRUE(play.errors.empty()) << play.errors.front();
}

TEST_F(SavesTest, AFullDiskIsToldOnceAndCostsNothingIfRoomIsMade) {
    Playthrough play;
    play.EnterAt(3);
    const Json before = play.DeviceSave();
    // A folder cannot be opened as a file for writing, and one with something in it yields neither
    // to a plain remove nor to a rename over it.
    const FilePath obstacle = LocalSaveWorker::SaveFullPath().string() + ".tmp";
    std::filesystem::create_directories(obstacle / "full");

    // Gives the save something new, so that the last check can tell whether this change reached
    // the disk.
    play.Gym().Get<ILogicPlayerProfile>().SetAlreadyShowAds();
    SaveNow(play);
    play.WaitToRead("Saves.WriteFailed");
    play.Wait(0.5);
    play.Picture("full-disk");
    play.Tap("idContinue");
    // Even a new gym and a second failed save must not bring the message back or add another
    // error, and the last good file must stay as it was.
    play.Gym().Get<Signals::ReloadGym>().Dispatch();
    play.WaitForNextGym();
    SaveNow(play);
    play.Wait(1);
    EXPECT_FALSE(play.IsMessageUp());
    EXPECT_EQ(play.DeviceSave(), before);
    EXPECT_EQ(play.errors.size(), 1u);

    std::filesystem::remove_all(obstacle);
    // The test asks for no further save, so the game has to try again by itself within this time.
    play.Wait(6);
    play.Kill();
    play.Enter();
    EXPECT_TRUE(play.Gym().Get<ILogicPlayerProfile>().AlreadyShowAds());
}

TEST_F(SavesTest, APurchaseThatCouldNotBeSavedIsTakenBackForGood) {
    Playthrough play;
    play.Enter();
    auto& profile = play.Gym().Get<ILogicPlayerProfile>();
    // The second argument undoes the purchase. `Result` gives the outcome at once, so the disk can
    // be checked right after a purchase that succeeded.
    const auto buy = [&] {
        profile.SetWasFBConnected(true); // stands for the goods, and asks for no save by itself
        return profile.PurchaseInAppTransactionAsync({}, [&] { profile.SetWasFBConnected(false); }).Result();
    };
    const auto isOnDisk = [&] {
        return play.DeviceSave()["PlayerProfile"]["data"]["wasConnectToFacebook"] == Json(true);
    };
    const FilePath obstacle = LocalSaveWorker::SaveFullPath().string() + ".tmp";
    play.Wait(1);
    std::filesystem::create_directories(obstacle / "full");
    EXPECT_FALSE(buy());
    std::filesystem::remove_all(obstacle);
    // Leaves time for a later save to get through. If the goods had stayed in the profile, that
    // save would bring them to the disk after all.
    play.Wait(6);
    EXPECT_FALSE(isOnDisk());

    EXPECT_TRUE(buy());
    EXPECT_TRUE(isOnDisk());
}

TEST_F(SavesTest, TheDemoFriendsGymLastsAsOnesOwn) {
    Playthrough play;
    const Json demo = Json::ReadFile("content/Saves/savegame_demo.json");
    play.PutSave(demo);
    play.Enter();
    play.Restart();
    const Json saved = play.DeviceSave();
    EXPECT_EQ(play.Level(), 58);
    for (const auto& [name, component] : demo.Members()) {
        EXPECT_TRUE(saved.Has(name)) << name;
        // A component without a model passes through the game unread, so it must come back
        // unchanged. The header is left out of this.
        const bool isCarriedOver = name != "header" && !SaveInjector::FindModel(name);
        // Members such as "$id" and "$ref" may be numbered anew on saving, so components that hold
        // them cannot be compared literally.
        if (isCarriedOver && component.Write().find("\"$") == std::string::npos)
            EXPECT_EQ(saved[name], component) << name;
    }
    EXPECT_EQ(saved["Equipment"]["equipmentData"].Size(), demo["Equipment"]["equipmentData"].Size());
    EXPECT_THAT(play.errors, testing::IsEmpty());
}

struct ErrandsSaveModel {
    static constexpr std::string_view SaveComponent = "Errands";
    std::vector<Shared<DailyQuestData>> quests;
    Unread unread;
    static void Describe(RecordType& record) {
        record.Field("quests", &ErrandsSaveModel::quests);
        // Holds what the fields do not take, here the quest of an unknown type, so that saving can
        // put it back.
        record.Keep(&ErrandsSaveModel::unread);
    }
};

/*  Puts a new quest before the saved ones, so that all "$id"s change.  */
struct Errands : LogicComponent, IPersistentOf<ErrandsSaveModel> {
    void InitDefaultData() override {}
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }
    ErrandsSaveModel Serialize() override { return model; }
    bool Deserialize(ErrandsSaveModel save) override {
        model = std::move(save);
        model.quests.insert(model.quests.begin(), std::make_shared<DailyQuestData>());
        return true;
    }
    ErrandsSaveModel model;
};

struct SaverWithErrands : Saver {
    Task<> LoadFromSave(SaveData save) override {
        // Must come before the base class hands out the save, so that the component is already
        // announced when its part is due.
        started->Dispatch(errands.get());
        return Saver::LoadFromSave(std::move(save));
    }
    Inject<Signals::LogicComponentStartedSignal> started{this};
    Owned<Errands> errands = Make<Errands>();
};

TEST_F(SavesTest, ReferencesHoldBetweenComponentsThatRunAndThoseThatDoNot) {
    // Gives "Errands" a model. "Before" and "After" have none and stand for components that do not
    // run.
    SaveInjector::Register<ErrandsSaveModel>();
    Playthrough play;
    Json save = Playthrough::SaveOf({});
    save.Set("Before", Json::Parse(R"({"quest": {"$id": "7", "mark": "kept"}})"));
    save.Set("Errands", Json::Parse(R"({"quests": [{"$id": "1", "exercise": 13, "equipment": 1, "relatedId": 42},
                                                   {"$type": "Of.Another.Build, Liftora", "about": {"$ref": "7"}}]})"));
    save.Set("After", Json::Parse(R"({"running": {"$ref": "1"}, "kept": {"$ref": "7"}})"));
    play.PutSave(save);
    play.InGym([](Context& gym) { gym.Bind<ISaver>().To<SaverWithErrands>(); });
    play.Enter();
    SaveNow(play);

    const Json saved = play.DeviceSave();
    const Json &kept = saved["Before"]["quest"]["$id"], &quests = saved["Errands"]["quests"];
    // The unknown quest keeps its old index 1. The model holds the new quest and the known one, so
    // the known one moves from 0 to 2.
    ASSERT_EQ(quests.Size(), 3u);
    EXPECT_EQ(quests[1]["about"]["$ref"], kept);
    EXPECT_EQ(quests[2]["relatedId"].Whole(), 42);
    EXPECT_EQ(quests[2]["exercise"].Whole(), 13);
    // The reference was "1" and must follow its quest to whatever id it has now, although no
    // running component reads "After".
    EXPECT_EQ(saved["After"]["running"]["$ref"], quests[2]["$id"]);
    EXPECT_EQ(saved["After"]["kept"]["$ref"], kept);
    // Fewer than three different ids would mean that the new quest had been given one already in
    // use, such as the kept "7".
    EXPECT_EQ(std::set({kept.Text(), quests[0]["$id"].Text(), quests[2]["$id"].Text()}).size(), 3u);
}

}
}
