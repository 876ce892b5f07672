/*
 * Checks that saved files survive a crash or an error while they are written, and that Preferences
 * outlast damage to their own file. WriteSafely announces each WriteStep to a callback before
 * taking it, and the tests use that to end the process, to throw or to spoil the temporary file at
 * a chosen moment. What is left on disk is then read back: the file, its backup and the file
 * ending in .tmp. The tests of Preferences go through the same cases from above, with the log
 * lines counted.
 */
#include "engine/files/Files.h"
#include "engine/Play.h"
#include "engine/files/Folders.h"
#include "engine/files/Preferences.h"
#include "engine/files/TestFolder.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;

namespace {
// In the order in which they are taken. Done must be last: the first loop below expects no file
// until then.
constexpr WriteStep allSteps[] = {WriteStep::Write,   WriteStep::Flush, WriteStep::Compare,
                                  WriteStep::KeepOld, WriteStep::Swap,  WriteStep::Done};

/*  The program dies in the middle of writing, with half of the bytes on the disk if it can be.  */
void WriteAndDieBefore(WriteStep last, const FilePath& file, std::string_view text) {
    const pid_t child = fork();
    if (child == 0) {
        // The child runs this before each step, and goes on until the wanted one comes.
        WriteSafely(file, BytesOf(text), [&](WriteStep step) {
            if (step != last) return;
            std::error_code none;
            // Before Flush the text is already in the temporary file, so cutting it to half looks
            // like a write the disk did not finish. An error here is ignored.
            if (step == WriteStep::Flush) std::filesystem::resize_file(file.string() + ".tmp", text.size() / 2, none);
            // Unlike exit, this runs no destructors or exit handlers, so the child neither removes
            // the folder of the test nor reports results.
            _exit(0);
        });
        // Reached only if the step never came; the parent sees the 1 and fails.
        _exit(1);
    }
    int state = 0;
    waitpid(child, &state, 0);
    ASSERT_TRUE(WIFEXITED(state) && WEXITSTATUS(state) == 0);
}
}

TEST(Files, AWriteThatIsBrokenOffLeavesTheOldOrTheNewFileWhole) {
    const TestFolder folder;
    const FilePath file = folder / "own/savegame.dat";
    for (const WriteStep step : allSteps) {
        WriteAndDieBefore(step, file, "the very first");
        EXPECT_EQ(ReadText(file),
                  step == WriteStep::Done ? std::optional<std::string>("the very first") : std::nullopt);
    }
    for (const WriteStep step : allSteps) {
        WriteSafely(file, BytesOf("older"));
        // The second write moves "older" to the backup, so file and backup differ and each can be
        // told apart below.
        WriteSafely(file, BytesOf("old"));
        WriteAndDieBefore(step, file, "the new one");
        const bool isSwapped = step == WriteStep::Done;
        EXPECT_EQ(ReadText(file), isSwapped ? "the new one" : "old") << static_cast<int>(step);
        // Dying before KeepOld leaves the backup as it was. Dying before Swap finds "old" in both,
        // and after it the new text with "old" behind it. The comparison relies on the order of
        // the steps in the enum.
        EXPECT_EQ(ReadText(BackupOf(file)), step < WriteStep::Swap ? "older" : "old") << static_cast<int>(step);
    }
}

TEST(Files, AnErrorWhileWritingLeavesTheOldFileAndNothingElse) {
    const TestFolder folder;
    const FilePath file = folder / "savegame.dat";
    WriteSafely(file, BytesOf("old"));
    for (const WriteStep step : {WriteStep::Flush, WriteStep::Swap}) {
        const auto fail = [step](WriteStep next) {
            if (next == step) throw std::runtime_error("the disk is full");
        };
        // Whatever the callback throws must reach the caller as a FileError, with the temporary
        // file removed.
        EXPECT_THROW(WriteSafely(file, BytesOf("new"), fail), FileError);
        EXPECT_EQ(ReadText(file), "old");
        EXPECT_FALSE(std::filesystem::exists(folder / "savegame.dat.tmp"));
    }
    const auto damage = [&file](WriteStep next) {
        // As long as "new", so a look at the size alone would not notice the damage.
        if (next == WriteStep::Compare) std::ofstream(file.string() + ".tmp") << "nEw";
    };
    EXPECT_THROW(WriteSafely(file, BytesOf("new"), damage), FileError);
    // The parent is a file, so no folder can be made there.
    EXPECT_THROW(WriteSafely(file / "below a file", BytesOf("new")), FileError);
    EXPECT_EQ(ReadText(file), "old");
}

