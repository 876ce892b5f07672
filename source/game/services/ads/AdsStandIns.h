/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

/* Adds nothing to Object but a type of its own. */
class OfferWallRewarder : public Object {};

}
