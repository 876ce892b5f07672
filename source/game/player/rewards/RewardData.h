/*  Rewards as the save holds them while they are promised. A feature with a kind of its own derives a record, lets its
    reward create it, and lists it in SavedTypes.  */
#pragma once

#include "game/player/rewards/Reward.h"

namespace Quillfen::Liftora {

struct RewardData {
    int amount = 0;
    virtual ~RewardData() = default;
    static void Describe(RecordType& record);

    /*  Its services are not filled yet.  */
    virtual Shared<Reward> CreateReward() const = 0;
};

struct CurrencyRewardData : RewardData {
    Currency currency; /* this holds the amount */
    std::optional<SpendingInfo> spendingInfo;
    bool isInApp = false;
    static void Describe(RecordType& record);
    Shared<Reward> CreateReward() const override { return MakeShared<CurrencyReward>(currency, spendingInfo, isInApp); }
};

struct ResourcesRewardData : RewardData {
    CommodityType typeId;
    std::optional<SpendingInfo> info;
    bool force = false;
    static void Describe(RecordType& record);
    Shared<Reward> CreateReward() const override { return MakeShared<CommodityReward>(typeId, amount, info, force); }
};

struct ExpRewardData : RewardData {
    static void Describe(RecordType& record);
    Shared<Reward> CreateReward() const override { return MakeShared<ExpReward>(amount); }
};

struct StyleRewardData : RewardData {
    static void Describe(RecordType& record);
    Shared<Reward> CreateReward() const override { return MakeShared<StyleReward>(amount); }
};

}
