/*
 * Numbers exercise pictures by a switch, independent of the enum values that GetStatIcon passes on
 * directly.
 */
#include "game/ui/widgets/Icons.h"

#include "game/gym/exercises/Stats.h"

namespace Quillfen::Liftora {

int GUICollections::GetIconIdxForExerciseType(ExerciseType type) {
    switch (type) {
    case ExerciseType::Torso: return 11;
    case ExerciseType::Cardio: return 12;
    case ExerciseType::Arms: return 13;
    case ExerciseType::Legs: return 14;
    default: return 0;
    }
}

}
