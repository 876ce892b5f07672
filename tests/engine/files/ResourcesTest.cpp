/*
 * Checks how Resources finds, shares, unloads and delivers assets from several folders, and how
 * settings fall back to their defaults. The fixture writes a small tree of files, names its
 * folders to Resources and adds a kind made from .json files. Resources is shared by the whole
 * program, so the fixture clears the folders again at the end. Loads in the background finish in
 * Deliver, which the test calls by hand in place of the frame. Counts of log lines tell what is a
 * fault from what is merely absent.
 */
#include "engine/files/Resources.h"
#include "engine/Play.h"
#include "engine/files/Settings.h"
#include "engine/files/TestFolder.h"
#include "engine/records/RecordType.h"

#include <fstream>

using namespace engine;
using testing::ElementsAre;

namespace {
struct Picture {
    std::string name;
};

struct NetworkSettings {
    float rate = 5;
    static void Describe(RecordType& record) { record.Field("rate", &NetworkSettings::rate); }
};

/*  Two folders of resources, and a kind that can be made from them.  */
class ResourcesTest : public testing::Test {
protected:
    ResourcesTest() {
        Put("content/Tables/b.csv", "id");
        Put("content/Tables/sub/a.json", "{\"a\": 1}");
        Put("content/Tables/B.txt", "text");
        Put("content/Tables/notes.md", "for people");
        // The same name as in content, which is listed first and must win.
        Put("look/Tables/b.csv", "hidden");
        Put("look/tokens.json", "[]");
        Put("look/broken.json", "[");
        Put("look/circle.json", "[]");
        // Lies beside both folders, as a target for paths that try to climb out.
        Put("secret.json", "[]");
        Resources::SetFolders({folder / "content", folder / "look"});
        Resources::AddKind<Picture>({".json"}, [](const ResourceFile& file) {
            // Asks for itself while it is being made. The inner Load must return instead of going
            // round for ever, and the outer one still gives a picture.
            if (file.Name() == "circle") Resources::Load<Picture>("circle");
            return std::make_shared<Picture>(Picture{std::string(file.Name())});
        });
    }
    ~ResourcesTest() override { Resources::SetFolders({}); }
    void Put(std::string_view path, std::string_view text) {
        std::filesystem::create_directories((folder / path).parent_path());
        std::ofstream(folder / path) << text;
    }

    const TestFolder folder;
    const LogLines log;
};
}

TEST_F(ResourcesTest, AreFoundByPathAndKind) {
    EXPECT_EQ(*Resources::Load<std::string>("Tables/b"), "id");
    EXPECT_TRUE(Resources::Load<Json>("tokens")->IsList());
    // None of these is a fault: the name belongs to another kind, is only a folder, differs in
    // case or carries its ending. So nothing is logged.
    for (const std::string_view missing : {"Tables/b", "Tables/", "Tables", "", "tables/B", "tokens.json"})
        EXPECT_FALSE(Resources::Load<Json>(missing)) << missing;
    EXPECT_FALSE(Resources::Has<std::string>("Tables/notes"));
    EXPECT_EQ(log.lines.size(), 0u);
    // These climb out, start at the root or are not written plainly. Each is refused with one
    // line.
    for (const std::string_view hostile :
         {"../secret", "Tables/../../secret", "/etc/hosts", "Tables\\b", "./tokens", "a//b"})
        EXPECT_FALSE(Resources::Load<Json>(hostile)) << hostile;
    // The length of 8 carries the name past the zero character; cut there, it would be the good
    // name "tokens". With the six above this makes 7 lines.
    EXPECT_FALSE(Resources::Load<Json>(std::string_view("tokens\0x", 8)));
    EXPECT_EQ(log.lines.size(), 7u);
}

TEST_F(ResourcesTest, AreTheSameForAllWhoHoldThem) {
    const auto tokens = Resources::Load<Json>("tokens");
    EXPECT_EQ(Resources::Load<Json>("tokens"), tokens);
    const std::weak_ptr<Picture> unused = Resources::Load<Picture>("tokens");
    const auto used = Resources::Load<Picture>("Tables/sub/a");
    // Without a user the picture stays loaded until UnloadUnused.
    EXPECT_FALSE(unused.expired());
    Resources::UnloadUnused();
    EXPECT_TRUE(unused.expired());
    EXPECT_EQ(Resources::Load<Picture>("Tables/sub/a"), used);
    // The same path loaded as Json and as Picture gives two assets, each held or dropped by
    // itself.
    EXPECT_EQ(Resources::Load<Json>("tokens"), tokens);
}

