/*  People walk round it while it is enabled.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/walking/Footprint.h"

namespace engine {

class Obstacle : public Component {
public:
    Setting<Footprint> obstacle{this, "obstacle"};
};

}
