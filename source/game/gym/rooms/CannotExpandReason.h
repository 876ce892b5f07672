#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Why a room cannot grow now.  */
enum class CannotExpandReason { AvailableAtLevel, AtMaxExpandLevel, BlockedByWallEquipment };

}
