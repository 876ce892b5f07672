/*
 * Enters a component into the mesh while it is enabled, and offers derived classes a rectangle in
 * world space.
 */
#include "engine/navigation/NavMeshSource.h"

#include "engine/navigation/Navigation.h"
#include "engine/objects/SceneObject.h"

namespace engine {

void NavMeshSource::OnEnabled() { Navigation::Current().GetMesh().Add(*this); }
void NavMeshSource::OnDisabled() { Navigation::Current().GetMesh().Remove(*this); }

NavShape NavMeshSource::Around(NavShape::Kind kind, const Footprint& footprint) const {
    const Vector2 half = footprint.SizeOf(GetObject()) * 0.5f;
    NavShape shape{.kind = kind};
    // The corners follow each other round the rectangle, and the footprint's y becomes z: half
    // sizes 1 and 2 give (-1, 0, 2) as the second.
    const Vector2 corners[] = {{-half.x, -half.y}, {-half.x, half.y}, {half.x, half.y}, {half.x, -half.y}};
    for (size_t at = 0; at < 4; ++at)
        shape.corners[at] = GetTransform().PointToWorld({corners[at].x, 0, corners[at].y});
    return shape;
}

}
