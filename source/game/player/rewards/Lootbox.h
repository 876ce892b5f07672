/*  A backpack of rewards that is opened once. It is not saved; what it holds can be.

        const Shared<Lootbox> prize = lootboxGenerator->Create(LootboxType::Big, false);
        prize->ApplyModifier(LootboxCoinsMultiplier(event.coinsMultiplier));
        prize->Claim(*rewarder);  */
#pragma once

#include "game/player/rewards/Reward.h"

#include <functional>

namespace Quillfen::Liftora {

class IRewarder;
class Lootbox;
namespace Signals {
class LootboxOpened;
}

enum class LootboxType { Small, Medium, Big };

class LootboxModifier {
public:
    virtual ~LootboxModifier() = default;
    virtual void ApplyTo(Lootbox& lootbox) const = 0;
};

/*  The multiplied coins become the last reward.  */
class LootboxCoinsMultiplier : public LootboxModifier {
public:
    explicit LootboxCoinsMultiplier(int multiplier)
        : multiplier_(multiplier) {}
    void ApplyTo(Lootbox& lootbox) const override;

private:
    int multiplier_;
};

class Lootbox : public Object {
public:
    Lootbox(LootboxType type, Rewards rewards)
        : rewards(std::move(rewards))
        , type_(type) {}

    /*  Any of the eight materials for expanding the gym and the storage.  */
    static CommodityType RandomExpand(); /* Nothing shipped uses it yet. */

    LootboxType Type() const { return type_; }
    /*  The amount of its first reward in that currency.  */
    int GetAmountOf(CurrencyType currency) const;
    void ApplyModifier(const LootboxModifier& modifier) { modifier.ApplyTo(*this); }
    bool Claimed() const { return claimed_; }
    /*  From now on the save holds what is in it, so that the next start pays it if nobody claims it before.  */
    void Promise(IRewarder& rewarder);
    /*  A second time does nothing.  */
    void Claim(IRewarder& rewarder);

    Rewards rewards;
    std::string source; /* for reports: "Minigame", "DailyQuest" */
    std::function<void()> onClaimed;
    bool doNotGiveRewardsOnClaim = false; /* its owner pays, in onClaimed */

private:
    Rewards WorthGiving() const;

    Inject<Signals::LootboxOpened> lootboxOpened{this};
    LootboxType type_;
    std::vector<std::string> promises_;
    bool claimed_ = false;
};

class ILootboxGenerator {
public:
    virtual ~ILootboxGenerator() = default;

    /*  It has the usual contents of its size. With the maximum prize, every amount is the top of its range.  */
    virtual Shared<Lootbox> Create(LootboxType type, bool withMaxPrize) = 0;
    virtual Shared<Lootbox> CreateCustom(LootboxType type, Rewards rewards) = 0;
};

class LootboxGenerator : public Object, public ILootboxGenerator {
public:
    Shared<Lootbox> Create(LootboxType type, bool withMaxPrize) override;
    Shared<Lootbox> CreateCustom(LootboxType type, Rewards rewards) override;

private:
    Inject<Context> binder{this};
};

}
