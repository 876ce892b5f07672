/*  A test store that takes no money, and otherwise behaves like a real one: a purchase is written to its ledger on the
    disk before the game hears of it, and stays there until the game confirms it. Buying a product that is still in the
    ledger delivers it again, without a question.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/files/Files.h"
#include "engine/values/Collections.h"
#include "platform/store/IIapStore.h"
#include "platform/store/IStoreService.h"

namespace platform {

/*  What the player sees of the test store.  */
class ITestStoreFront {
public:
    enum class Choice { Cancel, Buy, Refuse, AnswerLater };

    virtual ~ITestStoreFront() = default;
    virtual Task<Choice> Ask(StoreProduct product, FakeStoreUiMode mode) = 0;
    virtual ProductMetadata PriceTag(const Decimal& cost) const = 0;
};

class LocalStore : public Object, public IStoreService, public IOnlineServices {
public:
    static constexpr double lateAnswerSeconds = 10;
    static FilePath LedgerPath();

    Task<> InitializeAsync(std::string) override { co_return; }
    void Initialize(std::vector<CatalogProduct> catalog, Handle<IStoreListener> listener) override;
    Task<std::optional<InitializationFailureReason>> Fetch(std::vector<std::string> productIds) override;
    std::optional<StoreProduct> WithId(const std::string& productId) const override;
    void InitiatePurchase(const std::string& productId, const std::string& payload) override;
    void ConfirmPendingPurchase(const StoreProduct& product) override;

protected:
    /*  Tells the listener of the product's purchase in the ledger, if there still is one.  */
    virtual void Deliver(const std::string& productId);

private:
    using Ledger = Map<std::string, std::string>; /* the transaction of each product that has an unfinished one */

    Task<> Sell(StoreProduct product);
    void ReadLedger();
    /*  False, and nothing has changed, if it cannot be written.  */
    [[nodiscard]] bool WriteLedger(Ledger ledger);

    Inject<ITestStoreFront> front{this};
    Handle<IStoreListener> listener_;
    std::vector<CatalogProduct> catalog_;
    Ledger ledger_;
};

}
