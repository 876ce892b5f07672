/*
 * Add and Spend find the account of a currency and hand it to Change, which remembers the old
 * balance, sets the new one, dispatches accountValueChanged and schedules a save. Loading goes
 * another way: Deserialize puts the accounts straight into the map, and OnLoaded then announces
 * each one. CachedWallet answers what a balance was before a reward, from the amount that Change
 * remembered or from the wallet itself.
 */
#include "game/player/economy/Wallet.h"

#include "engine/Log.h"
#include "game/core/util/ClampedSum.h"

namespace Quillfen::Liftora {

void Account::Describe(RecordType& record) {
    record.Field("currency", &Account::currency);
    record.Field("amount", &Account::amount);
    record.Field("spent", &Account::spent);
}

void WalletSaveModel::Describe(RecordType& record) { record.Field("accounts", &WalletSaveModel::accounts); }

int Wallet::GetAmountOf(CurrencyType type) const {
    // Asking creates no account: a currency that was never used counts as 0.
    const Account* const account = GetAccount(type);
    return account ? account->amount : 0;
}

void Wallet::Add(Currency currency) { Change(AccountOf(currency.type), currency.amount); }

void Wallet::Spend(Currency currency) {
    // The check comes before any change, so a refused payment leaves balance and total as they
    // were.
    if (!CanSpend(currency))
        throw std::logic_error(Format("Can not spend {0} of {1}!", currency.amount, NameOf(currency.type)));
    Account& account = AccountOf(currency.type);
    // Must precede Change, whose signal carries account.spent as totalSpent.
    account.spent = ClampedSum(account.spent, currency.amount);
    Change(account, -currency.amount);
}

Account& Wallet::AccountOf(CurrencyType type) {
    Account& account = accounts_.GetOrAdd(type);
    // A new account does not know its currency yet, and both the signal and the save read it from
    // there.
    account.currency = type;
    return account;
}

void Wallet::Change(Account& account, int delta) {
    // Taken before the sum: with 200 held and 50 added, 200 is remembered and 250 announced.
    cachedWallet->lastCachedTotalAmount = account.amount;
    account.amount = ClampedSum(account.amount, delta);
    accountValueChanged->Dispatch(
        {.type = account.currency, .value = account.amount, .delta = delta, .totalSpent = account.spent});
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
}

WalletSaveModel Wallet::Serialize() {
    WalletSaveModel save;
    for (const auto& [type, account] : accounts_) save.accounts.push_back(account);
    return save;
}

bool Wallet::Deserialize(WalletSaveModel save) {
    for (Account& account : save.accounts) {
        account.amount = std::max(account.amount, 0); // a player in debt could not even buy what is free
        // Entries without a currency are dropped.
        if (account.currency != CurrencyType::None) accounts_.Set(account.currency, account);
    }
    return true;
}

void Wallet::OnLoaded() {
    // The delta stays 0, for nothing was gained.
    for (const auto& [type, account] : accounts_)
        accountValueChanged->Dispatch(
            {.isInitialization = true, .type = type, .value = account.amount, .totalSpent = account.spent});
}

void Wallet::OnLoadSkipped() {
    constexpr Currency startingMoney[] = {Coins(200), RavUrora(10), SkipIts(0)};
    // Even an amount of 0 opens its account, through AccountOf.
    for (const Currency& currency : startingMoney) Add(currency);
}

int CachedWallet::GetPreviousAmountOf(CurrencyType type, bool rewardHaveDelayBeforeAddingToWallet) const {
    if (type == CurrencyType::None) {
        Log::Info("Trying to get amount of currency type that does not exist"); // many, after a long absence
        return -1;
    }
    // A delayed reward is not in the wallet yet, so the present balance is the previous one.
    return rewardHaveDelayBeforeAddingToWallet ? wallet->GetAmountOf(type) : lastCachedTotalAmount;
}

int CachedWallet::GetPreviousAmountOf(std::string_view typeName, bool rewardHaveDelayBeforeAddingToWallet) const {
    // An unknown name falls back to the enum value 0.
    const auto type = static_cast<CurrencyType>(EnumerationOf<CurrencyType>().Find(typeName).value_or(0));
    return GetPreviousAmountOf(type, rewardHaveDelayBeforeAddingToWallet);
}

}
