/*
 * Measures how templates become objects: a large file of machines from its text, the game's
 * windows through a new loader, and copies of a window already loaded. Together they show apart
 * what the first opening of a window costs and what each further copy costs.
 */
#include "engine/Engine.h"
#include "engine/LogLines.h"
#include "engine/templates/TemplateLoader.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

TemplateReader GameTemplates() {
    TemplateReader reader;
    reader.AddFolder("look/interface/templates");
    return reader;
}

/*  2,000 objects with 5,000 components from their file's text.  */
void LoadObjects(benchmark::State& state) {
    LogLines quiet;
    Engine engine;
    std::string machines;
    // Each machine brings a seat, which makes 2,000 objects of 1,000 entries. Each entry ends with
    // a comma, so the object named Last closes the list properly.
    for (int at = 0; at < 1000; ++at)
        machines += R"({"name": "Machine", "at": [1, 0, 2], "turn": 90, "recipe": "treadmill", "body": "recipe",
                        "obstacle": [1, 2], "children": [{"name": "Seat", "at": [0, 1, 0], "recipe": "seat",
                        "alias": "seat"}]},)";
    const std::string file = R"({"world": true, "children": [)" + machines + R"({"name": "Last"}]})";
    for (auto _ : state) {
        // Reader and loader are new in each round, so the text is parsed again and no finished
        // template is at hand.
        TemplateReader reader;
        reader.Add("Machines.json", file);
        TemplateLoader templates(std::move(reader));
        benchmark::DoNotOptimize(templates.Get("Machines"));
    }
}
BENCHMARK(LoadObjects)->Unit(benchmark::kMillisecond);

void LoadWindow(benchmark::State& state, const char* name) {
    LogLines quiet;
    Engine engine;
    const TemplateReader reader = GameTemplates();
    for (auto _ : state) {
        // The reader is filled before the clock runs, but the loader is new each time, so the
        // window has to be built anew.
        TemplateLoader templates(reader);
        benchmark::DoNotOptimize(templates.Get(name));
    }
}
BENCHMARK_CAPTURE(LoadWindow, shop, "XShop")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(LoadWindow, HUD, "HUD")->Unit(benchmark::kMillisecond);

void CopyWindow(benchmark::State& state, const char* name) {
    LogLines quiet;
    Engine engine;
    TemplateLoader templates(GameTemplates());
    const SceneObject& window = *templates.Get(name);
    for (auto _ : state) {
        SceneObject& copy = World::Copy(window);
        // The copy is destroyed and a frame is run off the clock, so copies do not pile up in the
        // world from round to round.
        state.PauseTiming();
        copy.Destroy();
        engine.RunFrame();
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(CopyWindow, shop, "XShop")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(CopyWindow, HUD, "HUD")->Unit(benchmark::kMicrosecond);

}
}
