/*  The view model of a player's row in the list of friends, as a tutorial sees it.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IFriendListEntry {
public:
    virtual ~IFriendListEntry() = default;
    /*  The mentor, who is everybody's first friend.  */
    virtual bool IsZida() const = 0;
};

}
