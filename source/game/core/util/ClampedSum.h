#pragma once

#include "engine/values/Rounding.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/*  A sum that stays at the largest or smallest int instead of overflowing: for money, things and experience.  */
inline int ClampedSum(int a, int b) { return HoldWhole(static_cast<double>(a) + b); }

}
