/*  The store client: the game's only door to the system's purchasing service. It hands each completed purchase to the
    purchase processor, and confirms it to the store only when that reports it granted.
    Until then the store keeps it.  */
#pragma once

#include "engine/container/Inject.h"
#include "platform/store/IIapStore.h"
#include "platform/store/IStoreService.h"
#include "platform/store/StoreSignals.h"

namespace platform {

class IStoreSetup;

class IAPManager : public Object, public IIapStore, public IStoreListener {
public:
    enum class InitState { Uninitialized, Pending, Initialized, Failed, NotLoggedIn };

    void Init() override;
    /*  The real one, unless a developer has it simulated.  */
    InitState InitializationState() const;
    bool IsInitialized() const override { return InitializationState() == InitState::Initialized; }
    bool CompletedInit() const override { return IsInitialized() || InitializationState() == InitState::Failed; }
    bool NotLoggedIn() const override { return InitializationState() == InitState::NotLoggedIn; }
    bool FetchCompleted() const override { return fetchCompleted_; }

    bool IsInCatalog(std::string_view iapId) const override;
    std::optional<ProductMetadata> GetProductInfo(const std::string& iapId) const override;

    void SetFakeStoreUiMode(FakeStoreUiMode mode) override { service->uiMode = mode; }
    bool InitiatePurchaseRequest(const std::string& iapProductId, const std::string& payload) override;
    Task<std::optional<bool>> HoldsPurchaseOf(std::string iapProductId) override;
    std::vector<StoreProduct> PendingProducts() const override;
    void DeliverPendingProducts() override;

    bool CanRestorePurchases() const override { return false; }
    void RestorePurchases() override {}

protected:
    /*  The store's name in the history of purchases.  */
    virtual std::string StoreName() const { return "Unknown"; }
    virtual bool TryConfigurePlatformSpecific(IStoreService&) { return true; }
    void OnServiceDisconnected() { initState_ = InitState::NotLoggedIn; }

private:
    void OnInitialized() override;
    void OnInitializeFailed(InitializationFailureReason reason, const std::string& message) override;
    void OnPurchaseCompleted(const StoreProduct& product) override { DispatchOrDelayPurchaseSuccess(product).Detach(); }
    void OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) override;

    void AnnounceInit(bool isInitialized);
    Task<> FetchAll();
    Task<> FetchDuplicate(StoreProduct product);
    Task<> DispatchOrDelayPurchaseSuccess(StoreProduct product);
    void DispatchOrDelayPurchaseFailure(const StoreProduct& product, PurchaseFailureReason reason);

    Inject<IStoreService> service{this};
    Inject<IStoreSetup> setup{this};
    Inject<PurchaseFailed> purchaseFailed{this};
    Inject<IapStoreInitComplete> iapStoreInitComplete{this};

    InitState initState_ = InitState::Uninitialized;
    InitializationFailureReason initializationFailureReason_{};
    bool fetchCompleted_ = false;
};

/*  What the client needs to know of the game.  */
class IStoreSetup {
public:
    virtual ~IStoreSetup() = default;
    virtual const std::vector<CatalogProduct>& Catalog() const = 0;
    virtual std::optional<IAPManager::InitState> SimulatedState() const = 0;
};

/*  Serves where there is no real store.  */
class EditorInAppStore : public IAPManager {};

/*  A phone's store, to which the player must be signed in. Nothing shipped uses it yet.  */
class AndroidInAppStore : public IAPManager {
    std::string StoreName() const override { return "GooglePlay"; }
    bool TryConfigurePlatformSpecific(IStoreService& store) override {
        store.serviceDisconnected.Add(this, [this] { OnServiceDisconnected(); });
        return true;
    }
};

}
