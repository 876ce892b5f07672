/*
 * Enters a part in the walking mesh while it is enabled, and builds the rectangle that parts with
 * a footprint give as their shape.
 */
#include "engine/walking/WalkingPart.h"

#include "engine/objects/SceneObject.h"
#include "engine/walking/Walking.h"

namespace engine {

void WalkingPart::OnEnabled() { Walking::Current().GetMesh().Add(*this); }
void WalkingPart::OnDisabled() { Walking::Current().GetMesh().Remove(*this); }

WalkingShape WalkingPart::Around(WalkingShape::Kind kind, const Footprint& footprint) const {
    const Vector2 half = footprint.SizeOf(GetObject()) * 0.5f;
    WalkingShape shape{.kind = kind};
    // Halves of the size put the object in the middle. The corners go round the edge, not across:
    // a size of 2 by 4 gives (-1, -2), (-1, 2), (1, 2), (1, -2), with the second number as z.
    const Vector2 corners[] = {{-half.x, -half.y}, {-half.x, half.y}, {half.x, half.y}, {half.x, -half.y}};
    for (size_t at = 0; at < 4; ++at)
        shape.corners[at] = GetTransform().PointToWorld({corners[at].x, 0, corners[at].y});
    return shape;
}

}
