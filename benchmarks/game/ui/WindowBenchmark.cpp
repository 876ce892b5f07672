#include "engine/LogLines.h"
#include "engine/files/Folders.h"
#include "engine/files/Resources.h"
#include "engine/files/TestFolder.h"
#include "game/app/Application.h"
#include "game/app/wiring/AppRoot.h"
#include "game/core/state/Game.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace Quillfen::Liftora {

namespace {

/*  A request and the frames until the window is laid out and zooms in, in a running gym. "first" is the first time,
    when its template is read too. Wanted: 5 ms.  */
void OpenWindow(benchmark::State& state, WindowType type) {
    const LogLines log;
    const TestFolder folder;
    Folders::Use(folder.Path());
    {
        Application application({.time = std::make_shared<SteppedTime>()});
        application.Start();
        const Game& game = World::FindFirst<AppRoot>()->GetContext()->Get<Game>();
        while (!game.HasStarted()) application.engine.RunFrame();
        // Past the first guest and the save that he causes, which would be counted as the window's.
        for (int frame = 0; frame < 150; ++frame) application.engine.RunFrame();

        for (auto _ : state) {
            const auto begin = std::chrono::steady_clock::now();
            GUIRoot::Instance()->ShowWindow(type);
            do application.engine.RunFrame();
            while (GUIRoot::Windows().IsOpening());
            const std::chrono::duration<double> took = std::chrono::steady_clock::now() - begin;
            state.SetIterationTime(took.count());
            state.counters.try_emplace("first, ms", took.count() * 1000);
            GUIRoot::HideWindows();
            application.engine.RunFrame();
        }
    }
    Folders::Forget();
    Resources::SetFolders({});
}

#define OPEN_WINDOW(kind)                                                                                              \
    BENCHMARK_CAPTURE(OpenWindow, kind, WindowTypes::kind())                                                           \
        ->Unit(benchmark::kMillisecond)                                                                                \
        ->UseManualTime()                                                                                              \
        ->Iterations(50)
OPEN_WINDOW(PopUp);
OPEN_WINDOW(ModalDialogWt);
OPEN_WINDOW(StorageWt);
OPEN_WINDOW(XShop);

}

}
