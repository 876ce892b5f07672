#include "game/shop/iap/InAppPurchasesProcessor.h"

#include "engine/Facts.h"
#include "engine/container/Context.h"
#include "engine/time/Clock.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/Transaction.h"
#include "game/core/state/Game.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/ads/Advertisements.h"
#include "game/services/server/ServerSaveWorkers.h"
#include "game/shop/bank/DynamicBankShopItem.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/iap/IapSignals.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/shop/offers/IOffersProvider.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "game/ui/widgets/Icons.h"
#include "platform/analytics/IAnalytics.h"
#include "platform/store/StoreSignals.h"

namespace Quillfen::Liftora {
namespace {

/*  Stands in for an item that no shop has any more, or in whose place something else is sold.  */
class ItemAsSold : public InAppItem {
public:
    explicit ItemAsSold(const OpenSale& sale)
        : InAppItem(sale.inAppId, 0, "InApp.Header")
        , goods_(sale.goods) {}

    ShopItemType Type() const override { return ShopItemType::Bank; }
    std::string Category() const override { return "Bank"; }
    std::string Icon() const override { return Icons::General::SpecialOffer; }
    std::vector<Currency> Currencies() const override { return goods_.currencies; }
    std::vector<Commodity> Resources() const override { return goods_.resources; }

