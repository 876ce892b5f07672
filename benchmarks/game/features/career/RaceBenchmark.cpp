/*
 * Times frames of a crowded gym with and without a race, and the loading of a race. GymWithTalent
 * puts a careerist into the gym, and EnterRace only dispatches the signal that starts the race.
 * Frames must then run until Heat returns something, because the race comes into being during
 * those frames.
 */
#include "NoDevice.h"
#include "RichSavedGame.h"
#include "engine/drawing/Renderer.h"
#include "game/features/career/CareerCenter.h"
#include "game/features/career/Careerist.h"
#include "game/features/career/personas/PersonaSpawner.h"
#include "game/features/career/race/Race.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace Quillfen::Liftora {

namespace {

/*  The full gym with a talent who runs his races alone. All work is counted but the graphics driver's.  */
class GymWithTalent {
public:
    GymWithTalent() {
        game_.Crowd(44);
        talent_ =
            &game_.Gym().Get<PersonaSpawner>().SpawnPersonaOfType<Careerist>(ZoneSpawnOptions(ZoneSpawnOptions::lobby));
        // Sixty frames run here, so the first ones after the crowd and the talent arrive are in no
        // timing.
        for (int frame = 0; frame < 60; ++frame) RunFrame();
    }

    void RunFrame() {
        game_.RunFrame();
        renderer_.Draw({0, 1920, 1080});
    }

    void EnterRace(std::string_view event) {
        using enum ExerciseType;
        const auto chosen = game_.Gym().Get<ICareerEventProvider>().FindEvent(event);
        game_.Gym().Get<Signals::StartMiniGame>().Dispatch(
            {.careerist = talent_,
             .event = chosen,
             .scene = chosen->config.miniGame,
             .level = chosen->config.miniGameLevel,
             .autoPlay = true,
             .suitabilities = {{Cardio, 0.5f}, {Torso, 0.5f}, {Arms, 0.5f}, {Legs, 0.5f}}});
    }

    // Null while there is no race and also while the race has no heat yet, so callers run frames
    // until it is set.
    const RaceHeat* Heat() const {
        const Race* const race = World::FindFirst<Race>();
        return race ? race->Heat() : nullptr;
    }

private:
    // Members are made in this order. The renderer is built from parts of game_, so game_ must
    // stay above it.
    NoDevice none_;
    RichSavedGame game_;
    Renderer renderer_{game_.App().look, game_.App().models, game_.App().GetPeople(), game_.App().style};
    Handle<Careerist> talent_;
};

void FrameOfARace(benchmark::State& state, const char* event) {
    GymWithTalent gym;
    // An empty name leaves the gym without a race, as the measure for the others. Otherwise
    // untimed frames run until the talent has done 5 metres, which keeps loading and the count out
    // of the time.
    if (*event) {
        gym.EnterRace(event);
        while (!gym.Heat() || gym.Heat()->Talent().metres < 5) gym.RunFrame();
    }
    for (auto _ : state) gym.RunFrame();
    state.SetLabel("wanted: no more than the gym's");
}
void OnTheWay(benchmark::internal::Benchmark* timed) { timed->Iterations(1500)->Unit(benchmark::kMicrosecond); }
BENCHMARK_CAPTURE(FrameOfARace, NotEntered, "")->Apply(OnTheWay);
BENCHMARK_CAPTURE(FrameOfARace, InThePark, "ParkRun")->Apply(OnTheWay);
BENCHMARK_CAPTURE(FrameOfARace, InTheStadium, "WorldFinal")->Apply(OnTheWay);

/*  The work of all frames from the tap to the count, those of the loading screen included.  */
void LoadingOfARace(benchmark::State& state) {
    for (auto _ : state) {
        // Each iteration needs a gym without a race. It is made before the clock is read, and
        // manual timing leaves it out.
        GymWithTalent gym;
        const auto begin = std::chrono::steady_clock::now();
        gym.EnterRace("WorldFinal");
        while (!gym.Heat()) gym.RunFrame();
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
    }
    state.SetLabel("wanted: 300 ms");
}
BENCHMARK(LoadingOfARace)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

}

}
