/*  Friends and their gyms.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <memory>

namespace Quillfen::Liftora {

class Player;

struct GymLikeData {
    int likeCounter = 0;
    std::shared_ptr<Player> likedProfile;
};

}

namespace Quillfen::Liftora::Signals {

/*  The list of friends is old and wants to be fetched again.  */
class FriendsExpired : public Signal<> {};
/*  The player follows somebody, or no more.  */
class FollowerChanged : public Signal<std::shared_ptr<Player>> {};
class GymLiked : public Signal<GymLikeData> {};

}
