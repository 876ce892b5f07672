/*  The usual meaning of touches on the gym: one finger pans the camera, two fingers zoom and turn it. While they do,
    the things under them hear nothing, so lifting them selects nothing.  */
#pragma once

#include "game/ui/input/DragMode.h"

#include <optional>

namespace Quillfen::Liftora {

class CameraController;

class CameraDragMode : public DragMode {
public:
    void Start() override;
    void CleanUp() override;
    void OnTouchStart(const Gesture& gesture) override;
    void OnDrag(const Gesture& gesture) override;
    void OnDragEnd(const Gesture& gesture) override;
    void OnTouchUp(const Gesture& gesture) override;
    void OnPinch(float delta) override;
    void OnTwist(const Gesture& gesture) override;

    /*  The zoom for one pixel of a pinch, on this screen.  */
    static float GetZoomCoefficient();

private:
    /*  Where the finger has taken hold of the ground.  */
    struct Grip {
        Vector3 ground; /* counted from the camera, so a pan does not change it */
        Vector3 positionDelta;
        int autoMoveSteps;
    };

    bool IsMeant() const;
    bool IsOverIgnoredLayer(const Vector2& pixel) const;
    std::optional<Grip> GripAt(const Vector2& pixel) const;
    void ChangePerspective();

    Handle<CameraController> camera_;
    bool isDragging_ = false;
    std::optional<Grip> grip_; /* none: the finger takes hold anew with its next movement */
};

}
