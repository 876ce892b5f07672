/*
 * Times whole frames of gym scenes, once with a NoDevice and once on a software driver, and the
 * building of the models that such a scene shows. In both frame benchmarks the engine runs its
 * frame before the renderer draws, so the picture shows the state after that frame. The counters
 * tell how much work lay behind the times.
 */
#include "NoDevice.h"
#include "engine/Engine.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/people/Humanoid.h"
#include "game/gym/world/GamePictures.h"

#include <benchmark/benchmark.h>

#include <set>

namespace Quillfen::Liftora {
namespace {

// Members are made from top to bottom and destroyed in reverse, so the engine is there for as long
// as the pictures are. With a stepped clock the engine waits for background work in each frame, so
// that work falls into the frame's time.
struct FullGym {
    NoDevice none;
    Engine engine{{.time = std::make_shared<SteppedTime>()}};
    GamePictures pictures{1920, 1080};

    FullGym() { pictures.Show("LargeGym"); }
    void RunFrame() {
        engine.RunFrame();
        pictures.GetRenderer().Draw({.width = 1920, .height = 1080, .hasSamples = true});
    }
};

/*  Budget: 2 ms and 300 draw calls a frame, with shadows and with everybody moving.  */
void PictureOfAFullGym(benchmark::State& state) {
    FullGym gym;
    gym.RunFrame();
    // Read after the first frame, so the calls of that frame are left out of the average.
    const uint64_t before = graphicsCount.calls;
    for (auto _ : state) gym.RunFrame();
    state.counters["people"] = double(Humanoid::Shown().size());
    state.counters["things"] = double(ModelInstance::Shown().size());
    // This figure comes from the last frame alone, while the calls below are an average over all
    // timed frames.
    state.counters["draws"] = gym.pictures.GetRenderer().world.LastCost().draws;
    state.counters["calls"] = double(graphicsCount.calls - before) / double(state.iterations());
}
BENCHMARK(PictureOfAFullGym)->Unit(benchmark::kMicrosecond);

/*  Budget: 100 ms of processor time over all cores for the simple picture, also under a window.  */
void PictureWithoutAGraphicsCard(benchmark::State& state, const char* scene, const char* window, bool isSimple) {
    // Made before the engine and the pictures, and therefore destroyed after them.
    const auto device = GraphicsDevice::OffScreen();
    // With a graphics card much of the drawing would not show up as processor time, so the
    // benchmark is skipped there.
    if (!device || !GraphicsDevice::IsSoftware())
        return state.SkipWithError("there is no driver that draws in software");
    Engine engine{{.time = std::make_shared<SteppedTime>()}};
    GamePictures pictures{1280, 720};
    pictures.Show(scene);
    pictures.ShowToo(window);
    DrawnPicture picture(1280, 720, isSimple);
    const auto runFrame = [&] {
        engine.RunFrame();
        pictures.GetRenderer().Draw(picture.Target());
        device->Show();
    };
    for (int frame = 0; frame < 30; ++frame) runFrame(); // icons and shaders are made in the first ones
    for (auto _ : state) runFrame();
    state.counters["triangles"] = pictures.GetRenderer().world.LastCost().triangles;
}
void OverAllCores(benchmark::internal::Benchmark* timed) {
    // Counts the processor time of all threads in the process, where the default is the main
    // thread's alone.
    timed->MeasureProcessCPUTime()->Iterations(20)->Unit(benchmark::kMillisecond);
}
// Differs from the next one only in the last argument, so the two compare the full picture with
// the simple one.
BENCHMARK_CAPTURE(PictureWithoutAGraphicsCard, Full, "LargeGym", "HUD", false)->Apply(OverAllCores);
BENCHMARK_CAPTURE(PictureWithoutAGraphicsCard, Simple, "LargeGym", "HUD", true)->Apply(OverAllCores);
BENCHMARK_CAPTURE(PictureWithoutAGraphicsCard, SimpleAndSmall, "SmallGym", "HUD", true)->Apply(OverAllCores);
BENCHMARK_CAPTURE(PictureWithoutAGraphicsCard, SimpleUnderAWindow, "LargeGym", "DailyQuests", true)
    ->Apply(OverAllCores);

/*  Budget: 150 ms, files and both builds of every mesh included.  */
void ModelsOfTheEstate(benchmark::State& state) {
    const FullGym gym;
    std::set<std::string> names;
    // A set, so a recipe that many things share is built once per iteration.
    for (const ModelInstance* thing : ModelInstance::Shown()) names.insert(thing->recipe());
    for (auto _ : state) {
        // A new library in each iteration starts with no models, and reading the palette is part
        // of the time.
        ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
        models.AddFolder("look/world/recipes");
        for (const std::string& name : names) benchmark::DoNotOptimize(models.Get(name));
    }
    state.counters["models"] = double(names.size());
}
BENCHMARK(ModelsOfTheEstate)->Unit(benchmark::kMillisecond);

}
}
