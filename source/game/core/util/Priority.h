/*  The higher, the earlier. Any number between these is a priority, too.  */
#pragma once

#include "game/Common.h"

#include <limits>

namespace Quillfen::Liftora {

enum class Priority : int { Low = 50, Simple = 100, High = 500, Highest = std::numeric_limits<int>::max() };

}
