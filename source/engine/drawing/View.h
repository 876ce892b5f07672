/*  A camera's view and projection, and the frustum that follows from them. Pixels count from the lower left corner,
    as touches do.

        View view = View::Towards({6, 0, 6}, 45, 45, 33, 28);
        const Vector3 onScreen = view.ToScreen(head, screen.width, screen.height);   // z: metres in front of the camera
        const Ray ray = view.RayThrough({100, 80}, screen.width, screen.height);  */
#pragma once

#include "engine/values/Color.h"
#include "engine/values/Maths.h"

#include <cstdint>

namespace engine {

struct View {
    enum class Backdrop : uint8_t {
        Sky,     /* the air of the day's light */
        Color,   /* may be transparent */
        Nothing, /* the view is drawn over what others drew */
    };

    Vector3 place{0};
    Turn turn = noTurn; /* a camera looks along its own +z */
    float fieldOfView = 28;
    float height = 0; /* metres from the lower to the upper edge of a picture without perspective; 0: with it */
    float nearest = 0.3f, farthest = 400;
    float focus = 0; /* distance to what the camera is about: mist and simpler meshes begin behind it */
    uint32_t layers = ~0u;
    Backdrop backdrop = Backdrop::Sky;
    Color color{0, 0, 0, 0};
    float groundShadow = 0; /* opacity of the shadow on a ground at height 0 that is not drawn itself */

    /*  Looks at a point from a distance; a positive pitch looks down.  */
    static View Towards(const Vector3& at, float yaw, float pitch, float distance, float fieldOfView);

    bool Shows(uint8_t layer) const { return layers >> layer & 1; }
    Matrix ToCamera() const;
    Matrix ToPicture(float widthByHeight) const;

    Vector3 ToScreen(const Vector3& point, int width, int height) const;
    Vector3 FromScreen(const Vector3& pixel, int width, int height) const;
    Ray RayThrough(const Vector2& pixel, int width, int height) const;
};

}
