/*  Stand-ins for offers, see docs/stand-ins.md. None is made.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/framework/StandInCommand.h"
#include "game/shop/offers/IOffersProvider.h"

namespace Quillfen::Liftora {

class SpecialOffersProvider : public LogicComponent, public NoOffers {};

class IShufflableOfferListProvider {};
class ShufflableOfferListProvider : public Object, public IShufflableOfferListProvider {};
class TryToBuySpecialOfferCommand : public StandInCommand {};
class InjectShufflableCommand : public StandInCommand {};
class RemoveShufflableCommand : public StandInCommand {};

}
