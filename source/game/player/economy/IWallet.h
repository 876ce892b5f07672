/*  The player's money: one account for each currency that he has had. Prices are paid through the profile, see
    IPlayerProfileManager; rewards through the IRewarder.  */
#pragma once

#include "game/player/economy/Currency.h"

namespace Quillfen::Liftora {

struct Account {
    CurrencyType currency = CurrencyType::None;
    int amount = 0;
    int spent = 0; /* ever; it only grows */
    static void Describe(RecordType& record);
};

class IWallet {
public:
    virtual ~IWallet() = default;

    /*  0 of a currency that the player has never had.  */
    virtual int GetAmountOf(CurrencyType type) const = 0;
    /*  Null for such a currency.  */
    virtual const Account* GetAccount(CurrencyType type) const = 0;
    virtual void Add(Currency currency) = 0;
    virtual bool CanSpend(Currency currency) const = 0;
    /*  Throws when there is not enough.  */
    virtual void Spend(Currency currency) = 0;
};

/*  Remembers what there was right before the latest change of the wallet or the storage,
    for the report of that change.  */
class ICachedWallet {
public:
    virtual ~ICachedWallet() = default;

    /*  The present balance if the reward has not arrived yet, else the remembered one. -1 for what is no currency.  */
    virtual int GetPreviousAmountOf(CurrencyType type, bool rewardHaveDelayBeforeAddingToWallet) const = 0;
    virtual int GetPreviousAmountOf(std::string_view typeName, bool rewardHaveDelayBeforeAddingToWallet) const = 0;

    int lastCachedTotalAmount = 0;
};

}
