/*
 * Takes a logic component through its life. Once injected it listens for the removal of the game
 * mode's context, on which it deconstructs; Prepare runs both start steps before it announces the
 * component as started.
 */
#include "game/framework/LogicComponent.h"

#include "engine/container/Context.h"
#include "game/application/ApplicationSignals.h"
#include "game/saves/SaveSignals.h"

namespace Quillfen::Liftora {

void LogicComponent::OnInjected() { gameModeContextRemoved->AddOnce(this, &LogicComponent::Deconstruct); }

void LogicComponent::Prepare() {
    PreStart();
    Start();
    SayStarted();
}

void LogicComponent::SayStarted() { logicComponentStarted->Dispatch(this); }

void LogicComponent::ScheduleSave(ScheduledSaveType type) {
    saveRequested->Dispatch(type == ScheduledSaveType::SaveSoon ? SaveType::Soon : SaveType::OnThisFrame);
}

}
