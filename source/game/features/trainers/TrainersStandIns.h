/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/core/framework/StandInCommand.h"
#include "game/features/trainers/IOfflineTrainingProvider.h"
#include "game/features/trainers/ITrainers.h"

namespace Quillfen::Liftora {

/* Answers for the trainers' interfaces as if there were none: no offline trainer is created,
   nobody can be assigned, and the command and the presenter add nothing to their bases. */
class OfflineTrainerFactory : public Object, public IOfflineTrainingProvider {
    std::unique_ptr<IOfflineTrainer> Create(RoomType, const AutoKeyIntDictionary<Owned<Equipment>>&,
                                            const AutoKeyIntDictionary<Owned<Person>>&, DateTime, TimeSpan) override {
        return nullptr;
    }
};

class LogicTrainers : public Object, public ITrainers {
public:
    CanUseFeatureResult GetCanUseMyFeature() const override { return {}; }
    bool HasTrainers() const override { return false; }
    bool CanAssignSomeone() const override { return false; }
    bool IsAvailableWithSkill(int) const override { return false; }
};

/* TryShowIdleTrainerWindowCommand.h defines a class of the same name, so the two headers cannot be
   included together. */
class TryShowIdleTrainerWindowCommand : public StandInCommand {};
class PresentationTrainers : public BasePresenter {};

}
