/*  One payment finishes the quests of all visitors, and collects what they pay.  */
#pragma once

#include "game/player/economy/Cost.h"

#include <optional>

namespace Quillfen::Liftora {

class ISkipAllFeature {
public:
    virtual ~ISkipAllFeature() = default;

    /*  None while there is nothing to pay for.  */
    virtual std::optional<Cost> SkipCostForAllVisitors() const = 0;
    virtual int TotalSkipExpGain() const = 0;
    virtual int TotalSkipCoinsGain() const = 0;
    /*  At the price of this moment. A player who lacks it is told so.  */
    virtual void SkipAll() = 0;
};

}