TEST_F(ResourcesTest, DamagedOnesAreOneLineInTheLog) {
    for (int again = 0; again < 2; ++again) EXPECT_FALSE(Resources::Load<Json>("broken"));
    // The failure is remembered, so the second Load is silent.
    EXPECT_EQ(log.lines.size(), 1u);
    EXPECT_TRUE(Resources::Load<Picture>("circle"));
    EXPECT_EQ(log.lines.size(), 2u);
}

TEST_F(ResourcesTest, AWholeFolderComesSortedByName) {
    std::vector<std::string> all;
    for (const auto& [name, text] : Resources::LoadAll<std::string>("Tables/")) all.push_back(name + "=" + *text);
    // Names come without folder and ending, and capitals sort before small letters. The file
    // notes.md is of no fitting kind, and of the two b.csv only the first counts.
    EXPECT_THAT(all, ElementsAre("B=text", "a={\"a\": 1}", "b=id"));
    EXPECT_TRUE(Resources::LoadAll<std::string>("..").empty());
}

TEST_F(ResourcesTest, BackgroundLoadsAnswerEachWaiterOnceInALaterFrame) {
    struct Window : Object {};
    const auto open = Make<Window>();
    auto closed = Make<Window>();
    std::vector<std::string> calls;
    const auto note = [&calls](const char* who) {
        return [&calls, who](const Shared<Picture>& picture) {
            calls.push_back(who + (picture ? picture->name : " none"));
        };
    };
    Resources::LoadInBackground<Picture>("tokens", note("a "));
    Resources::LoadInBackground<Picture>(open.get(), "tokens", note("b "));
    // With its owner gone before Deliver, this waiter must not be called.
    Resources::LoadInBackground<Picture>(closed.get(), "tokens", note("closed "));
    // A missing asset still answers, with null. Loading again and throwing from within a delivery
    // must neither disturb the other waiters nor be lost: "d" comes in a later Deliver.
    Resources::LoadInBackground<Picture>("none", [&](const Shared<Picture>& picture) {
        note("c")(picture);
        Resources::LoadInBackground<Picture>("tokens", note("d "));
        throw std::runtime_error("a fault of one waiter");
    });
    auto released = Resources::LoadInBackground<Picture>("tokens", note("released "));
    const auto held = Resources::LoadInBackground<Picture>("tokens");
    // Releasing the handle calls off its waiter.
    released.Release();
    closed.reset();
    EXPECT_FALSE(held.IsDone());
    EXPECT_TRUE(calls.empty());

    Resources::Deliver();
    EXPECT_THAT(calls, ElementsAre("a tokens", "b tokens", "c none"));
    EXPECT_TRUE(held.IsDone());
    EXPECT_EQ(held.Asset(), Resources::Load<Picture>("tokens"));
    Resources::Deliver(0);
    Resources::Deliver();
    EXPECT_EQ(calls.back(), "d tokens");
    // a, b, c and d, each once; "closed" and "released" stayed silent.
    EXPECT_EQ(calls.size(), 4u);
}

TEST_F(ResourcesTest, SettingsHoldTheirDefaultsWithoutAGoodFile) {
    const struct {
        const char* file;
        int rate;
        size_t lines;
    } cases[] = {{nullptr, 5, 1}, {R"({"rate": 7})", 7, 0}, {R"({"rate": "fast"})", 5, 1}};
    // The cases share one folder, so the one without a file has to come first.
    for (const auto& [file, rate, lines] : cases) {
        if (file) Put("content/Settings/NetworkSettings.json", file);
        // Setting the folders anew makes Resources look again, or the outcome of the last case
        // would stay.
        Resources::SetFolders({folder / "content"});
        const LogLines said;
        EXPECT_EQ(SettingsOf<NetworkSettings>().rate, rate);
        EXPECT_EQ(FindSettings<NetworkSettings>() != nullptr, lines == 0);
        // Both calls together log at most one line.
        EXPECT_EQ(said.lines.size(), lines);
    }
}

TEST_F(ResourcesTest, TheFoldersAreFoundTogetherOrNotAtAll) {
    EXPECT_THAT(Resources::FindFolders({"content", "look"}, folder.Path()),
                ElementsAre(folder / "content", folder / "look"));
    // One missing folder empties the whole answer.
    EXPECT_TRUE(Resources::FindFolders({"content", "nowhere"}, folder.Path()).empty());
    EXPECT_EQ(Resources::FindFolders({"content", "look"}).size(), 2u); // those of the game, above the program
}
