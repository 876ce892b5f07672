/*  What happens in the wallet.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <memory>

namespace Quillfen::Liftora {

struct AccountChangedArgs;

}

namespace Quillfen::Liftora::Signals {

class AccountValueChanged : public Signal<std::shared_ptr<const AccountChangedArgs>> {};

}
