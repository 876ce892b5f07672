/*  Settings of the growth fund, and what is saved of it.  */
#pragma once

#include "engine/records/RecordType.h"
#include "engine/values/Decimal.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

struct GrowthFundPremiumConfig {
    int maxLevelForReward = 0;
    int iconId = 0;
    int totalColumnsOfRewards = 0;
    Decimal usdToRavuroraRate;
    std::string inAppId;
    Decimal priceInUsd;
    static void Describe(RecordType& record);
};

/*  What is saved of the fund: each reward that was taken, and whether its better half was bought.  */
struct GrowthFundUnitSaveData {
    std::string id;
    bool isCollected = false;
    static void Describe(RecordType& record);
};

struct GrowthFundSaveData {
    bool premiumIsBought = false;
    static void Describe(RecordType& record);
};

}
