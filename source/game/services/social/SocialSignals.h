/*  Signing in to social networks.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <memory>
#include <vector>

namespace Quillfen::Liftora {

class Player;
enum class SocialNetworkType;

/* A client starts as Unitialized and becomes LoggedOut once it is ready. Syncing lasts for the
   whole sign-in, linking included. */
enum class SocialNetworkState { Unitialized, LoggedOut, Syncing, LoggedIn, LoggedInAndSynced };

}

namespace Quillfen::Liftora::Signals {

/* Carries the network and the state it is in when announced. */
class SocialNetworkStateChanged : public Signal<SocialNetworkType, SocialNetworkState> {};
class SocialFriendsUpdated : public Signal<std::vector<std::shared_ptr<Player>>> {};

}
