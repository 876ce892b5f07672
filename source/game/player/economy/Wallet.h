/*  Holds the player's accounts, tells of every change and saves them.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/player/economy/IWallet.h"
#include "game/player/economy/WalletSignals.h"

namespace Quillfen::Liftora {

/* Describe names the one field that is saved; Serialize fills it from the map and Deserialize
   reads it back. */
struct WalletSaveModel {
    static constexpr std::string_view SaveComponent = "Wallet";
    std::vector<Account> accounts; /* in the order of their first use */
    static void Describe(RecordType& record);
};

class Wallet : public LogicComponent, public IWallet, public IPersistentOf<WalletSaveModel> {
public:
    int GetAmountOf(CurrencyType type) const override;
    /* Null until the currency has been added, spent or loaded. */
    const Account* GetAccount(CurrencyType type) const override { return accounts_.Find(type); }
    void Add(Currency currency) override;
    /* An exact match is enough: 10 held pays for 10. Without an account, a price of 0 still
       passes. */
    bool CanSpend(Currency currency) const override { return GetAmountOf(currency.type) >= currency.amount; }
    void Spend(Currency currency) override;

    WalletSaveModel Serialize() override;
    bool Deserialize(WalletSaveModel save) override;
    /* Empty, since the starting money is given in OnLoadSkipped. */
    void InitDefaultData() override {}
    void OnLoaded() override;
    void OnLoadSkipped() override;
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }

private:
    Account& AccountOf(CurrencyType type);
    /* A negative delta takes away. Whoever spends must update account.spent first, because the
       signal reports it. */
    void Change(Account& account, int delta);

    Inject<ICachedWallet> cachedWallet{this};
    Inject<Signals::AccountValueChanged> accountValueChanged{this};
    Map<CurrencyType, Account> accounts_;
};

/* Wallet writes the remembered amount through ICachedWallet, and this class reads balances through
   IWallet, so each of the two is injected with the other's interface. */
class CachedWallet : public Object, public ICachedWallet {
public:
    int GetPreviousAmountOf(CurrencyType type, bool rewardHaveDelayBeforeAddingToWallet) const override;
    int GetPreviousAmountOf(std::string_view typeName, bool rewardHaveDelayBeforeAddingToWallet) const override;

private:
    Inject<IWallet> wallet{this};
};

}
