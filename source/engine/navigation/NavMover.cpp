#include "engine/navigation/NavMover.h"

#include "engine/navigation/CollisionAvoidance.h"
#include "engine/navigation/NavNeighbours.h"
#include "engine/objects/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {
constexpr float standingReach = 1; /* how far from the mesh somebody can stand */
constexpr float goalReach = 2;     /* how far from the mesh a goal can lie */
constexpr float endOfPart = 0.05f; /* where a partial path counts as walked */
constexpr float closeBy = 0.05f;   /* how near a corner is as good as passed */
constexpr float squeezing = 0.6f;  /* of the speed, between and through obstacles */
constexpr float slow = 0.2f;       /* of the speed: below it nobody turns, and somebody is held up */
constexpr float timeToPass = 1;    /* seconds, for those whose patience has ended */
constexpr float sight = 4;         /* how near others matter */
constexpr float keptRight = 0.05f; /* others seem to be so much to the left, so all pass on the right */
constexpr float softness = 0.7f;   /* how much of an overlap one push takes away */
constexpr float allowed = 0.01f;   /* metres of overlap that nobody minds */
constexpr float shoulder = 0.08f;  /* metres of overlap that those who stand in a crowd don't mind */
constexpr float longestSlip = 0.1f;
constexpr float growth = 0.15f; /* metres a second; at once, it would throw neighbours aside */

Vector2 Flat(const Vector3& way) { return {way.x, way.z}; }
float GroundDistance(const Vector3& from, const Vector3& to) { return glm::distance(Flat(from), Flat(to)); }
Vector3 Direction(const Vector3& way) {
    const float length = glm::length(Flat(way));
    return length > 1e-4f ? Vector3(way.x, 0, way.z) / length : Vector3(0);
}

/*  Which part of the way apart the one has to go. Two who stand share it, so that nobody is pressed between a walker
    and somebody who goes before him.  */
float ShareOfPush(const NavNeighbours::Neighbour& one, const NavNeighbours::Neighbour& other) {
    if (!one.isWalking && !other.isWalking) return 0.5f;
    if (one.GoesBefore(other)) return 0;
    if (other.GoesBefore(one)) return 1;
    if (one.isWalking == other.isWalking) return 0.5f;
    return one.isWalking ? 1 : 0;
}
}

NavMover::NavMover(NavAgent& agent, NavMesh& mesh)
    : agent_(agent)
    , transform_(agent.GetTransform())
    , mesh_(mesh)
    , path_(mesh)
    , radius_(agent.radius()) {
    path_.SetAreas(agent.areas());
    SettleAt(PlaceOfObject());
}

Vector3 NavMover::PlaceOfObject() const { return transform_.Position() - Vector3(0, agent_.heightOffset(), 0); }

/*  Where it may not walk it can still stand.  */
void NavMover::SettleAt(const Vector3& place) {
    auto ground = GroundNear(place, standingReach);
    if (!ground) ground = mesh_.Nearest(place, standingReach);
    isOnMesh_ = ground.has_value();
    isPathPending_ |= HasPath();
    isSqueezing_ = false;
    tightWay_.clear();
    path_.StandAt(ground.value_or(MeshPoint{place}));
    linkEnd_.reset();
    meshVersion_ = mesh_.Version();
    readPosition_ = writtenPosition_ = lastFramePosition_ = place;
    meshPosition_ = ground ? ground->at : place;
    offsetFromMesh_ = place - meshPosition_;
}

void NavMover::ReadObject() {
    path_.SetAreas(agent_.areas());
    // An agent whose object glides to or from a place is minded there, not on the way.
    const bool followsObject = agent_.movesObject() || linkEnd_;
    const Vector3 place = followsObject ? PlaceOfObject() : readPosition_;
    const bool wasMoved = place != readPosition_;
    if (isSqueezing_ && !wasMoved) return; // the mesh does not matter there
    if (linkEnd_) {
        if (!wasMoved) return;
        meshPosition_ = readPosition_ = writtenPosition_ = place;
        offsetFromMesh_ = Vector3(0);
        return;
    }
    const bool isMeshOther = std::exchange(meshVersion_, mesh_.Version()) != mesh_.Version();
    const bool isGroundLost = isMeshOther && (!isOnMesh_ || !path_.IsValid());
    if (wasMoved) velocity_ = Vector3(0);
    if (wasMoved || isGroundLost) return SettleAt(place);
    isPathPending_ |= isMeshOther && !tightWay_.empty(); // there may be a better way now
}

