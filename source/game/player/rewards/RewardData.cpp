/*
 * Turns rewards into the records that are saved, and names the fields of those records. CreateData
 * copies a reward into its record, Describe lists what is stored, and the record's CreateReward
 * builds an equal reward later. A new field has to go into all three, or it is lost between the
 * promise and the payment.
 */
#include "game/player/rewards/RewardData.h"

#include "engine/records/RecordType.h"
#include "game/player/economy/KnownCommodities.h"

namespace Quillfen::Liftora {

namespace {
// For the kinds whose amount stands in the base record; the caller fills in the rest.
template <class Data> Shared<Data> DataWithAmount(int amount) {
    const auto data = std::make_shared<Data>();
    data->amount = amount;
    return data;
}
}

void RewardData::Describe(RecordType& record) { record.Field("Amount", &RewardData::amount); }

void CurrencyRewardData::Describe(RecordType& record) {
    record.Extend<RewardData>();
    record.Field("Currency", &CurrencyRewardData::currency);
    record.Field("SpendingInfo", &CurrencyRewardData::spendingInfo);
    record.Field("IsInApp", &CurrencyRewardData::isInApp);
}

void ResourcesRewardData::Describe(RecordType& record) {
    record.Extend<RewardData>();
    record.Field("TypeId", &ResourcesRewardData::typeId).As<KnownCommodities>();
    record.Field("Info", &ResourcesRewardData::info);
    record.Field("Force", &ResourcesRewardData::force);
}

void ExpRewardData::Describe(RecordType& record) { record.Extend<RewardData>(); }

void StyleRewardData::Describe(RecordType& record) { record.Extend<RewardData>(); }

Shared<RewardData> CurrencyReward::CreateData() const {
    const auto data = std::make_shared<CurrencyRewardData>();
    // The base amount stays 0 here. That does no harm, since CreateReward reads the currency,
    // which brings its own amount.
    data->currency = currency;
    data->spendingInfo = spendingInfo;
    data->isInApp = isInApp;
    return data;
}

Shared<RewardData> CommodityReward::CreateData() const {
    const auto data = DataWithAmount<ResourcesRewardData>(Amount());
    data->typeId = commodityType;
    data->info = info;
    data->force = force;
    return data;
}

Shared<RewardData> ExpReward::CreateData() const { return DataWithAmount<ExpRewardData>(Amount()); }

// The listeners of onRewardGiven are not stored, so a reward made again from this record starts
// without them.
Shared<RewardData> StyleReward::CreateData() const { return DataWithAmount<StyleRewardData>(Amount()); }

}
