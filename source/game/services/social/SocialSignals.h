/*  Friends, other gyms and the news.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <memory>
#include <vector>

namespace Quillfen::Liftora {

enum class GenericNetworkStatus;
class Player;
enum class SocialNetworkType;
enum class SocialNetworkState { Unitialized, LoggedOut, Syncing, LoggedIn, LoggedInAndSynced };

struct GymLikeData {
    int likeCounter = 0;
    std::shared_ptr<Player> likedProfile;
};

}

namespace Quillfen::Liftora::Signals {

class SocialNetworkStateChanged : public Signal<SocialNetworkType, SocialNetworkState> {};
class SocialFriendsUpdated : public Signal<std::vector<std::shared_ptr<Player>>> {};
/*  The list of friends is old and wants to be fetched again.  */
class FriendsExpired : public Signal<> {};
/*  The player follows somebody, or no more.  */
class FollowerChanged : public Signal<std::shared_ptr<Player>> {};
class GymLiked : public Signal<GymLikeData> {};

/*  Of a broken piece, by its id.  */
class FixHelpRequested : public Signal<int> {};
class FixHelpProvided : public Signal<int> {};
class FixHelpRequestShared : public Signal<> {};

class NewsUpdated : public Signal<> {};
class RefreshMessages : public Signal<> {};

class NetworkStatusChanged : public Signal<GenericNetworkStatus> {};
/*  The player is to be told why something that needs the server has not worked.  */
class ReportNetworkStatus : public Signal<GenericNetworkStatus> {};

}
