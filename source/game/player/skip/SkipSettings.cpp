/*
 * Works out what a skip costs in RavUrora. CalculateCostForTime deals with waits that have no
 * price and sets the lowest price to 1, while the virtual CostAmount supplies the curve.
 */
#include "game/player/skip/SkipSettings.h"

#include "engine/values/Rounding.h"
#include "game/core/config/DataTables.h"

namespace Quillfen::Liftora {

std::optional<ItemPrice> BalanceDataSkipSettings::CalculateCostForTime(float time) const {
    if (time <= 0) return std::nullopt;
    return ItemPrice(RavUrora(std::max(CostAmount(time), 1)));
}

// The products are taken in single precision on purpose: wider ones would move some prices by one.
int BalanceDataSkipSettings::CostAmount(float time) const {
    const float scaledTime = balance_.param2 * time;
    const float linear = time / 60 * balance_.skipCostPerMinute;
    const double curve = balance_.param1 * std::pow(double{scaledTime}, double{balance_.skipPower});
    // With a curve of 20, nothing linear or constant, a minimum of 5 and a maximum of 15, the
    // price is 15. A maximum below 2 sets no limit, so the price would stay 20.
    const int amount = std::max(Truncate(curve + linear + balance_.skipCostConst), balance_.minSkipCost);
    return balance_.maxSkipCost >= 2 ? std::min(amount, balance_.maxSkipCost) : amount;
}

// Looked up at each call through the member pointer, so no copy of the ads configuration is kept
// here.
const RewardedVideosPlacements::Skip& BalanceDataSkipSettingsWithAds::Placement() const {
    return DataTables::Instance().rewardedAdsConfig.placementSettings.*placement_;
}

// The record's minimum, maximum and constant play no part here; only the caller's lower limit of 1
// remains.
int BalanceDataSkipSettingsForCareerist::CostAmount(float time) const {
    const float scaledTime = time * 0.001f;
    return Truncate(balance_.param1 * std::pow(double{scaledTime}, double{balance_.skipCostPerMinute}));
}

// At a rate of 5, 1200 seconds cost the root of 5 * 1200 / 60 = 100, which is 10. A root below 1
// is raised to 1.
std::optional<ItemPrice> CustomSkipSettings::CalculateCostForTime(float time) const {
    if (time <= 0 || skipCostPerMinute <= 0) return std::nullopt;
    return ItemPrice(RavUrora(std::max(Truncate(std::sqrt(skipCostPerMinute * std::nearbyint(time) / 60)), 1)));
}

SharedSkipSettings DisabledSkipSettings::Instance() {
    static const SharedSkipSettings instance = [] {
        const auto settings = std::make_shared<CustomSkipSettings>();
        settings->skipRatio = 0;
        return settings;
    }();
    return instance;
}

SharedSkipSettings FreeSkipSettings::Instance() {
    static const SharedSkipSettings instance = [] {
        const auto settings = std::make_shared<CustomSkipSettings>();
        settings->freeSkipThreshold = std::numeric_limits<float>::max();
        return settings;
    }();
    return instance;
}

}
