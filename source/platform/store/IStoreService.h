/*  A system's purchasing service, below the IAPManager. A phone's build puts its store's library behind this;
    the desktop has the LocalStore.  */
#pragma once

#include "engine/objects/Event.h"
#include "engine/time/Task.h"
#include "platform/store/StoreProduct.h"

#include <optional>
#include <vector>

namespace platform {

class IStoreListener {
public:
    virtual ~IStoreListener() = default;
    virtual void OnInitialized() = 0;
    virtual void OnInitializeFailed(InitializationFailureReason reason, const std::string& message) = 0;
    /*  It is paid. The store keeps it, and may report it again, until it is confirmed.  */
    virtual void OnPurchaseCompleted(const StoreProduct& product) = 0;
    virtual void OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) = 0;
};

class IStoreService {
public:
    virtual ~IStoreService() = default;

    virtual void Initialize(std::vector<CatalogProduct> catalog, Handle<IStoreListener> listener) = 0;
    /*  Asks the store anew about these products. Gives the reason if that has failed.  */
    virtual Task<std::optional<InitializationFailureReason>> Fetch(std::vector<std::string> productIds) = 0;
    virtual std::optional<StoreProduct> WithId(const std::string& productId) const = 0;

    /*  The listener hears how it has ended, unless the answer gets lost.  */
    virtual void InitiatePurchase(const std::string& productId, const std::string& payload) = 0;
    virtual void ConfirmPendingPurchase(const StoreProduct& product) = 0;

    FakeStoreUiMode uiMode = FakeStoreUiMode::Default;
    Event<> serviceDisconnected; /* while it starts: the player is not signed in to it */
};

}
