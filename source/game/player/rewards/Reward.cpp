/*
 * Pays out each kind of reward through the service it belongs to: the wallet, or the player
 * profile. Give is the common way in; it runs the kind's own GiveInternal and asks for a save
 * afterwards, so the payment is already made when the request goes out. The injected services must
 * be filled before Give is called.
 */
#include "game/player/rewards/Reward.h"

#include "game/core/saves/SaveSignals.h"
#include "game/features/achievements/AchievementEvents.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

void Reward::Give() {
    GiveInternal();
    saveRequested->Dispatch(SaveType::OnThisFrame);
}

void CurrencyReward::GiveInternal() {
    wallet->Add(currency);
    if (spendingInfo)
        userGainedSomething->Dispatch({.currencyName = std::string(NameOf(currency.type)),
                                       .amount = currency.amount,
                                       .info = *spendingInfo,
                                       .isInApp = isInApp});
    // Coins count as earned even without spending info, but not if they come from an in-app
    // purchase.
    if (!isInApp && currency.type == CurrencyType::Coins) EarnCoins::Send(currency.amount);
}

void CommodityReward::GiveInternal() {
    playerProfile->AddCommodity(commodityType, Amount(), info.value_or(SpendingInfo()), force);
}

void ExpReward::GiveInternal() {
    constexpr std::pair<int, int> tutorialStepOfLevel[] = {{3, 16}, {4, 24}, {5, 31}};
    const int before = playerProfile->Level();
    playerProfile->AddExperience(Amount());
    // Just the level reached counts, not those jumped over: from level 2 straight to 4, step 24 is
    // sent and 16 is not. Without a new level nothing is sent.
    for (const auto& [level, step] : tutorialStepOfLevel)
        if (level > before && level == playerProfile->Level()) analytics->TutorialStepEvent(step);
}

Rewards ConvertPriceToRewards(const ItemPrice& price, const SpendingInfo& info, bool forceResourceAdd) {
    Rewards rewards;
    for (const Currency& currency : price.currencies) rewards.push_back(MakeShared<CurrencyReward>(currency, info));
    for (const auto& [kind, amount] : price.resources)
        rewards.push_back(MakeShared<CommodityReward>(kind, amount, info, forceResourceAdd));
    return rewards;
}

}
