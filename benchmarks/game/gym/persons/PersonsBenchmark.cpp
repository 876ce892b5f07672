/*
 * Times frames of a crowded gym, the persons' tasks alone, the slowest frame after a sudden
 * change, and a start of the game after time away. SlowestFrames alternates two changes, a guest
 * let in and a piece of equipment put down, and reports the worst frame of each as a counter,
 * because an average would hide it.
 */
#include "RichSavedGame.h"
#include "game/features/visitors/IClubVisitors.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/persons/Person.h"
#include "game/ui/overhead/EquipmentPlacementIcon.h"

#include <benchmark/benchmark.h>

#include <ctime>

namespace Quillfen::Liftora {

namespace {

/*  Everything but drawing: logic, walking, animators, icons and the HUD.  */
void FrameOfTheFullGym(benchmark::State& state) {
    RichSavedGame game;
    game.Crowd(static_cast<size_t>(state.range(0)));
    for (auto _ : state) game.RunFrame();
    state.SetLabel("wanted: 500 us with drawing; ten times the people at most twelve times the cost");
}
// The second crowd is ten times the first, so the two results show how the cost grows with the
// number of people.
BENCHMARK(FrameOfTheFullGym)->ArgName("people")->Arg(44)->Arg(440)->Iterations(3000)->Unit(benchmark::kMicrosecond);

void TasksOfTheFullGym(benchmark::State& state) {
    RichSavedGame game;
    game.Crowd(static_cast<size_t>(state.range(0)));
    const IPersonManager& persons = game.Gym().Get<IPersonManager>();
    for (auto _ : state)
        for (const auto& [id, person] : persons.Persons()) person->UpdateTask(0);
    state.SetLabel("wanted: 200 us for all logic");
}
BENCHMARK(TasksOfTheFullGym)->ArgName("people")->Arg(44)->Arg(440)->Iterations(3000)->Unit(benchmark::kMicrosecond);

/*  How long this thread has had a processor.  */
double ProcessorMilliseconds() {
    // Seconds and nanoseconds are both turned into milliseconds: 1 s and 500,000 ns give 1000.5.
    timespec spent{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &spent);
    return static_cast<double>(spent.tv_sec) * 1e3 + static_cast<double>(spent.tv_nsec) / 1e6;
}

/*  The slowest frame in the second that the change begins. Its wait for the disk does not count: only a stepped clock
    makes frames wait for a save.  */
double SlowestFrameAfter(RichSavedGame& game, const std::function<void()>& change) {
    double slowest = 0;
    for (int frame = 0; frame < 60; ++frame) {
        const double begin = ProcessorMilliseconds();
        // The change runs inside the first frame's measurement, so its own work counts towards
        // that frame.
        if (frame == 0) change();
        game.RunFrame();
        slowest = std::max(slowest, ProcessorMilliseconds() - begin);
    }
    return slowest;
}

void SlowestFrames(benchmark::State& state) {
    RichSavedGame game;
    game.Crowd(44);
    IEquipmentManager& pieces = game.Gym().Get<IEquipmentManager>();
    const auto letGuestIn = [&] {
        game.Gym().Get<IClubVisitors>().CreateClubVisitor(EntranceMode::ImmediateEntranceFast).Detach();
    };
    // Needs the icon of a piece that is being moved, so it may run only after a piece has been
    // picked up.
    const auto putDown = [] { World::FindFirst<EquipmentPlacementIcon>()->onConfirmClick(); };
    double guest = 0, piece = 0;
    for (auto _ : state) {
        guest = std::max(guest, SlowestFrameAfter(game, letGuestIn));
        // The test itself picks the piece up. none_of stops at the first request that is granted,
        // so no further piece is asked for in that round.
        const auto isPickedUp = [&](const auto& entry) { return pieces.EditEquipmentRequest(entry.first); };
        if (std::ranges::none_of(pieces.Equipments(), isPickedUp)) return state.SkipWithError("no piece can be moved");
        // These frames are not measured, which keeps the cost of picking up out of the figure for
        // putting down.
        for (int frame = 0; frame < 30; ++frame) game.RunFrame();
        piece = std::max(piece, SlowestFrameAfter(game, putDown));
        // Without this check a refused confirmation would pass for a quick one, and the next round
        // would begin in edit mode.
        if (pieces.IsInEditMode()) return state.SkipWithError("the piece was not put down");
    }
    state.counters = {{"a guest comes, ms", guest}, {"a piece is put down, ms", piece}};
    state.SetLabel("wanted: 8 ms each");
}
BENCHMARK(SlowestFrames)->Iterations(10)->Unit(benchmark::kMillisecond);

/*  Catching up is what a start after so many days costs more than one after none.  */
void StartAfterTimeAway(benchmark::State& state) {
    const Json save = RichSavedGame::Save();
    // The game is a temporary, so each iteration counts its making and its destruction. The save
    // is made once, before the loop.
    for (auto _ : state) RichSavedGame(save, TimeSpan::FromDays(static_cast<double>(state.range(0))));
    state.SetLabel("wanted: 150 ms; a day 20 ms more, a year 100 ms");
}
BENCHMARK(StartAfterTimeAway)->ArgName("days")->Arg(0)->Arg(1)->Arg(365)->Unit(benchmark::kMillisecond);

}

}
