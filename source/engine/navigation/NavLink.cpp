/*
 * Describes a link by its two ends in world space, the object's position first.
 */
#include "engine/navigation/NavLink.h"

namespace engine {

NavShape NavLink::GetShape() const {
    NavShape shape{.kind = NavShape::Kind::Link, .waits = link().waits};
    shape.corners.fill(GetTransform().Position());
    shape.corners[1] = GetTransform().PointToWorld(link().to);
    return shape;
}

}
