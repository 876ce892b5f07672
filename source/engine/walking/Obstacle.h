/*  People walk round it while it is enabled.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/walking/WalkingPart.h"

namespace engine {

class Obstacle : public WalkingPart {
public:
    Setting<Footprint> obstacle{this, "obstacle"};

    WalkingShape GetShape() const override { return Around(WalkingShape::Kind::Obstacle, obstacle()); }
};

}
