/*  The player's friends.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IFriendsManager {
public:
    virtual ~IFriendsManager() = default;
    virtual void Initialize() = 0;
    /*  How many players he follows; -1 while there is no list.  */
    virtual int TotalFollowers() const = 0;
};

}
