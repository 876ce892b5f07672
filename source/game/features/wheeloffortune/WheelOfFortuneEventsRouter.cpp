/*
 * Turns a prize into analytics: a money event with the balance before the gain, then a game event
 * with the player's level and the prize.
 */
#include "game/features/wheeloffortune/WheelOfFortuneEventsRouter.h"

#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/Reward.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

void WheelOfFortuneEventsRouter::OnPrizeReceived(const Reward& reward) {
    const auto reportGain = [&](CurrencyType type, std::string item) {
        const int before = cachedWallet->GetPreviousAmountOf(type, /*rewardHaveDelayBeforeAddingToWallet=*/false);
        analytics->AddMoneyEvent(NameOf(type), before, reward.Amount(), {"Wheel of Fortune", std::move(item)},
                                 /*isInApp=*/false);
    };
    // Stays as it is for a reward that is neither currency nor commodity; such a prize sends no
    // money event, but the game event still goes out.
    std::string resourceName = "unknown";
    if (const auto* const money = dynamic_cast<const CurrencyReward*>(&reward)) {
        resourceName = NameOf(money->currency.type);
        reportGain(money->currency.type, "Prize");
    } else if (const auto* const things = dynamic_cast<const CommodityReward*>(&reward)) {
        resourceName = things->commodityType.Id();
        // Things are booked under the one currency type GameRes, so their own id goes in as the
        // item, where money says "Prize".
        reportGain(CurrencyType::GameRes, resourceName);
    }
    analytics->GameEvent("WheelOfFortune Collect", {{"Player level", playerProfile->Level()},
                                                    {"RewardName", NameOf(reward.Type())},
                                                    {"RewardAmount", reward.Amount()},
                                                    {"Resource Name", resourceName}});
}

}
