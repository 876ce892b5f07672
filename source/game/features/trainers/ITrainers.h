/*  The trainers, as other features see them.  */
#pragma once

#include "engine/time/Task.h"
#include "game/core/framework/CanUseFeatureResult.h"

namespace Quillfen::Liftora {

class Person;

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

    /*  The one who has just been hired, with the next name and look. He stands in the
        street until he is told to enter.  */
    virtual Task<Handle<Person>> CreateTrainer() = 0;
};

}