    void OnItemBought(const StoreProduct& product) override {
        ReportPurchase(product, "bank");
        for (const Currency& gain : goods_.currencies) ReportGain(gain, {"InAppPurchase", product.id});
        ReportRevenue(product, Category(), "Shop");
    }

private:
    const ItemPrice goods_;
};

}

void InAppPurchasesProcessor::Start() {
    saveReady->AddListener(this, [this](const std::shared_ptr<SaveData>&, const std::shared_ptr<Transaction>& writing) {
        std::exchange(nextSave_, {}).Complete(writing);
    });
    inAppTransactionFailed->AddListener(this, [this](const Handle<InAppItem>& item) {
        if (item == askedItem_) askedItem_ = nullptr;
    });
}

void InAppPurchasesProcessor::CleanUp() {
    if (iapStore && iapStore->purchaseProcessor == this) iapStore->purchaseProcessor = nullptr;
}

/*  The shops are empty until the game has started, so purchases wait for that.  */
void InAppPurchasesProcessor::OnGameStarted(const GameStartedData&) {
    for (const OpenSale& sale : save_.openSales) KeepAsSold(sale);
    iapStore->purchaseProcessor = this;
}

bool InAppPurchasesProcessor::Deserialize(PurchasesSaveModel save) {
    save_ = std::move(save);
    return true;
}

// ------------------------------------------------------------------------------------------------- starting a purchase

Task<bool> InAppPurchasesProcessor::InitPreview(Handle<InAppItem> item, OnFinishedPreview) {
    if (pendingBankItem_ || !iapStore->IsInitialized() || iapStore->purchaseProcessor != this) co_return false;
    iapStore->SetFakeStoreUiMode(FakeStoreUiMode::DeveloperUser);
    pendingBankItem_ = item;
    const std::optional<bool> isPaidFor = co_await iapStore->HoldsPurchaseOf(item->InAppId());
    isPaidFor_ = isPaidFor.value_or(false);
    if (!isPaidFor) pendingBankItem_ = nullptr;
    co_return isPaidFor.has_value();
}

/*  What is paid for comes first, as it was sold: until the store has answered for that
    sale, no other takes its place.  */
bool InAppPurchasesProcessor::ConfirmPurchase() {
    askedItem_ = std::exchange(pendingBankItem_, nullptr);
    if (!askedItem_) return false;
    if (!isPaidFor_) OpenSaleOf(*askedItem_);
    return iapStore->InitiatePurchaseRequest(askedItem_->InAppId());
}

/*  The store holds no payment for an earlier sale of the product, so that one ends.  */
void InAppPurchasesProcessor::OpenSaleOf(InAppItem& item) {
    while (const Handle<InAppItem> unpaid = offersProvider->FindAwaitedItem(item.InAppId())) unpaid->OnRefused();
    CloseSaleOf(item.InAppId());
    item.OnAsked();
    itemsOnSale_.Set(item.InAppId(), &item);
    OpenSale sale{.inAppId = item.InAppId(), .soldAs = item.SoldAs(), .goods = GoodsOf(item)};
    if (const auto* const pack = dynamic_cast<const DynamicBankShopItem*>(&item)) sale.pack = pack->Row();
    KeepAsSold(save_.openSales.emplace_back(std::move(sale)));
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

void InAppPurchasesProcessor::KeepAsSold(const OpenSale& sale) {
    if (sale.pack)
        itemsAsSold_.Set(sale.inAppId, binder->Create<DynamicBankShopItem>(*sale.pack));
    else if (!sale.goods.IsFree())
        itemsAsSold_.Set(sale.inAppId, binder->Create<ItemAsSold>(sale));
}

const OpenSale* InAppPurchasesProcessor::FindSale(const std::string& productId) const {
    const auto sale = std::ranges::find(save_.openSales, productId, &OpenSale::inAppId);
    return sale == save_.openSales.end() ? nullptr : &*sale;
}

void InAppPurchasesProcessor::CloseSaleOf(const std::string& productId) {
    itemsOnSale_.Remove(productId);
    std::erase_if(save_.openSales, [&](const OpenSale& sale) { return sale.inAppId == productId; });
}

void InAppPurchasesProcessor::OnRefused(const std::string& productId) {
    if (const Handle<InAppItem> item = FindShopItemByIapProductId(productId)) item->OnRefused();
    CloseSaleOf(productId);
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

void InAppPurchasesProcessor::RestoreOwnedItem(InAppItem&) {
    Debug::LogError("IMPOSIBRU : IShopPurchaseProtocol.RestoreOwnedItem you can't call this method.");
}

// ------------------------------------------------------------------------------------------------------------ granting

Handle<InAppItem> InAppPurchasesProcessor::FindShopItemByIapProductId(const std::string& productId) const {
    const OpenSale* const sale = FindSale(productId);
    std::vector<Handle<InAppItem>> items{itemsOnSale_.Get(productId, nullptr),
                                         offersProvider->FindAwaitedItem(productId)};
    for (InAppItem* const item : shoppingProvider->InAppShop().GetItems<InAppItem>()) items.emplace_back(item);
    std::ranges::copy(offersProvider->ShopItems(), std::back_inserter(items));
    for (const Handle<InAppItem>& item : items)
        if (item && item->InAppId() == productId && (!sale || sale->soldAs.empty() || item->SoldAs() == sale->soldAs))
            return item;

    const Owned<InAppItem>* const asSold = sale ? itemsAsSold_.Find(productId) : nullptr;
    return asSold ? asSold->get() : nullptr;
}

Task<bool> InAppPurchasesProcessor::ProcessInAppPurchase(StoreProduct product, std::string storeId) {
    const Handle<InAppItem> item = FindShopItemByIapProductId(product.id);
    const bool isWaitedFor = askedItem_ && askedItem_->InAppId() == product.id;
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
        if (beingGranted_.contains(transactionId)) co_return false;
        if (isUnrecorded) Record(product, item, storeId);
        // If he has not been thanked in this gym, the process died over it, and this start has paid the promise.
        if (thankedFor_.insert(transactionId).second)
            modalConfirmWindow->QueueModalConfirmMessage(Loc::Get("InApp.Header"), Loc::Get("InApp.Arrived"));
    } else {
        const bool isGranted = co_await Grant(product, item, storeId);
        if (isOfAnother && isGranted)
            modalConfirmWindow->QueueModalConfirmMessage(Loc::Get("InApp.Header"), Loc::Get("InApp.EarlierArrived"));
        if (isOfAnother) inAppTransactionFailed->Dispatch(asked);
        if (!isGranted) {
            inAppTransactionFailed->Dispatch(item);
            modalConfirmWindow->QueueModalConfirmMessage(
                Loc::Get("InAppPurchaseFailureReasonExistingPurchasePendingHeader"), Loc::Get("InApp.Kept"));
            co_return false;
        }
    }
    co_await Saved();
    cloudSave->UploadAtOnce(); // the player may take up another device next
    co_return true;
}

Task<bool> InAppPurchasesProcessor::Grant(StoreProduct product, Handle<InAppItem> item, std::string storeId) {
    if (!item) {
        Debug::LogError("[IAP Processor] Shop item is null! {0}", product.id);
        co_return false;
    }
    const std::string& transactionId = product.transactionId;
    const OpenSale* const sale = FindSale(product.id);
    const Shared<Payout> payout =
        purchasePayout->Promise(*item, sale ? item->GoodsWhenPaid(sale->goods) : GoodsOf(*item));
    if (!transactionId.empty()) PendingPurchases().push_back(transactionId);

    beingGranted_.insert(transactionId);
    const bool isGranted = co_await playerProfile->PurchaseInAppTransactionAsync(item, [&] {
        std::erase(PendingPurchases(), transactionId);
        purchasePayout->TakeBack(*payout);
    });
    beingGranted_.erase(transactionId);

    if (isGranted) {
        thankedFor_.insert(transactionId);
        Record(product, item, storeId);
    }
    co_return isGranted;
}

void InAppPurchasesProcessor::Record(const StoreProduct& product, Handle<InAppItem> item, const std::string& storeId) {
    const IAPEntryData* const entry = DataTables::Instance().iapEntries.Find(product.id);
    std::erase(PendingPurchases(), product.transactionId);
    CloseSaleOf(product.id);
    save_.purchaseHistory.push_back({.inAppId = product.id,
                                     .platform = Facts::Current().platform,
                                     .store = storeId,
                                     .purchaseDate = Clock::Current().Utc(),
                                     .transactionId = product.transactionId,
                                     .appVersion = Facts::Current().version,
                                     .moneySpent = entry ? entry->defaultCost : Decimal()});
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
    return !transactionId.empty() &&
           std::ranges::count(save_.purchaseHistory, transactionId, &PurchaseHistoryItem::transactionId) > 0;
}

std::vector<std::string>& InAppPurchasesProcessor::PendingPurchases() {
    if (!save_.pendingPurchases) save_.pendingPurchases.emplace();
    return *save_.pendingPurchases;
}

/*  A transaction also succeeds while saving is blocked, so that alone does not tell.  */
Task<> InAppPurchasesProcessor::Saved() {
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    for (;;) {
        const std::shared_ptr<Transaction> writing = co_await nextSave_;
        if (co_await writing->Wait() && !game->IsReadOnly()) co_return;
    }
}

}
