/*  Bits of paper that flutter down from the upper edge of a part of the interface, before its own surface, and
    fade.  */
#pragma once

#include "engine/motion/Tween.h"

namespace engine {

struct MotionStyle;

/*  They take no touches, and are gone when the movement has ended.  */
Tween ThrowConfetti(SceneObject& over, const MotionStyle& style);

}
