#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

struct Constants {
    static constexpr int InvalidId = -1; /* of persons, pieces and whatever else has a number */
    static constexpr int InvalidEquipId = -1;
    static constexpr int NewPersonaId = -2;
};

}
