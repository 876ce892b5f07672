/*
 * Gives each passer-by two tasks, a walk to the despawn zone and then his removal, while the
 * director tops up their number from the spawn zone.
 */
#include "game/features/career/personas/Pedestrians.h"

#include "game/features/career/personas/GoToPersonTask.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/features/career/personas/ImmediatePersonTasks.h"
#include "game/features/career/personas/PersonaSpawner.h"

namespace Quillfen::Liftora {

void WalkAroundIntent::Start() {
    constexpr MovementSettings stroll{.blendAnimations = true, .priorityDelta = 15};
    queue->AddTasksAndStartNext(
        Make<GoToPersonTask>(std::make_shared<ZoneDestination>("passerby_despawn", std::nullopt, 1), stroll),
        Make<KillPersonTask>());
}

Routine PedestriansDirector::KeepStreetBusy() {
    // The wait comes after the check, so the first check is immediate. With a limit of 15, 14
    // present means one more, 15 none.
    for (;; co_await GameSeconds(1))
        if (std::ssize(personaManager->GetAll<DumbHead>()) < pedestriansLimit())
            personaSpawner->SpawnPersonaOfType<DumbHead>(ZoneSpawnOptions("passerby_spawn"));
}

}