TEST(Files, TellWhatIsNotThereFromWhatCannotBeRead) {
    const TestFolder folder;
    EXPECT_FALSE(ReadBytes(folder / "none"));
    EXPECT_FALSE(ReadBytes(folder / "none/below"));
    // A folder is there but has no bytes to read: that is an error, while a missing file is an
    // empty optional.
    EXPECT_THROW(ReadBytes(folder.Path()), FileError);
    WriteSafely(folder / "empty", {});
    EXPECT_EQ(ReadBytes(folder / "empty"), Bytes());
}

TEST(Files, OnlyThePlayerCanReadThem) {
    using std::filesystem::perms;
    const TestFolder folder;
    const FilePath file = folder / "own/savegame.dat";
    WriteSafely(file, BytesOf("mine"));
    EXPECT_EQ(std::filesystem::status(file).permissions(), perms::owner_read | perms::owner_write);
    EXPECT_EQ(std::filesystem::status(file.parent_path()).permissions(), perms::owner_all);
}

TEST(Preferences, LastInTheChosenFolder) {
    const TestFolder folder;
    Folders::Use(folder.Path());
    Preferences& first = Preferences::Shared();
    first.Set("language", "de");
    first.Set("level", 7);
    first.Set("gone", 1);
    first.Remove("gone");
    // The last byte begins a UTF-8 character of two bytes whose second is missing. It comes back
    // as the replacement character, and the rest of the text is kept.
    first.Set("broken", "half a char\xC3");
    first.Write();

    // Shared follows the folder in use: elsewhere the values are absent, and back in the first
    // folder they are there again.
    Folders::Use(folder / "another");
    EXPECT_FALSE(Preferences::Shared().Has("language"));
    Folders::Use(folder.Path());
    const Preferences& again = Preferences::Shared();
    EXPECT_EQ(again.Text("language"), "de");
    EXPECT_EQ(again.Whole("level"), 7);
    EXPECT_FALSE(again.Has("gone"));
    EXPECT_EQ(again.Text("broken"), "half a char\uFFFD");
    EXPECT_EQ(again.Text("level", "no text"), "no text");
    EXPECT_EQ(again.Whole("language", -1), -1);
}

TEST(Preferences, ComeFromTheBackupWhenTheirFileIsDamagedOrGone) {
    const char* const name = "preferences.json";
    const char *good = R"({"a": 1})", *older = R"({"a": 2})";
    // The value tells the source: 1 is the file, 2 the backup and 3 the fallback passed to Whole.
    // An empty file counts as damaged, and so does "[1]", which is sound JSON but a list.
    const struct {
        std::optional<std::string> file, backup;
        int value, linesLogged;
    } cases[] = {
        {{}, {}, 3, 0},    {good, older, 1, 0},   {"", older, 2, 2}, {"{\"a\": ", older, 2, 2},
        {{}, older, 2, 1}, {"[1]", "\xFF", 3, 2}, {"[1]", {}, 3, 1},
    };
    for (const auto& [file, backup, value, linesLogged] : cases) {
        SCOPED_TRACE(value);
        const TestFolder folder;
        if (file) std::ofstream(folder / name) << *file;
        if (backup) std::ofstream(BackupOf(folder / name)) << *backup;
        const LogLines log;
        Preferences preferences(folder / name);
        EXPECT_EQ(log.lines.size(), static_cast<size_t>(linesLogged));
        EXPECT_EQ(preferences.Whole("a", 3), value);

        preferences.Set("b", 5);
        EXPECT_TRUE(preferences.Write());
        std::ofstream(folder / name) << "damaged again";
        // After one Write the backup must be good too, whatever was wrong before. Where the value
        // is 3, "a" was not stored and the fallback answers again.
        EXPECT_EQ(Preferences(folder / name).Whole("a", 3), value);
    }
}

TEST(Preferences, HaveTwoCopiesFromTheFirstWriteOn) {
    const TestFolder folder;
    Preferences preferences(folder / "preferences.json");
    preferences.Set("a", 5);
    preferences.Write();
    // An fstream opens without emptying the file, so only the first byte is overwritten.
    std::fstream(folder / "preferences.json") << "?";
    const LogLines log;
    EXPECT_EQ(Preferences(folder / "preferences.json").Whole("a"), 5);
}
