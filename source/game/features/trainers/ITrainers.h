/*  The trainers, as other features see them.  */
#pragma once

#include "game/core/framework/CanUseFeatureResult.h"

namespace Quillfen::Liftora {

class ITrainers {
public:
    virtual ~ITrainers() = default;

    virtual CanUseFeatureResult GetCanUseMyFeature() const = 0;
};

}
