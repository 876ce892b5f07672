/*
 * Leads an animated object along the child nodes of a route. WaypointsWalker chooses the route and
 * keeps the indices of the waypoints it comes from and goes to; the state behaviour asks it for
 * the current leg at each step, moves and turns the object, and calls SetNextTargetWaypoint on
 * arrival. When the nodes of the current leg are moved, a detour takes the place of that leg until
 * the walker is back on the line. Movement therefore happens only in animator states that carry
 * the behaviour.
 */
#include "game/gym/world/animation/WaypointsWalker.h"

#include "engine/records/RecordType.h"
#include "engine/time/Clock.h"
#include "engine/values/Random.h"

namespace Quillfen::Liftora {

namespace {
// Jump uses the target's multiplier for the whole leg. Otherwise the two ends are blended: from 1
// to 0.5, halfway gives 0.75. Progress is clamped because a walker beside the leg can be farther
// from its start than the leg is long.
float SpeedFactor(const WaypointsWalker::Leg& leg, float progress) {
    if (leg.target.movementSwitchMode == MovementSwitchMode::Jump) return leg.target.movementSpeedMultiplier;
    return Mix(leg.previous.movementSpeedMultiplier, leg.target.movementSpeedMultiplier,
               std::clamp(progress, 0.0f, 1.0f));
}
}

void Waypoint::Describe(RecordType& record) {
    record.Field("atWaypointSignal", &Waypoint::atWaypointSignal);
    record.Field("rotationSpeed", &Waypoint::rotationSpeed);
    record.Field("movementSpeedMultiplier", &Waypoint::movementSpeedMultiplier);
    record.Field("movementSwitchMode", &Waypoint::movementSwitchMode);
}

void MovementSpeeds::Describe(RecordType& record) {
    record.Field("name", &MovementSpeeds::name);
    record.Field("moveSpeed", &MovementSpeeds::moveSpeed);
    record.Field("animMultiplier", &MovementSpeeds::animMultiplier);
}

// -------------------------------------------------------------------------------------------------------------- routes

void WaypointsWalker::OnStart() {
    if (!routes().empty()) SwitchRoute();
}

void WaypointsWalker::SwitchRoute() {
    const int count = static_cast<int>(routes().size());
    // Next wraps around: with three routes, 2 is followed by 0. The list must not be empty, as
    // count is a divisor here; both callers see to that.
    const int next =
        routeSwitchMode() == RouteSwitchMode::Next ? (currentRoute_ + 1) % count : Random::Shared().Whole(0, count);
    // A random draw can give the same route again. The indices then stay, the walker remains on
    // its last waypoint, and the next step arrives there once more and draws anew until another
    // route comes up.
    if (std::exchange(currentRoute_, next) == next) return;
    previousWaypointIndex_ = 0;
    targetWaypointIndex_ = 1;
    // Route() also checks that the new route has the two nodes read below. A walker that is not
    // put at the start goes to waypoint 1 from where it stands.
    if (!Route() || !setToStartWaypoint()) return;
    GetTransform().SetPosition(WaypointAt(0).position);
    // Takes the turn of waypoint 1, since that is the one the first leg turns towards.
    GetTransform().SetTurn(WaypointAt(1).rotation);
    ForgetMoves();
}

const WaypointsRouteDefinition* WaypointsWalker::Route() const {
    const WaypointsRouteDefinition* const route = currentRoute_ < 0 ? nullptr : routes()[size_t(currentRoute_)].Get();
    // Indices 0 and 1 need two children. The test is made at each call, so a route that is missing
    // or has lost nodes gives null before WaypointAt can reach past its end.
    const size_t needed = std::max(previousWaypointIndex_, targetWaypointIndex_) + 1;
    return route && route->GetObject().Children().size() >= needed ? route : nullptr;
}

// Place and turn come from the child node, the other settings from the list entry of the same
// index. Nodes beyond the end of the list get a default Waypoint. Route() must not be null here.
WaypointsWalker::PlacedWaypoint WaypointsWalker::WaypointAt(size_t index) const {
    const std::vector<Waypoint>& list = Route()->waypointsList();
    const Transform& node = Route()->GetObject().Children()[index]->transform;
    return {index < list.size() ? list[index] : Waypoint(), node.Position(), node.GetTurn()};
}

std::optional<WaypointsWalker::Leg> WaypointsWalker::CurrentLeg() const {
    // A detour goes before the regular leg. Without a route and a detour this returns an empty
    // optional, and the walker stands still.
    if (detour_ || !Route()) return detour_;
    return Leg{WaypointAt(previousWaypointIndex_), WaypointAt(targetWaypointIndex_)};
}

void WaypointsWalker::SetNextTargetWaypoint() {
    // The end of a detour leaves the indices alone, so the walker goes on to the target it had
    // before.
    if (detour_) return SetDetour(std::nullopt);
    if (!Route()) return;
    const size_t next = (targetWaypointIndex_ + 1) % Route()->GetObject().Children().size();
    // With several routes the last waypoint leads to another route; a single route closes into a
    // loop from its last node to its first.
    if (next == 0 && routes().size() > 1) return SwitchRoute();
    // On a route of three nodes, 0 to 1 becomes 1 to 2, and then 2 to 0.
    previousWaypointIndex_ = std::exchange(targetWaypointIndex_, next);
}

const MovementSpeeds* WaypointsWalker::FindSpeeds(std::string_view name) const {
    const auto found = std::ranges::find(movementSpeeds(), name, &MovementSpeeds::name);
    return name.empty() || found == movementSpeeds().end() ? nullptr : &*found;
}

void WaypointsWalker::OnUpdate() {
    if (!Route()) return;
    const auto nodes = Route()->GetObject().Children();
    // Only the two ends of the current leg matter; moving other nodes does not disturb the walk.
    if (!nodes[previousWaypointIndex_]->transform.HasChanged() && !nodes[targetWaypointIndex_]->transform.HasChanged())
        return;
    // Clears the marks before acting, or the same move would start a new detour every frame.
    ForgetMoves();
    const PlacedWaypoint previous = WaypointAt(previousWaypointIndex_), target = WaypointAt(targetWaypointIndex_);
    // If the leg now runs from (0, 0, 0) to (10, 0, 0) and the walker stands at (4, 0, 2), the
    // detour leads to (4, 0, 0).
    const Vector3 here = GetTransform().Position(),
                  nearest = NearestOnSegment(here, previous.position, target.position);
    if (nearest == here) return;
    // Only the turning speeds are taken over, so the signal and speed settings of the real
    // waypoints do not apply on the way back to the line.
    SetDetour(Leg{{{.rotationSpeed = previous.rotationSpeed}, here, GetTransform().GetTurn()},
                  {{.rotationSpeed = target.rotationSpeed}, nearest, LookAlong(nearest - here)}});
}

void WaypointsWalker::SetDetour(std::optional<Leg> detour) {
    detour_ = detour;
    // The parameter is 1 during a detour and 0 after it, so the animator can react to it.
    if (Animator* const animator = GetObject().Get<Animator>())
        animator->Set(HashOf(fixupRouteParameterName()), detour.has_value());
}

void WaypointsWalker::ForgetMoves() const {
    for (SceneObject* node : Route()->GetObject().Children()) node->transform.ForgetChange();
}

// ------------------------------------------------------------------------------------------------------------- walking

void WaypointsWalkerStateBehaviour::OnEnter(Animator& animator, Moment) {
    SetAtWaypoint(animator, false);
    const auto walker = animator.GetObject().Get<WaypointsWalker>();
    const MovementSpeeds* const speeds = walker ? walker->FindSpeeds(speedsTag()) : nullptr;
    // Without a walker, a known speedsTag or a parameter name, the state takes up no walker and no
    // speeds.
    if (!speeds || speedMultiplierParameter().empty()) return;
    waypointsWalker_ = walker;
    // A copy, so changes to the walker's speeds take effect when the state is next entered.
    speeds_ = *speeds;
    WriteSpeed(animator, 0);
}

void WaypointsWalkerStateBehaviour::OnStep(Animator& animator, Moment) {
    const std::optional<WaypointsWalker::Leg> leg = waypointsWalker_ ? waypointsWalker_->CurrentLeg() : std::nullopt;
    if (!leg) return;
    Transform& transform = animator.GetTransform();
    const Vector3 here = transform.Position();
    // Arrival is tested before moving, so it takes a step of its own in which the object stays
    // put.
    if (glm::distance(here, leg->target.position) < 1e-4f) return Arrive(animator, leg->target);

    // The pace scales time itself, so both walking and turning slow down, and at 0 both stop.
    const float seconds = Clock::Current().FrameTime() * waypointsWalker_->pace;
    float step = seconds * speeds_.moveSpeed;
    const float length = glm::distance(leg->previous.position, leg->target.position);
    // The test of length avoids a division by zero when both waypoints share one place.
    if (leg->target.movementSwitchMode == MovementSwitchMode::Interpolate && length > 0) {
        const float progress = glm::distance(leg->previous.position, here) / length;
        WriteSpeed(animator, progress);
        // At a moveSpeed of 2 and 0.1 s the step is 0.2; a factor of 0.75 makes it 0.15.
        step *= SpeedFactor(*leg, progress);
    }
    transform.SetPosition(MoveTowards(here, leg->target.position, step));
    transform.SetTurn(TurnTowards(transform.GetTurn(), leg->target.rotation, leg->target.rotationSpeed * seconds));
    // A signal given on arrival stays up until the walker is this far from the waypoint it left,
    // so the animator has time to notice it.
    if (glm::distance(transform.Position(), leg->previous.position) >= waypointsWalker_->waypointProximityDistance())
        SetAtWaypoint(animator, false);
}

void WaypointsWalkerStateBehaviour::Arrive(Animator& animator, const Waypoint& waypoint) {
    if (waypoint.atWaypointSignal) SetAtWaypoint(animator, true);
    waypointsWalker_->SetNextTargetWaypoint();
    // Must follow the change of target: WriteSpeed asks for the current leg again and so gives the
    // speed at the start of the new one.
    WriteSpeed(animator, 0);
}

void WaypointsWalkerStateBehaviour::WriteSpeed(Animator& animator, float progress) const {
    const std::optional<WaypointsWalker::Leg> leg = waypointsWalker_->CurrentLeg();
    const float speed = leg ? speeds_.moveSpeed * speeds_.animMultiplier * SpeedFactor(*leg, progress) : 0;
    // A speed of zero, as when there is no leg, is not written, so the parameter keeps its last
    // value.
    if (speed > 0) animator.Set(HashOf(speedMultiplierParameter()), speed);
}

}
