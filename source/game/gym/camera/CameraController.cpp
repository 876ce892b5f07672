/*
 * Moves the camera rig by requests. Fingers and scripted moves set the wanted place and zoom, and
 * once a frame the pivot eases towards that place while distance and tilt are read from the zoom
 * curves. A scripted move is a tween that sends such requests step by step, and a pan by hand may
 * interrupt it. Close-ups leave the rig: the camera itself flies, and the zoom does not touch it
 * until it has flown back.
 */
#include "game/gym/camera/CameraController.h"

#include "engine/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Screen.h"
#include "engine/time/Clock.h"

#include <algorithm>

namespace Quillfen::Liftora {

namespace {
constexpr float usualMoveSeconds = 0.5f;
constexpr float leastPanStep = 0.003f;  /* metres */
constexpr float edgeTolerance = 0.001f; /* a point that was put on the edge is not beyond it by rounding */
constexpr float fitStopsShortBy = 0.5f; /* metres */
constexpr float coveredAside = 110;     /* units of the interface, by the buttons of the HUD */
constexpr float coveredAbove = 180;     /* the same, with room for the icon over a thing */
constexpr Ease cameraEase = Ease::InOutSine;

std::optional<Vector3> GroundAlong(const Ray& ray) {
    float distance = 0;
    if (!Plane().Hit(ray, distance)) return {};
    return ray.At(distance);
}
}

float CameraMovement::CalculateDuration(const Vector3& from) const {
    // Only a move that pans and also turns or zooms is timed by its distance: 20 metres at a speed
    // of 10 take 2 seconds, if maxDuration allows. Any other takes its own duration, or half a
    // second.
    if (!position || !(rotation || zoom)) return duration.value_or(usualMoveSeconds);
    return std::max(usualMoveSeconds, std::min(glm::distance(from, *position) / speedUnitsPerSecond, maxDuration));
}

Handle<IGameCamera> IGameCamera::Instance() { return CameraController::Instance().Get(); }

void CameraController::OnWake() {
    instance_ = this;
    settings_ = CameraSettings::Load();
    camera_ = GetObject().Get<Camera>();
    camera_->fieldOfView.Set(settings_.fieldOfView);
    currentZoomValue_ = settings_.startZoom;
    Pivot().SetPosition(settings_.lookAt);
    Pivot().SetYaw(settings_.yaw);
    // Comes last, since it reads the camera and the zoom value set above.
    ApplyZoom();
}

std::optional<Vector3> CameraController::GroundAt(const Vector2& pixel) const {
    return GroundAlong(camera_->RayThrough(pixel));
}

Vector3 CameraController::GetWorldOffsetForNormalizedScreenPoint(const Vector2& screenPoint) const {
    const Vector2 screen = Screen::Current().Size();
    const auto there = GroundAt(screenPoint * screen), middle = GroundAt(screen / 2.0f);
    // A pan shifts the ground at every pixel alike. Centred on p + middle - there, the view shows
    // there + (p - there) = p at the given share. This holds for the present zoom and yaw.
    return there && middle ? *middle - *there : Vector3(0);
}

// ----------------------------------------------------------------------------------------------------------- the frame

void CameraController::OnUpdate() {
    const bool isHeld = !MovementAllowed();
    // True only in the first frame after a hold. It comes before Pan, which would take one step
    // towards the far request and drop the rest.
    if (std::exchange(wasHeld_, isHeld) && !isHeld) CatchUp();
    if (isHeld)
        totalMove_ = Vector3(0);
    else
        Pan();
    // Off the rig this would pull the camera out of its close-up, back behind the pivot.
    if (IsOnRig()) ApplyZoom();
}

/*  A request is used up by the step: the pivot follows only as long as requests keep coming.  */
void CameraController::Pan() {
    const Vector3 from = LookAtPoint();
    // Capped at 1 so that a long frame does not overshoot: at a smoothness of 10, a frame of 0.02
    // seconds covers 0.2 of the way, one of 0.2 seconds all of it.
    const float share = std::clamp(settings_.smoothness * Clock::Current().FrameTime(), 0.0f, 1.0f);
    const Vector3 to = Mix(from, settings_.lookAt + positionDelta_, share);
    positionDelta_ = to - settings_.lookAt;
    // So small a step counts as standing still: the pivot stays, and the next pan measures from
    // zero.
    if (glm::distance(from, to) < leastPanStep) {
        totalMove_ = Vector3(0);
        return;
    }
    Pivot().SetPosition(to);
    totalMove_ += to - from;
    // The length of the summed steps, so a pan out and back again counts the net way and not the
    // path.
    const float moveDistance = glm::length(totalMove_);
    onMove(moveDistance, moveDistance > settings_.moveThreshold);
}

/*  The camera glides to where it was sent while a window held it, instead of jumping there.  */
void CameraController::CatchUp() {
    const Vector3 wanted = settings_.lookAt + positionDelta_;
    // A running move goes on sending requests and needs no glide.
    if (currentAutoMove_ || glm::distance(wanted, LookAtPoint()) < leastPanStep) return;
    // Animate mixes from positionDelta_, so it must first be where the pivot really is; otherwise
    // the glide would start at its goal.
    positionDelta_ = LookAtPoint() - settings_.lookAt;
    // A move that does not return clears the way back, so this one returns whenever there is a way
    // back to keep.
    Animate({.position = wanted, .interruptable = true, .returns = IsAway()});
}

void CameraController::ApplyZoom() {
    const float distance = settings_.zoomDistanceCurve.At(currentZoomValue_);
    SetDistance(distance);
    Vector3 angles = Pivot().LocalAngles();
    const float pitch = settings_.zoomRotationCurve.At(currentZoomValue_);
    if (std::exchange(angles.x, pitch) != pitch) Pivot().SetLocalAngles(angles);
    onZoom(distance);
}

/*  The mist, the coarse meshes and the clipping planes follow the focus.  */
void CameraController::SetDistance(float distance) {
    const Vector3 place{0, 0, -distance};
    if (GetTransform().LocalPosition() != place) GetTransform().SetLocalPosition(place);
    camera_->focus.Set(distance);
}

// ------------------------------------------------------------------------------------------------------------ requests

bool CameraController::TryUpdatePositionDelta(const Vector3& delta, InputOrigin origin) {
    if (Refuses(origin)) return false;
    // A finger has to end a running move first; one that is not interruptable turns the pan down.
    if (origin == InputOrigin::Manual && !TryInterruptAutoMove(/*forceInterrupt=*/false, /*ignoreMoveCallback=*/false))
        return false;
    const Vector3 wanted = settings_.lookAt + delta;
    // Keeps the pivot within a circle around cameraOrigin: with a radius of 20, a place 30 metres
    // out becomes the one 20 metres out in the same direction. The pan area then narrows this for
    // fingers only, so scripted moves may leave it.
    Vector3 allowed = MoveTowards(settings_.cameraOrigin, wanted, settings_.cameraMovementRadius);
    if (panArea_ && origin == InputOrigin::Manual) {
        allowed.x = std::clamp(allowed.x, panArea_->least.x, panArea_->most.x);
        allowed.z = std::clamp(allowed.z, panArea_->least.z, panArea_->most.z);
    }
    // A touch that asks for no other place does not give up the way back.
    if (origin == InputOrigin::Manual && glm::distance(allowed, LookAtPoint()) >= leastPanStep)
        wayBack_.position.reset();
    positionDelta_ = allowed - settings_.lookAt;
    return glm::distance(allowed, wanted) < edgeTolerance;
}

void CameraController::TryUpdateZoom(float value, InputOrigin origin) {
    if (Refuses(origin)) return;
    // A zoom by hand gives up the whole way back, a pan or a turn only its position.
    if (origin == InputOrigin::Manual) Stay();
    // Where limits came after it had gone farther, it comes back to them by and by.
    const float least = std::min(minZoom_, currentZoomValue_), most = std::max(maxZoom_, currentZoomValue_);
    // With limits of 0.3 to 0.6 and the zoom at 0.9, a request for 1 stays at 0.9, while one for
    // 0.7 gives 0.7, which is then the new upper bound.
    currentZoomValue_ = std::min(std::max(value, least), most);
}

void CameraController::LimitCameraZoom(float min, float max) {
    // The present zoom is not moved here; the limits work from the next request on.
    minZoom_ = min;
    maxZoom_ = max;
}

void CameraController::RotateBy(float degrees, InputOrigin origin) {
    // The turn is applied at once, not in the next frame. Off the rig it is refused, as the turn
    // to fly back to has already been recorded.
    if (!IsOnRig() || Refuses(origin)) return;
    if (origin == InputOrigin::Manual) wayBack_.position.reset();
    Pivot().SetLocalAngles(Pivot().LocalAngles() + Vector3(0, degrees, 0));
}

// ------------------------------------------------------------------------------------------------------ scripted moves

std::optional<Tween> CameraController::Animate(CameraMovement movement, bool forceInterrupt) {
    // The callback of an interrupted move may start another one.
    while (currentAutoMove_)
        if (!TryInterruptAutoMove(forceInterrupt, movement.ignoreOldCallback)) return {};
    if (!movement.returns) {
        Stay();
    } else {
        // The first move that returns records the view and later ones keep it, so a chain of moves
        // still leads back to its beginning. Whatever the player has reset in between is recorded
        // anew.
        wayBack_.position = wayBack_.position.value_or(LookAtPoint());
        wayBack_.zoom = wayBack_.zoom.value_or(currentZoomValue_);
    }
    // Perform has to read the movement before the next line moves it away.
    autoMoveTween_ = Sequence(this).Add(Perform(movement)).Add([this] { EndAutoMove(/*hasArrived=*/true); }).GetTween();
    currentAutoMove_ = std::move(movement);
    return autoMoveTween_;
}

Tween CameraController::Perform(const CameraMovement& movement) {
    // The start values are captured once, so each step mixes between fixed ends, however far the
    // pivot has followed by then.
    const auto step = [this, position = movement.position, rotation = movement.rotation, zoom = movement.zoom,
                       startDelta = positionDelta_, startYaw = AngleDifference(0, RotationAngle()),
                       startZoom = currentZoomValue_](float share) {
        // With this origin the steps pass a ban on manual input, do not interrupt their own move
        // and leave the way back alone.
        constexpr InputOrigin script = InputOrigin::AutoMove;
        ++autoMoveSteps_;
        if (position) TryUpdatePositionDelta(Mix(startDelta, *position - settings_.lookAt, share), script);
        if (rotation) RotateTo(Mix(startYaw, AngleDifference(0, *rotation), share), script);
        if (zoom) TryUpdateZoom(Between(startZoom, std::clamp(*zoom, 0.0f, 1.0f), share), script);
    };
    return Follow<float>(this, 0, 1, movement.CalculateDuration(LookAtPoint()), step).With(cameraEase);
}

bool CameraController::TryInterruptAutoMove(bool forceInterrupt, bool ignoreMoveCallback) {
    if (!currentAutoMove_) return true;
    if (!currentAutoMove_->interruptable && !forceInterrupt) return false;
    // Stopped before the callback runs: that callback may start a move whose tween takes this
    // place, and a later stop would hit the new one.
    autoMoveTween_.Stop();
    if (ignoreMoveCallback) currentAutoMove_->onComplete = nullptr;
    EndAutoMove(/*hasArrived=*/false);
    return true;
}

void CameraController::EndAutoMove(bool hasArrived) {
    // Taken out before the call, so the callback finds no move running and may start one that is
    // not wiped afterwards.
    const std::optional<CameraMovement> ended = std::exchange(currentAutoMove_, std::nullopt);
    if (ended && ended->onComplete) ended->onComplete(hasArrived);
}

bool CameraController::CenterCameraOn(const Vector3& point, CameraMovement::Callback onComplete, bool ignoreOldCallback,
                                      bool interruptable) {
    Log::Info("[Camera] centering on ({0}, {1}, {2})", point.x, point.y, point.z);
    // False if a running move refuses to be interrupted; onComplete is then not called.
    return Animate({.position = point,
                    .onComplete = std::move(onComplete),
                    .ignoreOldCallback = ignoreOldCallback,
                    .interruptable = interruptable})
        .has_value();
}

void CameraController::FitToViewport(const Vector3& point, CameraMovement::Callback onComplete, bool returns) {
    // Shares run from 0 to 1 across the screen, so (0.75, 0.5) becomes (0.5, 0), half way from the
    // middle to the edge. Within centrationRadius nothing moves, and the callback gets false at
    // once.
    const Vector2 offMiddle = Vector2(camera_->ToShares(point)) * 2.0f - 1.0f;
    if (glm::length(offMiddle) > settings_.centrationRadius)
        Animate({.position = MoveTowards(point, LookAtPoint(), fitStopsShortBy),
                 .onComplete = std::move(onComplete),
                 .returns = returns});
    else if (onComplete)
        onComplete(false);
}

void CameraController::ShowAbovePanels(const Vector3& point) {
    const Screen& screen = Screen::Current();
    const Vector2 pixel(camera_->ToScreen(point));
    const bool isSeen = glm::all(glm::greaterThan(pixel, Vector2(0))) && glm::all(glm::lessThan(pixel, screen.Size()));
    if (!isSeen) return FitToViewport(point);
    const Area safe = screen.SafeArea();
    const Area clear{safe.least + Vector2(coveredAside, settings_.panelHeight) * screen.Scale(),
                     safe.most - Vector2(coveredAside, coveredAbove) * screen.Scale()};
    // The nearest pixel that the interface leaves clear. If the clear area begins at 110 and the
    // point is at 50, it is wanted at 110; a point already clear stays, and no move starts.
    const Vector2 wanted = glm::clamp(pixel, clear.least, clear.most);
    const auto from = GroundAt(pixel), to = GroundAt(wanted);
    if (wanted != pixel && from && to)
        Animate({.position = LookAtPoint() + *from - *to, .interruptable = true, .returns = true});
}

std::optional<Tween> CameraController::GoBack() {
    // Animate clears the way back, as this move does not return, but the values have been copied
    // into the movement by then. If it is refused, the way back is kept.
    return Animate({.position = wayBack_.position, .zoom = wayBack_.zoom, .interruptable = true});
}

// -------------------------------------------------------------------------------------------- close-ups and cut scenes

void CameraController::StashCameraTransformAndMoveTo(const Vector3& position, const Vector3& angles, float secondsIn,
                                                     float secondsOut) {
    if (stash_) return;
    // The way back leads to the rig, also when the camera is called away again before it has arrived there.
    stash_ = {Pivot().PointToWorld({0, 0, -camera_->focus()}), Pivot().GetTurn(), secondsOut};
    FlyTo(position, TurnOf(angles), secondsIn, onMoveTransformComplete);
}

void CameraController::UnstashIfStashed() {
    // A call during a flight or under the guard is not remembered; it has to be made again.
    if (!stash_ || isStashGuarded_ || isFlying_) return;
    // From here on isFlying_ alone keeps the rig's zoom off the camera, until it lands.
    const Stash stash = *std::exchange(stash_, std::nullopt);
    FlyTo(stash.position, stash.turn, stash.secondsOut, onTransformUnstashComplete);
}

void CameraController::FlyTo(const Vector3& position, const Turn& turn, float seconds, Event<>& arrived) {
    // A close-up may begin while the camera still flies back. The old tweens would pull at it too,
    // and their end would clear isFlying_ too early.
    Tweens::StopAllOf(&GetObject());
    isFlying_ = true;
    TurnTo(GetObject(), turn, seconds).With(cameraEase);
    MoveTo(GetObject(), position, seconds).With(cameraEase).Then(this, [this, &arrived] {
        // Cleared before the event, or a listener that calls UnstashIfStashed at once would be
        // turned away.
        isFlying_ = false;
        arrived();
    });
}

LayerMask CameraController::CameraCullingMask() const { return camera_->layers(); }
void CameraController::SetCameraCullingMask(LayerMask layers) { camera_->layers.Set(layers); }

void CameraController::SetCameraTransform(const Transform& other, bool ignoreZoom) {
    const auto point = GroundAlong({other.Position(), other.Forward()});
    if (!point) return;
    Vector3 angles = other.Angles();
    const Curve& distances = settings_.zoomDistanceCurve;
    // The distance falls as the zoom rises, so At(1) is the lower bound. With 10 there and 40 at
    // 0, an object 55 metres away gives 40.
    float distance = std::clamp(glm::distance(other.Position(), *point), distances.At(1), distances.At(0));
    if (ignoreZoom) {
        // Only the point and the yaw then come from the other object; tilt and distance stay those
        // of the present zoom.
        angles.x = settings_.zoomRotationCurve.At(currentZoomValue_);
        distance = distances.At(currentZoomValue_);
    }
    Pivot().SetPosition(*point);
    positionDelta_ = *point - settings_.lookAt; // the next frame would pan back without this
    Pivot().SetLocalAngles(angles);
    // Without a turn of its own the camera looks along the pivot's axis, straight at the point.
    GetTransform().SetLocalTurn(noTurn);
    SetDistance(distance);
}

}
