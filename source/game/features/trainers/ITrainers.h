/*  The trainers, as other features see them.  */
#pragma once

#include "game/core/framework/CanUseFeatureResult.h"

namespace Quillfen::Liftora {

class ITrainers {
public:
    virtual ~ITrainers() = default;
    virtual CanUseFeatureResult GetCanUseMyFeature() const = 0;
    virtual int UnlockLevel() const = 0;
    virtual int TrainersCount() const = 0;
    bool HasTrainers() const { return TrainersCount() > 0; }
    /*  One has a free place; and one of at least that level has.  */
    virtual bool CanAssignSomeone() const = 0;
    virtual bool IsAvailableWithSkill(int trainerLevel) const = 0;
};

}
