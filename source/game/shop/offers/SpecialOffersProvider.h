/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/shop/offers/IOffersProvider.h"

namespace Quillfen::Liftora {

class SpecialOffersProvider : public LogicComponent, public NoOffers {};

}
