/*
 * Turns prices and rewards into cells of an icon and a text. ItemPriceViewModel makes one cell for
 * each entry of a price, money before resources, and copies the first money cell into its main
 * properties; ToViewModel makes a single cell from a reward, with the default formatters. Cells
 * are filled on construction, and a commodity cell can be given another amount later.
 */
#include "game/player/economy/view/ItemPriceViewModel.h"

#include "game/player/rewards/Reward.h"

namespace Quillfen::Liftora {

SingleCurrencyViewModel::SingleCurrencyViewModel(Currency currency, const AmountFormatters& formatters)
    : currency(currency) {
    icon.Set(currency.GetIcon());
    amount.Set(formatters.currency(currency));
}

// Keeps its own copy of the resource formatter, because UpdateAmount needs it again long after the
// constructor's argument is gone.
SingleCommodityViewModel::SingleCommodityViewModel(Commodity commodity, const AmountFormatters& formatters)
    : commodity_(commodity)
    , formatter_(formatters.resource) {
    if (commodity.type.IsActive()) icon.Set(commodity.type.GetIcon());
    UpdateAmount(commodity.amount);
}

void SingleCommodityViewModel::UpdateAmount(int count) {
    // Stored before the text is made, so that callbackAction later receives the amount that is
    // shown.
    commodity_.amount = count;
    amount.Set(formatter_(commodity_));
}

void SingleCommodityViewModel::Callback() {
    if (callbackAction) callbackAction(commodity_);
}

ItemPriceViewModel::ItemPriceViewModel(const ItemPrice& price, const AmountFormatters& formatters) {
    for (const Currency& currency : price.currencies) {
        const auto cell = MakeShared<SingleCurrencyViewModel>(currency, formatters);
        if (!firstCurrency()) firstCurrency.Set(cell);
        currencies.Add(cell);
    }
    for (const Commodity& resource : price.resources)
        currencies.Add(MakeShared<SingleCommodityViewModel>(resource, formatters));
    // Counts resources too: a price of one resource alone gives true, although firstCurrency stays
    // empty.
    isSingleCurrency.Set(currencies.Size() == 1);
    if (!firstCurrency()) return;
    mainCurrencyIcon.Set(firstCurrency()->icon());
    mainAmount.Set(firstCurrency()->amount());
}

Shared<IconWithAmountViewModel> ToViewModel(const Reward& reward) {
    if (const auto* const money = dynamic_cast<const CurrencyReward*>(&reward))
        return MakeShared<SingleCurrencyViewModel>(money->currency);
    if (const auto* const things = dynamic_cast<const CommodityReward*>(&reward))
        return MakeShared<SingleCommodityViewModel>(Commodity{things->commodityType, things->Amount()});
    return nullptr;
}

}
