/*  The sport club, as other features see it.  */
#pragma once

#include "game/core/framework/CanUseFeatureResult.h"

namespace Quillfen::Liftora {

class ITimedProcess;

class ISportClub {
public:
    virtual ~ISportClub() = default;

    virtual CanUseFeatureResult GetCanUseMyFeature() const = 0;
    /*  The building of its first hall; none unless that is under way.  */
    virtual const ITimedProcess* Unlocking() const = 0;
};

}
