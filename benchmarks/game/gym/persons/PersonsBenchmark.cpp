#include "RichSavedGame.h"
#include "game/features/visitors/IClubVisitors.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Person.h"

#include <benchmark/benchmark.h>

namespace Quillfen::Liftora {

namespace {

/*  Guests come in one by one until there are so many people, and have the time to spread.  */
void Crowd(RichSavedGame& game, size_t count) {
    const IPersonManager& persons = game.Gym().Get<IPersonManager>();
    while (persons.Persons().Size() < count) {
        game.Gym().Get<IClubVisitors>().CreateClubVisitor(EntranceMode::ImmediateEntranceFast).Detach();
        for (int frame = 0; frame < 10; ++frame) game.RunFrame();
    }
    for (int frame = 0; frame < 60 * 60; ++frame) game.RunFrame();
}

/*  Everything but drawing: logic, walking, animators, icons and the HUD.  */
void FrameOfTheFullGym(benchmark::State& state) {
    RichSavedGame game;
    Crowd(game, static_cast<size_t>(state.range(0)));
    for (auto _ : state) game.RunFrame();
    state.SetLabel("wanted: 500 us with drawing; ten times the people at most twelve times the cost");
}
BENCHMARK(FrameOfTheFullGym)->ArgName("people")->Arg(44)->Arg(440)->Iterations(3000)->Unit(benchmark::kMicrosecond);

void TasksOfTheFullGym(benchmark::State& state) {
    RichSavedGame game;
    Crowd(game, static_cast<size_t>(state.range(0)));
    const IPersonManager& persons = game.Gym().Get<IPersonManager>();
    for (auto _ : state)
        for (const auto& [id, person] : persons.Persons()) person->UpdateTask(0);
    state.SetLabel("wanted: 200 us for all logic");
}
BENCHMARK(TasksOfTheFullGym)->ArgName("people")->Arg(44)->Arg(440)->Iterations(3000)->Unit(benchmark::kMicrosecond);

/*  Catching up is what a start after so many days costs more than one after none.  */
void StartAfterTimeAway(benchmark::State& state) {
    const Json save = RichSavedGame::Save();
    for (auto _ : state) RichSavedGame(save, TimeSpan::FromDays(static_cast<double>(state.range(0))));
    state.SetLabel("wanted: 150 ms; a day 20 ms more, a year 100 ms");
}
BENCHMARK(StartAfterTimeAway)->ArgName("days")->Arg(0)->Arg(1)->Arg(365)->Unit(benchmark::kMillisecond);

}

}
