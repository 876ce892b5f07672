/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/StandInCommand.h"

namespace Quillfen::Liftora {

/* Has no TryToBuy; including ICashier.h as well would define the class twice. */
class ICashier {};
class Cashier : public Object, public ICashier {};
class TryToBuyItemCommand : public StandInCommand {};

}
