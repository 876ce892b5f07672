/*  Keeps the exercises and machines that quests may ask for in step with the player's level.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IExerciseAvailability {
public:
    virtual ~IExerciseAvailability() = default;
    virtual void UpdateAvailability(int level) = 0;
};

}
