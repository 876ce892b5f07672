/*
 * Runs the store from connecting to confirming purchases. Init starts the service with this object
 * as its listener; success is announced and followed by a fetch of the whole catalog, after which
 * pending purchases can be listed. New and pending purchases take the same path: the processor
 * grants them, then the service is told. Queries see the state that InitializationState gives,
 * which may be simulated, while Init and the callbacks work on the real one.
 */
#include "platform/store/IAPManager.h"

#include "engine/Log.h"
#include "engine/records/Enumeration.h"

#include <algorithm>

namespace platform {

// ------------------------------------------------------------------------------------------------------------ starting

void IAPManager::Init() {
    // Later calls do nothing, even after a failure. Only a refused configuration leaves the state
    // as it was, so that Init can be tried again.
    if (initState_ != InitState::Uninitialized) return;
    Log::Info("[IAP] Init start");
    SetFakeStoreUiMode(FakeStoreUiMode::StandardUser);
    if (!TryConfigurePlatformSpecific(*service)) return;
    // Set before the call, since a service that answers at once would otherwise have its result
    // overwritten with Pending.
    initState_ = InitState::Pending;
    Log::Info("[IAP] Going to initialize...");
    service->Initialize(setup->Catalog(), this);
}

IAPManager::InitState IAPManager::InitializationState() const { return setup->SimulatedState().value_or(initState_); }

void IAPManager::OnInitialized() {
    // The state changes before the announcement, so that whoever hears it and asks IsInitialized
    // gets the new answer.
    initState_ = InitState::Initialized;
    Log::Info("[IAP] Initialized.");
    AnnounceInit(/*isInitialized=*/true);
    FetchAll().Detach();
}

void IAPManager::OnInitializeFailed(InitializationFailureReason reason, const std::string& message) {
    initState_ = InitState::Failed;
    initializationFailureReason_ = reason;
    Log::Error(message.empty() ? "[IAP] Failed to initialize: {0}" : "[IAP] Failed to initialize: {0}, message: {1}",
               NameOf(reason), message);
    AnnounceInit(/*isInitialized=*/false);
}

void IAPManager::AnnounceInit(bool isInitialized) {
    initializeComplete(isInitialized);
    iapStoreInitComplete->Dispatch(isInitialized);
}

Task<> IAPManager::FetchAll() {
    std::vector<std::string> ids;
    for (const CatalogProduct& product : setup->Catalog()) ids.push_back(product.id);
    if (const auto failure = co_await service->Fetch(std::move(ids)))
        co_return Log::Warning("Fetch didn't completed {0}", NameOf(*failure));
    // The flag comes before the event, so that a handler can already call PendingProducts.
    fetchCompleted_ = true;
    fetched();
}

// ------------------------------------------------------------------------------------------------------------ products

bool IAPManager::IsInCatalog(std::string_view iapId) const {
    return std::ranges::count(setup->Catalog(), iapId, &CatalogProduct::id) > 0;
}

// A product outside the catalog, a store that is not ready and a product the service does not know
// all end in the same warning, which therefore names both states.
std::optional<ProductMetadata> IAPManager::GetProductInfo(const std::string& iapId) const {
    if (IsInCatalog(iapId) && IsInitialized())
        if (const std::optional<StoreProduct> product = service->WithId(iapId)) return product->metadata;
    Log::Warning("IAP with Product ID '{0}' not found. Init state: {1} (real state: {2}). Init error: {3}", iapId,
                 NameOf(InitializationState()), NameOf(initState_), NameOf(initializationFailureReason_));
    return std::nullopt;
}

Task<std::optional<bool>> IAPManager::HoldsPurchaseOf(std::string iapProductId) {
    // A returned reason means that the store could not be asked, which must not pass for "no
    // purchase". The transaction id then decides between true and false.
    if (co_await service->Fetch({iapProductId})) co_return std::nullopt;
    const std::optional<StoreProduct> product = service->WithId(iapProductId);
    co_return product && !product->transactionId.empty();
}

std::vector<StoreProduct> IAPManager::PendingProducts() const {
    std::vector<StoreProduct> pending;
    // Until the first full fetch, an empty list says nothing about what the store holds.
    if (!fetchCompleted_) return pending;
    for (const CatalogProduct& each : setup->Catalog())
        if (auto product = service->WithId(each.id); product && !product->transactionId.empty())
            pending.push_back(std::move(*product));
    return pending;
}

// ----------------------------------------------------------------------------------------------------------- purchases

bool IAPManager::InitiatePurchaseRequest(const std::string& iapProductId, const std::string& payload) {
    if (!IsInitialized()) {
        Log::Error("Wrong initialization state {0} (real state: {1}). ({2}).", NameOf(InitializationState()),
                   NameOf(initState_), NameOf(initializationFailureReason_));
        return false;
    }
    Log::Info("[IAP] Initiating purchase of '{0}', payload = '{1}'", iapProductId, payload);
    // True means only that the request was passed on; the outcome comes through
    // OnPurchaseCompleted or OnPurchaseFailed.
    service->InitiatePurchase(iapProductId, payload);
    return true;
}

void IAPManager::DeliverPendingProducts() {
    // The list is a copy, so a confirmation during the loop cannot disturb it.
    for (const StoreProduct& product : PendingProducts()) {
        Log::Info("Pending  {0}", product.id);
        OnPurchaseCompleted(product);
    }
}

Task<> IAPManager::DispatchOrDelayPurchaseSuccess(StoreProduct product) {
    Log::Info("[IAP] Dispatch or Delay Purchase Success for '{0}'", product.id);
    // Left unconfirmed, the purchase stays with the store, and DeliverPendingProducts can hand it
    // over once there is a processor.
    if (!purchaseProcessor) co_return;
    // The task is kept in a variable because the handler below must ask it whether it was dropped.
    // A dropped one confirms nothing; any other GoneError goes on to the caller.
    const Task<bool> granted = purchaseProcessor->ProcessInAppPurchase(product, StoreName());
    try {
        if (co_await granted) service->ConfirmPendingPurchase(product);
    } catch (const GoneError&) {
        if (!granted.WasDropped()) throw; // else the gym has ended first, and the next one takes the purchase up
    }
}

void IAPManager::OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) {
    if (reason == PurchaseFailureReason::DuplicateTransaction) return FetchDuplicate(product).Detach();
    // A cancelled purchase is no fault, so it is logged more quietly, but it is still dispatched
    // like the others.
    Log::Write(reason == PurchaseFailureReason::UserCancelled ? Log::Level::Info : Log::Level::Warning,
               Format("Purchase failed. Product id: {0}, Failure reason: {1}.", product.id, NameOf(reason)));
    DispatchOrDelayPurchaseFailure(product, reason);
}

/*  The store holds an earlier purchase of it, which it delivers when it is asked about the product.  */
Task<> IAPManager::FetchDuplicate(StoreProduct product) {
    const auto failure = co_await service->Fetch({product.id});
    // Nothing is dispatched here after a successful fetch; only a failed one turns the duplicate
    // into a reported failure.
    if (!failure) co_return;
    Log::Error("FetchAdditionalProducts fail {0}", NameOf(*failure));
    DispatchOrDelayPurchaseFailure(product, PurchaseFailureReason::DuplicateTransaction);
}

void IAPManager::DispatchOrDelayPurchaseFailure(const StoreProduct& product, PurchaseFailureReason reason) {
    // Unlike a purchase, a failure without a processor is dropped and not kept for later.
    if (purchaseProcessor) purchaseFailed->Dispatch(product, reason);
}

}
