/*  The special offers, as other features see them.  */
#pragma once

#include "game/shop/offers/SpecialOfferInfo.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class IOffersProvider {
public:
    virtual ~IOffersProvider() = default;

    virtual bool AnyAvailable() const = 0;
    /*  The kinds of those that wait to be shown; they wait no more.  */
    virtual std::vector<OfferType> FetchPendingOffers() = 0;
};

struct SpecialOffersWindowOptions : IWindowOptions {
    explicit SpecialOffersWindowOptions(std::vector<OfferType> offers)
        : offers(std::move(offers)) {}
    std::vector<OfferType> offers;
};

/*  Nothing is offered in a friend's gym.  */
class NoOffers : public IOffersProvider {
public:
    bool AnyAvailable() const override { return false; }
    std::vector<OfferType> FetchPendingOffers() override { return {}; }
};
class SpecialOffersEmptyStub : public Object, public NoOffers {};

}
