#include "engine/navigation/NavMover.h"

#include "engine/navigation/CollisionAvoidance.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {
constexpr float standingReach = 1; /* how far from the mesh somebody can stand */
constexpr float goalReach = 2;     /* and a goal lie */
constexpr float endOfPart = 0.05f; /* where a partial path counts as walked */
constexpr float closeBy = 0.05f;   /* to a corner that is as good as passed */
constexpr float slow = 0.2f;       /* of the speed: below it nobody turns, and somebody is held up */
constexpr float patience = 0.5f;   /* seconds that one lets oneself be held up */
constexpr float sight = 4;         /* how near others matter */
constexpr float keptRight = 0.05f; /* others seem to be so much to the left, so all pass on the right */
constexpr float softness = 0.7f;   /* how much of an overlap one push takes away */
constexpr float allowed = 0.01f;   /* metres of it that nobody minds */

Vector2 Flat(const Vector3& way) { return {way.x, way.z}; }
float GroundDistance(const Vector3& from, const Vector3& to) { return glm::distance(Flat(from), Flat(to)); }
Vector3 Direction(const Vector3& way) {
    const float length = glm::length(Flat(way));
    return length > 1e-4f ? Vector3(way.x, 0, way.z) / length : Vector3(0);
}
}

NavMover::NavMover(NavAgent& agent, NavMesh& mesh)
    : agent_(agent)
    , mesh_(mesh)
    , path_(mesh) {
    path_.SetAreas(agent.areas());
    SettleAt(PlaceOfObject());
}

Vector3 NavMover::PlaceOfObject() const {
    return agent_.GetTransform().Position() - Vector3(0, agent_.heightOffset(), 0);
}

/*  Where it may not walk it can still stand.  */
void NavMover::SettleAt(const Vector3& place) {
    auto ground = mesh_.Nearest(place, standingReach, agent_.areas());
    if (!ground) ground = mesh_.Nearest(place, standingReach);
    isOnMesh_ = ground.has_value();
    isAsked_ |= path_.HasWay();
    path_.StandAt(ground.value_or(MeshPoint{place}));
    passage_.reset();
    meshVersion_ = mesh_.Version();
    place_ = put_ = shown_ = place;
    at_ = ground ? ground->at : place;
    beside_ = place - at_;
}

void NavMover::Look() {
    path_.SetAreas(agent_.areas());
    const Vector3 place = PlaceOfObject();
    const bool wasMoved = place != place_;
    if (passage_) {
        if (!wasMoved) return;
        at_ = place_ = put_ = place;
        beside_ = Vector3(0);
        return;
    }
    const bool isMeshOther = std::exchange(meshVersion_, mesh_.Version()) != mesh_.Version();
    const bool isGroundLost = isMeshOther && (!isOnMesh_ || !path_.IsValid());
    if (wasMoved) velocity_ = Vector3(0);
    if (wasMoved || isGroundLost) SettleAt(place);
}

// ------------------------------------------------------------------------------------------------------------------ path

bool NavMover::Ask(const Vector3& goal) {
    Look();
    const auto ground = mesh_.Nearest(goal, goalReach, agent_.areas());
    if (!isOnMesh_ || !ground) return false;
    const bool isBeforeLink = IsHeld() && at_ == passageStart_;
    if (isBeforeLink) SettleAt(place_);
    goal_ = *ground;
    isAsked_ = true;
    return true;
}

void NavMover::FindPath() {
    isAsked_ = false;
    const auto goal = mesh_.Nearest(goal_.at, goalReach, agent_.areas()); // the mesh may have changed since
    if (!isOnMesh_ || !goal) {
        status_ = PathStatus::Invalid;
        return path_.Drop();
    }
    goal_ = *goal;
    status_ = path_.Find(goal_);
    next_ = goal_.at;
}

void NavMover::Drop() {
    isAsked_ = isWalking_ = false;
    velocity_ = Vector3(0);
    path_.Drop();
    if (passage_) SettleAt(place_);
}

