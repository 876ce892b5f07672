/*  A price as windows show it: one cell with an icon and an amount for each currency, then one for each resource.

        Property<Shared<ItemPriceViewModel>> price{this, "Price", ItemPriceViewModel::Default()};
        price.Set(MakeShared<ItemPriceViewModel>(item.price));          // "bind": {"items": "Price.Currencies"}  */
#pragma once

#include "engine/interface/binding/Property.h"
#include "engine/objects/Operation.h"
#include "game/player/economy/view/AmountFormatters.h"

namespace Quillfen::Liftora {

class Reward;

class IconWithAmountViewModel : public Object {
public:
    Property<std::string> icon{this, "Icon"};
    Property<std::string> amount{this, "Amount"};
};

class SingleCurrencyViewModel : public IconWithAmountViewModel {
public:
    explicit SingleCurrencyViewModel(Currency currency = Coins(), const AmountFormatters& formatters = {});

    const Currency currency;
};

class SingleCommodityViewModel : public IconWithAmountViewModel {
public:
    explicit SingleCommodityViewModel(Commodity commodity = {}, const AmountFormatters& formatters = {});

    const Commodity& GetCommodity() const { return commodity_; }
    void UpdateAmount(int count);

    Delegate<void(Commodity)> callbackAction; /* for the cell's button */

private:
    void Callback();

    Operation callback_{this, "Callback", &SingleCommodityViewModel::Callback};
    Commodity commodity_;
    std::function<std::string(const Commodity&)> formatter_;
};

class ItemPriceViewModel : public Object {
public:
    explicit ItemPriceViewModel(const ItemPrice& price = ItemPrice::Default(), const AmountFormatters& formatters = {});
    static Shared<ItemPriceViewModel> Default() { return MakeShared<ItemPriceViewModel>(); }

    ListProperty<Shared<IconWithAmountViewModel>> currencies{this, "Currencies"};
    Property<bool> isSingleCurrency{this, "IsSingleCurrency"}; /* exactly one cell */
    /*  None, and empty, for a price without money.  */
    Property<Shared<SingleCurrencyViewModel>> firstCurrency{this, "FirstCurrency"};
    Property<std::string> mainCurrencyIcon{this, "MainCurrencyIcon"};
    Property<std::string> mainAmount{this, "MainAmount"};
};

/*  A resource that the player has been given.  */
class ResourceItemViewModel : public Object {
public:
    explicit ResourceItemViewModel(CommodityType kind = {}, int amount = 0)
        : icon{this, "Icon", kind.IsActive() ? kind.GetIcon() : std::string()}
        , count{this, "Count", amount} {}

    Property<std::string> icon;
    Property<int> count;
};

/*  Null for a reward that is neither money nor a resource.  */
Shared<IconWithAmountViewModel> ToViewModel(const Reward& reward);

}
