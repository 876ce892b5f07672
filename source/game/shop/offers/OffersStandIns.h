/*  Stand-ins, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/StandInCommand.h"

namespace Quillfen::Liftora {

/* Adds nothing to its base; BindGym maps TryToBuyInGameOffer to it. */
class TryToBuySpecialOfferCommand : public StandInCommand {};

}
