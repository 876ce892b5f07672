/*  The gym's camera, as the rest of the game sends it places. There is one while a gym is loaded.

        IGameCamera::Instance()->CenterCameraOn(piece.Position());
        IGameCamera::Instance()->Animate({.position = door, .zoom = 0.6f, .interruptable = true});  */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/values/Maths.h"
#include "game/Common.h"

#include <functional>
#include <optional>

namespace Quillfen::Liftora {

/*  A scripted move. What it does not name stays as it is.  */
struct CameraMovement {
    using Callback = std::function<void(bool hasArrived)>;

    std::optional<Vector3> position; /* the point of the ground to look at */
    std::optional<float> rotation;   /* the yaw, in degrees */
    std::optional<float> zoom;       /* 0 is far, 1 is near */
    Callback onComplete;             /* never called if the move is refused */
    bool ignoreOldCallback = false;  /* the move that it replaces does not call back */
    bool interruptable = false;      /* by the player's finger, and by later moves */
    bool returns = false;            /* it is made for a panel or a mode, after which the view comes back */
    std::optional<float> duration;
    float speedUnitsPerSecond = 5, maxDuration = 1;

    /*  A move that travels and also turns or zooms goes by its speed; any other by its duration.  */
    float CalculateDuration(const Vector3& from) const;
};

class IGameCamera {
public:
    /*  What keeps the player from moving it.  */
    struct States {
        bool dragEquip = false, windowOpened = false; /* these also hold back scripted pans */
        bool manualInputForbidden = false;
    };

    virtual ~IGameCamera() = default;
    static Handle<IGameCamera> Instance();

    States states;

    virtual float CurrentZoomValue() const = 0;
    virtual float RotationAngle() const = 0;
    /*  Whether it bears the tag of the main camera; a cut scene takes that away.  */
    virtual void SetMainCamera(bool isMain) = 0;

    // Scripted moves.
    /*  Returns none if a move is running that may not be interrupted.  */
    virtual std::optional<Tween> Animate(CameraMovement movement, bool forceInterrupt = false) = 0;
    /*  False, and no call back, in the same case.  */
    virtual bool CenterCameraOn(const Vector3& point, CameraMovement::Callback onComplete = {},
                                bool ignoreOldCallback = false, bool interruptable = false) = 0;
    /*  Centres on a point unless it is near the middle of the screen already; then it calls back with false.  */
    virtual void FitToViewport(const Vector3& point, CameraMovement::Callback onComplete = {},
                               bool returns = false) = 0;
    /*  Keeps what the player has tapped clear of the panels that come up for it, and moves no farther than that takes.
        What is not on the screen is centred.  */
    virtual void ShowAbovePanels(const Vector3& point) = 0;
    /*  The view no longer returns from where it is now, because the player has found here what he wanted.  */
    virtual void Stay() = 0;
    virtual void LimitCameraZoom(float min, float max) = 0;
    /*  Keeps fingers from panning it off the floor of a room: whoever leaves that loses what he was doing there.  */
    virtual void LimitPans(std::optional<Box> area) = 0;
    void ResetLimits() {
        LimitCameraZoom(0, 1);
        LimitPans(std::nullopt);
    }

    // Stashing: the camera leaves its rig for a close-up, and comes back later.
    virtual void StashCameraTransformAndMoveTo(const Vector3& position, const Vector3& angles, float secondsIn,
                                               float secondsOut) = 0;
    /*  Does nothing while the camera is on its way, or while the guard is set.  */
    virtual void UnstashIfStashed() = 0;
    virtual void CameraMoveGuard(bool isGuarded) = 0;
    Event<> onMoveTransformComplete, onTransformUnstashComplete;
};

}
