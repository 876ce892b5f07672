/*
 * Rolls the contents of backpacks from a table and pays each backpack out once. The generator
 * draws the rewards and puts them in a box, whose list a modifier may then change. Promise stores
 * the rewards with the rewarder as they stand at that moment; Claim, unless the owner pays,
 * withdraws those promises and gives the current rewards directly. A modifier therefore belongs
 * before Promise: applied later, it changes what Claim pays but not what is stored.
 */
#include "game/player/rewards/Lootbox.h"

#include "engine/container/Context.h"
#include "engine/values/Random.h"
#include "engine/values/Rounding.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/rewards/RewardSignals.h"

namespace Quillfen::Liftora {

namespace {
struct LootboxContent {
    LootboxType box;
    CurrencyType currency;
    int least, most;
    float chance = 1;
};
constexpr LootboxContent lootboxContents[] = {
    {LootboxType::Small, CurrencyType::Coins, 15, 15},
    {LootboxType::Medium, CurrencyType::Coins, 30, 30},
    {LootboxType::Big, CurrencyType::Coins, 50, 50},
    {LootboxType::Big, CurrencyType::RavUrora, 1, 2, 0.1f},
};

// Gives the first match, or end() if there is none. The cast passes over rewards of other kinds.
Rewards::const_iterator FindCurrencyReward(const Rewards& rewards, CurrencyType currency) {
    return std::ranges::find_if(rewards, [&](const Shared<Reward>& reward) {
        const auto* const money = dynamic_cast<const CurrencyReward*>(reward.get());
        return money && money->currency.type == currency;
    });
}
}

void LootboxCoinsMultiplier::ApplyTo(Lootbox& lootbox) const {
    const auto found = FindCurrencyReward(lootbox.rewards, CurrencyType::Coins);
    if (found == lootbox.rewards.end()) return;
    const Coins coins(HoldWhole(static_cast<double>((*found)->Amount()) * multiplier_));
    // The amount is read before this, because erasing makes the iterator invalid. With a
    // multiplier of 3, rewards of 50 and 20 coins become 20 and 150: just the first one found is
    // multiplied.
    lootbox.rewards.erase(found);
    lootbox.rewards.push_back(MakeShared<CurrencyReward>(coins));
}

CommodityType Lootbox::RandomExpand() {
    return static_cast<CommodityType::Kind>(Random::Shared().Whole(CommodityType::Brick, CommodityType::Hammer + 1));
}

int Lootbox::GetAmountOf(CurrencyType currency) const {
    const auto found = FindCurrencyReward(rewards, currency);
    return found == rewards.end() ? 0 : (*found)->Amount();
}

Rewards Lootbox::WorthGiving() const {
    Rewards worthGiving = rewards;
    std::erase_if(worthGiving, [](const Shared<Reward>& reward) { return reward->Amount() <= 0; });
    return worthGiving;
}

void Lootbox::Promise(IRewarder& rewarder) {
    for (const Shared<Reward>& reward : WorthGiving()) promises_.push_back(rewarder.SaveDelayReward(*reward));
}

void Lootbox::Claim(IRewarder& rewarder) {
    // Marked before onClaimed runs, so a callback that claims again gets out here.
    if (std::exchange(claimed_, true)) return;
    if (onClaimed) onClaimed();
    lootboxOpened->Dispatch(this);
    if (doNotGiveRewardsOnClaim) return;
    // Left standing, these promises would be paid again at the next start.
    for (const std::string& id : std::exchange(promises_, {})) rewarder.RemoveDelayReward(id);
    rewarder.GiveRewards(WorthGiving());
}

Shared<Lootbox> LootboxGenerator::Create(LootboxType type, bool withMaxPrize) {
    Random& random = Random::Shared();
    Rewards rewards;
    for (const LootboxContent& content : lootboxContents) {
        // The maximum prize does not touch the chance: the 0.1 row still has to win its draw.
        if (content.box != type || random.Share() > content.chance) continue;
        const int amount = withMaxPrize ? content.most : random.Whole(content.least, content.most + 1);
        rewards.push_back(MakeShared<CurrencyReward>(Currency{content.currency, amount}));
    }
    return CreateCustom(type, std::move(rewards));
}

Shared<Lootbox> LootboxGenerator::CreateCustom(LootboxType type, Rewards rewards) {
    return binder->Create<Lootbox>(type, std::move(rewards));
}

}
