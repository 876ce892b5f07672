#include "NoDevice.h"
#include "engine/Engine.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/people/Humanoid.h"
#include "game/gym/world/GamePictures.h"

#include <benchmark/benchmark.h>

#include <set>

namespace Quillfen::Liftora {
namespace {

struct FullGym {
    NoDevice none;
    Engine engine{{.time = std::make_shared<SteppedTime>()}};
    GamePictures pictures{1920, 1080};

    FullGym() { pictures.Show("LargeGym"); }
    void RunFrame() {
        engine.RunFrame();
        pictures.GetRenderer().Draw({0, 1920, 1080});
    }
};

/*  Budget: 2 ms and 300 draw calls a frame, with shadows and with everybody moving.  */
void PictureOfAFullGym(benchmark::State& state) {
    FullGym gym;
    gym.RunFrame();
    const uint64_t before = graphicsCount.calls;
    for (auto _ : state) gym.RunFrame();
    state.counters["people"] = double(Humanoid::Shown().size());
    state.counters["things"] = double(ModelInstance::Shown().size());
    state.counters["draws"] = gym.pictures.GetRenderer().world.LastCost().draws;
    state.counters["calls"] = double(graphicsCount.calls - before) / double(state.iterations());
}
BENCHMARK(PictureOfAFullGym)->Unit(benchmark::kMicrosecond);

/*  Budget: 150 ms, files and both builds of every mesh included.  */
void ModelsOfTheEstate(benchmark::State& state) {
    const FullGym gym;
    std::set<std::string> names;
    for (const ModelInstance* thing : ModelInstance::Shown()) names.insert(thing->recipe());
    for (auto _ : state) {
        ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
        models.AddFolder("look/world/recipes");
        for (const std::string& name : names) benchmark::DoNotOptimize(models.Get(name));
    }
    state.counters["models"] = double(names.size());
}
BENCHMARK(ModelsOfTheEstate)->Unit(benchmark::kMillisecond);

}
}
