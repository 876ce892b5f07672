/*
 * Drives a NavAgent through one walk. StartNavigation sets the agent up and enables the component,
 * and with it OnUpdate, which checks in a fixed order: off the mesh, at a link, path pending,
 * arrived or without a path, stuck. What ends the walk there goes through End, which reports;
 * StopMovement alone ends it silently. Radius and priority are worked out anew from the values
 * kept in OnWake, so that changes do not add up.
 */
#include "game/gym/navigation/NavigationController.h"

#include "engine/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

void NavigationController::OnWake() {
    SetEnabled(false);
    navMeshAgent_ = GetObject().Get<NavAgent>();
    if (!navMeshAgent_) return;
    initialAgentRadius_ = navMeshAgent_->radius();
    initialAvoidancePriority_ = navMeshAgent_->priority();
}

NavigationResult NavigationController::StartNavigation(const Vector3& destination, float speed,
                                                       LinkTraverseMode linkTraverseMode, int priorityDelta,
                                                       uint32_t areaMask) {
    if (!navMeshAgent_) return NavigationResult::Failed;
    NavAgent& agent = *navMeshAgent_;
    SetSpeed(speed);
    linkTraverseMode_ = linkTraverseMode;
    agent.crossesLinks.Set(linkTraverseMode == LinkTraverseMode::Automatic);
    // A lower number goes first: from 50, a delta of 10 gives 40.
    agent.priority.Set(initialAvoidancePriority_ - priorityDelta);
    if (areaMask != 0) agent.areas.Set(areaMask);
    stuckDecisionVelocity_ = stuckDecisionVelocityFactor() * agent.speed();
    ResetProgress();
    SetEnabled(true);
    agent.SetEnabled(true);
    if (agent.SetDestination(destination)) return NavigationResult::Complete;

    const std::string refusal =
        Format("Name: {0}. Failed to set destination. Destination: ({1:F1}, {2:F1}, {3:F1}), Priority delta: {4}.",
               GetObject().Name(), destination.x, destination.y, destination.z, priorityDelta);
    if (!agent.IsOnMesh()) {
        Debug::LogError("{0} Not on NavMesh!", refusal);
        return NavigationResult::NoNavMesh;
    }
    Log::Info(refusal); // machines may well stand where somebody wants to go
    // Not End: the caller learns of the refusal from the returned value, so no event is sent.
    StopMovement();
    return NavigationResult::Failed;
}

bool NavigationController::ChangeDestination(const Vector3& destination) {
    return navMeshAgent_ && navMeshAgent_->IsEnabled() && navMeshAgent_->SetDestination(destination);
}

void NavigationController::SetSpeed(float speed) {
    if (navMeshAgent_ && speed > 0) navMeshAgent_->speed.Set(speed);
}

void NavigationController::StopMovement() {
    SetEnabled(false);
    if (!navMeshAgent_) return;
    if (navMeshAgent_->IsEnabled()) navMeshAgent_->DropPath();
    navMeshAgent_->priority.Set(initialAvoidancePriority_ -
                                (onGetStoppedAvoidanceDelta ? onGetStoppedAvoidanceDelta() : 0));
    ResetProgress();
}

bool NavigationController::TeleportTo(const Vector3& worldPosition) {
    const bool hasJumped = navMeshAgent_ && navMeshAgent_->JumpTo(worldPosition);
    // The old walk ends here even if the jump has failed.
    StopMovement();
    return hasJumped;
}

