/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class EstateShopItem : public Object {
public:
    int id = 0; /* of the kind of piece */
};

}
