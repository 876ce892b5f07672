/*
 * Takes a purchase from InitPreview and ConfirmPurchase to the store's answer in
 * ProcessInAppPurchase, which has it granted and recorded. A transaction id enters the pending
 * list together with the promised goods and moves to the history after the grant has succeeded. An
 * id found in either place is not paid again. What was sold is remembered by OpenSales, so an
 * answer can be matched to its item even when something else is now sold under the product.
 */
#include "game/shop/iap/InAppPurchasesProcessor.h"

#include "engine/Facts.h"
#include "engine/time/Clock.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/SaveReceipt.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/ads/Advertisements.h"
#include "game/services/server/ServerSaveWorkers.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/iap/OpenSales.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/shop/offers/IOffersProvider.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/store/StoreSignals.h"

namespace Quillfen::Liftora {

void InAppPurchasesProcessor::Start() {
    inAppTransactionFailed->AddListener(this, [this](const Handle<InAppItem>& item) {
        // A failure of some other item must not end the wait for the one that the player asked
        // for.
        if (item == askedItem_) askedItem_ = nullptr;
    });
}

void InAppPurchasesProcessor::CleanUp() {
    // Another processor may have registered itself by now, and its registration must survive this
    // one's end.
    if (iapStore && iapStore->purchaseProcessor == this) iapStore->purchaseProcessor = nullptr;
}

/*  The shops are empty until the game has started, so purchases wait for that.  */
void InAppPurchasesProcessor::OnGameStarted(const GameStartedData&) { iapStore->purchaseProcessor = this; }

void InAppPurchasesProcessor::InitDefaultData() {
    save_ = {};
    openSales->Restore({});
}

bool InAppPurchasesProcessor::Deserialize(PurchasesSaveModel save) {
    // The open sales are moved out before the rest is kept, so OpenSales is their one owner;
    // Serialize puts them back into the copy that it returns.
    openSales->Restore(std::exchange(save.openSales, {}));
    save_ = std::move(save);
    return true;
}

PurchasesSaveModel InAppPurchasesProcessor::Serialize() {
    PurchasesSaveModel save = save_;
    save.openSales = openSales->Save();
    return save;
}

// ------------------------------------------------------------------------------------------------- starting a purchase

Task<bool> InAppPurchasesProcessor::InitPreview(Handle<InAppItem> item, OnFinishedPreview) {
    // Until OnGameStarted has registered this processor, no purchase can begin, and neither can a
    // second one while another is pending.
    if (pendingBankItem_ || !iapStore->IsInitialized() || iapStore->purchaseProcessor != this) co_return false;
    iapStore->SetFakeStoreUiMode(FakeStoreUiMode::DeveloperUser);
    // It is set before the wait, so a second call that comes during the wait is turned away by the
    // check above.
    pendingBankItem_ = item;
    const std::optional<bool> isPaidFor = co_await iapStore->HoldsPurchaseOf(item->InAppId());
    isPaidFor_ = isPaidFor.value_or(false);
    // An empty answer means that the store could not tell, which is not the same as false: the
    // preview is dropped, and another may begin.
    if (!isPaidFor) pendingBankItem_ = nullptr;
    co_return isPaidFor.has_value();
}

/*  What is paid for comes first, as it was sold: until the store has answered for that
    sale, no other takes its place.  */
bool InAppPurchasesProcessor::ConfirmPurchase() {
    askedItem_ = std::exchange(pendingBankItem_, nullptr);
    // CancelPurchase may have cleared the item, even while InitPreview was waiting; the store is
    // then not asked.
    if (!askedItem_) return false;
    if (!isPaidFor_) OpenSaleOf(*askedItem_);
    return iapStore->InitiatePurchaseRequest(askedItem_->InAppId());
}

/*  The store holds no payment for an earlier sale of the product, so that one ends.  */
void InAppPurchasesProcessor::OpenSaleOf(InAppItem& item) {
    while (const Handle<InAppItem> unpaid = offersProvider->FindAwaitedItem(item.InAppId())) unpaid->OnRefused();
    // The old sales are refused before this call, so that the new one is not refused with them.
    // The loop above looks again after each OnRefused, so it ends only if that call stops its item
    // from being awaited.
    item.OnAsked();
    openSales->Open(item);
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

void InAppPurchasesProcessor::OnRefused(const std::string& productId) {
    // The item must be found before the sale is closed, because the search goes by the open sales.
    if (const Handle<InAppItem> item = FindShopItemByIapProductId(productId)) item->OnRefused();
    openSales->Close(productId);
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

void InAppPurchasesProcessor::RestoreOwnedItem(InAppItem&) {
    Debug::LogError("IMPOSIBRU : IShopPurchaseProtocol.RestoreOwnedItem you can't call this method.");
}

// ------------------------------------------------------------------------------------------------------------ granting

Handle<InAppItem> InAppPurchasesProcessor::FindShopItemByIapProductId(const std::string& productId) const {
    // This first entry is null when no offer is awaited for the product, so FindItem must cope
    // with a null among the candidates.
    std::vector<Handle<InAppItem>> onSale{offersProvider->FindAwaitedItem(productId)};
    for (InAppItem* const item : shoppingProvider->InAppShop().GetItems<InAppItem>()) onSale.emplace_back(item);
    std::ranges::copy(offersProvider->ShopItems(), std::back_inserter(onSale));
    return openSales->FindItem(productId, onSale);
}

// The arguments are taken by value, as the coroutine goes on after its first wait, when a
// reference to the caller's data could be dead.
Task<bool> InAppPurchasesProcessor::ProcessInAppPurchase(StoreProduct product, std::string storeId) {
    const Handle<InAppItem> item = FindShopItemByIapProductId(product.id);
    const bool isWaitedFor = askedItem_ && askedItem_->InAppId() == product.id;
    // The wait ends only if the answer is for the same product. If he asked for B while the open
    // sale under that product is still A's, then item is A, asked is B, and B is reported as
    // failed below.
    const Handle<InAppItem> asked = isWaitedFor ? std::exchange(askedItem_, nullptr) : nullptr;
    const bool isOfAnother = asked && asked != item; // an earlier purchase, which the store has delivered instead
    Log::Info("[IAP Processor] Purchase completed. IAP Product ID: {0}. Item: {1} ({2}).", product.id,
              item ? item->Id() : -1, item ? item->Name() : "?");

    const std::string& transactionId = product.transactionId;
    const bool isUnrecorded = std::ranges::count(PendingPurchases(), transactionId) > 0;
    if (isUnrecorded || IsRecorded(transactionId)) {
        Log::Info("[IAP Processor] That purchase has been granted before");
        if (asked) purchaseFailed->Dispatch(product, PurchaseFailureReason::ExistingPurchasePending);
        if (isOfAnother) inAppTransactionFailed->Dispatch(asked);
        // The first delivery of this transaction still waits for its save; it will do the
        // recording itself, and this repeat must not confirm anything before that.
        if (beingGranted_.contains(transactionId)) co_return false;
        // The id was pending but nobody is granting it now, so the goods were promised earlier and
        // only the record is still to be made.
        if (isUnrecorded) Record(product, item, storeId);
        // If he has not been thanked in this gym, the process died over it, and this start has paid the promise.
        if (thankedFor_.insert(transactionId).second)
            modalConfirmWindow->QueueModalConfirmMessage(Loc::Get("InApp.Header"), Loc::Get("InApp.Arrived"));
    } else {
        const bool isGranted = co_await Grant(product, item, storeId);
        // The player waits for one item and gets another, so he is told why before the one he
        // asked for is reported as failed.
        if (isOfAnother && isGranted)
            modalConfirmWindow->QueueModalConfirmMessage(Loc::Get("InApp.Header"), Loc::Get("InApp.EarlierArrived"));
        if (isOfAnother) inAppTransactionFailed->Dispatch(asked);
        if (!isGranted) {
            // The item is null here if nothing is sold under the product, so listeners must accept
            // a null.
            inAppTransactionFailed->Dispatch(item);
            modalConfirmWindow->QueueModalConfirmMessage(
                Loc::Get("InAppPurchaseFailureReasonExistingPurchasePendingHeader"), Loc::Get("InApp.Kept"));
            co_return false;
        }
    }
    // Repeats wait here as well, since their record may so far exist only in memory; true is
    // returned only after this.
    co_await saveReceipt->Written();
    cloudSave->UploadAtOnce(); // the player may take up another device next
    co_return true;
}

Task<bool> InAppPurchasesProcessor::Grant(StoreProduct product, Handle<InAppItem> item, std::string storeId) {
    if (!item) {
        Debug::LogError("[IAP Processor] Shop item is null! {0}", product.id);
        co_return false;
    }
    const std::string& transactionId = product.transactionId;
    const OpenSale* const sale = openSales->Find(product.id);
    // With an open sale the item decides from the goods seen at that time; without one it gives
    // what it would give today. The sale is not touched after the wait below, during which the
    // list may change.
    const Shared<Payout> payout =
        purchasePayout->Promise(*item, sale ? item->GoodsWhenPaid(sale->goods) : GoodsOf(*item));
    // An empty id is kept out, or it would make every later purchase without an id look already
    // granted.
    if (!transactionId.empty()) PendingPurchases().push_back(transactionId);

    beingGranted_.insert(transactionId);
    // The lambda undoes the promise and the pending id, so that a later delivery can be granted
    // afresh. Its references stay valid because this coroutine's frame lives on while it waits.
    const bool isGranted = co_await playerProfile->PurchaseInAppTransactionAsync(item, [&] {
        std::erase(PendingPurchases(), transactionId);
        purchasePayout->TakeBack(*payout);
    });
    // This happens whatever the result, or later deliveries of a failed transaction would be
    // turned away as still in progress.
    beingGranted_.erase(transactionId);

    if (isGranted) {
        thankedFor_.insert(transactionId);
        Record(product, item, storeId);
    }
    co_return isGranted;
}

void InAppPurchasesProcessor::Record(const StoreProduct& product, Handle<InAppItem> item, const std::string& storeId) {
    const IAPEntryData* const entry = DataTables::Instance().iapEntries.Find(product.id);
    // The id leaves the pending list and enters the history with no wait in between, so no other
    // step of this class finds it in neither.
    std::erase(PendingPurchases(), product.transactionId);
    openSales->Close(product.id);
    save_.purchaseHistory.push_back({.inAppId = product.id,
                                     .platform = Facts::Current().platform,
                                     .store = storeId,
                                     .purchaseDate = Clock::Current().Utc(),
                                     .transactionId = product.transactionId,
                                     .appVersion = Facts::Current().version,
                                     .moneySpent = entry ? entry->defaultCost : Decimal()});
    // The record is complete by now, so an exception from the reports is logged and does not make
    // the purchase fail.
    try {
        if (item) item->OnItemBought(product);
        if (const Handle<Advertisements> ads = Advertisements::Instance()) ads->SetupInAppsCount(PurchaseCount());
        analytics->SetInAppsCount(PurchaseCount());
    } catch (const std::exception& error) {
        Debug::LogWarning("[IAP Processor] Got exception in post-processing purchase (non-critical part):\n {0}",
                          error.what());
    }
}

bool InAppPurchasesProcessor::IsRecorded(const std::string& transactionId) const {
    // Purchases without an id would all match each other, so an empty one never counts as
    // recorded.
    return !transactionId.empty() &&
           std::ranges::count(save_.purchaseHistory, transactionId, &PurchaseHistoryItem::transactionId) > 0;
}

std::vector<std::string>& InAppPurchasesProcessor::PendingPurchases() {
    // Merely asking for the list creates it, so an absent one becomes an empty one in the next
    // save.
    if (!save_.pendingPurchases) save_.pendingPurchases.emplace();
    return *save_.pendingPurchases;
}

}
