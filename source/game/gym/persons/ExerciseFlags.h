#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

/*  How one run of an exercise relates to the time in which the game was closed. A set of bits.  */
enum class ExerciseFlags { None = 0, StartsInOffline = 1, EndsInOffline = 2, Restored = 4, Skipped = 8 };

constexpr ExerciseFlags operator|(ExerciseFlags a, ExerciseFlags b) {
    return static_cast<ExerciseFlags>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool HasFlag(ExerciseFlags flags, ExerciseFlags flag) {
    return (static_cast<int>(flags) & static_cast<int>(flag)) != 0;
}

}