// ---------------------------------------------------------------------------------------------------------------- path

bool NavMover::RequestPath(const Vector3& goal) {
    ReadObject();
    const auto ground = GroundNear(goal, goalReach);
    if (!isOnMesh_ || !ground) return false;
    const bool isBeforeLink = IsHeld() && meshPosition_ == linkStart_;
    if (isBeforeLink) SettleAt(readPosition_);
    goal_ = *ground;
    const bool isThere = isSqueezing_ && !goal_.polygon && GroundDistance(meshPosition_, goal_.at) < closeBy;
    if (isThere) Drop(); // or he would first go on to his last goal, and then come back
    isPathPending_ = !isThere;
    return true;
}

void NavMover::FindPath(const NavNeighbours* others) {
    isPathPending_ = false;
    tightWay_.clear();
    const auto goal = GroundNear(goal_.at, goalReach); // the mesh may have changed since
    if (!isOnMesh_ || !goal) {
        status_ = PathStatus::Invalid;
        return path_.Drop();
    }
    goal_ = *goal;
    status_ = path_.Find(goal_, others);
    next_ = goal_.at;
    knowsCorner_ = false;
    if (status_ != PathStatus::Complete && agent_.squeezes()) FindTightWay();
}

void NavMover::Drop() {
    const bool isOffGround = linkEnd_ || isSqueezing_;
    isPathPending_ = isWalking_ = isSqueezing_ = false;
    tightWay_.clear();
    velocity_ = evasion_ = Vector3(0);
    path_.Drop();
    if (isOffGround) SettleAt(readPosition_);
}

bool NavMover::Jump(const Vector3& point) {
    const auto ground = mesh_.Nearest(point, goalReach, agent_.areas());
    if (!ground) return false;
    Drop();
    transform_.SetPosition(ground->at + Vector3(0, agent_.heightOffset(), 0));
    SettleAt(PlaceOfObject());
    return true;
}

