/*
 * Hands the currency to start on to the dynamic bank's window, whose view passes it on to Init.
 */
#pragma once

#include "game/player/economy/Currency.h"
#include "game/shop/bank/BankWindowOptions.h"

namespace Quillfen::Liftora {

struct DynamicBankWindowOptions : BankWindowOptions {
    explicit DynamicBankWindowOptions(CurrencyType currencyType = CurrencyType::None)
        : currencyType(currencyType) {}
    CurrencyType currencyType; /* whose tab is open at first */
};

}
