/*  The other players whom the game server names: the player's friends and those whom he follows, then strangers whom he
    might. Each new list is announced by SocialFriendsUpdated.  */
#pragma once

#include "engine/time/Task.h"
#include "engine/values/DateTime.h"
#include "game/Common.h"

#include <vector>

namespace Quillfen::Liftora {

class Player;

class IFriendsManager {
public:
    using Players = std::vector<std::shared_ptr<Player>>;

    virtual ~IFriendsManager() = default;

    virtual void Initialize() = 0;
    virtual Players Friends() const = 0;
    /*  Announces the list. If it is empty, the server is asked first.  */
    virtual void FriendsRequested() = 0;
    /*  How long it takes until the server has new strangers to propose.  */
    virtual TimeSpan TimeToRefresh() const = 0;

    /*  How many players he follows.  */
    virtual int TotalFollowers() const = 0;
    virtual bool CanAddMoreFollowers() const = 0;
    /*  If the server agrees, these change the player's type and send FollowerChanged.  */
    virtual Task<> Follow(std::shared_ptr<Player> player) = 0;
    virtual Task<> Unfollow(std::shared_ptr<Player> player) = 0;
};

}
