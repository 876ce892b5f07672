/*  An area of its own for the interface below: on the screen, before a camera, or in the world (signs, floors, icons over
    heads).  */
#pragma once

#include "engine/objects/Setting.h"

namespace engine {

class Canvas : public Component {
public:
    static constexpr bool onlyOne = true;
    Setting<Vector2> canvas{this, "canvas"}; /* width and height */
};

}
