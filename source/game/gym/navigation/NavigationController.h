/*  Runs one walk of the NavAgent on its object from start to end: it decides when the walker has arrived, notices that
    he is stuck, makes him thinner so that he slips free, and reports the end exactly once.

        controller.onNavigationComplete.Add(this, &Guest::OnWalkEnded);
        controller.StartNavigation(door, 1.4f, LinkTraverseMode::Manual, 0, allAreas);

    It is enabled exactly while a walk runs.  */
#pragma once

#include "engine/navigation/NavAgent.h"
#include "engine/objects/Event.h"
#include "game/Common.h"

#include <functional>
#include <optional>

namespace Quillfen::Liftora {

/*  Who brings the walker over an off-mesh link: the agent, the controller in a straight line, or nobody.  */
enum class LinkTraverseMode { Automatic, Manual, None };
enum class NavigationResult { Complete, Failed, Stuck, NoNavMesh };

class NavigationController : public Component {
public:
    /*  "Complete" says that the walk has begun. A higher priority delta makes others give way; an area mask of 0 keeps
        the present one.  */
    NavigationResult StartNavigation(const Vector3& destination, float speed, LinkTraverseMode linkTraverseMode,
                                     int priorityDelta, uint32_t areaMask);
    bool ChangeDestination(const Vector3& destination);
    void SetSpeed(float speed);
    /*  These two end a walk without a report.  */
    void StopMovement();
    bool TeleportTo(const Vector3& worldPosition);

    bool IsNavigating() const { return IsEnabled(); }
    Vector3 Velocity() const { return navMeshAgent_ ? navMeshAgent_->Velocity() : Vector3(0); }

    Event<> onNavigationUpdate; /* in each frame of a walk */
    Event<NavigationResult> onNavigationComplete;
    /*  The priority delta of a walker who stands.  */
    Delegate<int()> onGetStoppedAvoidanceDelta;

private:
    void OnWake() override;
    void OnUpdate() override;
    void End(NavigationResult result);
    bool IsStuck(float seconds);
    void SampleProgress(float elapsed);
    void ResetProgress();
    Routine TraverseLink(Vector3 end);

    Setting<float> stoppingDecisionTime{this, "stoppingDecisionTime", 0.5f}; /* near the goal for so long is there */
    Setting<float> stuckDetectionTime{this, "stuckDetectionTime", 0.333f};   /* between two samples */
    Setting<float> stuckDecisionVelocityFactor{this, "stuckDecisionVelocityFactor", 0.25f};
    Setting<float> stuckDecisionTime{this, "stuckDecisionTime", 1.5f};
    Setting<float> stuckDecisionTimeKnobackFactor{this, "stuckDecisionTimeKnobackFactor", 0.75f};
    Setting<float> stuckFixingTime{this, "stuckFixingTime", 0.5f};
    Setting<float> stuckFixingRadiusChangeRate{this, "stuckFixingRadiusChangeRate", 0.75f};
    Setting<float> stuckFixingMinAgentRadius{this, "stuckFixingMinAgentRadius", 0.25f};

    Handle<NavAgent> navMeshAgent_;
    float initialAgentRadius_ = 0;
    int initialAvoidancePriority_ = 0;
    LinkTraverseMode linkTraverseMode_ = LinkTraverseMode::Automatic;
    Routine linkTraverseJob_;
    float stuckDecisionVelocity_ = 0;
    std::optional<Vector3> sampledPosition_;
    float secondsSinceSample_ = 0;
    float timePassedInStuckDetectionState_ = 0;
    float timePassedInProximity_ = 0;
};

}
