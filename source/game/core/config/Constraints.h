/*  Limits that no configuration changes.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Constraints : public Object {
public:
    /*  How many others a player may follow.  */
    static constexpr int FollowersLimit = 10;
};

}
