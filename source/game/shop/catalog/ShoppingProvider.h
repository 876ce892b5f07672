/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/LogicComponent.h"

namespace Quillfen::Liftora {

class ShoppingProvider : public LogicComponent {
public:
    void PrepareShops() {}
};

}
