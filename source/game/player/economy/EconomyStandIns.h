/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/player/economy/Currency.h"
#include "game/player/economy/IWallet.h"

namespace Quillfen::Liftora {

/* Gives the economy a wallet that stays empty: every balance is 0, what is added is dropped, and
   only an amount of exactly 0 can be spent. Spend throws std::logic_error for any other amount,
   negative ones included. */
class Wallet : public LogicComponent, public IWallet {
public:
    int GetAmountOf(CurrencyType) const override { return 0; }
    void Add(Currency) override {}
    bool CanSpend(Currency currency) const override { return currency.amount == 0; }
    void Spend(Currency currency) override {
        if (!CanSpend(currency)) throw std::logic_error("the wallet is empty");
    }
};

class ICachedWallet {};
class CachedWallet : public Object, public ICachedWallet {};
class IAccountFactory {};
class InjectingAccountFactory : public Object, public IAccountFactory {};

}
