/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/features/friends/IFriendsManager.h"

namespace Quillfen::Liftora {

class NetworkFriendsManager : public Object, public IFriendsManager {
public:
    void Initialize() override {}
    /* No number of players is negative, so -1 cannot be mistaken for a count of followed players. */
    int TotalFollowers() const override { return -1; }
};

}
