/*  A process is killed while it saves; the next start must find the old game or the new one.  */
#include "engine/Play.h"
#include "engine/files/Folders.h"
#include "engine/files/TestFolder.h"
#include "engine/time/Background.h"
#include "game/core/saves/SaveFiles.h"
#include "game/core/saves/SavePipeline.h"
#include "game/core/saves/format/SaveConverter.h"
#include "game/core/saves/format/SaveParser.h"
#include "game/core/saves/storage/LocalSaveWorker.h"
#include "play/Playthrough.h"

#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <random>

namespace Quillfen::Liftora {
namespace {

// Saves in a child process that is killed on the way, then reads the folder in the parent as a new
// start of the game would. SaveNumber hides a number in a save as its level, and NumberFound gets
// it back through the pipeline, or 0 when there is no save. One test kills at the steps of
// WriteSafely, the other at random moments. The constructor sends both processes to the same test
// folder.
class SaveKillTest : public PlayTest {
protected:
    SaveKillTest() {
        Folders::Use(folder.Path());
        context.Bind<ISavePacker>().To(Make<SavePacker>(ShippedSaveKey()));
        context.Bind<ISaveConverter>().To<SaveConverter>();
        context.Bind<ISaveParser>().To<SaveParser>();
        context.Bind<SavePipeline>();
        SaveNumber(0); // sets the cipher library up once, not in every process
    }
    ~SaveKillTest() override { Folders::Forget(); }

    /*  The level tells the saves apart.  */
    static Bytes SaveNumber(int number) { return PackSave(Playthrough::SaveOf({.level = number})); }

    int NumberFound() {
        const Owned<LocalSaveWorker> device = Make<LocalSaveWorker>();
        const SaveParsingResult read = context.Get<SavePipeline>().GetSaveModelAsync(device.get(), {}).Result();
        // Falling back on the backup counts as a failure even with the right number: the main file
        // itself must be whole after each kill.
        EXPECT_FALSE(read.hasErrors || read.isBackup);
        return read.saveModel ? read.saveModel->Meta().value().level : 0;
    }

    /*  Runs `saving` in another process, which `meanwhile` or the process itself must kill.  */
    static void InDoomedProcess(const std::function<void()>& saving, const std::function<void(pid_t)>& meanwhile) {
        const pid_t process = fork();
        ASSERT_GE(process, 0);
        if (process == 0) {
            Guard("saving", saving);
            // Reached only if nothing killed the process. _exit keeps the child from running the
            // rest of the tests or its exit handlers, and the exit code fails the check for a
            // signal below.
            _exit(1);
        }
        meanwhile(process);
        int status = 0;
        waitpid(process, &status, 0);
        ASSERT_TRUE(WIFSIGNALED(status));
    }

    const TestFolder folder;
    Context context;
};

TEST_F(SaveKillTest, AtEveryStepOfAWrite) {
    int stored = 0;
    for (int round = 0; round < 3; ++round) // without a file, without a backup, and with both
        for (const WriteStep fatal : {WriteStep::Write, WriteStep::Flush, WriteStep::Compare, WriteStep::KeepOld,
                                      WriteStep::Swap, WriteStep::Done}) {
            const auto dieThere = [fatal](WriteStep step) {
                if (step == fatal) raise(SIGKILL);
            };
            InDoomedProcess([&] { WriteSafely(LocalSaveWorker::SaveFullPath(), SaveNumber(stored + 1), dieThere); },
                            [](pid_t) {});
            // A step is announced before it is done: a process killed at Swap still leaves the old
            // save. Only Done comes after the change, so `stored` rises once a round, up to 3.
            if (fatal == WriteStep::Done) ++stored;
            EXPECT_EQ(NumberFound(), stored) << NameOf(fatal);
        }
}

TEST_F(SaveKillTest, AtRandomWhileItSavesWithoutPause) {
    // A child works on a copy of the parent's memory. The counter lies in a shared mapping, so the
    // parent sees it rise and it outlasts the child.
    void* const shared = mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto& confirmed = *new (shared) std::atomic<int>(0);
    std::minstd_rand random(std::random_device{}());
    const int kills = std::getenv("LONG_TESTS") ? 10'000 : 200;
    for (int count = 0; count < kills; ++count) {
        const int before = confirmed;
        InDoomedProcess(
            [&] {
                LocalSaveWorker device;
                for (;; ++confirmed) {
                    const Task<bool> written = device.Write({}, SaveNumber(confirmed + 1));
                    BackgroundWorker::FinishAll();
                    // Leaving the loop ends the child with an exit code instead of a signal, so a
                    // failed write fails the test.
                    if (!written.Result()) break;
                }
            },
            [&](pid_t process) {
                // The wait has a limit, so a child that saves nothing cannot hold up the test for
                // good.
                for (int waits = 0; confirmed == before && waits < 10'000; ++waits)
                    usleep(100); // until it is under way
                usleep(static_cast<useconds_t>(random() % 3000));
                kill(process, SIGKILL);
            });
        // The counter rises after the write. A child killed between the two, with 42 in the file
        // and 41 confirmed, leaves a difference of 1, and the next child writes 42 again.
        ASSERT_THAT(NumberFound() - confirmed, testing::AnyOf(0, 1)) << "after " << count << " kills";
    }
    munmap(shared, sizeof(int));
}

}
}
