/*  The look of a gym's first, second, … trainer, from the table of costumes. The index counts from 0.  */
#pragma once

#include "game/gym/persons/body/PersonAppearance.h"

namespace Quillfen::Liftora {

struct TrainerAppearance {
    static PersonAppearance GetTrainerAppearance(int trainerIdx);
    static void SelectAppearanceForTrainer(PersonAppearance& appearance, int viewTypeIndex);
};

}
