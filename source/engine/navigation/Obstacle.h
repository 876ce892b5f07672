/*  An obstacle: while it is enabled, its footprint is cut out of the navigation mesh.  */
#pragma once

#include "engine/navigation/NavMeshSource.h"
#include "engine/objects/Setting.h"

namespace engine {

class Obstacle : public NavMeshSource {
public:
    Setting<Footprint> obstacle{this, "obstacle"};

    NavShape GetShape() const override { return Around(NavShape::Kind::Obstacle, obstacle()); }
};

}