Vector3 NavMover::FollowPath(float seconds, bool looksAhead) {
    constexpr float near = 0.5f;    // farther than anybody comes before he looks ahead again
    constexpr float hardly = 0.05f; // in a jam the corners stay what they are
    const float toCorner = GroundDistance(meshPosition_, next_);
    const bool isSure = !looksAhead && knowsCorner_;
    if (isSure && toCorner > near) return Direction(next_ - meshPosition_) * agent_.speed();
    const bool looks = !isSure || toCorner < 2 * closeBy || GroundDistance(meshPosition_, lookedFrom_) > hardly;
    if (looks) lookedFrom_ = meshPosition_;
    const auto corners = looks ? path_.Corners() : path_.KnownCorners();
    const bool isAtEnd = corners.empty() ||
                         (corners.front().isEnd && GroundDistance(meshPosition_, corners.front().at) < agent_.radius());
    if (isAtEnd && !tightWay_.empty()) {
        Squeeze();
        return SqueezeOn();
    }
    if (corners.empty()) return Vector3(0);
    const NavPath::Corner& corner = corners.front();
    next_ = corner.at;
    knowsCorner_ = true;
    const float distance = GroundDistance(meshPosition_, next_);
    if (corner.isLink && distance < agent_.radius() * 2) {
        if (const auto link = path_.Cross(corner)) Enter(*link);
        return Vector3(0);
    }
    Vector3 direction = Direction(next_ - meshPosition_);
    if (corner.isEnd && tightWay_.empty()) return direction * SpeedBeforeEnd(distance, seconds);
    if (distance < closeBy && corners.size() > 1) // he turns into the next stretch gradually
        direction = Direction(direction + Direction(corners[1].at - meshPosition_) * (1 - distance / closeBy));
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

// --------------------------------------------------------------------------------------------------------------- links

void NavMover::Enter(const NavPath::Crossing& link) {
    isHeld_ = link.waits || !agent_.crossesLinks();
    linkEnd_ = link.end;
    linkStart_ = meshPosition_;
    velocity_ = Vector3(0);
    knowsCorner_ = false; // it lies before the link
}

void NavMover::FinishLink() {
    if (!linkEnd_) return;
    readPosition_ = writtenPosition_ = PlaceOfObject();
    meshPosition_ = *linkEnd_;
    offsetFromMesh_ = readPosition_ - meshPosition_;
    LeaveLink();
}

void NavMover::LeaveLink() {
    linkEnd_.reset();
    --meshVersion_; // it may have changed meanwhile
}

// -------------------------------------------------------------------------------------------------- passable obstacles

std::optional<MeshPoint> NavMover::GroundNear(const Vector3& place, float reach) const {
    const auto ground = mesh_.Nearest(place, reach, agent_.areas());
    const bool isClosedIn = (!ground || ground->distance > NavTile::agentRadius) && mesh_.IsInPassable(place) &&
                            (!ground || mesh_.IsWallBetween(place, ground->at));
    return isClosedIn ? MeshPoint{place} : ground;
}

void NavMover::FindTightWay() {
    tightWay_ = mesh_.FindTightWay(meshPosition_, goal_.at, agent_.areas());
    if (tightWay_.empty()) return;
    const auto start = mesh_.Nearest(tightWay_.front(), NavTile::cell, agent_.areas());
    if (!start || path_.Find(*start) == PathStatus::Invalid) Squeeze(); // he is among them
    status_ = PathStatus::Complete;                                     // he will get there
}

void NavMover::Squeeze() {
    isSqueezing_ = true;
    knowsCorner_ = false;
    squeezedFrom_ = meshPosition_;
}

/*  The nearest point to it on the line on which he squeezes.  */
Vector3 NavMover::OnTightWay(const Vector3& place) const {
    const Vector3 along = Direction(next_ - squeezedFrom_);
    return next_ - along * glm::dot(next_ - place, along);
}

/*  Walls keep at least so far from the line, and from the place where somebody stands.  */
Vector3 NavMover::KeepAmongPieces() const {
    return MoveTowards(isSqueezing_ ? OnTightWay(meshPosition_) : path_.At(), meshPosition_, NavTile::agentRadius);
}

/*  A place is passed beside it too, since others may be there. He comes out where the mesh begins or his goal is.  */
Vector3 NavMover::SqueezeOn() {
    constexpr float ahead = 0.6f; /* metres: who has made way for somebody bends back to his line slowly */
    const auto isPassed = [this](const Vector3& place) {
        return glm::dot(Flat(place - squeezedFrom_), Flat(meshPosition_ - place)) >= 0;
    };
    while (tightWay_.size() > 1 && isPassed(tightWay_.front())) {
        squeezedFrom_ = tightWay_.front();
        tightWay_.erase(tightWay_.begin());
    }
    next_ = tightWay_.front();
    if (tightWay_.size() > 1) {
        const Vector3 aim = OnTightWay(meshPosition_) + Direction(next_ - squeezedFrom_) * ahead;
        return Direction(aim - meshPosition_) * agent_.speed() * squeezing;
    }
    const bool isThere = GroundDistance(meshPosition_, next_) < closeBy;
    if (!isPassed(next_) || !(isThere || mesh_.Nearest(meshPosition_, closeBy, agent_.areas())))
        return Direction(next_ - meshPosition_) * agent_.speed() * squeezing;
    const bool isAtGoal = !goal_.polygon && GroundDistance(meshPosition_, goal_.at) < closeBy; // it may be a new one
    SettleAt(readPosition_);
    isPathPending_ = !isAtGoal;
    return Vector3(0);
}

// ------------------------------------------------------------------------------------------------------------ movement

void NavMover::Plan(float seconds, bool looksAhead) {
    planned_ = Vector3(0);
    radius_ = MoveTowards(radius_, agent_.radius(), growth * seconds);
    const bool walked = std::exchange(isWalking_, false);
    if (!IsOnGround() || !agent_.movesObject()) return;
    if (HasPath()) planned_ = isSqueezing_ ? SqueezeOn() : FollowPath(seconds, looksAhead);
    isWalking_ = HasPath(); // at its end too: if his right of way came and went there, he would be pushed to and fro
    if (walked && planned_ == Vector3(0)) evasion_ = Vector3(0);
}

NavNeighbours::Neighbour NavMover::AsNeighbour() {
    const bool canYield = !IsAmongPieces() && agent_.movesObject();
    return {.at = Flat(meshPosition_),
            .velocity = Flat(velocity_),
            .radius = radius_,
            .priority = canYield ? agent_.priority() : NavNeighbours::unyielding,
            .blockedSeconds = blockedSeconds_,
            .isWalking = isWalking_,
            .mover = this};
}

void NavMover::KeepAvoiding() {
    if (IsOnGround() && agent_.movesObject()) Evade();
}

/*  A walker who can hardly get on stands until he can, or he would tremble.  */
void NavMover::Evade() {
    planned_ += evasion_;
    if (isWalking_ && glm::length(planned_) < agent_.speed() * slow) planned_ = Vector3(0);
}

void NavMover::AvoidOthers(const NavNeighbours& others, float seconds) {
    const Vector3 before = std::exchange(evasion_, Vector3(0));
    if (!IsOnGround() || !agent_.movesObject()) return;
    using Neighbour = NavNeighbours::Neighbour;
    const Neighbour self = AsNeighbour();
    // Those who stand make way only for somebody who comes along and goes before them;
    // among pieces, for everybody there.
    const bool isAmongPieces = IsAmongPieces();
    const auto hasToAvoid = [&self, isAmongPieces](const Neighbour& other) {
        if (other.mover == self.mover || self.GoesBefore(other)) return false;
        return self.isWalking || (other.isWalking && (isAmongPieces || other.GoesBefore(self)));
    };
    std::array<std::pair<float, const Neighbour*>, CollisionAvoidance::mostOthers> nearest{};
    size_t count = 0;
    float reach = sight;
    others.Around(self.at, reach, [&](const Neighbour& other, float squaredDistance) {
        if (!hasToAvoid(other)) return;
        const float distance = std::sqrt(squaredDistance);
        size_t place = std::min(count, nearest.size() - 1);
        for (; place > 0 && nearest[place - 1].first > distance; --place) nearest[place] = nearest[place - 1];
        nearest[place] = {distance, &other};
        count = std::min(count + 1, nearest.size());
        if (count == nearest.size()) reach = nearest.back().first;
    });
    if (count == 0) return;

    CollisionAvoidance choice(self.velocity, agent_.speed());
    if (!isSqueezing_)
        for (const auto& [towards, distance] : path_.Walls(meshPosition_)) choice.KeepFromWall(towards, distance);
    for (const auto& [distance, other] : std::span(nearest).first(count)) {
        const Vector2 way = other->at - self.at;
        const bool sharesEffort = other->isWalking && !other->GoesBefore(self);
        choice.KeepFrom(way + Vector2(-way.y, way.x) * keptRight, other->velocity, self.radius + other->radius,
                        sharesEffort ? 0.5f : 1);
    }
    const Vector2 chosen = choice.Nearest(Flat(planned_));
    constexpr float timeToDecide = 0.075f; // seconds: at once, two who make way for each other would tremble
    evasion_ = Mix(Vector3(chosen.x, 0, chosen.y) - planned_, before, std::exp(-seconds / timeToDecide));
    Evade();
}

void NavMover::Move(float seconds) {
    stepStart_ = meshPosition_;
    if (IsHeld()) return;
    if (linkEnd_) {
        velocity_ = Direction(*linkEnd_ - meshPosition_) * agent_.speed();
        meshPosition_ = MoveTowards(meshPosition_, *linkEnd_, agent_.speed() * seconds);
        if (meshPosition_ == *linkEnd_) LeaveLink();
        return;
    }
    velocity_ = MoveTowards(velocity_, planned_, agent_.acceleration() * seconds);
    meshPosition_ += velocity_ * seconds;
    if (isWalking_) offsetFromMesh_ = MoveTowards(offsetFromMesh_, Vector3(0), agent_.speed() * 0.5f * seconds);
}

bool NavMover::PushApart(const NavNeighbours::Neighbour& one, const NavNeighbours::Neighbour& other, bool isCrowd) {
    const Vector2 way = one.at - other.at;
    const bool isStandingClose = isCrowd && !one.isWalking && !other.isWalking;
    const float distance = glm::length(way);
    const float overlap = one.radius + other.radius - distance - (isStandingClose ? shoulder : allowed);
    if (overlap <= 0) return false;

    const float share = ShareOfPush(one, other);
    const Vector2 apart = (distance > 0.001f ? way / distance : Vector2(1, 0)) * overlap * softness;
    one.mover->push_ += Vector3(apart.x, 0, apart.y) * share;
    other.mover->push_ -= Vector3(apart.x, 0, apart.y) * (1 - share);
    return true;
}

void NavMover::TakeElbowRoom(const NavNeighbours::Neighbour& one, const NavNeighbours::Neighbour& other,
                             float seconds) {
    constexpr float fastest = 0.1f; /* metres a second, which are small steps */
    if (one.isWalking || other.isWalking) return;
    const Vector2 way = one.at - other.at;
    const float distance = glm::length(way);
    const float missing = one.radius + other.radius + NavAgent::elbowRoom - distance;
    if (missing <= 0) return;
    const Vector2 apart = way / distance * std::min(missing, fastest) * seconds;
    one.mover->push_ += Vector3(apart.x, 0, apart.y);
    other.mover->push_ -= Vector3(apart.x, 0, apart.y);
}

void NavMover::TakePush(float seconds) {
    constexpr float fastest = 2; /* metres a second: faster, it would look like a jump */
    if (push_ == Vector3(0)) return;
    const Vector3 pushed = meshPosition_ + std::exchange(push_, Vector3(0));
    if (!agent_.movesObject()) return;
    meshPosition_ = MoveTowards(meshPosition_, pushed, fastest * seconds);
}

void NavMover::KeepToGround(float seconds, bool isCrowd) {
    if (!IsOnGround()) return;
    const float sway = isCrowd ? 0.01f : 0; // metres, which are not worth a look at the mesh
    const Vector3 wanted =
        std::exchange(meshPosition_, IsAmongPieces() ? KeepAmongPieces() : path_.MoveTo(meshPosition_, sway));
    // Where a tile has been made anew and its neighbour has not, the mesh may slide one along the border.
    if (GroundDistance(meshPosition_, wanted) > GroundDistance(stepStart_, wanted) + longestSlip)
        return SettleAt(stepStart_ + offsetFromMesh_);
    const bool isNearGoal = !isSqueezing_ && GroundDistance(meshPosition_, goal_.at) < 1; // nobody pushes there
    const bool isHeldUp =
        isWalking_ && !isNearGoal && GroundDistance(meshPosition_, stepStart_) < agent_.speed() * slow * seconds;
    const bool wasPatient = blockedSeconds_ <= NavNeighbours::patience;
    blockedSeconds_ = isHeldUp ? blockedSeconds_ + seconds : std::max(blockedSeconds_ - seconds, 0.0f);
    const bool losesPatience = wasPatient && blockedSeconds_ > NavNeighbours::patience;
    if (losesPatience && !isCrowd) blockedSeconds_ += timeToPass; // or his right would end with his first step
}

void NavMover::WriteObject(float seconds) {
    const Vector3 place = meshPosition_ + offsetFromMesh_;
    if (place != writtenPosition_ && !IsHeld() && agent_.movesObject()) {
        transform_.SetPosition(place + Vector3(0, agent_.heightOffset(), 0));
        writtenPosition_ = place;
        readPosition_ = PlaceOfObject();
        const bool isUnderWay = HasPath() && glm::length(Flat(velocity_)) >= agent_.speed() * slow;
        if (isUnderWay) Turn(seconds); // who makes way looks where he looked
    }
    observedVelocity_ = seconds > 0 ? (readPosition_ - lastFramePosition_) / seconds : Vector3(0);
    lastFramePosition_ = readPosition_;
}

void NavMover::Turn(float seconds) {
    if (!agent_.turnsObject()) return;
    const float yaw = transform_.Yaw(), ahead = std::atan2(velocity_.x, velocity_.z) / degree;
    transform_.SetYaw(yaw + MoveTowards(0, AngleDifference(yaw, ahead), agent_.turnSpeed() * seconds));
}

}
