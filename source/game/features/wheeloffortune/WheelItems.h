/*  The twelve prizes of the wheel. They are made afresh from the rows of the configuration for each spin: amounts grow
    with the player's level and scatter, and a row that names a family of things gets one that he can use.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/features/wheeloffortune/WheelOfFortuneConfig.h"
#include "game/player/rewards/Reward.h"

#include <set>

namespace Quillfen::Liftora {

class ILogicJuiceBar;
class ShoppingProvider;

struct WheelItem {
    WheelItemType type = WheelItemType::Currency;
    Shared<Reward> reward;
    int weight = 0;

    /*  The item that fills a gap: it is shown, and never won.  */
    static WheelItem Default() { return {.reward = MakeShared<CurrencyReward>(Coins(100))}; }
};

/*  Lets an add-on change the prizes.  */
class IWheelItemsModifier : public Object {
public:
    virtual std::vector<WheelItem> Modify(std::vector<WheelItem> items) = 0;
};

class IWheelItemsProvider {
public:
    static constexpr size_t WheelItemsCount = 12;

    virtual ~IWheelItemsProvider() = default;
    virtual std::vector<WheelItem> GetItems() = 0;
    /*  Nothing shipped uses it yet.  */
    virtual void RegisterWheelItemsModifier(Shared<IWheelItemsModifier> modifier) = 0;
};

class WheelItemsFactory : public Object {
public:
    /*  The default item for a row that is faulty, which is logged once, or that has nothing for this player yet.  */
    WheelItem CreateItem(const WheelItemConfig& config);
    static int CalculateAmount(const WheelItemConfig& config, int level);

private:
    /*  None while there is nothing to choose from. Throws for a faulty row.  */
    Shared<Reward> CreateReward(const WheelItemConfig& config) const;
    std::vector<CommodityType> ResourcesOf(WheelItemType type) const;
    std::vector<CommodityType> AvailableSportResources() const;

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<ILogicJuiceBar> juiceBar{this};
    Inject<ShoppingProvider> shoppingProvider{this};
    std::set<std::string> loggedFailures_;
};

class WheelItemsProvider : public Object, public IWheelItemsProvider {
public:
    std::vector<WheelItem> GetItems() override;
    void RegisterWheelItemsModifier(Shared<IWheelItemsModifier> modifier) override { modifiers_.push_back(modifier); }

private:
    std::vector<WheelItem> PrepareItems();
    /*  If a modifier fails, the items stay as they came.  */
    std::vector<WheelItem> TryToModifyItems(const std::vector<WheelItem>& items);

    Inject<WheelItemsFactory> factory{this};
    Inject<WheelOfFortuneConfig> config{this};
    Inject<Context> binder{this};
    std::vector<Shared<IWheelItemsModifier>> modifiers_;
};

}
