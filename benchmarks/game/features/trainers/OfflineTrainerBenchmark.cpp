/*
 * Times the simulation of a day away for trainers who have clients. FillThePayroll hires trainers
 * up to the limit, lets guests in and hands them out until no trainer has a free slot. The
 * benchmark then switches the game to loading, runs OfflineTrainer on the gym's equipment and
 * persons, and counts the clients whose quest is completed. Each iteration starts from a new game,
 * since the simulation changes the one it runs on.
 */
#include "RichSavedGame.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/IDateTime.h"
#include "game/features/trainers/LogicTrainers.h"
#include "game/features/trainers/OfflineTrainer.h"
#include "game/features/trainers/PersonTrainer.h"
#include "game/features/trainers/PersonTrainerClient.h"
#include "game/features/trainers/TrainerHiring.h"
#include "game/features/visitors/IClubVisitors.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/persons/IPersonManager.h"
#include "game/gym/rooms/IRoomManager.h"

#include <benchmark/benchmark.h>

namespace Quillfen::Liftora {

namespace {

/*  Five trainers of the highest level, each with all the clients that he can take.  */
std::vector<Handle<PersonTrainerClient>> FillThePayroll(RichSavedGame& game) {
    LogicTrainers& trainers = game.Gym().Get<LogicTrainers>();
    while (trainers.TrainersCount() < trainers.MaxTrainersCount())
        game.Gym().Get<TrainerHiring>().MakeTrainer().Result()->EnterRoom(std::nullopt);
    // There must be at least as many guests as free slots: five trainers with three slots each use
    // up all fifteen, and each slot takes one from the back of the list.
    std::vector<Handle<Person>> guests;
    for (int made = 0; made < 15; ++made)
        guests.emplace_back(
            game.Gym().Get<IClubVisitors>().CreateClubVisitor(EntranceMode::ImmediateEntranceFast).Result().Get());
    // Guests are handed to trainers only after none of them is entering any more, which takes
    // frames.
    while (std::ranges::count(guests, PersonState::Entering, [](const auto& guest) { return guest->State(); }) > 0)
        game.RunFrame();

    std::vector<Handle<PersonTrainerClient>> clients;
    for (PersonTrainer* const trainer : trainers.Trainers()) {
        // The experience comes in one lump, and the loop turns it into levels one by one until no
        // more can be had. This precedes the filling of slots, so the slots are those of the final
        // level.
        trainer->AddExp(1'000'000);
        while (trainer->CanLevelUp()) trainer->LevelUp();
        while (trainer->HasFreeSlot()) {
            guests.back()->ResetTasks();
            clients.emplace_back(trainer->AssignClient(*guests.back()));
            guests.pop_back();
        }
    }
    return clients;
}

/*  A day of five trainers with fifteen clients. Wanted: 20 ms.  */
void CatchUpWithTrainers(benchmark::State& state) {
    for (auto _ : state) {
        RichSavedGame game;
        const auto clients = FillThePayroll(game);
        Context& gym = game.Gym();
        gym.Get<Signals::SwitchGameState>().Dispatch(GameState::Loading);
        const TimeSpan away = TimeSpan::FromDays(1);

        const auto begin = std::chrono::steady_clock::now();
        // The gym's clock is not moved. The simulation is told a present that lies one day ahead,
        // together with the length of the absence.
        OfflineTrainer(RoomType::Club, gym.Get<IEquipmentManager>().Equipments(), gym.Get<IPersonManager>().Persons(),
                       gym.Get<IDateTime>().UtcNow() + away, away)
            .Simulate();
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
        // Each iteration overwrites the counter, so the last one is reported. A handle that has
        // become empty does not count as served.
        state.counters["served"] = static_cast<double>(std::ranges::count_if(
            clients, [](const auto& client) { return client && client->VisitorQuest()->Completed(); }));
    }
}
BENCHMARK(CatchUpWithTrainers)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(3);

}

}
