/*  The pages of the window of offers: one view model for each way to present a special offer.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "game/player/economy/view/ItemPriceViewModel.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class IDateTime;
class InAppPurchasesProcessor;
class INewsProvider;
class IOffersProvider;
class IPlayerProfileManager;
class IStorage;
class IWallet;
class OfferShopItem;
class SpecialOffer;
namespace Signals {
class TryToBuyInGameOffer;
}

class IOfferViewModel {
public:
    virtual ~IOfferViewModel() = default;
    /*  The id of the offers that it presents. This is asked of its template.  */
    virtual std::string ViewId() const = 0;
    virtual void Init(SpecialOffer& next, std::function<void()> sendOffersWindowClosed) = 0;

    Event<> offerViewed; /* the player is done with it */
};

class OfferViewModelWithAnalytics : public MediatedView, public IOfferViewModel {
public:
    std::string ViewId() const override { return viewId(); }
    void Init(SpecialOffer& next, std::function<void()> sendOffersWindowClosed) final;

protected:
    virtual void ShowOffer() {}

    Handle<SpecialOffer> offer_;
    std::function<void()> closingAction_;
    Inject<IAnalytics> analytics{this};

private:
    void SendAnalytics();

    Setting<std::string> viewId{this, "viewId"};
    Inject<IPlayerProfileManager> profileManager{this};
    Inject<InAppPurchasesProcessor> purchasesProcessor{this};
};

/*  An offer with a price and a time limit.  */
class BaseOfferViewModel : public OfferViewModelWithAnalytics {
public:
    /*  One that has run out under the player's eyes can still be bought.  */
    std::string TimeLeft() const;

protected:
    void ShowOffer() override;
    OfferShopItem& Item() const;

private:
    void Buy();
    void Close() { offerViewed(); }

    Setting<bool> useMissingFormatter{this, "_useMissingFormatter"};
    Setting<ColorTriad> colors{this, "_colors"};
    Inject<Signals::TryToBuyInGameOffer> tryToBuyInGameOffer{this};
    Inject<IDateTime> dateTime{this};
    Inject<IWallet> wallet{this};
    Inject<IStorage> storage{this};

    Property<std::string> header{this, "Header"};
    Property<bool> isIAP{this, "IsIAP", true};
    Property<Shared<ItemPriceViewModel>> inGamePriceView{this, "InGamePriceView", ItemPriceViewModel::Default()};
    Operation buy_{this, "Buy", &BaseOfferViewModel::Buy};
    Operation close_{this, "Close", &BaseOfferViewModel::Close};

    DateTime end_;
};

/*  Coins and gems.  */
class OfferViewModel : public BaseOfferViewModel {
protected:
    void ShowOffer() override;

private:
    void OnStart() override;

    Setting<bool> animateOnShow{this, "animateOnShow", true};
    Property<bool> hasCoins{this, "HasCoins"};
    Property<int> coins{this, "Coins"};
    Property<bool> hasBucks{this, "HasBucks"};
    Property<int> bucks{this, "Bucks"};
    Property<std::string> price{this, "Price"};
    Property<std::string> oldPrice{this, "OldPrice"};
    Property<std::string> discountAmount{this, "DiscountAmount"};
};

/*  Presents an offer with a second one behind it.  */
class MultiOfferViewModel : public OfferViewModel {
    void ShowOffer() override;
    void ShowAnotherOfferWidow() { showAnotherOffer.Set(true); }

    Setting<Handle<OfferViewModel>> defaultOfferVM{this, "defaultOfferVM"};
    Setting<Handle<OfferViewModel>> anotherOfferVM{this, "anotherOfferVM"};
    Inject<IOffersProvider> offersProvider{this};
    Property<bool> hasMultiOffer{this, "HasMultiOffer"};
    Property<bool> showAnotherOffer{this, "ShowAnotherOffer"};
    Operation showAnotherOfferWidow_{this, "ShowAnotherOfferWidow", &MultiOfferViewModel::ShowAnotherOfferWidow};
};

class OfferWithResourcesViewModel : public OfferViewModel {
    void ShowOffer() override;

    ListProperty<Shared<ResourceItemViewModel>> itemViewModels{this, "ItemViewModels"};
};

/*  An outside service shows the promotion itself, so this one is done at once.  */
class PromoOfferViewModel : public OfferViewModelWithAnalytics {
    void OnStart() override;
};

/*  Leads to another game of ours, and sends a gift to the mailbox for that.  */
class CrossPromoViewModel : public OfferViewModelWithAnalytics {
    void ShowOffer() override;
    void RemindLater() { offerViewed(); }
    void TryOut();

    Setting<std::string> urlToOpen{this, "urlToOpen"};
    Inject<INewsProvider> newsProvider{this};
    Property<int> ravUroraAmount{this, "RavUroraAmount"};
    Operation remindLater_{this, "RemindLater", &CrossPromoViewModel::RemindLater};
    Operation tryOut_{this, "TryOut", &CrossPromoViewModel::TryOut};
};

}
