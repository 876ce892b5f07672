/*  What happens in the wallet.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/player/economy/Currency.h"

namespace Quillfen::Liftora {

struct AccountChangedArgs {
    bool isInitialization = false; /* the account has only been loaded */
    CurrencyType type = CurrencyType::None;
    int value = 0; /* the new balance */
    int delta = 0;
    int totalSpent = 0;
};

}

namespace Quillfen::Liftora::Signals {

class AccountValueChanged : public Signal<const AccountChangedArgs&> {};

}
