/*
 * Times one analytics event from the call into the journal, in an application that has finished
 * loading and uses a test folder. The application lives in an inner block, so it is gone before
 * the folder is forgotten.
 */
#include "engine/LogLines.h"
#include "engine/files/Folders.h"
#include "engine/files/TestFolder.h"
#include "game/app/Application.h"
#include "game/app/wiring/AppRoot.h"
#include "platform/analytics/Journal.h"

#include <benchmark/benchmark.h>

namespace Quillfen::Liftora {

namespace {

/*  What an event with three parameters costs the main thread, through all adapters into the journal. Wanted: 5 µs.  */
void ReportEvent(benchmark::State& state) {
    const LogLines log;
    const TestFolder folder;
    Folders::Use(folder.Path());
    {
        Application application({});
        application.Start();
        while (application.IsLoading()) application.engine.RunFrame();
        Context& app = *World::FindFirst<AppRoot>()->GetContext();
        IAnalytics& analytics = app.Get<IAnalytics>();
        Journal& journal = app.Get<Journal>();

        for (int count = 0; auto _ : state) {
            analytics.GameEvent("Visitor Quest Claimed", {{"Level", 12}, {"Current Coins", 4'500}, {"From", "Panel"}});
            // The cost of flushing is spread over the events: 20,000 iterations flush 200 times.
            if (++count % 100 == 0) journal.Flush();
        }
    }
    Folders::Forget();
    Resources::SetFolders({});
}
BENCHMARK(ReportEvent)->Unit(benchmark::kMicrosecond)->Iterations(20'000);

}

}
