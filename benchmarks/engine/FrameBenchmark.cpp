/*
 * Times whole engine frames over a full scene. People are sent off in the first frame and in every
 * 600th after it, while the clock is stopped.
 */
#include "engine/FullScene.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

/*  Wanted: under 1 ms.  */
void RunAFullFrame(benchmark::State& state) {
    Engine engine{{.time = std::make_shared<SteppedTime>()}};
    FullScene scene;
    int frame = 0;
    for (auto _ : state) {
        state.PauseTiming();
        if (frame++ % 600 == 0) scene.SendPeople();
        state.ResumeTiming();
        engine.RunFrame();
    }
    state.SetLabel("wanted: under 1 ms");
}
BENCHMARK(RunAFullFrame)->Unit(benchmark::kMicrosecond);

}
}
