/*  The trainers' presenter, as their logic sees it.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class PersonTrainer;

class ITrainersView {
public:
    virtual ~ITrainersView() = default;
    /*  `xp` is his new total.  */
    virtual void OnXpUpdate(PersonTrainer& trainer, int xp) = 0;
};

}