void NavigationController::OnUpdate() {
    if (!navMeshAgent_ || !navMeshAgent_->IsOnMesh()) {
        Log::Info("Missing NavMeshAgent or not on NavMesh, stopping!"); // a piece may be put down on a walker
        return End(NavigationResult::NoNavMesh);
    }
    const NavAgent& agent = *navMeshAgent_;
    // While he is brought over by hand, neither arrival nor being stuck is looked at. Runs keeps
    // the routine from being started anew in each frame.
    if (linkTraverseMode_ == LinkTraverseMode::Manual && agent.IsAtLink()) {
        if (!linkTraverseJob_.Runs())
            linkTraverseJob_ = StartRoutine(TraverseLink(agent.LinkEnd() + Vector3(0, agent.heightOffset(), 0)));
        return onNavigationUpdate();
    }
    if (agent.IsPathPending()) {
        timePassedInProximity_ = 0;
        return;
    }

    const float seconds = Clock::Current().FrameTime();
    const bool isNear = glm::distance(GetTransform().Position(), agent.Destination()) <= agent.stoppingDistance();
    // Only unbroken nearness counts; a walker who is pushed away starts again from 0.
    timePassedInProximity_ = isNear ? timePassedInProximity_ + seconds : 0;
    if (!agent.HasPath() || timePassedInProximity_ >= stoppingDecisionTime())
        return End(agent.GetPathStatus() == PathStatus::Complete ? NavigationResult::Complete
                                                                 : NavigationResult::Failed);
    if (IsStuck(seconds)) return End(NavigationResult::Stuck);
    onNavigationUpdate();
}

void NavigationController::End(NavigationResult result) {
    // Stopping comes first, so that a listener may start the next walk from within the event; the
    // other way round, that walk would be stopped at once.
    StopMovement();
    onNavigationComplete(result);
}

bool NavigationController::IsStuck(float seconds) {
    if (stuckDecisionVelocity_ <= 0 || stuckDecisionTime() <= 0 || stuckDetectionTime() <= 0) return false;
    if (!sampledPosition_) sampledPosition_ = GetTransform().Position();
    secondsSinceSample_ += seconds;
    if (secondsSinceSample_ < stuckDetectionTime()) return false;

    SampleProgress(std::exchange(secondsSinceSample_, 0.0f));
    // With the default settings the radius is whole up to 0.5 s of being stuck, 70 percent at 0.9
    // s and 25 percent at 1.5 s, when the walk ends. As the time falls again, he regains his
    // width.
    const float shrinking = std::max(0.0f, timePassedInStuckDetectionState_ - stuckFixingTime());
    navMeshAgent_->radius.Set(initialAgentRadius_ *
                              std::max(stuckFixingMinAgentRadius(), 1 - shrinking * stuckFixingRadiusChangeRate()));
    return timePassedInStuckDetectionState_ >= stuckDecisionTime();
}

/*  Progress is how far the walker has moved, not how much nearer the goal is: the way
    round a wall leads away from it.  */
void NavigationController::SampleProgress(float elapsed) {
    const Vector3 position = GetTransform().Position();
    const bool isSlow = glm::distance(position, *sampledPosition_) <= stuckDecisionVelocity_ * elapsed;
    // A slow sample adds its whole time, a good one takes off three quarters of it by default: two
    // slow samples of 0.333 s and a good one leave about 0.416 s. So one short jerk does not clear
    // him.
    const float change = isSlow ? elapsed : -elapsed * stuckDecisionTimeKnobackFactor();
    timePassedInStuckDetectionState_ = std::max(0.0f, timePassedInStuckDetectionState_ + change);
    sampledPosition_ = position;
}

void NavigationController::ResetProgress() {
    // A routine stopped halfway never reaches its last lines, so movesObject must be set again
    // below. The agent must exist; both callers check that.
    linkTraverseJob_.Stop();
    navMeshAgent_->radius.Set(initialAgentRadius_);
    navMeshAgent_->movesObject.Set(true);
    sampledPosition_.reset();
    secondsSinceSample_ = timePassedInStuckDetectionState_ = timePassedInProximity_ = 0;
}

Routine NavigationController::TraverseLink(Vector3 end) {
    Transform& transform = GetTransform();
    // Otherwise the agent and this routine would both move the object.
    navMeshAgent_->movesObject.Set(false);
    while (glm::distance(transform.Position(), end) > 0.2f * navMeshAgent_->radius()) {
        transform.SetPosition(
            MoveTowards(transform.Position(), end, navMeshAgent_->speed() * Clock::Current().FrameTime()));
        co_await NextFrame();
    }
    navMeshAgent_->FinishLink();
    navMeshAgent_->movesObject.Set(true);
}

}
