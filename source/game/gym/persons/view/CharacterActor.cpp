/*
 * Acts out in the scene what a person is told to do: walks, turns, emotes and exercises. What
 * takes time is a coroutine in jobs_; those for walks, turns and emotes carry the order_ they were
 * queued with, and give up when a newer walk or a stop has raised it. A walk goes from Move
 * through MovementJob to the navigation, whose result returns in OnNavigationComplete and is
 * reported by EndWalk. OnUpdate corrects the aim at moving goals and moves standing people out of
 * new obstacles or back into line. During an exercise runningExercise_ holds walks and turns off.
 */
#include "game/gym/persons/view/CharacterActor.h"

#include "engine/drawing/Camera.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Layers.h"
#include "engine/time/Clock.h"
#include "engine/time/Waits.h"
#include "engine/values/Random.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/gym/equipment/IEquipmentInteractionProvider.h"
#include "game/gym/navigation/Destination.h"
#include "game/gym/persons/body/CharacterBodyController.h"
#include "game/gym/persons/body/CharacterPortrait.h"
#include "game/gym/persons/body/CharacterSetupData.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/gym/world/RememberParent.h"
#include "game/gym/world/animation/AnimationCompleteRouter.h"
#include "game/ui/overhead/OverheadUIIcon.h"

namespace Quillfen::Liftora {

namespace {
using Body = CharacterBodyController;
constexpr float speedUpSeconds = 1;
constexpr float fastestGlide = 2.2f; /* metres a second; faster, it would look like a jump */
constexpr float snapRadii = 10;      /* so many radii of the walker a goal may lie from the mesh */
constexpr float scatter = 0.4f;      /* metres */
/*  He keeps so many metres from the edge of the mesh, or whoever stretches or waves there reaches into nothing.  */
constexpr float roomForArms = 0.4f;

/*  The glide onto a long machine, or off it, takes longer.  */
NavigationPoint AtEase(NavigationPoint goal, const Vector3& from) {
    // A machine 5.5 metres away takes 5.5 / 2.2 = 2.5 seconds, even if its point asks for 1. From
    // 1.1 metres 0.5 would do, and the 1 second of the point stays.
    goal.movementTransitionTime =
        std::max(goal.movementTransitionTime, glm::distance(from, goal.position) / fastestGlide);
    return goal;
}

MovementResult ResultOf(NavigationResult result) {
    using enum MovementResult;
    // Indexed by the number of the NavigationResult, so the entries must stand in the order of
    // that enumeration, and a fifth value there needs an entry here.
    return std::array{Complete, Failed, Stuck, NoNavMesh}[static_cast<size_t>(result)];
}
}

void CharacterActor::Init(ICharacterActorSharedDataProvider& sharedDataProvider, IPersonInfo& personInfo,
                          RoomConductor& roomConductor, DisplayMode displayMode,
                          Shared<const RuntimeCharacterSetupData> setup, const Vector3& worldPosition,
                          const Turn& rotation) {
    sharedDataProvider_ = &sharedDataProvider;
    personInfo_ = &personInfo;
    setup_ = std::move(setup);
    agent_ = GetObject().Get<NavAgent>();
    navigation_ = GetObject().Get<NavigationController>();
    body_ = &GetObject().GetOrAdd<Body>();
    originalLayer_ = GetObject().layer;
    GetTransform().SetPosition(worldPosition);
    GetTransform().SetTurn(rotation);
    Actor::Init(personInfo.Id(), roomConductor, displayMode, KeepPlace::InWorld);

    navigation_->onNavigationUpdate.Add(this, &CharacterActor::NotifyPositionUpdate);
    navigation_->onNavigationComplete.Add(this, &CharacterActor::OnNavigationComplete);
    navigation_->onGetStoppedAvoidanceDelta = {
        this, [this] { return personInfo_ ? personInfo_->StoppedAvoidanceDelta() : 0; }};
    // EmoteJob waits on finishedLoops_ to learn when an emote has been played often enough.
    GetObject().GetOrAdd<AnimationCompleteRouter>().animationCompleteEvent.Add(
        this, [this](int loops) { finishedLoops_ = loops; });
    agent_->areas.Set(AreaMask());
    agent_->SetEnabled(!personInfo.IsTraining());
    const bool stoodInRoom = !IsBetweenRooms() && !personInfo.IsTraining(); // a save tells only in which cell
    // Several people saved in one cell would otherwise stand in the same spot. The areas have to
    // be set and the agent enabled before.
    if (stoodInRoom) agent_->JumpTo(ScatterFrom(worldPosition));
    UpdateAppearance();
    Halt();
}

void CharacterActor::Destroy() {
    // The cursor hangs on this object as its child and is lent by the provider, so it is given
    // back before the object goes.
    HideSelectionCursor();
    Actor::Destroy();
}

const CharacterActorSettings& CharacterActor::ActorSettings() const { return setup_->actorSettings; }

Vector3 CharacterActor::ConvertRoomCoordinatesToWorldPoint(RoomCoordinates coordinates) const {
    return GetRoomConductor()->CellToWorld(coordinates);
}

bool CharacterActor::IsBetweenRooms() const {
    const PersonState state = personInfo_->State();
    return state == PersonState::Entering || state == PersonState::Leaving || state == PersonState::InQueue;
}

// Worked out from the state at the time of the call. The state may change between two walks, which
// is why MovementJob sets the areas on the agent again before it plans a path.
uint32_t CharacterActor::AreaMask() const {
    const bool mayGoOutside = IsBetweenRooms() || personInfo_->State() == PersonState::WorkoutPending;
    return mayGoOutside ? setup_->transferAreaMask : setup_->normalWalkAreaMask;
}

// Asks the navigation alone, so somebody who is gliding out of a new obstacle counts as standing.
bool CharacterActor::IsStanding() const { return !runningExercise_ && !navigation_->IsNavigating(); }

void CharacterActor::SetIdle() {
    const bool isLively = personInfo_ && personInfo_->UseExtendedIdleAnimation();
    body_->SetAnimation(isLively ? Body::AnimCategoryIdleComplete : Body::AnimCategoryIdlePassive, Body::anyAnimation);
}

// Walking.

void CharacterActor::Move(Shared<const Destination> destination, const MovementSettings& settings,
                          MovementCallback onComplete) {
    // The former walk is reported while its callback is still there; once it is overwritten,
    // whoever waits for that walk would hear nothing.
    EndWalk(MovementResult::UpdatedDestination);
    destination_ = std::move(destination);
    walkSettings_ = settings;
    onMovementComplete_ = std::move(onComplete);
    // The number is raised now and not when the job runs, so an older walk that is still waiting
    // in the queue gives up at its next check.
    jobs_.QueueJob(MovementJob(++order_));
}

std::optional<Vector3> CharacterActor::PlaceOfDestination() const {
    return sharedDataProvider_->GetWorldPositionForDestination(*this, *destination_);
}

Vector3 CharacterActor::PlaceOfFollowed() const {
    return sharedDataProvider_->GetLookAtPositionForDestination(*this, *destination_).value_or(Vector3(0));
}

/*  The places of a queue are given.  */
float CharacterActor::Clearance() const { return personInfo_->State() == PersonState::InQueue ? 0 : roomForArms; }

// A distance within his own radius means that very spot, and GroundAt then doesn't look for a
// freer one around it. With a radius of 0.3 a multiplier of 0 is such a place, and 1 is not.
bool CharacterActor::IsPlaceGiven() const { return std::abs(destination_->distanceMultiplier) <= agent_->radius(); }

Vector3 CharacterActor::GroundAt(const Vector3& place) const {
    return IsPlaceGiven() ? place : PlaceToStand(place, place, agent_->areas()).value_or(place);
}

/*  The first of some places that is far enough from others, or else the one that is farthest from them.  */
std::optional<Vector3> CharacterActor::PlaceToStand(const Vector3& wanted, const Vector3& reference,
                                                    uint32_t areas) const {
    constexpr float farthest = 0.9f, goldenAngle = 2.4f; /* metres; radians, by which they lie evenly all round */
    const int places = personInfo_->State() == PersonState::InQueue ? 1 : 16; // in a queue each has his own place
    const float radius = agent_->radius(), snap = snapRadii * radius, enough = 2 * radius + NavAgent::elbowRoom;
    // Whoever is farther away than this can't be closer than enough to one of the tried places,
    // which lie within farthest of the wanted one.
    const auto others = Navigation::Current().TakenPlaces(wanted, farthest + enough, agent_.Get());
    const auto roomAt = [&](const Vector3& place) {
        float room = enough;
        // Capped at enough, so the search stops at the first place that has it, and a still
        // emptier one farther out doesn't win.
        for (const Vector2& other : others) room = std::min(room, glm::distance(other, Vector2(place.x, place.z)));
        return room;
    };

    NavMesh& mesh = Navigation::Current().GetMesh();
    std::optional<Vector3> best;
    float mostRoom = -1;
    for (int at = 0; at < places && mostRoom < enough; ++at) {
        // The square root spreads the tries evenly over the disc. Of 16, number 0 is the wanted
        // place itself, number 4 lies 0.9 * 0.5 = 0.45 metres away and number 9 0.675.
        const float away = farthest * std::sqrt(static_cast<float>(at) / static_cast<float>(places));
        const float angle = goldenAngle * static_cast<float>(at);
        const Vector3 place = wanted + Vector3(std::cos(angle), 0, std::sin(angle)) * away;
        // Asked before the costlier search of the mesh, and once more for the ground found, since
        // that may lie nearer to somebody. A tie keeps the earlier place, which was tried closer
        // to the wanted one. mostRoom starts below 0 so that a place with no room at all still
        // beats none.
        if (roomAt(place) <= mostRoom) continue;
        const auto ground = mesh.NearestWithClearance(place, snap, Clearance(), areas);
        if (!ground || roomAt(ground->at) <= mostRoom) continue;
        const float distance = glm::distance(wanted, ground->at);
        // The ground nearest to a try may lie on the far side of a machine. The wanted place
        // itself, number 0, is exempt, as it may well be off the mesh and have its ground farther
        // away.
        const bool isBehindPiece = at > 0 && distance > farthest;
        // In a room without free ground, the street may be nearest.
        const bool isAway = glm::distance(reference, ground->at) > radius;
        if (isBehindPiece || (isAway && mesh.IsWallBetween(reference, ground->at))) continue;
        mostRoom = roomAt(ground->at);
        best = ground->at;
    }
    return best;
}

Vector3 CharacterActor::ScatterFrom(const Vector3& place) const {
    const Vector2 way = Random::Shared().InDisc() * scatter;
    // The place before the shift is the reference, so a shift through a wall is turned down. The
    // areas are those of normal walking whatever his state. If nothing is found, he gets the place
    // unshifted.
    return PlaceToStand(place + Vector3(way.x, 0, way.y), place, setup_->normalWalkAreaMask).value_or(place);
}

Routine CharacterActor::MovementJob(Order order) {
    // When several walks are ordered in one frame, all but the last fail the check of the order
    // below and plan no path.
    co_await NextFrame();
    while (stepOut_.IsRunning()) co_await NextFrame(); // no path begins inside a piece
    // Ends without a report: Move or StopMovement has already reported the old walk when it raised
    // the number, and EndWalk would now end the new one.
    if (order != order_) co_return;
    if (runningExercise_) co_return EndWalk(MovementResult::Failed);

    agent_->areas.Set(AreaMask());
    const std::optional<Vector3> place = PlaceOfDestination();
    if (!place) {
        Debug::Log("Failed to get world position for destination '{0}', actor: {1} ('{2}').", destination_->ToString(),
                   Id(), personInfo_->Name());
        Halt();
        co_return EndWalk(MovementResult::WrongDestination);
    }
    // Keeps the place the destination gave, not the ground found near it, because
    // FollowDestination and StepBackIntoLine compare later places with this one.
    aimedAt_ = *place;
    const Vector3 target = GroundAt(*place);
    if (const float distance = glm::distance(Position(), target); distance <= agent_->stoppingDistance()) {
        Halt();
        // So near, no path is planned. With a stopping distance of 0.2 and a quick distance of
        // 0.05 he glides over 0.1 metres, but stays where he is at 0.03. A new order may arrive
        // during the glide, hence the check after it.
        if (distance > setup_->csd.quickInterpolationDistance)
            co_await NavigationPoint{target, Rotation(), setup_->csd.quickInterpolationTime, -1}.InterpolateTo(
                GetObject());
        if (order == order_) EndWalk(MovementResult::Complete);
        co_return;
    }

    agent_->squeezes.Set(walkSettings_.numRetries != 0); // nobody squeezes through on a stroll
    const LinkTraverseMode links =
        AreaMask() == setup_->transferAreaMask ? LinkTraverseMode::Manual : LinkTraverseMode::None;
    const NavigationResult started = navigation_->StartNavigation(
        target, ActorSettings().GetMovementSpeed(walkSettings_.mode), links, walkSettings_.priorityDelta, AreaMask());
    if (started != NavigationResult::Complete) {
        Halt();
        co_return EndWalk(ResultOf(started));
    }
    // Tells which order the navigation is working on. OnUpdate and OnNavigationComplete compare it
    // with order_, so the end of an old path isn't taken for that of a newer walk.
    navigatedOrder_ = order;
    if (destination_->IsDynamic()) followedTo_ = PlaceOfFollowed();
    secondsToNextAim_ = dynamicPositionUpdateRate();
    ShowWalk();

    while (navigation_->IsNavigating() && agent_->IsPathPending()) co_await NextFrame();
    if (!navigation_->IsNavigating()) co_return;
    agent_->turnsObject.Set(false); // he turns faster than his agent would
    // Face gives up when the order changes, so the agent gets its turning back in that case too.
    // The job ends here and not on arrival; the rest of the walk belongs to OnUpdate and
    // OnNavigationComplete.
    co_await Face(agent_->NextCorner(), ActorSettings().moveStartRotationSpeed, order);
    agent_->turnsObject.Set(true);
}

/*  The first of the category follows his speed; the others are those of the modes.  */
void CharacterActor::ShowWalk() {
    body_->SetAnimation(Body::AnimCategoryWalking,
                        walkSettings_.blendAnimations ? 0 : static_cast<int>(walkSettings_.mode) + 1);
}

void CharacterActor::OnUpdate() {
    if (!navigation_) return;
    if (!navigation_->IsNavigating()) {
        if (personInfo_->State() == PersonState::InQueue) StepBackIntoLine();
        return StepOutOfNewObstacle();
    }
    body_->SetVelocity(glm::length(navigation_->Velocity()));
    // Move doesn't stop the old path. Until the new job has started its own, destination_ is
    // already the new one while the navigation still runs for the old, and nothing is corrected.
    if (navigatedOrder_ != order_ || !destination_->IsDynamic()) return;
    secondsToNextAim_ -= Clock::Current().FrameTime();
    if (secondsToNextAim_ <= 0) FollowDestination();
}

/*  Who comes later may belong farther to the front, and pushes the others aside on his way there.  */
void CharacterActor::StepBackIntoLine() {
    constexpr float tolerance = 0.3f; /* metres */
    constexpr float patience = 1;     /* seconds */
    const bool isOnHisWay = onMovementComplete_ || !destination_ || stepOut_.IsRunning();
    if (isOnHisWay || glm::distance(Position(), aimedAt_) < tolerance) {
        // The same counter serves FollowDestination during a walk. Refilled here, it makes him
        // stand out of line for a whole second before he goes back.
        secondsToNextAim_ = patience;
        return;
    }
    secondsToNextAim_ -= Clock::Current().FrameTime();
    if (secondsToNextAim_ > 0) return;
    secondsToNextAim_ = patience;
    // If somebody stands within two radii of his place he doesn't push in, but looks again a
    // second later. The walk back uses the destination and settings of the last one and has no
    // callback, so nobody is told of it.
    if (Navigation::Current().TakenPlaces(aimedAt_, 2 * agent_->radius(), agent_.Get()).empty())
        jobs_.QueueJob(MovementJob(++order_));
}

/*  The player may put a piece down where somebody is. From the middle of a large one he walks out of it.  */
void CharacterActor::StepOutOfNewObstacle() {
    constexpr float farthest = 3, tolerance = 0.05f; /* metres */
    constexpr float shortest = 0.3f;                 /* seconds */
    NavMesh& mesh = Navigation::Current().GetMesh();
    if (runningExercise_ || !agent_->IsEnabled()) return; // he looks once he has stepped off
    // The mesh is searched only after a change since his last look. Halt writes 0 into
    // meshVersion_ to bring about another look without one.
    if (std::exchange(meshVersion_, mesh.Version()) == mesh.Version()) return;
    const auto edge = mesh.Nearest(Position(), farthest, AreaMask());
    // The first search asks whether he is off the mesh at all. Somebody on it but close to its
    // edge stays, although the second search, for the place to go to, wants clearance.
    if (!edge || edge->distance < tolerance) return;
    const auto ground = mesh.NearestWithClearance(Position(), farthest, Clearance(), AreaMask());
    if (!ground) return;
    const Vector3 way = (ground->at - Position()) * Vector3(1, 0, 1);
    // Over 1.1 metres he takes 0.5 seconds; over 0.22 it would be 0.1, so the shortest time of 0.3
    // holds. Up to 0.66 metres he is thus merely shifted, and beyond that he turns and walks.
    const float distance = glm::length(way), seconds = std::max(shortest, distance / fastestGlide);
    if (distance < tolerance || mesh.IsWallBetween(Position(), ground->at)) return;

    const bool isWalk = seconds > shortest || stepOut_.IsRunning(); // who walks must also halt
    if (isWalk) {
        TurnTo(GetObject(), LookAlong(way), shortest);
        ShowWalk();
        body_->SetVelocity(distance / seconds);
    }
    stepOut_.Stop();
    stepOut_ = MoveTo(GetObject(), ground->at, seconds).With(Ease::OutQuad).Then(this, [this, isWalk] {
        if (isWalk) Halt();
        NotifyPositionUpdate();
    });
}

void CharacterActor::FollowDestination() {
    secondsToNextAim_ = dynamicPositionUpdateRate();
    const std::optional<Vector3> place = PlaceOfDestination();
    if (!place) {
        Debug::Log("Failed to calculate new destination for actor {0} ('{1}'), destination: {2}. Movement failed.",
                   Id(), GetObject().Name(), destination_->ToString());
        Halt();
        return EndWalk(MovementResult::WrongDestination);
    }
    // A share of the way that is left: from afar it is enough to go in about the right direction.
    constexpr float roughly = 0.1f;
    // With a radius of 0.3 a goal 10 metres away may shift by 1 metre before he takes notice, and
    // one 1 metre away by 0.15.
    const float tolerance = std::max(agent_->radius() / 2, glm::distance(Position(), *place) * roughly);
    if (glm::distance(*place, aimedAt_) < tolerance) return;
    const Vector3 followed = PlaceOfFollowed(), goal = GroundAt(*place);
    const bool hasMoved = IsPlaceGiven() || glm::distance(followed, followedTo_) >= tolerance;
    const bool isNearer =
        glm::distance(Position(), goal) + tolerance < glm::distance(Position(), agent_->Destination());
    if (hasMoved || isNearer) { // his own steps change the place, too: he would go to and fro between two
        // If the navigation refuses, followedTo_ and aimedAt_ keep their old values, so the next
        // aim sees the same difference and tries again.
        if (!navigation_->ChangeDestination(goal)) return;
        followedTo_ = followed;
    }
    // Also taken over when the path was left as it is; later places are then measured from this
    // one.
    aimedAt_ = *place;
}

void CharacterActor::OnNavigationComplete(NavigationResult result) {
    Halt();
    // Sent before the walk is reported, so that whoever acts on the result already has the cell
    // where he ended up.
    NotifyPositionUpdate();
    if (navigatedOrder_ != order_) return;
    if (result == NavigationResult::NoNavMesh) StepOutOfNewObstacle();
    // Queued under the same number and with the callback kept: for whoever ordered it, this is
    // still the same walk.
    if (stepOut_.IsRunning()) return jobs_.QueueJob(MovementJob(order_)); // he walks on once he is out
    // In a crowd one place in the lobby is as good as another.
    const bool isThere = result == NavigationResult::Stuck && sharedDataProvider_->IsInZoneOf(*destination_, *this);
    EndWalk(isThere ? MovementResult::Complete : ResultOf(result));
}

void CharacterActor::Halt() {
    // With 0 as the version, StepOutOfNewObstacle checks his place at the next update even though
    // the mesh is unchanged.
    if (agent_->IsSqueezing()) meshVersion_ = 0; // he doesn't stay between the machines
    navigation_->StopMovement();
    body_->SetVelocity(0);
    SetIdle();
}

void CharacterActor::EndWalk(MovementResult result) {
    // The callback is taken out before it is called, because it may order the next walk through
    // Move, whose own callback must not be wiped afterwards. A second call finds none and does
    // nothing, so a walk is reported once.
    if (const MovementCallback report = std::exchange(onMovementComplete_, {})) report(Id(), result);
}

void CharacterActor::StopMovement() {
    ++order_;
    // On a machine the waiting jobs are dropped all the same, but Halt would replace the exercise
    // with the idle animation.
    if (!runningExercise_) Halt();
    EndWalk(MovementResult::Stopped);
}

void CharacterActor::TeleportTo(const Vector3& worldPosition) {
    if (!navigation_->TeleportTo(worldPosition)) GetTransform().SetPosition(worldPosition);
    NotifyPositionUpdate();
}

void CharacterActor::ChangeMovementMode(MovementMode mode) {
    // Stored also while he stands, since a walk that is still queued reads its speed from here
    // when it starts.
    walkSettings_.mode = mode;
    if (!navigation_->IsNavigating()) return;
    ShowWalk();
    navigation_->SetSpeed(ActorSettings().GetMovementSpeed(mode));
}

void CharacterActor::TransferToRoom(RoomConductor& roomConductor) {
    if (&roomConductor == GetRoomConductor()) return;
    MoveToRoom(roomConductor, KeepPlace::InWorld);
    NotifyPositionUpdate();
}

void CharacterActor::NotifyPositionUpdate() {
    onCharacterActorPositionUpdated(Id(), GetRoomConductor()->WorldToCell(Position()), GetTransform().LocalAngles().y);
}

// Turning and emotes.

Routine CharacterActor::Face(Vector3 point, float degreesPerSecond, Order order) {
    // The height is left out, so he turns without tilting. A point straight above or below him
    // gives no direction, and he keeps the one he has.
    const Vector3 way = (point - Position()) * Vector3(1, 0, 1);
    if (way == Vector3(0)) co_return;
    for (const Turn facing = LookAlong(way); order == order_; co_await NextFrame()) {
        const float step = degreesPerSecond > 0 ? degreesPerSecond * Clock::Current().FrameTime() : 360;
        // Measured before the turn, which saves a frame of waiting after the last step. At 180
        // degrees a second and frames of 0.1 seconds, 45 degrees are turned in steps of 18, 18 and
        // 9. A speed of 0 or less turns him at once.
        const bool isLastStep = AngleBetween(Rotation(), facing) <= step;
        GetTransform().SetTurn(TurnTowards(Rotation(), facing, step));
        if (isLastStep) break;
    }
}

void CharacterActor::QueueLookAt(const Vector3& worldLookAtPosition, Delegate<void()> onComplete) {
    // Takes the current number without raising it, so looking somewhere doesn't cancel a walk,
    // while a later walk cancels the look.
    jobs_.QueueJob(
        LookAtJob(worldLookAtPosition, ActorSettings().interactionRotationSpeed, order_, std::move(onComplete)));
}

void CharacterActor::RotateTowardsCamera() {
    if (const Camera* const camera = Camera::Main())
        jobs_.QueueJob(LookAtJob(camera->GetTransform().Position(), ActorSettings().rotateToCameraSpeed, order_, {}));
}

Routine CharacterActor::LookAtJob(Vector3 point, float degreesPerSecond, Order order, Delegate<void()> onComplete) {
    co_await NextFrame();
    if (IsStanding()) co_await Face(point, degreesPerSecond, order);
    // Called also when he wasn't standing or the turn was cut short, or whoever waits for it would
    // wait without end.
    if (onComplete) onComplete();
}

void CharacterActor::QueuePlayEmoteAnimation(AnimationSocial animationId, int loopCount, bool rotateTowardsCamera,
                                             Delegate<void()> onComplete) {
    if (rotateTowardsCamera) RotateTowardsCamera();
    jobs_.QueueJob(EmoteJob(animationId, loopCount, order_, std::move(onComplete)));
}

/*  An endless emote goes on after its job has ended, until he does something else.  */
Routine CharacterActor::EmoteJob(AnimationSocial emote, int loopCount, Order order, Delegate<void()> onComplete) {
    co_await NextFrame();
    const auto isWanted = [&] { return order == order_ && IsStanding(); };
    if (isWanted()) body_->SetAnimation(Body::AnimCategorySocial, static_cast<int>(emote));
    if (isWanted() && loopCount != endlessEmote) {
        while (isWanted() && body_->IsInTransition()) co_await NextFrame();
        // Set back after the transition, so that loops of the animation before are not counted as
        // loops of the emote.
        finishedLoops_ = 0;
        // A count of 0 still plays one loop. The wait also ends when another category of animation
        // has taken over, as the loops would no longer be those of the emote.
        while (isWanted() && body_->IsAnimation(Body::AnimCategorySocial) && finishedLoops_ < std::max(loopCount, 1))
            co_await NextFrame();
        // Asks whether he stands, not whether the order still holds: if a new walk is waiting in
        // the queue, he shouldn't go on waving until it starts.
        if (IsStanding()) SetIdle();
    }
    if (onComplete) onComplete();
}

// Exercises. What has happened while the game was closed is not acted out.

void CharacterActor::QueueEquipmentExercise(int equipmentId, IEquipmentInteractionProvider& equipment, int exerciseTier,
                                            int exerciseAnimation, ExerciseFlags flags, float speed) {
    if (HasFlag(flags, ExerciseFlags::EndsInOffline)) return;
    const bool isInstant = HasFlag(flags, ExerciseFlags::Restored | ExerciseFlags::StartsInOffline);
    jobs_.QueueJob(
        StartExerciseJob(equipment.GetEquipmentActor(equipmentId), exerciseTier, exerciseAnimation, speed, isInstant));
}

Routine CharacterActor::StartExerciseJob(Handle<IEquipmentActor> piece, int tier, int animation, float speed,
                                         bool isInstant) {
    co_await NextFrame();
    // The piece may have been removed while the job waited, so the handle is checked here and
    // again in TakeWorkingPoint after the glide.
    if (runningExercise_ || !piece) co_return;
    // Set before the first glide: from here on OnUpdate no longer moves him out of obstacles, and
    // a walk that gets its turn fails instead of pulling him off.
    runningExercise_ = true;
    stepOut_.Stop();
    navigation_->StopMovement();
    agent_->movesObject.Set(false); // others leave him his place until he is on the machine
    eventRedirectionTarget = &piece->GameObject();
    if (!isInstant) {
        const NavigationPoint approach =
            piece->GetLastClosestApproachingPoint().value_or(piece->GetClosestApproachingPoint(Position(), tier));
        const float seconds = setup_->csd.exerciseApproachTransitionTime;
        co_await approach.InterpolateTo(GetObject(), seconds, seconds);
    }
    co_await TakeWorkingPoint(piece, tier, animation, speed, isInstant);
    agent_->SetEnabled(false);
}

void CharacterActor::QueueSwitchEquipmentExercise(IEquipmentInteractionProvider& equipment, int exerciseTier,
                                                  int exerciseAnimation, float speed) {
    jobs_.QueueJob(TakeWorkingPoint(equipment.GetEquipmentActor(personInfo_->WorkoutEquipmentId()), exerciseTier,
                                    exerciseAnimation, speed, /*isInstant=*/false));
}

Routine CharacterActor::TakeWorkingPoint(Handle<IEquipmentActor> piece, int tier, int animation, float speed,
                                         bool isInstant) {
    if (!runningExercise_ || !piece) co_return;
    const auto begin = [this, animation, speed] { body_->SetAnimation(Body::AnimCategoryEquipment, animation, speed); };
    if (isInstant) {
        begin();
        body_->FastForward(Random::Shared().Between(1.0f, 4.0f)); // people in a loaded gym do not train in step
    } else {
        // He sits or lies down when he is nearly there, not in the air beside it.
        const NavigationPoint workingPoint = AtEase(piece->GetWorkingPoint(tier), Position());
        // Half of the time that AtEase has stretched: on a glide of 2.5 seconds the exercise
        // begins after 1.25.
        CallAfter(this, workingPoint.movementTransitionTime / 2, begin);
        co_await workingPoint.InterpolateTo(GetObject());
    }

    // Only now: bars and handles go to his hands, wherever those are.
    if (piece) co_await piece->StartUsingEquipment(GetObject(), tier).InterpolateTo(GetObject(), 0.0f, 0.0f);
}

void CharacterActor::QueueEquipmentExerciseEnd(int equipmentId, IEquipmentInteractionProvider& equipment,
                                               ExerciseFlags flags) {
    jobs_.QueueJob(
        EndExerciseJob(equipment.GetEquipmentActor(equipmentId), HasFlag(flags, ExerciseFlags::EndsInOffline)));
}

Routine CharacterActor::EndExerciseJob(Handle<IEquipmentActor> piece, bool isInstant) {
    co_await NextFrame();
    // An exercise that ended offline was not started by QueueEquipmentExercise, so none need be
    // running here. He is still put at the leaving point of the machine.
    if (!runningExercise_ && !isInstant) co_return;
    speedUp_.Stop();
    body_->SetExerciseSpeed(1);
    eventRedirectionTarget = nullptr;
    SetIdle();
    if (piece) {
        NavigationPoint leaving = piece->GetLeavingPoint();
        // Called just for an exercise acted out here; after one that was skipped, the machine was
        // not taken by him.
        if (runningExercise_) piece->StopUsingEquipment();
        leaving.position = ScatterFrom(leaving.position);
        agent_->HoldPlace(leaving.position);
        // Without a value the time of the leaving point counts, as stretched by AtEase; with 0 he
        // is there at once.
        const std::optional<float> seconds = isInstant ? std::optional(0.0f) : std::nullopt;
        co_await AtEase(leaving, Position()).InterpolateTo(GetObject(), seconds, seconds);
    }
    // Reached also when the piece is gone, so he gets his agent back in any case. runningExercise_
    // is cleared last, when the agent can carry him again.
    agent_->movesObject.Set(true);
    agent_->SetEnabled(true);
    runningExercise_ = false;
    NotifyPositionUpdate();
}

void CharacterActor::SpeedUpExercise(float speed) {
    // While one speed-up runs, a further one is ignored, even with another speed. It runs until
    // EndExerciseJob stops it.
    if (!speedUp_.Runs()) speedUp_ = StartRoutine(RaiseExerciseSpeed(speed));
}

Routine CharacterActor::RaiseExerciseSpeed(float speed) {
    for (float seconds = 0;; seconds += Clock::Current().FrameTime()) {
        // Towards a speed of 3 he is at 2 after half a second. After a full second the value stays
        // at 3 and is set again in each frame, since the loop has no end of its own.
        body_->SetExerciseSpeed(std::lerp(1.0f, speed, std::min(seconds / speedUpSeconds, 1.0f)));
        co_await NextFrame();
    }
}

// Selection and looks.

void CharacterActor::SetSelection(bool selected) {
    if (OverheadUIIcon* const icon = GetOverheadUIIcon()) icon->frontIcon = selected;
    if (!selected) return HideSelectionCursor();
    Sound::VisitorSelect();
    // Somebody who was refused gets the cursor and the ping although the player can't control him,
    // but doesn't turn to the camera.
    if (!personInfo_->Data().IsPlayerControllable() && personInfo_->State() != PersonState::Refused) return;

    ShowSelectionCursor();
    ping_.Stop();
    // A ping that was stopped halfway leaves him enlarged. Without this the next one would start
    // from that size and return to it, and he would grow with repeated selection.
    GetTransform().SetLocalScale(1);
    ping_ = ScaleTo(GetObject(), ActorSettings().selectionPingScale, ActorSettings().selectionPingTime)
                .Repeat(1, Repeats::ThereAndBack);
    if (personInfo_->IsPlayerControllable()) RotateTowardsCamera();
}

void CharacterActor::ShowSelectionCursor() {
    assignedCursor_ = sharedDataProvider_->GetCursorObject(cursorType());
    if (!assignedCursor_) return;
    assignedCursor_->SetParent(&GetObject(), KeepPlace::Local);
    assignedCursor_->SetActive(true);
}

void CharacterActor::HideSelectionCursor() {
    const Handle<SceneObject> cursor = std::exchange(assignedCursor_, nullptr);
    // One cursor can pass from person to person. If the newly selected one has taken it before
    // this one is deselected, it hangs on him by now and must not be hidden.
    if (!cursor || cursor->Parent() != &GetObject()) return;
    if (const auto home = cursor->Get<RememberParent>()) home->ResetParent();
    cursor->SetActive(false);
}

/*  Who is on his way in or out is seen also while his room is closed.  */
void CharacterActor::SetDisplayMode(DisplayMode displayMode) {
    ActorBase::SetDisplayMode(displayMode);
    const bool isSeen = displayMode != DisplayMode::Hidden || IsBetweenRooms();
    GetObject().layer = isSeen ? originalLayer_ : Layers::Find("Hidden");
}

void CharacterActor::UpdateCharacterType(IPersonInfo& personInfo) {
    personInfo_ = &personInfo;
    UpdateAppearance();
}

void CharacterActor::UpdateAppearance() {
    body_->Customize(setup_, Appearance());
    // A portrait that exists is dressed along with the body, so the two don't come to differ.
    if (portrait_) portrait_->BodyController().Customize(setup_, Appearance());
}

CharacterPortrait* CharacterActor::GetPortrait() {
    // Made when first asked for and then kept; UpdateAppearance passes later changes on to it.
    if (!portrait_) portrait_ = CharacterPortrait::Create(setup_, GetObject(), Appearance());
    return portrait_.Get();
}

}
