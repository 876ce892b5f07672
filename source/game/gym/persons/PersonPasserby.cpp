/*
 * Walks a newly created person to the despawn zone and then removes him. OnPostCreate starts this
 * by way of EnterRoom, while OnLoaded leaves him idle and sends him nowhere.
 */
#include "game/gym/persons/PersonPasserby.h"

#include "game/gym/persons/CharactersBalanceData.h"
#include "game/gym/persons/tasks/TaskDelegate.h"
#include "game/gym/persons/tasks/TaskGoto.h"
#include "game/gym/persons/tasks/TaskIdle.h"

namespace Quillfen::Liftora {

void PersonPasserby::OnPostCreate(EntranceMode entranceMode) {
    SetTask(Make<TaskIdle>());
    EnterRoom(entranceMode);
}

void PersonPasserby::OnLoaded() { SetTask(Make<TaskIdle>()); }

void PersonPasserby::EnterRoomImpl(std::optional<EntranceMode>, std::optional<MovementSettings> movementSettings) {
    ChangeState(PersonState::Entering);
    // TaskKill is added after the walk, so he disappears at "passerby_despawn" and not where he
    // entered.
    SetTask(Make<TaskGoto>(ZoneOf(Zones().despawn), movementSettings.value_or(MovementBalance().passerbyWalking),
                           Interruption::Forbidden));
    AddTask(Make<TaskKill>());
}

}
