/*  The input geometry of the navigation mesh, in world space: a ground, an obstacle or a link.  */
#pragma once

#include "engine/values/Maths.h"

#include <array>
#include <cstdint>

namespace engine {

struct NavShape {
    enum class Kind : uint8_t { Ground, Obstacle, Link };
    Kind kind = Kind::Ground;
    std::array<Vector3, 4> corners{}; /* of a link: its two ends */
    int area = 0;
    bool isPassable = false; /* an obstacle, for who has no other way */
    bool waits = false;      /* a link, for code that lets people on */

    Box Bounds() const {
        Box bounds{corners[0], corners[0]};
        for (const Vector3& corner : corners) bounds.Add(corner);
        return bounds;
    }
};

}
