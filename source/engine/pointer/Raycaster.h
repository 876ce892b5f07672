/*  Makes the world touchable: it casts rays from the camera on its object against the colliders on the layers of
    its mask. The mask can be exchanged at any time, also during a press.  */
#pragma once

#include "engine/objects/LayerMask.h"
#include "engine/objects/Setting.h"

#include <functional>

namespace engine {

class Raycaster : public Component {
public:
    static constexpr bool onlyOne = true;
    Setting<LayerMask> layers{this, "layers"};
    std::function<bool(const SceneObject&)> filter; /* while it is set, touches go through all that it refuses */
};

}
