/*  The player's money.  */
#pragma once

#include "game/player/economy/Currency.h"

namespace Quillfen::Liftora {

class IWallet {
public:
    virtual ~IWallet() = default;

    /*  0 of a currency that the player has never had.  */
    virtual int GetAmountOf(CurrencyType type) const = 0;
    virtual void Add(Currency currency) = 0;
    virtual bool CanSpend(Currency currency) const = 0;
    /*  Throws when there is not enough.  */
    virtual void Spend(Currency currency) = 0;
};

}
