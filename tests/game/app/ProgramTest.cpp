/*
 * Runs the real program in temporary folders and checks its exit status and what it says. The
 * folders are prepared so that starting, saving or loading fails in a known way. A status of 2
 * stands for options that cannot be used, 1 for a run that could not go on, and 0 for one that
 * could.
 */
#include "engine/files/FolderLock.h"
#include "engine/files/TestFolder.h"
#include "play/RunProgram.h"

namespace Quillfen::Liftora {
namespace {

TEST(ProgramTest, ItSaysWhatIsWrongAndWhatToDo) {
    const TestFolder folder;
    // Holding this lock plays a second copy of the game that has the folder open.
    const FolderLock otherCopy(folder / "open");
    // A directory that is not empty stands where the temporary save file would go, so writing the
    // save must fail.
    std::filesystem::create_directories(folder / "full/savegame.dat.tmp/obstacle");
    WriteSafely(folder / "damaged/savegame.dat", Bytes(48));
    WriteSafely(folder / "own/ServiceSettings.json", BytesOf("{"));
    const struct {
        const char* options;
        int status;
        const char* says;
    } cases[] = {
        {"--for 0", 0, "no display, so the game runs headless"},
        {"--for 0 --folder open", 1, "already open"},
        {"--headless --folder /dev/null/saves", 1, "nothing can be written in /dev/null/saves"},
        {"--for 0 --folder full", 1, "a save could not be written"},
        {"--for 0 --folder damaged", 1, "waits for an answer"},
        {"--lang xx", 2, "one of en, de, es, ru, ar"},
        {"--settings nowhere", 2, "--settings takes a folder"},
        {"--for 0 --settings own", 0, "settings from path Settings/ServiceSettings"},
        {"--window ConfirmWnd --size 64x64 --picture /dev/null/x.png", 1, "/dev/null/x.png cannot be written"},
    };
    for (const auto& [options, status, says] : cases) {
        const Ending ending = RunProgram(folder.Path(), options);
        EXPECT_EQ(ending.status, status) << options;
        EXPECT_THAT(ending.said, testing::HasSubstr(says));
    }

    // The runs above without a folder of their own have left a save here, which the damaged one
    // now replaces; the game must start from the backup.
    WriteSafely(folder / "saves/savegame.dat", Bytes(48)); // the good one becomes the backup
    const Ending restored = RunProgram(folder.Path(), "--for 0 --log");
    EXPECT_EQ(restored.status, 0) << "a notice does not hold the start up";
    EXPECT_THAT(restored.said, testing::HasSubstr("All startup flow completed"));
}

TEST(ProgramTest, AHealthyFirstStartIsSilentAndKeepsItsLog) {
    const TestFolder folder;
    EXPECT_EQ(RunProgram(folder.Path(), "--headless --for 0").said, "");
    // A missing log counts as empty text, so the check fails with a message instead of reading
    // nothing.
    EXPECT_THAT(ReadText(folder / "saves/log.txt").value_or(""), testing::HasSubstr("All startup flow completed"));
}

}
}
