/*
 * Measures what a full gym costs to draw and what its models cost to build. The first benchmark
 * loads a scene file once and paints it again and again with the device left out. The second
 * gathers the recipes of the estate and of the same scene, then builds them all in a new library
 * each round.
 */
#include "engine/drawing/GraphicsCalls.h"
#include "engine/drawing/SceneFile.h"
#include "engine/drawing/WorldPainter.h"

#include <benchmark/benchmark.h>

#include <set>

using namespace engine;

namespace {
/*  The graphics device is left out: what remains is ours.  */
struct NoDevice {
    NoDevice() { graphicsCount.only = true; }
    ~NoDevice() { graphicsCount.only = false; }
};

ModelLibrary NewLibrary() {
    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    models.AddFolder("look/world/recipes");
    return models;
}
}

/*  Budget: 2 ms and 300 draw calls a frame, shadows included.  */
static void PictureOfAFullGym(benchmark::State& state) {
    // Declared first and so destroyed last: library, people and painter all come and go while the
    // device is left out.
    const NoDevice none;
    ModelLibrary models = NewLibrary();
    People people("look/people", models);
    const SceneFile gym(Json::ReadFile("look/interface/scenes/large.json"), models, people,
                        Json::ReadFile("look/world/light.json"));
    WorldPainter painter;
    // One picture is painted before the count is taken, so that what happens in the first picture
    // alone weighs on neither the time nor the calls.
    painter.Draw(gym.list, gym.view, gym.light, {0, 1920, 1080});
    const uint64_t before = graphicsCount.calls;
    for (auto _ : state) painter.Draw(gym.list, gym.view, gym.light, {0, 1920, 1080});
    state.counters["people"] = double(gym.list.people.size());
    state.counters["things"] = double(gym.list.things.size());
    state.counters["draws"] = painter.LastCost().draws;
    // Calls are an average over all rounds, while the draws above are those of the last picture.
    state.counters["calls"] = double(graphicsCount.calls - before) / double(state.iterations());
}
BENCHMARK(PictureOfAFullGym)->Unit(benchmark::kMicrosecond);

/*  Budget: 150 ms, files and both builds of every mesh included.  */
static void ModelsOfTheEstate(benchmark::State& state) {
    // A set, because the same recipe may stand in many places and is to be asked for once.
    std::set<std::string> names;
    for (const Json& place : Json::ReadFile("look/world/estate.json")["places"].Elements())
        names.insert(place["recipe"].Text());
    for (const Json& item : Json::ReadFile("look/interface/scenes/large.json")["items"].Elements())
        names.insert(item["recipe"].Text());
    for (auto _ : state) {
        // A library that lived on could answer from the models it already has, so each round
        // begins with a new one, and reading its files is part of the time.
        ModelLibrary models = NewLibrary();
        for (const std::string& name : names) benchmark::DoNotOptimize(models.Get(name));
    }
    state.counters["models"] = double(names.size());
}
BENCHMARK(ModelsOfTheEstate)->Unit(benchmark::kMillisecond);
