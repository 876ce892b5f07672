/*
 * Ties a component to its gym: once injected, it signs up for the gym's end and is noted by the
 * guard, and after its start it sends the signal by which the guard gathers it.
 */
#include "game/core/framework/LogicComponent.h"

#include "engine/container/Context.h"
#include "game/core/framework/LogicGuard.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/state/ApplicationSignals.h"

namespace Quillfen::Liftora {

void LogicComponent::BeforeOnInjected() {
    gameModeContextRemoved->AddOnce(this, &LogicComponent::Deconstruct);
    if (auto* const guard = binder->Find<LogicGuard>()) guard->Expect(*this);
}

void LogicComponent::Prepare() {
    PreStart();
    Start();
    // Comes last, so that whoever listens meets a component whose Start is done.
    SayStarted();
}

void LogicComponent::SayStarted() { logicComponentStarted->Dispatch(this); }

void LogicComponent::ScheduleSave(ScheduledSaveType type) {
    saveRequested->Dispatch(type == ScheduledSaveType::SaveSoon ? SaveType::Soon : SaveType::OnThisFrame);
}

}
