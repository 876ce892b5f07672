/*  One payment finishes the quests of all visitors, and collects what they pay.  */
#pragma once

#include "game/player/economy/Cost.h"

#include <optional>
#include <vector>

namespace Quillfen::Liftora {

class ISkipAllFeature {
public:
    virtual ~ISkipAllFeature() = default;

    /*  None while there is nothing to pay for.  */
    virtual std::optional<Cost> SkipCostForAllVisitors() const = 0;
    virtual int TotalSkipExpGain() const = 0;
    virtual int TotalSkipCoinsGain() const = 0;
    /*  Whom these sums are about: while the player thinks it over, others may come in.  */
    virtual std::vector<int> VisitorsToSkip() const = 0;
    /*  Finishes those of them who are still there, at their price of this moment, but for no more than the player has
        agreed to. If he lacks it, he is told so.  */
    virtual void SkipAll(const std::vector<int>& ids, int agreedPrice) = 0;
};

}
