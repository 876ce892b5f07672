/*  The juice bar as other features see it.  */
#pragma once

#include "game/core/framework/CanUseFeatureResult.h"

namespace Quillfen::Liftora {

class ILogicJuiceBar {
public:
    virtual ~ILogicJuiceBar() = default;

    virtual CanUseFeatureResult GetCanUseMyFeature() const = 0;
};

}
