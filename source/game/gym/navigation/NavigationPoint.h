/*  A pose in the world that somebody takes softly: beside a machine, on it, or where they step off.  */
#pragma once

#include "engine/time/Routine.h"
#include "engine/values/Maths.h"
#include "game/Common.h"

#include <optional>

namespace engine {
class SceneObject;
}

namespace Quillfen::Liftora {

struct NavigationPoint {
    Vector3 position{0};
    Turn rotation = noTurn;
    /*  Both are seconds. With 0 the value is set at once, with less it is left alone.  */
    float movementTransitionTime = 0, rotationTransitionTime = 0;

    /*  Glides the object here and ends when it has arrived. The point is copied; the times replace its own.  */
    Routine InterpolateTo(SceneObject& object, std::optional<float> movementTime = {},
                          std::optional<float> rotationTime = {}) const;
};

}
