/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/StandInCommand.h"

namespace Quillfen::Liftora {

class IShufflableOfferListProvider {};
class ShufflableOfferListProvider : public Object, public IShufflableOfferListProvider {};
class TryToBuySpecialOfferCommand : public StandInCommand {};
class InjectShufflableCommand : public StandInCommand {};
class RemoveShufflableCommand : public StandInCommand {};

}
