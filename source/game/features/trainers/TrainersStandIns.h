/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/core/framework/StandInCommand.h"
#include "game/features/trainers/IOfflineTrainingProvider.h"
#include "game/features/trainers/ITrainers.h"

namespace Quillfen::Liftora {

class OfflineTrainerFactory : public Object, public IOfflineTrainingProvider {};

class LogicTrainers : public Object, public ITrainers {
public:
    CanUseFeatureResult GetCanUseMyFeature() const override { return {}; }
};

class TryShowIdleTrainerWindowCommand : public StandInCommand {};
class PresentationTrainers : public BasePresenter {};

}
