/*
 * Carries a purchase from the check that the offer is for sale to the payout. Store items are
 * handed over to the in-app purchase signal along with the callback. Others are paid from the
 * profile, after a window for missing resources if needed, and only then come the payout, the
 * success signal and the callback.
 */
#include "game/shop/offers/TryToBuySpecialOfferCommand.h"

#include "game/player/economy/view/BuyMissingResourcesWindow.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/shop/offers/SpecialOffer.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

Task<> TryToBuySpecialOfferCommand::ExecuteAsync() {
    if (!IsForSale()) co_return;
    const Handle<OfferShopItem> item = offer()->ShopItem();
    if (offer()->IsIAP()) co_return tryToBuyInAppItem->Dispatch(item, callback());

    const ItemPrice price = item->Price().value();
    if (!playerProfile->CanSpend(price) && !co_await BuyWhatIsMissing(price)) co_return;
    // Checked again because the offer may have been bought or lost while the window was open. If
    // SpendMoney fails, nothing is paid out and the callback is not called.
    if (!IsForSale() || !playerProfile->SpendMoney(price, {"Offer", item->Name()})) co_return;
    const Shared<Payout> payout = purchasePayout->Promise(*item);
    inAppTransactionSuccessful->Dispatch(item);
    if (callback()) callback()();
}

bool TryToBuySpecialOfferCommand::IsForSale() const {
    return offer() && offer()->ShopItem() && offer()->State() != SpecialOfferState::Purchased;
}

Task<bool> TryToBuySpecialOfferCommand::BuyWhatIsMissing(ItemPrice price) {
    const auto question = std::make_shared<BuyMissingResourcesWindowOptions>();
    // The options are filled in before the dispatch, which hands them to the window; the answer
    // comes back through the same object.
    question->itemPrice = std::move(price);
    question->showHavingItems = question->useFormatter = true;
    windowWithOptionsRequest->Dispatch(WindowTypes::BuyMissingResources(), question);
    return question->Answered();
}

}
