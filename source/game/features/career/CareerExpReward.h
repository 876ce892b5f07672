/*  The burst of a talent's new level. It pays nothing.  */
#pragma once

#include "game/player/rewards/RewardData.h"

namespace Quillfen::Liftora {

/* Adds no fields to RewardData, so its record just extends the base's. */
struct CareerExpRewardData : RewardData {
    static void Describe(RecordType& record) { record.Extend<RewardData>(); }
    /* Defined below, because the reward and its data create each other and this one needs the
       complete reward class. */
    Shared<Reward> CreateReward() const override;
};

class CareerExpReward : public Reward {
public:
    CareerExpReward()
        : Reward(0) {}
    RewardType Type() const override { return RewardType::GreenExp; }
    std::string_view RewardPrefix() const override { return {}; }
    Shared<RewardData> CreateData() const override { return std::make_shared<CareerExpRewardData>(); }

private:
    /* Empty, as there is nothing to hand over. */
    void GiveInternal() override {}
};

inline Shared<Reward> CareerExpRewardData::CreateReward() const { return MakeShared<CareerExpReward>(); }

}
