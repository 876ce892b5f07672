/*  The player's friends.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IFriendsManager {
public:
    virtual ~IFriendsManager() = default;
    virtual void Initialize() = 0;
};

}
