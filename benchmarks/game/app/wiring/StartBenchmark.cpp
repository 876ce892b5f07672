#include "engine/LogLines.h"
#include "engine/container/Context.h"
#include "engine/files/Folders.h"
#include "engine/files/Resources.h"
#include "engine/files/TestFolder.h"
#include "game/app/Application.h"
#include "game/app/wiring/AppRoot.h"
#include "game/core/state/Game.h"

#include <benchmark/benchmark.h>

namespace Quillfen::Liftora {

namespace {

/*  All that the program does for a new player until he can play, without a window. Wanted: 250 ms.  */
void StartToPlayableGym(benchmark::State& state) {
    const LogLines log;
    for (auto _ : state) {
        const TestFolder folder;
        Folders::Use(folder.Path());
        Application application({});
        application.Start();
        const Game& game = World::FindFirst<AppRoot>()->GetContext()->Get<Game>();
        while (!game.HasStarted()) application.engine.RunFrame();
    }
    Folders::Forget();
    Resources::SetFolders({});
}
BENCHMARK(StartToPlayableGym)->Unit(benchmark::kMillisecond)->UseRealTime();

}

}
