/*  Rewards: things that know how to pay themselves. They are handed to the IRewarder, which fills their services:

        rewarder->GiveRewards({MakeShared<CurrencyReward>(Coins(50), SpendingInfo{"Quest", "Visitor"}),
                               MakeShared<ExpReward>(10)});  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/Event.h"
#include "game/player/economy/ItemPrice.h"
#include "platform/analytics/SpendingInfo.h"

#include <optional>

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class IWallet;
struct RewardData;
namespace Signals {
class SaveRequested;
class UserGainedSomething;
}

enum class RewardType { Exp, Resources, Currency, Style, GreenExp };

class Reward : public Object {
public:
    virtual RewardType Type() const = 0;
    int Amount() const { return amount_; }
    /*  What stands before the amount where it is shown.  */
    virtual std::string_view RewardPrefix() const { return "+"; }
    /*  Pays, and asks for a save.  */
    void Give();
    /*  The record as which it is saved while it is promised.  */
    virtual Shared<RewardData> CreateData() const = 0;

protected:
    explicit Reward(int amount)
        : amount_(amount) {}
    virtual void GiveInternal() = 0;

private:
    Inject<Signals::SaveRequested> saveRequested{this};
    int amount_;
};
using Rewards = std::vector<Shared<Reward>>;

class CurrencyReward : public Reward {
public:
    /*  Without spending info the gain is not reported.  */
    explicit CurrencyReward(Currency currency, std::optional<SpendingInfo> spendingInfo = {}, bool isInApp = false)
        : Reward(currency.amount)
        , currency(currency)
        , spendingInfo(std::move(spendingInfo))
        , isInApp(isInApp) {}
    RewardType Type() const override { return RewardType::Currency; }
    Shared<RewardData> CreateData() const override;

    const Currency currency;
    const std::optional<SpendingInfo> spendingInfo;
    const bool isInApp;

private:
    void GiveInternal() override;

    Inject<IWallet> wallet{this};
    Inject<Signals::UserGainedSomething> userGainedSomething{this};
};

class CommodityReward : public Reward {
public:
    CommodityReward(CommodityType commodityType, int amount, std::optional<SpendingInfo> info = {}, bool force = false)
        : Reward(amount)
        , commodityType(commodityType)
        , info(std::move(info))
        , force(force) {}
    RewardType Type() const override { return RewardType::Resources; }
    Shared<RewardData> CreateData() const override;

    const CommodityType commodityType;
    const std::optional<SpendingInfo> info;
    const bool force; /* also into a full storage */

private:
    void GiveInternal() override;

    Inject<IPlayerProfileManager> playerProfile{this};
};

class ExpReward : public Reward {
public:
    explicit ExpReward(int amount)
        : Reward(amount) {}
    RewardType Type() const override { return RewardType::Exp; }
    Shared<RewardData> CreateData() const override;

private:
    void GiveInternal() override;

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IAnalytics> analytics{this};
};

/*  Pays nothing itself: a room's style follows from what stands in it. Its listener learns when it has landed.  */
class StyleReward : public Reward {
public:
    explicit StyleReward(int amount)
        : Reward(amount) {}
    RewardType Type() const override { return RewardType::Style; }
    Shared<RewardData> CreateData() const override;

    Event<> onRewardGiven;

private:
    void GiveInternal() override { onRewardGiven(); }
};

/*  One reward for each currency of a price, then one for each resource.  */
Rewards ConvertPriceToRewards(const ItemPrice& price, const SpendingInfo& info, bool forceResourceAdd);

}
