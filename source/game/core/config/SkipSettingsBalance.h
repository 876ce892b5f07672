/*  What it costs to skip one kind of waiting: the curve by which the price follows the time that is left.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

struct SkipSettingsBalance {
    float skipCostPerMinute = 0;
    float freeSkipThreshold = 0; /* seconds */
    float skipRatio = 0;
    float param1 = 0, param2 = 0;
    float skipPower = 0;
    float skipCostConst = 0;
    int minSkipCost = 0, maxSkipCost = 0;
    float skipForAdDelayInMinutes = 0;
    static void Describe(RecordType& record);
};

}
