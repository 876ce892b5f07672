/*
 * Describes a passage to the walking mesh by its two ends in the world.
 */
#include "engine/walking/Passage.h"

namespace engine {

WalkingShape Passage::GetShape() const {
    WalkingShape shape{.kind = WalkingShape::Kind::Passage, .waits = link().waits};
    // Corner 0 is the object's own place; the others start there too, so none is left unset.
    shape.corners.fill(GetTransform().Position());
    shape.corners[1] = GetTransform().PointToWorld(link().to);
    return shape;
}

}