bool NavMover::Jump(const Vector3& point) {
    const auto ground = mesh_.Nearest(point, goalReach, agent_.areas());
    if (!ground) return false;
    Drop();
    agent_.GetTransform().SetPosition(ground->at + Vector3(0, agent_.heightOffset(), 0));
    SettleAt(PlaceOfObject());
    return true;
}

Vector3 NavMover::FollowPath(float seconds) {
    const auto corners = path_.Corners();
    if (corners.empty()) return Vector3(0);
    const NavPath::Corner& corner = corners.front();
    next_ = corner.at;
    const float distance = GroundDistance(at_, next_);
    if (corner.isLink && distance < agent_.radius() * 2) {
        if (const auto passage = path_.Cross(corner)) Enter(*passage);
        return Vector3(0);
    }
    Vector3 direction = Direction(next_ - at_);
    if (corner.isEnd) return direction * SpeedBeforeEnd(distance, seconds);
    if (distance < closeBy && corners.size() > 1) direction = Direction(direction + Direction(corners[1].at - at_));
    return direction * agent_.speed();
}

/*  It stops well within its stopping distance, and keeps the path unless that leads to no goal.  */
float NavMover::SpeedBeforeEnd(float distance, float seconds) {
    const bool isPart = status_ == PathStatus::Partial;
    const float stop = isPart ? endOfPart : agent_.stoppingDistance();
    if (distance <= std::max(stop, 0.001f)) {
        if (isPart) Drop();
        return 0;
    }
    const float left = distance - stop / 2;
    return std::min({agent_.speed(), std::sqrt(2 * agent_.acceleration() * left), left / seconds});
}

// --------------------------------------------------------------------------------------------------------------- passages

void NavMover::Enter(const NavPath::Crossing& passage) {
    isHeld_ = passage.waits || !agent_.crossesLinks();
    passage_ = passage.end;
    passageStart_ = at_;
    velocity_ = Vector3(0);
}

void NavMover::FinishLink() {
    if (!passage_) return;
    place_ = put_ = PlaceOfObject();
    at_ = *passage_;
    beside_ = place_ - at_;
    LeaveLink();
}

void NavMover::LeaveLink() {
    passage_.reset();
    --meshVersion_; // it may have changed meanwhile
}

// --------------------------------------------------------------------------------------------------------------- movement

void NavMover::Plan(std::span<NavMover* const> others, float seconds) {
    planned_ = Vector3(0);
    isWalking_ = false;
    if (!IsOnGround() || !agent_.movesObject()) return;
    if (HasPath()) planned_ = FollowPath(seconds);
    isWalking_ = planned_ != Vector3(0);
    if (!passage_) MindOthers(others);
}

/*  Those who stand make way only for somebody who comes along and goes before them.  */
bool NavMover::HasToMind(const NavMover& other) const {
    if (&other == this || !other.IsOnGround() || GoesBefore(other)) return false;
    return isWalking_ || (other.isWalking_ && other.GoesBefore(*this));
}

/*  Among equals somebody who has been held up for long goes first.  */
bool NavMover::GoesBefore(const NavMover& other) const {
    const int mine = agent_.priority(), theirs = other.agent_.priority();
    return mine != theirs ? mine < theirs : heldUp_ > patience && heldUp_ > other.heldUp_;
}

