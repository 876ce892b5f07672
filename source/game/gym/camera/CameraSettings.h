/*  Where the gym's camera starts, how far it may go and how it answers the hand:
    "camera" in look/world/estate.json.  */
#pragma once

#include "engine/motion/Ease.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

struct CameraSettings {
    static CameraSettings Load();

    // The first view.
    Vector3 lookAt{0};
    float yaw = 0, fieldOfView = 0, startZoom = 0;

    // Panning.
    Vector3 cameraOrigin{0}; /* it looks at no point outside the sphere around this */
    float cameraMovementRadius = 0;
    float moveMultiplier = 1;   /* at 1 the ground stays under the finger */
    float smoothness = 0;       /* the share of the way that it follows, per second */
    float moveThreshold = 0;    /* metres from which a pan is meant as one */
    float centrationRadius = 0; /* what counts as the middle of the screen, in halves of the screen */
    float panelHeight = 0;      /* up to which the panels at the bottom hide the gym, in units of the interface */

    // Zooming and turning.
    Curve zoomDistanceCurve, zoomRotationCurve;
    float zoomMultiplier = 1, pinchThreshold = 0, twistThreshold = 0;
    float rotationSpeed = 1; /* at 1 it turns as far as the fingers */
    float distanceToEnableGlobalView = 0;
};

}
