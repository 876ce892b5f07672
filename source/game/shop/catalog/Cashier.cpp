/*
 * Sells an item for game money: at once if the player can pay, otherwise, if allowed, after asking
 * whether RavUrora may fill the gap. Both ways end in CompletePurchase, which takes the money
 * first, then lets the item take effect, and announces the sale last.
 */
#include "game/shop/catalog/Cashier.h"

#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/catalog/ShopItem.h"
#include "game/ui/dialogs/IModalDialog.h"

namespace Quillfen::Liftora {

Task<bool> Cashier::TryToBuy(Handle<ShopItem> item, bool allowBuyForRavurora) {
    if (!item->AvailableToBuy() || !item->Price()) co_return false;
    const ItemPrice price = *item->Price();
    if (playerProfile->CanSpend(price)) co_return CompletePurchase(*item, price);

    const std::optional<ItemPrice> shortage = playerProfile->GetPriceShortage(price);
    // Missing resources rule out the offer; only currencies are made up with RavUrora.
    if (!allowBuyForRavurora || !shortage || !shortage->resources.empty()) co_return false;
    if (shortage->AmountOf(CurrencyType::RavUrora) > 0) {
        playerProfile->SendNotEnoughMoneyEvent(price, /*useRavurora=*/false);
        co_return false;
    }
    const ItemPrice topUp(RavUrora(shortage->ToRavUrora()));
    if (!co_await modalDialog->ProposeToBuyWithBucks(shortage->currencies, topUp.ToRavUrora())) co_return false;

    if (!item->AvailableToBuy()) co_return false; // a second tap has bought it meanwhile
    if (!playerProfile->SpendMoney(topUp, {item->Category() + " (with conversion)", item->Name()})) co_return false;
    // The top-up stands for the shortage, so only the part in hand is charged: with 60 of 100
    // coins, RavUrora covers 40 and the 60 are spent.
    co_return CompletePurchase(*item, playerProfile->GetAvailableAmounts(price));
}

bool Cashier::CompletePurchase(ShopItem& item, const ItemPrice& price) {
    if (!playerProfile->SpendMoney(price, {item.Category(), item.Name()})) return false;
    item.OnItemBought();
    itemBought->Dispatch(&item);
    return true;
}

}
