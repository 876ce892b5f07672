/*
 * InitWith works out what the player lacks, keeps it in buyItem_ and puts its gem price in
 * totalPrice. ConfirmPurchase later spends that total and grants buyItem_ as rewards, so InitWith
 * has to run first. What the window lists is built separately and may differ from what is granted.
 */
#include "game/player/economy/view/BuyMissingResourcesWindow.h"

#include "game/player/economy/IWallet.h"
#include "game/player/economy/PriceOfGap.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/storage/IStorage.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void BuyMissingResourcesWindowViewModel::InitWith(const BuyMissingResourcesWindowOptions& options,
                                                  const ColorTriad& colors) {
    // No shortage becomes an empty price.
    buyItem_ = playerProfile->GetPriceShortage(options.itemPrice).value_or(ItemPrice());
    totalPrice.Set(PriceOfGap(buyItem_, GemRounding::CutOff)); // not rounded up as elsewhere

    // The formatter writes the held amount itself, so it needs the full price, not the difference.
    ItemPrice shown = options.showHavingItems || options.useFormatter ? options.itemPrice : buyItem_;
    // Starting from the full price, the parts that are already covered must be taken out again.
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
    // A second press after the choice would otherwise pay again.
    if (actionChosen()) return;
    if (!playerProfile->SpendMoney(ItemPrice(RavUrora(totalPrice())), {})) {
        OpenShop();
        // Opening the shop may have ended the question already.
        if (!HasEnded()) Cancel();
        return;
    }
    // What has been paid for goes into a full storage too.
    for (const Shared<Reward>& reward :
         ConvertPriceToRewards(buyItem_, {"", "BuyWithBucks"}, /*forceResourceAdd=*/true))
        rewarder->GiveReward(RewardOptions::AtOnce(reward));
    // Comes last, so that whoever waits for the answer finds the goods granted.
    Confirm();
}

void BuyMissingResourcesWindowViewModel::OpenShop() {
    // A shortage of coins alone leads to the coins; any other one leads to the gems.
    GUIRoot::Instance()->ShowBank(buyItem_.IsCoinsOnly() ? CurrencyType::Coins : CurrencyType::RavUrora, "PopUp");
}

}
