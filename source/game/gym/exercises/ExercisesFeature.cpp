/*
 * Offers the selector in the gym's context both under its own class and as IExerciseAvailability.
 */
#include "game/core/framework/Feature.h"
#include "game/gym/exercises/ExerciseEquipSelector.h"

namespace Quillfen::Liftora {

namespace {
void BindGym(Context& gym, GameMode) {
    gym.Bind<ExerciseEquipSelector, IExerciseAvailability>().To<ExerciseEquipSelector>();
}
}

extern const Feature exercisesFeature{.bindGym = BindGym};

}
