#include "game/shop/offers/TryToBuySpecialOfferCommand.h"

#include "engine/time/Waits.h"
#include "game/player/economy/view/BuyMissingResourcesWindow.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/shop/offers/SpecialOffer.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowCommand.h"

namespace Quillfen::Liftora {

Task<> TryToBuySpecialOfferCommand::ExecuteAsync() {
    if (!IsForSale()) co_return;
    const Handle<OfferShopItem> item = offer()->ShopItem();
    if (offer()->IsIAP()) co_return tryToBuyInAppItem->Dispatch(item, callback());

    const ItemPrice price = item->Price().value();
    const WayBack wayBack = WayBack::FromHere();
    if (!playerProfile->CanSpend(price) && !co_await BuyWhatIsMissing(price)) {
        co_await Until([] { return !IsAnyWindowUp(); }); // the question may lead on to the bank
        GUIRoot::Windows().ForgetDetour();
        co_return wayBack.Go();
    }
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
    question->itemPrice = std::move(price);
    question->showHavingItems = question->useFormatter = true;
    windowWithOptionsRequest->Dispatch(WindowTypes::BuyMissingResources(), question);
    return question->Answered();
}

}
