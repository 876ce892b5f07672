/*  Hit testing: what lies under a pixel of the screen.  */
#pragma once

#include "engine/pointer/PointerData.h"

#include <vector>

namespace engine {

class Picking {
public:
    /*  Parts of the interface that take touches, the topmost first.  */
    static std::vector<PointerHit> Elements(const Vector2& pixel);
    /*  These, then what the ray casters of cameras meet: whoever is meant, if he is among it, and the nearest first.  */
    static std::vector<PointerHit> All(const Vector2& pixel, const SceneObject* meant = nullptr);
};

}
