#include "RichSavedGame.h"

#include <benchmark/benchmark.h>

#include <malloc.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace Quillfen::Liftora {

namespace {

/*  The program itself, from its start until the gym can be played, and its end.  */
void StartOfTheProgram(benchmark::State& state) {
    const TestFolder folder;
    Folders::Use(folder.Path());
    WriteSafely(LocalSaveWorker::SaveFullPath(), PackSave(RichSavedGame::Save()));
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "liftora";
    const std::string place = folder.Path();
    rusage used{};
    malloc_trim(0); /* what this process holds when it forks counts as the program's memory */
    for (auto _ : state) {
        const pid_t child = fork();
        if (child == 0) {
            if (!std::freopen("/dev/null", "w", stdout)) _exit(1);
            execl(program.c_str(), "liftora", "--headless", "--for", "0", "--folder", place.c_str(), nullptr);
            _exit(1);
        }
        int result = 0;
        if (wait4(child, &result, 0, &used) != child || result != 0) return state.SkipWithError("it has not started");
    }
    Folders::Forget();
    state.counters["memory in MB"] = static_cast<double>(used.ru_maxrss) / 1024;
    state.SetLabel("wanted: 150 ms and 55 MB");
}
BENCHMARK(StartOfTheProgram)->Unit(benchmark::kMillisecond)->UseRealTime();

}

}
