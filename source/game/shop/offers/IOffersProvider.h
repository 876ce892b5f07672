/*  The special offers, as other features see them.  */
#pragma once

#include "game/shop/offers/SpecialOfferInfo.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class InAppItem;

class IOffersProvider {
public:
    virtual ~IOffersProvider() = default;

    /*  Available are those that run and can be bought.  */
    virtual bool AnyAvailable() const = 0;
    virtual std::vector<Handle<SpecialOffer>> GetAvailableOffersByType(const std::vector<OfferType>& types) const = 0;
    /*  The kinds of those that wait to be shown; they wait no more.  */
    virtual std::vector<OfferType> FetchPendingOffers() = 0;

    // These look at all offers, whatever their state.
    virtual Handle<SpecialOffer> GetOfferById(std::string_view id) const = 0;
    virtual std::vector<Handle<InAppItem>> ShopItems() const = 0;
    /*  The item of that product in an offer that the store has been asked for, and that has not arrived yet.  */
    virtual Handle<InAppItem> FindAwaitedItem(const std::string& productId) const = 0;
};

struct SpecialOffersWindowOptions : IWindowOptions {
    using enum OfferType;
    explicit SpecialOffersWindowOptions(std::vector<OfferType> offers = {CrossPromo, Season, Generic, Promo,
                                                                         PlacementPromo, Remote, GrowthFund, PiggyBank},
                                        OfferType clickedOffer = Generic)
        : offers(std::move(offers))
        , clickedOffer(clickedOffer) {}
    std::vector<OfferType> offers;
    OfferType clickedOffer; /* the one that is shown first */
};

/*  Nothing is offered in a friend's gym.  */
class SpecialOffersEmptyStub : public Object, public IOffersProvider {
public:
    bool AnyAvailable() const override { return false; }
    std::vector<Handle<SpecialOffer>> GetAvailableOffersByType(const std::vector<OfferType>&) const override {
        return {};
    }
    std::vector<OfferType> FetchPendingOffers() override { return {}; }
    Handle<SpecialOffer> GetOfferById(std::string_view) const override { return nullptr; }
    std::vector<Handle<InAppItem>> ShopItems() const override { return {}; }
    Handle<InAppItem> FindAwaitedItem(const std::string&) const override { return nullptr; }
};

/*  The views of offers that ship with the game. None is ever downloaded.  */
class IOfferViews {
public:
    virtual ~IOfferViews() = default;
    virtual bool Has(const std::string& viewId) const = 0;
};

}
