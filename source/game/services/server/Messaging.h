/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Messaging : public Object {
public:
    virtual void Init() {}
    virtual void RefreshMessages() {}
};

}
