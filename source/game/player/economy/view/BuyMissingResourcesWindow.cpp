#include "game/player/economy/view/BuyMissingResourcesWindow.h"

#include "game/core/util/ClampedSum.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/storage/IStorage.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
// Here the price of money is cut off, not rounded up as elsewhere.
int TotalPriceOf(const ItemPrice& shortage) {
    int total = 0;
    for (const Currency& money : shortage.currencies)
        total = ClampedSum(total, Truncate(money.BucksExchangeRate() * static_cast<float>(money.amount)));
    for (const auto& [kind, amount] : shortage.resources)
        total = ClampedSum(total, CurrencyExchange::PriceInRavurora(kind, amount));
    return total;
}
}

void BuyMissingResourcesWindowViewModel::InitWith(const BuyMissingResourcesWindowOptions& options,
                                                  const ColorTriad& colors) {
    buyItem_ = playerProfile->GetPriceShortage(options.itemPrice).value_or(ItemPrice());
    totalPrice.Set(TotalPriceOf(buyItem_));

    ItemPrice shown = options.showHavingItems || options.useFormatter ? options.itemPrice : buyItem_;
    if (!options.showHavingItems && options.useFormatter) {
        std::erase_if(shown.currencies, [&](const Currency& money) { return wallet->CanSpend(money); });
        std::erase_if(shown.resources, [&](const Commodity& things) {
            return storage->GetCommodityCount(things.type) >= things.amount;
        });
    }
    missingItemsPriceView.Set(MakeShared<ItemPriceViewModel>(
        shown, options.useFormatter ? AmountFormatters::HaveAndNeed(*wallet, *storage, colors) : AmountFormatters()));
}

void BuyMissingResourcesWindowViewModel::ConfirmPurchase() {
    if (actionChosen()) return;
    if (!playerProfile->SpendMoney(ItemPrice(RavUrora(totalPrice())), {})) {
        OpenShop();
        if (!HasEnded()) Cancel();
        return;
    }
    // What has been paid for goes into a full storage too.
    for (const Shared<Reward>& reward :
         ConvertPriceToRewards(buyItem_, {"", "BuyWithBucks"}, /*forceResourceAdd=*/true))
        rewarder->GiveReward(RewardOptions::AtOnce(reward));
    Confirm();
}

void BuyMissingResourcesWindowViewModel::OpenShop() {
    GUIRoot::Instance()->ShowBank(buyItem_.IsCoinsOnly() ? CurrencyType::Coins : CurrencyType::RavUrora, "PopUp");
}

}
