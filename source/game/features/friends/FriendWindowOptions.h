/*  What the list of friends is opened with.  */
#pragma once

#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

enum class FriendsTabType { Friends, Followers, FindFriends };

struct FriendWindowOptions : IWindowOptions {
    bool lockScroll = false;
    FriendsTabType category = FriendsTabType::Friends;
};

}
