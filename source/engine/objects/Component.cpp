/*
 * Connects a component with World, which switches and destroys it, and with Routine, which runs
 * its coroutines.
 */
#include "engine/objects/Component.h"

#include "engine/Log.h"
#include "engine/objects/World.h"

namespace engine {

Transform& Component::GetTransform() const { return object_->transform; }

bool Component::MayAct() const {
    // An ordinary component needs its own object active; one that acts with its parent needs just
    // what is above to be active.
    if (!type_->Takes(ClassType::ActsWithParent)) return object_->IsActiveInScene();
    return !object_->HasEnded() && object_->IsAboveActive();
}

void Component::SetEnabled(bool enabled) {
    if (isEnabled_ == enabled) return;
    isEnabled_ = enabled;
    // Before it is awake, or while its object keeps it from running, only the flag changes.
    if (isAwake_ && MayAct()) World::Current().SetOn(*this, enabled);
}

StartedRoutine Component::StartRoutine(Routine routine) {
    if (HasEnded() || !object_ || !object_->IsActiveInScene()) {
        Log::Warning("[Routines] {0} is not active, so {1} cannot start a routine",
                     object_ ? object_->Path() : "nothing", ClassName(*this));
        routine.Stop();
        return routine;
    }
    routine.Start(*this);
    return routine;
}

void Component::StopRoutines() { Routine::StopAllOn(*this); }

void Component::Destroy() {
    if (!HasEnded()) World::Current().QueueDestroy(*this);
}

}
