/*  Starts purchases for real money, and grants those that the store reports. What is paid for arrives exactly once,
    whenever the process dies: the goods and the id of their transaction go into one save, and the store is told to
    forget the purchase only when a save with that id is on the disk. See docs/store.md.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/core/saves/storage/ISaveIoWorker.h"
#include "game/shop/catalog/IShopPurchaseProtocol.h"
#include "game/shop/iap/InAppItem.h"
#include "game/shop/iap/PurchasesSaveModel.h"
#include "platform/store/IIapStore.h"

#include <set>

namespace platform {
class IAnalytics;
class PurchaseFailed;
}

namespace Quillfen::Liftora {

class IModalConfirmWindow;
class IOffersProvider;
class OpenSales;
class PurchasePayout;
class ReplyingServerSaveWorker;
class SaveReceipt;
class ShoppingProvider;
namespace Signals {
class InAppTransactionFailed;
}

class InAppPurchasesProcessor : public LogicComponent,
                                public IShopPurchaseProtocol<InAppItem>,
                                public IPurchaseProcessor,
                                public IPersistentOf<PurchasesSaveModel> {
public:
    // Starting a purchase, one at a time.
    Handle<InAppItem> ItemToBuy() const override { return pendingBankItem_; }
    /*  The one for which the store's answer is awaited; an earlier purchase of its product can come in its place.  */
    Handle<InAppItem> AskedItem() const { return askedItem_; }
    Task<bool> InitPreview(Handle<InAppItem> item, OnFinishedPreview) override;
    bool ConfirmPurchase() override;
    void CancelPurchase() override { pendingBankItem_ = nullptr; }
    void RestoreOwnedItem(InAppItem&) override;
    /*  The store has refused it for good.  */
    void OnRefused(const std::string& productId);

    // The store's answers.
    Task<bool> ProcessInAppPurchase(StoreProduct product, std::string storeId) override;
    /*  What an answer for that product is about: of several items under it, the one whose sale is open. None if nothing
        is, or was when he asked for it, sold under it.  */
    Handle<InAppItem> FindShopItemByIapProductId(const std::string& productId) const;

    /*  The oldest first.  */
    const std::vector<PurchaseHistoryItem>& PurchaseHistory() const { return save_.purchaseHistory; }
    int PurchaseCount() const { return static_cast<int>(save_.purchaseHistory.size()); }

    /*  The id of the last payment of an offer wall that has been made; it is saved with the coins.  */
    std::string& OfferWallPayment() { return save_.offerWallPayment; }

    void OnGameStarted(const GameStartedData&) override;

    void InitDefaultData() override;
    bool Deserialize(PurchasesSaveModel save) override;
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }
    PurchasesSaveModel Serialize() override;

private:
    void Start() override;
    void CleanUp() override;

    Task<bool> Grant(StoreProduct product, Handle<InAppItem> item, std::string storeId);
    void Record(const StoreProduct& product, Handle<InAppItem> item, const std::string& storeId);
    bool IsRecorded(const std::string& transactionId) const;
    std::vector<std::string>& PendingPurchases();
    void OpenSaleOf(InAppItem& item);

    Inject<IAnalytics> analytics{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IIapStore> iapStore{this};
    Inject<ShoppingProvider> shoppingProvider{this};
    Inject<IOffersProvider> offersProvider{this};
    Inject<OpenSales> openSales{this};
    Inject<PurchasePayout> purchasePayout{this};
    Inject<SaveReceipt> saveReceipt{this};
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    Inject<PurchaseFailed> purchaseFailed{this};
    Inject<Signals::InAppTransactionFailed> inAppTransactionFailed{this};
    Inject<ReplyingServerSaveWorker> cloudSave{this, SaveOrigin::Remote};

    PurchasesSaveModel save_; /* without its open sales */
    Handle<InAppItem> pendingBankItem_;
    bool isPaidFor_ = false;             /* its product: the store holds an earlier purchase of that */
    Handle<InAppItem> askedItem_;        /* the player waits for it */
    std::set<std::string> beingGranted_; /* transactions that wait for their first save */
    std::set<std::string> thankedFor_;   /* those that were granted in this gym */
};

}
