#pragma once

#include "game/player/economy/Currency.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

struct DynamicBankWindowOptions : IWindowOptions {
    explicit DynamicBankWindowOptions(CurrencyType currencyType = CurrencyType::RavUrora)
        : currencyType(currencyType) {}
    CurrencyType currencyType; /* whose tab is open at first */
};

}
