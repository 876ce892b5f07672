/*  The store in which things are bought for real money.  */
#pragma once

#include "engine/objects/Event.h"
#include "engine/time/Task.h"
#include "platform/store/StoreProduct.h"

#include <optional>
#include <string>
#include <vector>

namespace platform {

class IPurchaseProcessor {
public:
    virtual ~IPurchaseProcessor() = default;
    /*  True once the goods are safely the player's: only then is the purchase confirmed to the store.  */
    virtual Task<bool> ProcessInAppPurchase(StoreProduct product, std::string storeId) = 0;
};

class IIapStore {
public:
    virtual ~IIapStore() = default;

    /*  Begins to connect, once.  */
    virtual void Init() = 0;
    virtual bool IsInitialized() const = 0;
    /*  That is over, well or not.  */
    virtual bool CompletedInit() const = 0;
    virtual bool NotLoggedIn() const = 0;
    /*  It has also learnt which purchases are unfinished.  */
    virtual bool FetchCompleted() const = 0;

    /*  Whether this build has such a product at all; that needs no connection.  */
    virtual bool IsInCatalog(std::string_view iapId) const = 0;
    /*  None, and a warning, for a product that cannot be bought now.  */
    virtual std::optional<ProductMetadata> GetProductInfo(const std::string& iapId) const = 0;

    virtual void SetFakeStoreUiMode(FakeStoreUiMode mode) = 0;
    [[nodiscard]] virtual bool InitiatePurchaseRequest(const std::string& iapProductId,
                                                       const std::string& payload = {}) = 0;

    /*  Whether the store holds a purchase of that product that is paid and not confirmed yet. It would deliver that one
        before it sells another. None if it cannot be asked now.  */
    virtual Task<std::optional<bool>> HoldsPurchaseOf(std::string iapProductId) = 0;
    /*  Returns all purchases that are paid and not confirmed.  */
    virtual std::vector<StoreProduct> PendingProducts() const = 0;
    /*  Hands them all to the processor.  */
    virtual void DeliverPendingProducts() = 0;

    /*  Delivers again what the player has bought for good, where the store keeps that for him.  */
    virtual bool CanRestorePurchases() const = 0;
    virtual void RestorePurchases() = 0;

    /*  None while the player is not in his own gym: purchases then wait in the store.  */
    Handle<IPurchaseProcessor> purchaseProcessor;
    Event<bool> initializeComplete; /* true: it sells */
    Event<> fetched;                /* FetchCompleted has become true */
};

/*  What the store stands on; it is started first.  */
class IOnlineServices {
public:
    virtual ~IOnlineServices() = default;

    virtual Task<> InitializeAsync(std::string environment) = 0;
};

class IStoreOpener {
public:
    virtual ~IStoreOpener() = default;

    /*  The page on which the player rates the game or gets a newer version. Empty if this build has none.  */
    virtual std::string StoreUrl() const = 0;
    /*  False if that page could not be opened.  */
    virtual bool OpenStore() = 0;
};

}
