/*  What the mesh is made of, in the world: ground, what stands on it, and passages from one ground to another.  */
#pragma once

#include "engine/values/Maths.h"

#include <array>
#include <cstdint>

namespace engine {

struct NavShape {
    enum class Kind : uint8_t { Ground, Obstacle, Link };
    Kind kind = Kind::Ground;
    std::array<Vector3, 4> corners{}; /* of a passage: its two ends */
    int area = 0;
    bool waits = false; /* a passage, for code that lets people on */

    Box Bounds() const {
        Box bounds{corners[0], corners[0]};
        for (const Vector3& corner : corners) bounds.Add(corner);
        return bounds;
    }
};

}
