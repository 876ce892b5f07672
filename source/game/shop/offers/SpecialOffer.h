/*  A special offer: a bundle that is sold for a while. Its triggers move it from state to state:
        Waiting     all its conditions have fired, and the provider agrees    Activated
        Activated   its limit has run out                                     Outdated; if it repeats, Suspended or Waiting
        Suspended   its cooldown has run out                                  Waiting
        any         it is bought                                              Purchased, for good  */
#pragma once

#include "game/shop/iap/InAppItem.h"
#include "game/shop/offers/IShufflableOffer.h"
#include "game/shop/offers/SpecialOfferInfo.h"

namespace Quillfen::Liftora {

class SpecialOfferBase : public Object {
public:
    Event<SpecialOfferBase&> activationRequested, offerComplete;

    const SpecialOfferInfo& Info() const { return info_; }
    const std::string& Id() const { return info_.id; }
    OfferType Type() const { return info_.type; }
    SpecialOfferState State() const { return state_; }
    bool IsActive() const { return state_ == SpecialOfferState::Activated; }
    bool IsAvailableForThisBuild() const;
    /*  Its limit would end it as soon as it began.  */
    bool IsOverForGood() const;

    void ChangeState(SpecialOfferState state);
    /*  Arms the triggers of its state, and no others. Those that are satisfied fire inside this call.  */
    void OnStateChanged();
    void Purchase();
    /*  Disarms all triggers.  */
    void ResetAll();

protected:
    SpecialOfferBase(SpecialOfferInfo info, SpecialOfferState state)
        : info_(std::move(info))
        , state_(state) {}

    SpecialOfferInfo info_;
    Inject<Context> binder{this};

private:
    void SubscribeTo(const std::vector<Shared<Trigger>>& triggers, void (SpecialOfferBase::*handler)());
    void OnConditionTriggered();
    void OnLimitExceeded();
    void OnCooldownExceeded();

    Inject<IDateTime> dateTime{this};
    Inject<Signals::SpecialOfferStateChanged> specialOfferStateChanged{this};
    SpecialOfferState state_;
};

/*  One product of an offer.  */
class OfferShopItem : public InAppItem {
public:
    OfferShopItem(SpecialOffer& offer, std::string inAppId, SpecialOfferContent content);

    ShopItemType Type() const override { return ShopItemType::Bank; }
    std::string Category() const override { return "Offer"; }
    std::string PurchaseSource() const override;
    std::string SoldAs() const override;
    std::string Icon() const override;
    bool IsValid() const override;
    std::vector<Currency> Currencies() const override;
    std::vector<Commodity> Resources() const override;
    void OnAsked() override;
    void OnRefused() override;
    void Grant() override;
    void Rollback() override;
    void OnItemBought(const StoreProduct& product) override;

    const SpecialOfferContent& Content() const { return content_; }

private:
    const Handle<SpecialOffer> offer_;
    SpecialOfferContent content_;
    SpecialOfferState stateBefore_{};
};

class SpecialOffer : public SpecialOfferBase, public IOffer {
public:
    explicit SpecialOffer(SpecialOfferSaveData saved)
        : SpecialOfferBase(std::move(saved.offerInfo), saved.state)
        , pendingIAP(saved.pendingIap) {}
    SpecialOfferSaveData Save() const { return {info_, State(), pendingIAP}; }
    /*  Takes a fresh row of the configuration. The times that run go on.  */
    void UpdateInfo(SpecialOfferInfo updatedInfo);

    std::string ViewId() const override { return info_.viewId; }
    /*  False for an offer that costs the game's own money.  */
    bool IsIAP() const { return !info_.priceConfig; }
    /*  One for each of its products that the store has; made when it gets its services.  */
    const std::vector<Owned<OfferShopItem>>& ShopItems() const { return shopItems_; }
    OfferShopItem* ShopItem() const { return shopItems_.empty() ? nullptr : shopItems_.front().get(); }
    /*  The price that is crossed out, if there is one.  */
    std::optional<ProductMetadata> OldPrice() const;

    /*  It can be shown and sold now.  */
    bool IsSupported() const;
    /*  The store has been asked for it, and may still deliver it.  */
    bool IsAwaited() const { return pendingIAP && State() != SpecialOfferState::Purchased; }

    bool pendingIAP;
    bool isWithdrawn = false; /* it is only kept for what has been, or may still be, bought */

private:
    void OnInjected() override;

    Inject<IIapStore> iapStore{this};
    std::vector<Owned<OfferShopItem>> shopItems_;
};

/*  The picture of a view, or the one of all offers that have none.  */
std::string OfferIconOf(const std::string& viewId);

}
