/*  An item that is bought for real money. A kind of product says what it gives and what else changes with it; paying
    that out exactly once is the work of PurchasePayout and InAppPurchasesProcessor. A purchase calls, in this order:
        OnAsked                 the store is being asked for it
        OnRefused               the store has not sold it, and that is the end; else
        GoodsWhenPaid           this is promised to the player
        Grant                   whatever else the save must hold of it: the offer is bought, the track is unlocked
        Rollback                only if that save could not be written; it undoes Grant
        OnItemBought            else, when the purchase stands in the history; for reports
    All this may happen without any window, long after the tap, or at a later start. See docs/store.md.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/shop/catalog/ShopItem.h"
#include "platform/analytics/SpendingInfo.h"
#include "platform/store/StoreProduct.h"

namespace platform {
class IAnalytics;
class IIapStore;
}

namespace Quillfen::Liftora {

class InAppPurchasesProcessor;
class IPlayerProfileManager;
class IWallet;
class Payout;
namespace Signals {
class UserGainedSomething;
}

class InAppItem : public ShopItem {
public:
    /*  Its product in the store.  */
    const std::string& InAppId() const { return inAppId_; }
    virtual std::string Icon() const = 0;
    /*  What the window of thanks says of it, where its goods don't speak for themselves.  */
    virtual std::string Thanks() const { return {}; }
    /*  Names the kind in reports of purchases.  */
    virtual std::string PurchaseSource() const { return Category(); }
    Lock GetLock() const override { return NoLock(); }

    virtual bool IsFree() const { return false; }
    /*  Where reports say that a free one has come from.  */
    virtual std::string GiftSource() const { return "Tutorial bank reward"; }
    /*  It is paid in the game's own money.  */
    bool HasSoftPrice() const { return Price().has_value(); }
    /*  Tells it from whatever else is sold under its product at another time. The store's answer may come when that has
        taken its place, and is then none of its business.  */
    virtual std::string SoldAs() const { return Name(); }
    /*  None while the store does not sell it.  */
    std::optional<ProductMetadata> TryGetProductInfo() const;
    std::string LocalizedPriceString() const;

    /*  False if its row names something that this build cannot give. Asked before it has its services.  */
    virtual bool IsValid() const { return true; }
    /*  What buying it now would give.  */
    virtual std::vector<Currency> Currencies() const { return {}; }
    virtual std::vector<Commodity> Resources() const { return {}; }
    /*  What it gives when the purchase arrives. He paid for what he saw as he went to the store.  */
    virtual ItemPrice GoodsWhenPaid(const ItemPrice& seen) const { return seen; }
    virtual void OnAsked() {}
    virtual void OnRefused() {}
    virtual void Grant() {}
    virtual void Rollback() {}
    virtual void OnItemBought(const StoreProduct& product) { ReportPurchase(product, {}); }

    /*  What its last purchase gives; none once that is on its way to the wallet.  */
    Shared<Payout> CurrentPayout() const { return payout_.lock(); }

    bool isSilentPurchase = false; /* no window of thanks opens for it */

protected:
    InAppItem(std::string inAppId, int id, std::string name, std::optional<ItemPrice> price = {})
        : ShopItem(id, std::move(name), std::move(price))
        , inAppId_(std::move(inAppId)) {}

    // Reports, for OnItemBought.
    void ReportPurchase(const StoreProduct& product, std::string_view bundleName) const;
    void ReportGain(Currency gain, const SpendingInfo& info) const;
    void ReportRevenue(const StoreProduct& product, std::string itemType, std::string_view cartType) const;

private:
    friend class PurchasePayout;
    using ShopItem::OnItemBought;

    Inject<IAnalytics> analytics{this};
    Inject<IIapStore> iapStore{this};
    Inject<IWallet> wallet{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<InAppPurchasesProcessor> purchasesProcessor{this};
    Inject<Signals::UserGainedSomething> userGainedSomething{this};

    std::string inAppId_;
    std::weak_ptr<Payout> payout_;
};

}
