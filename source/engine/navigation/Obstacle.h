/*  An obstacle: while it is enabled, its footprint is cut out of the navigation mesh. Through a passable one squeeze
    those whom obstacles have closed in, or who are sent to a place that is closed.  */
#pragma once

#include "engine/navigation/NavMeshSource.h"
#include "engine/objects/Setting.h"

namespace engine {

class Obstacle : public NavMeshSource {
public:
    Setting<Footprint> obstacle{this, "obstacle"};
    Setting<bool> isPassable{this, "passable"};

    NavShape GetShape() const override {
        NavShape shape = Around(NavShape::Kind::Obstacle, obstacle());
        shape.isPassable = isPassable();
        return shape;
    }
};

}
