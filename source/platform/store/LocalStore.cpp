/*
 * Sells the products of a catalog against a ledger on the disk. A purchase goes from
 * InitiatePurchase to Sell, which writes it down, and then to Deliver, which tells the listener;
 * ConfirmPendingPurchase takes it out again. Initialize comes first, as the other steps use its
 * catalog and listener. After the start ledger_ changes only through WriteLedger, so memory
 * follows the file.
 */
#include "platform/store/LocalStore.h"

#include "engine/Log.h"
#include "engine/files/Folders.h"
#include "engine/files/WithBackup.h"
#include "engine/records/Cipher.h"
#include "engine/records/Convert.h"
#include "engine/time/Waits.h"

#include <algorithm>

namespace platform {

FilePath LocalStore::LedgerPath() { return Folders::Persistent() / "store_ledger.json"; }

void LocalStore::Initialize(std::vector<CatalogProduct> catalog, Handle<IStoreListener> listener) {
    catalog_ = std::move(catalog);
    listener_ = listener;
    // Nothing to sell ends the start here, before the ledger is read.
    if (catalog_.empty()) return listener_->OnInitializeFailed(InitializationFailureReason::NoProductsAvailable, {});
    ReadLedger();
    listener_->OnInitialized();
}

Task<std::optional<InitializationFailureReason>> LocalStore::Fetch(std::vector<std::string>) { co_return std::nullopt; }

std::optional<StoreProduct> LocalStore::WithId(const std::string& productId) const {
    const auto listed = std::ranges::find(catalog_, productId, &CatalogProduct::id);
    if (listed == catalog_.end()) return std::nullopt;
    return StoreProduct{productId, front->PriceTag(listed->defaultCost), ledger_.Get(productId, {})};
}

void LocalStore::InitiatePurchase(const std::string& productId, const std::string&) {
    const std::optional<StoreProduct> product = WithId(productId);
    if (!product) return listener_->OnPurchaseFailed({productId}, PurchaseFailureReason::ProductUnavailable);
    // An unfinished purchase keeps its transaction: Sell would replace it with a new one.
    if (ledger_.Has(productId)) return Deliver(productId);
    Sell(*product).Detach();
}

// Takes the product by value: the task is detached and may outlive the caller's own copy while it
// waits.
Task<> LocalStore::Sell(StoreProduct product) {
    using enum ITestStoreFront::Choice;
    const auto fail = [&](PurchaseFailureReason reason) { listener_->OnPurchaseFailed(product, reason); };

    const auto choice = uiMode == FakeStoreUiMode::Default ? Buy : co_await front->Ask(product, uiMode);
    if (choice == Cancel) co_return fail(PurchaseFailureReason::UserCancelled);
    if (choice == Refuse) co_return fail(PurchaseFailureReason::PaymentDeclined);

    Ledger ledger = ledger_;
    ledger.Set(product.id, ToHex(Cipher::RandomBytes(12)));
    if (!WriteLedger(std::move(ledger))) co_return fail(PurchaseFailureReason::PurchasingUnavailable);
    // Comes after the write, so a game closed during these ten seconds still has the purchase in
    // its ledger. If it is confirmed meanwhile, Deliver finds no entry and stays silent.
    if (choice == AnswerLater) co_await RealSeconds(lateAnswerSeconds);
    Deliver(product.id);
}

void LocalStore::Deliver(const std::string& productId) {
    if (ledger_.Has(productId)) listener_->OnPurchaseCompleted(WithId(productId).value());
}

void LocalStore::ConfirmPendingPurchase(const StoreProduct& product) {
    // An older confirmation must not remove a newer purchase of the same product.
    if (ledger_.Get(product.id, {}) != product.transactionId) return;
    Ledger ledger = ledger_;
    ledger.Remove(product.id);
    if (WriteLedger(std::move(ledger))) Log::Info("[Store] The purchase of '{0}' is finished", product.id);
}

/*  The backup may hold a purchase that has been confirmed since. That does no harm:
    the game knows what it has paid.  */
void LocalStore::ReadLedger() {
    if (!Folders::AreKnown()) return;
    ReadWithBackup(LedgerPath(), [this](ByteView bytes) {
        // Filled apart, so an exception while parsing leaves ledger_ alone.
        Ledger read;
        ReadJson(Json::Parse(TextOf(bytes)), read);
        ledger_ = std::move(read);
    });
}

bool LocalStore::WriteLedger(Ledger ledger) {
    try {
        const std::string text = WriteJson(ledger).Write(2);
        if (Folders::AreKnown()) WriteWithBackup(LedgerPath(), BytesOf(text));
    } catch (const FileError& error) {
        Log::Warning("[Store] The ledger stays as it was: {0}", error.what());
        return false;
    }
    ledger_ = std::move(ledger);
    return true;
}

}
