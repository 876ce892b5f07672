/*
 * Times the search for the interface elements at one point of a canvas that holds both the HUD and
 * the shop. The search reads the scene as it stands, so the windows are copied in and run for a
 * few frames first, which leaves their start and layout out of the time.
 */
#include "engine/Engine.h"
#include "engine/LogLines.h"
#include "engine/interface/Canvas.h"
#include "engine/pointer/Picking.h"
#include "engine/templates/TemplateLoader.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

void FindElementsUnderAFinger(benchmark::State& state) {
    LogLines quiet;
    Engine engine{{.time = std::make_shared<SteppedTime>()}};
    TemplateReader reader;
    reader.AddFolder("look/interface/templates");
    TemplateLoader templates(std::move(reader));
    SceneObject& screen = World::Create("Screen");
    screen.Add<Canvas>();
    for (const char* const name : {"HUD", "XShop"}) World::Copy(*templates.Get(name), &screen);
    for (int frame = 0; frame < 3; ++frame) engine.RunFrame();
    for (auto _ : state) benchmark::DoNotOptimize(Picking::Elements({640, 360}));
    state.counters["objects"] = static_cast<double>(screen.GetAllBelow<Component>().size());
}
BENCHMARK(FindElementsUnderAFinger)->Unit(benchmark::kMicrosecond);

}
}
