/*  Pays rewards.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IRewarder {
public:
    virtual ~IRewarder() = default;
};

}
