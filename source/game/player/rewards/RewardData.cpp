#include "game/player/rewards/RewardData.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

namespace {
template <class Data> Shared<Data> DataWithAmount(int amount) {
    const auto data = std::make_shared<Data>();
    data->amount = amount;
    return data;
}

/*  A promise of something that this version does not know cannot be paid. It counts as unreadable, and so stays in the
    save.  */
struct AsKnownCommodity : CommodityType::AsJson {
    static void Read(const Json& from, CommodityType& into, Reading& reading) {
        CommodityType::AsJson::Read(from, into, reading);
        if (into == CommodityType::Unknown) Unexpected(from, "a resource that this version knows");
    }
};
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
    record.Field("TypeId", &ResourcesRewardData::typeId).As<AsKnownCommodity>();
    record.Field("Info", &ResourcesRewardData::info);
    record.Field("Force", &ResourcesRewardData::force);
}

void ExpRewardData::Describe(RecordType& record) { record.Extend<RewardData>(); }

void StyleRewardData::Describe(RecordType& record) { record.Extend<RewardData>(); }

Shared<RewardData> CurrencyReward::CreateData() const {
    const auto data = std::make_shared<CurrencyRewardData>();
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

Shared<RewardData> StyleReward::CreateData() const { return DataWithAmount<StyleRewardData>(Amount()); }

}
