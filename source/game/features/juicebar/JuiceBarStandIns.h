/*  Stand-in for the juice bar, see docs/stand-ins.md. It stays locked.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/core/framework/CanUseFeatureResult.h"

namespace Quillfen::Liftora {

class LogicJuiceBar : public Object {
public:
    CanUseFeatureResult GetCanUseMyFeature() const { return {}; }
};

}
