/*
 * Ties the fields of the fund's settings and saved parts to their names in records. The names are
 * written out as strings, apart from the members, so renaming a member leaves the record as it
 * was.
 */
#include "game/shop/growthfund/GrowthFundConfig.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void GrowthFundPremiumConfig::Describe(RecordType& record) {
    record.Field("MaxLevelForReward", &GrowthFundPremiumConfig::maxLevelForReward);
    record.Field("IconId", &GrowthFundPremiumConfig::iconId);
    record.Field("TotalColumnsOfRewards", &GrowthFundPremiumConfig::totalColumnsOfRewards);
    // The record's name and the member's differ in their capitals, so neither can be derived from
    // the other.
    record.Field("UsdToRavUroraRate", &GrowthFundPremiumConfig::usdToRavuroraRate);
    record.Field("InAppId", &GrowthFundPremiumConfig::inAppId);
    record.Field("PriceInUsd", &GrowthFundPremiumConfig::priceInUsd);
}

void GrowthFundUnitSaveData::Describe(RecordType& record) {
    record.Field("Id", &GrowthFundUnitSaveData::id);
    record.Field("IsCollected", &GrowthFundUnitSaveData::isCollected);
}

void GrowthFundSaveData::Describe(RecordType& record) {
    record.Field("PremiumIsBought", &GrowthFundSaveData::premiumIsBought);
}

}
