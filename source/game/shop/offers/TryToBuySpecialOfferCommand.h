/*  Buys an offer: in the store, or for the game's own money. What is missing of that can be made up with gems.  */
#pragma once

#include "engine/container/Command.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class PurchasePayout;
class SpecialOffer;
struct ItemPrice;
namespace Signals {
class InAppTransactionSuccessful;
class TryToBuyInAppItem;
class WindowWithOptionsRequest;
}

class TryToBuySpecialOfferCommand : public AsyncCommand {
    Task<> ExecuteAsync() override;
    bool IsForSale() const;
    Task<bool> BuyWhatIsMissing(ItemPrice price);

    Payload<Handle<SpecialOffer>> offer{this};
    Payload<std::function<void()>> callback{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<PurchasePayout> purchasePayout{this};
    Inject<Signals::TryToBuyInAppItem> tryToBuyInAppItem{this};
    Inject<Signals::InAppTransactionSuccessful> inAppTransactionSuccessful{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

}
