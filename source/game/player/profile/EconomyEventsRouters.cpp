/*
 * Turns signals of the game into analytics calls. Subscribe connects each router to its signals,
 * and nothing is reported before it has run. An opened lootbox reaches both routers: one reports
 * its money as gains, the other sends a single event that sums up the box.
 */
#include "game/player/profile/EconomyEventsRouters.h"

#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/player/rewards/Lootbox.h"
#include "game/player/rewards/RewardSignals.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

void SpendingEventsRouter::Subscribe() {
    userSpentSomething->AddListener(this, &SpendingEventsRouter::OnSpent);
    userGainedSomething->AddListener(this, &SpendingEventsRouter::OnGained);
    lootboxOpened->AddListener(this, &SpendingEventsRouter::OnLootboxOpened);
    levelUpSignal->AddListener(this, [this](int level) { analytics->SetCurrentLevel(level); });
}

void SpendingEventsRouter::OnSpent(const SpendingParameters& spent) {
    // The signal carries only the change, so the amount held before it is asked of the wallet;
    // rewardHasDelay is passed on because that answer depends on it.
    const int before = cachedWallet->GetPreviousAmountOf(spent.currencyName, spent.rewardHasDelay);
    analytics->SpendMoneyEvent(spent.currencyName, before, spent.amount, spent.info);
}

void SpendingEventsRouter::OnGained(const SpendingParameters& gained) {
    const int before = cachedWallet->GetPreviousAmountOf(gained.currencyName, gained.rewardHasDelay);
    analytics->AddMoneyEvent(gained.currencyName, before, gained.amount, gained.info, /*isInApp=*/false);
}

// Calls OnGained directly instead of dispatching userGainedSomething, so other listeners of that
// signal hear nothing of it. A box with 50 Coins and no RavUrora gives one money event.
void SpendingEventsRouter::OnLootboxOpened(Handle<Lootbox> lootbox) {
    for (const CurrencyType currency : {CurrencyType::Coins, CurrencyType::RavUrora})
        if (const int amount = lootbox->GetAmountOf(currency); amount > 0)
            OnGained({std::string(NameOf(currency)), amount, {"Lootbox", lootbox->source}});
}

void LootboxEventsRouter::Subscribe() { lootboxOpened->AddListener(this, &LootboxEventsRouter::OnLootboxOpened); }

void LootboxEventsRouter::OnLootboxOpened(Handle<Lootbox> lootbox) {
    int resources = 0;
    // Adds up amounts, not rewards: two resource rewards of 2 and 3 give 5. Money is left out
    // here, as it has its own fields below.
    for (const Shared<Reward>& reward : lootbox->rewards)
        if (reward->Type() == RewardType::Resources) resources += reward->Amount();
    analytics->GameEvent("LootboxOpened", {{"Source", lootbox->source},
                                           {"Type", NameOf(lootbox->Type())},
                                           {"PlayerLevel", playerProfile->Level()},
                                           {"Resources", resources},
                                           {"Coins", std::max(lootbox->GetAmountOf(CurrencyType::Coins), 0)},
                                           {"RavUrora", std::max(lootbox->GetAmountOf(CurrencyType::RavUrora), 0)}});
}

}
