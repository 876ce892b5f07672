/*  Money or things that were spent or gained, as the reports hear of them.  */
#pragma once

#include "game/Common.h"
#include "platform/analytics/SpendingInfo.h"

namespace Quillfen::Liftora {

struct SpendingParameters {
    std::string currencyName; /* "Coins", "GameRes", the category of a resource */
    int amount = 0;
    SpendingInfo info;
    bool rewardHasDelay = false; /* it has not arrived in the wallet yet */
    bool isInApp = false;
};

}
