/*  The registry of the special offers of the player's own gym. It makes them of the configuration's rows, saves their
    states, and lets one of each type run at a time. One that is refused asks again in the next gym. While the store is
    not ready, offers are hidden and stay as they were saved.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/shop/offers/IOffersProvider.h"
#include "game/shop/offers/SpecialOffer.h"

namespace Quillfen::Liftora {

struct SpecialOffersSaveModel {
    static constexpr std::string_view SaveComponent = "SpecialOffers";
    std::vector<SpecialOfferSaveData> offers;
    static void Describe(RecordType& record);
};

class SpecialOffersProvider : public LogicComponent,
                              public IOffersProvider,
                              public IPersistentOf<SpecialOffersSaveModel> {
public:
    bool AnyAvailable() const override;
    std::vector<Handle<SpecialOffer>> GetAvailableOffersByType(const std::vector<OfferType>& types) const override;
    std::vector<OfferType> FetchPendingOffers() override { return std::exchange(pendingOffers_, {}); }
    Handle<SpecialOffer> GetOfferById(std::string_view id) const override;
    std::vector<Handle<InAppItem>> ShopItems() const override;
    Handle<InAppItem> FindAwaitedItem(const std::string& productId) const override;

    /*  Returns the offers that the store has been asked for, and has not refused. Those that wait get another chance to
        begin.  */
    std::vector<Handle<SpecialOffer>> GetPendingOffers(); /* Nothing shipped uses it yet. */
    /*  Finds an offer by its first product. With `activated`, one that waits gets another chance to begin.  */
    Handle<SpecialOffer> GetOfferByInApp(std::string_view id, bool activated); /* Nothing shipped uses it yet. */

    Priority LoadPriority() const override { return Priority::Low; }
    void InitDefaultData() override {}
    bool Deserialize(SpecialOffersSaveModel save) override;
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return RefreshOffersSafe(); }
    void OnLoadSkipped() override { RefreshOffersSafe(); }
    SpecialOffersSaveModel Serialize() override;

private:
    void Start() override;
    void CleanUp() override;

    void RefreshOffersSafe();
    void RefreshOffers();
    void TakeRow(const SpecialOfferInfo& row);
    /*  The store holds an undelivered purchase of it, or cannot tell yet.  */
    bool MayBePaidFor(const SpecialOffer& offer) const;
    bool CanBeSold(const SpecialOffer& offer) const;
    bool HasView(const SpecialOffer& offer) const;
    void ArmOffers();
    void ArmIfWaiting(SpecialOffer& offer);
    void OnOfferActivationRequested(SpecialOffer& offer);

    Inject<IIapStore> iapStore{this};
    Inject<IOfferViews> offerViews{this};
    Inject<Signals::OffersReadySignal> offersReadySignal{this};
    Inject<Signals::SpecialOfferStateChanged> specialOfferStateChanged{this};

    std::vector<Owned<SpecialOffer>> offers_; /* in the order of their first appearance */
    std::vector<OfferType> pendingOffers_;
};

}
