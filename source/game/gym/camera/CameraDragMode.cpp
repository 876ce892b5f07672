#include "game/gym/camera/CameraDragMode.h"

#include "engine/interface/Canvas.h"
#include "engine/pointer/Picking.h"
#include "engine/pointer/PointerInput.h"
#include "engine/pointer/PointerSystem.h"
#include "game/gym/camera/CameraController.h"
#include "game/ui/input/TouchUtils.h"

#include <algorithm>

namespace Quillfen::Liftora {

void CameraDragMode::Start() { camera_ = CameraController::Instance(); }

void CameraDragMode::CleanUp() { PointerSystem::Current().SetEnabled(true); }

void CameraDragMode::OnTouchStart(const Gesture& gesture) {
    if (gesture.finger != 0) return;
    isDragging_ = camera_->MovementAllowed() && !IsOverIgnoredLayer(gesture.position);
    grip_ = GripAt(gesture.position);
}

/*  The layer is that of the element's canvas: a pan may begin on an icon over the gym, whatever its template says,
    unless the icon is itself dragged from there.  */
bool CameraDragMode::IsOverIgnoredLayer(const Vector2& pixel) const {
    return std::ranges::any_of(Picking::Elements(pixel), [this](const PointerHit& hit) {
        return camera_->ignoreMovementOverLayers().Has(Canvas::Of(*hit.object)->GetObject().layer) ||
               PointerSystem::ReceiverOf<IDrag>(hit.object.Get());
    });
}

std::optional<CameraDragMode::Grip> CameraDragMode::GripAt(const Vector2& pixel) const {
    const auto ground = camera_->GroundAt(pixel);
    if (!ground) return {};
    return Grip{*ground - camera_->GetTransform().Position(), camera_->PositionDelta(), camera_->AutoMoveSteps()};
}

void CameraDragMode::OnDrag(const Gesture& gesture) {
    if (!camera_->MovementAllowed()) return grip_.reset();
    if (!isDragging_ || gesture.touchCount > 1) return;
    PointerSystem::Current().SetEnabled(false);

    const std::optional<Grip> now = GripAt(gesture.position);
    if (!now) return;
    if (!grip_ || grip_->autoMoveSteps != now->autoMoveSteps) grip_ = now;
    const Vector3 way = (grip_->ground - now->ground) * Vector3(1, 0, 1) * camera_->Settings().moveMultiplier;
    // Where the camera cannot follow, the finger slips, so that it is obeyed again as soon as it turns round.
    if (!camera_->TryUpdatePositionDelta(grip_->positionDelta + way, InputOrigin::Manual))
        grip_ = GripAt(gesture.position);
}

void CameraDragMode::OnDragEnd(const Gesture& gesture) {
    grip_.reset();
    if (gesture.touchCount == 1) isDragging_ = false;
}

void CameraDragMode::OnTouchUp(const Gesture& gesture) {
    PointerSystem::Current().SetEnabled(true);
    OnDragEnd(gesture);
}

float CameraDragMode::GetZoomCoefficient() {
    const float inchesPerPixel = TouchHelper::GetDpiCoef();
    return inchesPerPixel * std::max(0.1f, 1.79563f - 467.06f * inchesPerPixel);
}

/*  A mouse that turns its wheel, or holds its right button, may do so over a panel. Of two fingers one often rests
    there, and they mean the gym all the same.  */
bool CameraDragMode::IsMeant() const {
    const PointerInput& input = PointerInput::Current();
    if (input.Fingers().empty()) return !IsOverIgnoredLayer(input.Position());
    const auto isOnGym = [this](const Finger& finger) { return !IsOverIgnoredLayer(finger.start); };
    return std::ranges::any_of(input.Fingers(), isOnGym);
}

void CameraDragMode::OnPinch(float delta) {
    const CameraSettings& settings = camera_->Settings();
    if (!camera_->MovementAllowed() || std::abs(delta) < settings.pinchThreshold || !IsMeant()) return;
    camera_->TryUpdateZoom(camera_->CurrentZoomValue() + GetZoomCoefficient() * delta * settings.zoomMultiplier,
                           InputOrigin::Manual);
    ChangePerspective();
}

void CameraDragMode::OnTwist(const Gesture& gesture) {
    const CameraSettings& settings = camera_->Settings();
    if (!camera_->MovementAllowed() || std::abs(gesture.twist) < settings.twistThreshold || !IsMeant()) return;
    camera_->RotateBy(gesture.twist * settings.rotationSpeed, InputOrigin::Manual);
    ChangePerspective();
}

/*  After a zoom or a turn other ground lies under the fingers, and they are no tap any more.  */
void CameraDragMode::ChangePerspective() {
    grip_.reset();
    const auto& fingers = PointerInput::Current().Fingers();
    const auto isLifted = [](const Finger& finger) { return finger.phase == Finger::Phase::Ended; };
    if (camera_->MovementAllowed() && fingers.size() > 1 && std::ranges::none_of(fingers, isLifted))
        PointerSystem::Current().SetEnabled(false);
}

}
