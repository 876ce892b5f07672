/*
 * Sends a person to a destination by events and turns the outcome into the result of the task. An
 * empty result_ means that the walk is under way; OnWalkEnded fills it, and the next update
 * completes, cancels or tries again. A new destination for an active task starts all this over,
 * with the full number of retries.
 */
#include "game/gym/persons/tasks/TaskGoto.h"

#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/Person.h"

namespace Quillfen::Liftora {

TaskGoto::TaskGoto(Shared<const Destination> destination, const MovementSettings& settings, Interruption interruption,
                   std::optional<MovementMode> mode)
    : destination_(std::move(destination))
    , settings_(settings)
    , current_(settings)
    , interruption_(interruption) {
    current_.mode = mode.value_or(settings.mode);
}

void TaskGoto::UpdateDestination(Shared<const Destination> destination) {
    if (destination == destination_) return;
    destination_ = std::move(destination);
    // An inactive task merely keeps the new destination.
    if (!Active()) return;
    needsUpdate_ = true;
    result_.reset();
}

void TaskGoto::ChangeMovementMode(MovementMode mode, float returnBackTime) {
    if (mode == current_.mode || result_) return;
    current_.mode = mode;
    temporaryModeSeconds_ = returnBackTime;
    ChangeCharacterMovementModeEvent::Send(GetPerson(), mode);
}

void TaskGoto::BeginAnew() {
    needsUpdate_ = false;
    retriesLeft_ = settings_.numRetries;
    SendWalk();
}

void TaskGoto::SendWalk() {
    // Cleared before sending, so that an outcome reported during the send is not wiped out.
    result_.reset();
    secondsToRetry_ = settings_.retryDelay;
    MoveCharacterEvent::Send(GetPerson(), destination_, current_, {this, &TaskGoto::OnWalkEnded});
}

void TaskGoto::OnWalkEnded(int, MovementResult result) {
    // While a new destination waits to be sent, an ending belongs to the old walk and is ignored.
    if (result != MovementResult::UpdatedDestination && !needsUpdate_) result_ = result;
}

CharacterTask::UpdateResult TaskGoto::OnUpdate(float dt) {
    if (needsUpdate_) BeginAnew();
    if (!result_) {
        CountDownTemporaryMode(dt);
        return UpdateResult::Running;
    }
    switch (*result_) {
    case MovementResult::Complete: return UpdateResult::Complete;
    case MovementResult::Stopped:
    case MovementResult::WrongDestination: return UpdateResult::Canceled;
    case MovementResult::NoNavMesh:
        result_ = MovementResult::Failed; // he is put back once, not in every frame until the retry
        GetPerson().NoNavMeshCondition();
        return NextTry(dt);
    default: return NextTry(dt);
    }
}

void TaskGoto::CountDownTemporaryMode(float dt) {
    if (temporaryModeSeconds_ <= 0) return;
    temporaryModeSeconds_ -= dt;
    // The time of 0 makes this change lasting, so the countdown stops.
    if (temporaryModeSeconds_ <= 0) ChangeMovementMode(settings_.mode, 0);
}

CharacterTask::UpdateResult TaskGoto::NextTry(float dt) {
    // With 2 retries the walk is sent up to three times in all. A negative number is never counted
    // down, so the tries go on without limit.
    if (retriesLeft_ == 0) return UpdateResult::Canceled;
    if (secondsToRetry_ > 0) {
        secondsToRetry_ -= dt;
    } else {
        if (retriesLeft_ > 0) --retriesLeft_;
        SendWalk();
    }
    return UpdateResult::Running;
}

void TaskGoto::OnAborted() {
    // With a result there is no walk under way, even if a retry is pending, so nothing has to be
    // stopped.
    if (!result_) StopCharacterEvent::Send(GetPerson());
}

}
