/*
 * Resolves a destination to a world position, starts navigation towards it and corrects the course
 * while the destination moves. The aiming methods and the navigation callback write their verdict
 * into updateResult_, which OnUpdate hands to the queue. One timer, secondsToWait_, spaces both
 * the retries and the looks at a moving destination.
 */
#include "game/features/career/personas/GoToPersonTask.h"

#include "engine/navigation/NavAgent.h"
#include "game/features/career/personas/PersonView.h"
#include "game/gym/navigation/Destination.h"
#include "game/gym/persons/body/CharacterBodyController.h"
#include "game/gym/persons/body/CharacterSetupData.h"
#include "game/gym/persons/view/DestinationConverters.h"

namespace Quillfen::Liftora {

namespace {
// The eighth failure cancels the task. Failures add up across retries, and only a new destination
// sets them back to 0.
constexpr int mostFailedWalks = 8;
constexpr float secondsBetweenAims = 0.333f;
}

void GoToPersonTask::UpdateDestinationTo(Shared<const Destination> destination,
                                         const MovementSettings& movementSettings) {
    destination_ = std::move(destination);
    movementSettings_ = movementSettings;
    updateResult_ = UpdateResult::Running;
    failures_ = 0;
    secondsToWait_ = 0;
    // With the old walk stopped and no wait left, the next update on the floor sets off for the
    // new destination.
    if (WasStarted() && !personView->IsOffTheFloor()) personView->Navigation().StopMovement();
}

void GoToPersonTask::OnStart() {
    personView->Navigation().onNavigationComplete.Add(this, &GoToPersonTask::OnNavigationComplete);
}

UpdateResult GoToPersonTask::OnUpdate(float seconds) {
    if (updateResult_ != UpdateResult::Running || personView->IsOffTheFloor()) return updateResult_;
    const NavigationController& navigation = personView->Navigation();
    if (navigation.IsNavigating()) personView->BodyController().SetVelocity(glm::length(navigation.Velocity()));
    secondsToWait_ -= seconds;
    if (secondsToWait_ > 0) return updateResult_;
    // Set before StartMoving, because a failed start goes through OnNavigationComplete, which puts
    // the retry delay here instead. At 0.1 s per update, 0.333 falls to 0.233, 0.133, 0.033 and
    // -0.067, so the fourth update aims again.
    secondsToWait_ = secondsBetweenAims;
    if (!navigation.IsNavigating())
        StartMoving();
    else if (destination_->IsDynamic())
        FollowDestination();
    return updateResult_;
}

void GoToPersonTask::StartMoving() {
    const std::optional<Vector3> target = worldPositionGetter->GetWorldPositionOf(*destination_, *personView);
    if (!target) {
        updateResult_ = UpdateResult::Canceled;
        return;
    }
    targetWorldPos_ = *target;
    // He is near enough already: no navigation starts, and the same update returns Complete.
    if (glm::distance(personView->Position(), *target) <= personView->Agent().stoppingDistance())
        return OnNavigationComplete(NavigationResult::Complete);

    const NavigationResult started = personView->Navigation().StartNavigation(
        *target, personView->ActorSettings().GetMovementSpeed(movementSettings_.mode), LinkTraverseMode::Manual,
        movementSettings_.priorityDelta, personView->GetRuntimeCharacterSetupData().transferAreaMask);
    if (started != NavigationResult::Complete) return OnNavigationComplete(started);
    personView->BodyController().SetAnimation(
        CharacterBodyController::AnimCategoryWalking,
        GetWalkingAnimation(movementSettings_.mode, movementSettings_.blendAnimations));
}

/*  The piece may be moved, or sold, while he is on his way.  */
void GoToPersonTask::FollowDestination() {
    // The shift is measured from the last accepted target, so small moves add up: with a radius of
    // 0.5, a piece creeping 0.3 per look is followed at the second look, 0.6 away. A refused
    // change keeps the old target and is tried again.
    const std::optional<Vector3> target = worldPositionGetter->GetWorldPositionOf(*destination_, *personView);
    if (!target)
        updateResult_ = UpdateResult::Canceled;
    else if (glm::distance(*target, targetWorldPos_) > personView->NavigationAgentRadius() &&
             personView->Navigation().ChangeDestination(*target))
        targetWorldPos_ = *target;
}

void GoToPersonTask::OnNavigationComplete(NavigationResult result) {
    if (result == NavigationResult::Complete) {
        updateResult_ = UpdateResult::Complete;
        return;
    }
    personView->StandStill();
    secondsToWait_ = result == NavigationResult::Stuck ? 0 : movementSettings_.retryDelay;
    if (++failures_ >= mostFailedWalks) updateResult_ = UpdateResult::Canceled;
}

void GoToPersonTask::OnComplete() { personView->StandStill(); }

}
