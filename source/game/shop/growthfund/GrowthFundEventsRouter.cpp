/*
 * Turns two signals of the growth fund into analytics events. Opening the window reports the
 * player's level; a claim reports both a movement of money and an event with the reward's details.
 */
#include "game/shop/growthfund/GrowthFundEventsRouter.h"

#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/growthfund/GrowthFundData.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

void GrowthFundEventsRouter::Subscribe() {
    windowOpened->AddListener(this, &GrowthFundEventsRouter::OnWindowOpened);
    rewardGained->AddListener(this, &GrowthFundEventsRouter::OnRewardGained);
}

void GrowthFundEventsRouter::OnWindowOpened() {
    analytics->GameEvent("GrowthFund Opened", {{"Player level", playerProfile->Level()}});
}

void GrowthFundEventsRouter::OnRewardGained(const GrowthFundData& data) {
    const Currency money = data.reward.Money();
    // The signal comes after the reward was given, so the wallet is asked for the amount before
    // it, with the flag for rewards that reach it late.
    const int before = cachedWallet->GetPreviousAmountOf(money.type, /*rewardHaveDelayBeforeAddingToWallet=*/true);
    // The reward's id goes along, which tells apart claims of the same currency and amount.
    analytics->AddMoneyEvent(NameOf(money.type), before, money.amount, {"GrowthFund", data.id}, /*isInApp=*/false);
    analytics->GameEvent("GrowthFund Collect Reward", {{"Player level", playerProfile->Level()},
                                                       {"RewardName", NameOf(money.type)},
                                                       {"RewardAmount", money.amount},
                                                       {"CollectedID", data.id}});
}

}
