/*  The camera rig, an orbit camera over the ground. A pivot stands on the ground, where it pans, turns, and tilts with
    the zoom; the camera is its child, set back by a distance that the zoom gives. This component is on the camera.

    Fingers (CameraDragMode) and scripted moves only make requests; the rig follows them once a frame.  */
#pragma once

#include "engine/objects/LayerMask.h"
#include "engine/objects/Setting.h"
#include "game/gym/camera/CameraSettings.h"
#include "game/gym/camera/IGameCamera.h"

namespace engine {
class Camera;
}

namespace Quillfen::Liftora {

enum class InputOrigin { Manual, AutoMove };

class CameraController : public Component, public IGameCamera {
public:
    static Handle<CameraController> Instance() { return instance_; }

    /*  A finger that comes down on the interface of these layers does not pan.  */
    Setting<LayerMask> ignoreMovementOverLayers{this, "ignoreMovementOverLayers", {0}};
    /*  Sent in each frame of a pan: the metres since the camera last stood still, and whether that is a real pan.  */
    Event<float, bool> onMove;
    /*  Sent in each frame in which the camera is on its rig: its distance from the pivot.  */
    Event<float> onZoom;

    const CameraSettings& Settings() const { return settings_; }
    CameraSettings& Settings() { return settings_; }
    Vector3 LookAtPoint() const { return Pivot().Position(); }
    float CurrentZoomValue() const override { return currentZoomValue_; }
    float RotationAngle() const override { return Pivot().Yaw(); }
    bool MovementAllowed() const { return !states.dragEquip && !states.windowOpened; }
    /*  The point of the ground that is seen at a pixel. None above the horizon.  */
    std::optional<Vector3> GroundAt(const Vector2& pixel) const;
    /*  Add this to a point and centre on the sum, and the point is seen at that share
        of the screen: beside a panel.  */
    Vector3 GetWorldOffsetForNormalizedScreenPoint(const Vector2& screenPoint) const;

    // Requests.
    /*  Where the pivot is wanted, counted from the place at which it started.  */
    const Vector3& PositionDelta() const { return positionDelta_; }
    /*  False if the request is refused, or has been cut short at the edge of the estate.  */
    bool TryUpdatePositionDelta(const Vector3& delta, InputOrigin origin);
    void TryUpdateZoom(float value, InputOrigin origin);
    void RotateBy(float degrees, InputOrigin origin);
    void RotateTo(float yaw, InputOrigin origin) { RotateBy(AngleDifference(RotationAngle(), yaw), origin); }

    // Scripted moves.
    std::optional<Tween> Animate(CameraMovement movement, bool forceInterrupt = false) override;
    bool CenterCameraOn(const Vector3& point, CameraMovement::Callback onComplete = {}, bool ignoreOldCallback = false,
                        bool interruptable = false) override;
    void FitToViewport(const Vector3& point, CameraMovement::Callback onComplete = {}, bool returns = false) override;
    void ShowAbovePanels(const Vector3& point) override;
    void LimitCameraZoom(float min, float max) override;
    void LimitPans(std::optional<Box> area) override { panArea_ = area; }
    /*  False if a move runs and goes on.  */
    bool TryInterruptAutoMove(bool forceInterrupt, bool ignoreMoveCallback);
    bool IsInAutoMove() const { return currentAutoMove_.has_value(); }
    /*  Grows with each step of a scripted move, so a finger can tell that the ground has moved under it.  */
    int AutoMoveSteps() const { return autoMoveSteps_; }

    // The way back from moves that return, see ViewReturn.
    bool IsAway() const { return wayBack_.position || wayBack_.zoom; }
    void Stay() override { wayBack_ = {}; }
    std::optional<Tween> GoBack();

    // Close-ups and cut scenes.
    void StashCameraTransformAndMoveTo(const Vector3& position, const Vector3& angles, float secondsIn,
                                       float secondsOut) override;
    void UnstashIfStashed() override;
    void CameraMoveGuard(bool isGuarded) override { isStashGuarded_ = isGuarded; }
    bool IsCameraStashed() const { return stash_.has_value(); } /* Nothing shipped uses it yet. */
    void SetMainCamera(bool isMain) override { GetObject().tag = isMain ? "MainCamera" : "Untagged"; }
    LayerMask CameraCullingMask() const;
    void SetCameraCullingMask(LayerMask layers);
    /*  Looks at the point of the ground at which another object looks, and from its side.  */
    void SetCameraTransform(const Transform& other, bool ignoreZoom);

private:
    struct Stash {
        Vector3 position;
        Turn turn;
        float secondsOut;
    };

    /*  The view from which the game has led the player away, without what he has changed himself since.  */
    struct WayBack {
        std::optional<Vector3> position;
        std::optional<float> zoom;
    };

    void OnWake() override;
    void OnUpdate() override;
    void Pan();
    void CatchUp();
    void ApplyZoom();
    void SetDistance(float distance);
    Tween Perform(const CameraMovement& movement);
    void EndAutoMove(bool hasArrived);
    void FlyTo(const Vector3& position, const Turn& turn, float seconds, Event<>& arrived);
    bool Refuses(InputOrigin origin) const { return origin == InputOrigin::Manual && states.manualInputForbidden; }
    bool IsOnRig() const { return !stash_ && !isFlying_; }
    Transform& Pivot() const { return GetObject().Parent()->transform; }

    static inline Handle<CameraController> instance_;
    CameraSettings settings_;
    Handle<Camera> camera_;
    Vector3 positionDelta_{0};
    Vector3 totalMove_{0}; /* since the pivot last stood still */
    float currentZoomValue_ = 0, minZoom_ = 0, maxZoom_ = 1;
    std::optional<Box> panArea_;
    bool wasHeld_ = false;

    std::optional<CameraMovement> currentAutoMove_; /* none when it has ended */
    Tween autoMoveTween_;
    int autoMoveSteps_ = 0;
    WayBack wayBack_;

    std::optional<Stash> stash_;
    bool isFlying_ = false, isStashGuarded_ = false;
};

}