void NavMover::MindOthers(std::span<NavMover* const> others) {
    std::array<std::pair<float, const NavMover*>, CollisionAvoidance::mostOthers> nearest{};
    size_t count = 0;
    for (const NavMover* other : others) {
        const float distance = glm::distance(at_, other->at_);
        if (distance > sight || !HasToMind(*other)) continue;
        if (count == nearest.size() && distance >= nearest.back().first) continue;
        size_t place = std::min(count, nearest.size() - 1);
        for (; place > 0 && nearest[place - 1].first > distance; --place) nearest[place] = nearest[place - 1];
        nearest[place] = {distance, other};
        count = std::min(count + 1, nearest.size());
    }
    if (count == 0) return;

    CollisionAvoidance choice(Flat(velocity_), agent_.speed());
    for (const auto& [towards, distance] : path_.Walls(at_)) choice.KeepFromWall(towards, distance);
    for (const auto& [distance, other] : std::span(nearest).first(count)) {
        const Vector2 way = Flat(other->at_ - at_);
        const bool sharesEffort = other->isWalking_ && !other->GoesBefore(*this);
        choice.KeepFrom(way + Vector2(-way.y, way.x) * keptRight, Flat(other->velocity_),
                        agent_.radius() + other->agent_.radius(), sharesEffort ? 0.5f : 1);
    }
    const Vector2 chosen = choice.Nearest(Flat(planned_));
    planned_ = {chosen.x, 0, chosen.y};
}

void NavMover::Move(float seconds) {
    before_ = at_;
    if (IsHeld()) return;
    if (passage_) {
        velocity_ = Direction(*passage_ - at_) * agent_.speed();
        at_ = MoveTowards(at_, *passage_, agent_.speed() * seconds);
        if (at_ == *passage_) LeaveLink();
        return;
    }
    velocity_ = MoveTowards(velocity_, planned_, agent_.acceleration() * seconds);
    at_ += velocity_ * seconds;
    if (isWalking_) beside_ = MoveTowards(beside_, Vector3(0), agent_.speed() * 0.5f * seconds);
}

bool NavMover::PushApart(NavMover& one, NavMover& other) {
    if (!one.IsOnGround() || !other.IsOnGround()) return false;
    const float distance = GroundDistance(one.at_, other.at_);
    const float overlap = one.agent_.radius() + other.agent_.radius() - distance;
    if (overlap <= allowed) return false;

    float share = 0.5f; // of the way apart, for the one
    if (one.isWalking_ != other.isWalking_) share = one.isWalking_ ? 1 : 0;
    if (one.GoesBefore(other)) share = 0;
    if (other.GoesBefore(one)) share = 1;
    const Vector3 way = one.at_ - other.at_;
    const Vector3 apart = (distance > 0.001f ? Direction(way) : Vector3(1, 0, 0)) * overlap * softness;
    one.push_ += apart * share;
    other.push_ -= apart * (1 - share);
    return true;
}

void NavMover::TakePush() { at_ += std::exchange(push_, Vector3(0)); }

void NavMover::KeepToGround(float seconds) {
    if (!IsOnGround()) return;
    at_ = path_.MoveTo(at_);
    const bool isNearGoal = GroundDistance(at_, goal_.at) < 1; // nobody pushes there
    const bool isHeldUp = isWalking_ && !isNearGoal && GroundDistance(at_, before_) < agent_.speed() * slow * seconds;
    heldUp_ = isHeldUp ? heldUp_ + seconds : std::max(heldUp_ - seconds, 0.0f);
}

void NavMover::Show(float seconds) {
    const Vector3 place = at_ + beside_;
    if (place != put_ && !IsHeld() && agent_.movesObject()) {
        agent_.GetTransform().SetPosition(place + Vector3(0, agent_.heightOffset(), 0));
        put_ = place;
        place_ = PlaceOfObject();
        if (agent_.turnsObject()) Turn(seconds);
    }
    seen_ = seconds > 0 ? (place_ - shown_) / seconds : Vector3(0);
    shown_ = place_;
}

void NavMover::Turn(float seconds) {
    if (glm::length(Flat(velocity_)) < agent_.speed() * slow) return;
    Transform& transform = agent_.GetTransform();
    const float yaw = transform.Yaw(), ahead = std::atan2(velocity_.x, velocity_.z) / degree;
    transform.SetYaw(yaw + MoveTowards(0, AngleDifference(yaw, ahead), agent_.turnSpeed() * seconds));
}

}
