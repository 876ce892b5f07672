/*  The growth fund's component of a save.  */
#pragma once

#include "game/shop/growthfund/GrowthFundConfig.h"

#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

struct GrowthFundSaveModel {
    static constexpr std::string_view SaveComponent = "GrowthFund";
    /* Grows by one entry with each claim; an id that isn't listed, or isn't marked as collected,
       counts as unclaimed. */
    std::vector<GrowthFundUnitSaveData> growthFundUnitSaveData;
    GrowthFundSaveData growthFundSaveData;
    static void Describe(RecordType& record);
};

}
