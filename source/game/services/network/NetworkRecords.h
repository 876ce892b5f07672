/*  Other players, as the game server describes them.  */
#pragma once

#include "engine/records/Enumeration.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

enum class SocialNetworkType { GooglePlay, Facebook, GameCenter, GameCircle, Error };
inline void Describe(Enumeration& names, SocialNetworkType) { names.Otherwise(SocialNetworkType::Error); }

/*  What is shown of a name that somebody else has chosen: valid UTF-8, 40 characters at most, and none that controls
    the text around it. Empty if nothing of it can be seen.  */
std::string CleanName(std::string_view name);

struct NetworkInfo {
    std::string name, networkId;
    SocialNetworkType socialNetwork{};

    static void Describe(RecordType& record);
};

struct FriendInfo : NetworkInfo {
    std::string profileId;
    int level = 0;
    bool isFriend = false; /* through the social network */
    bool isFollowee = false, needHelp = false;

    static void Describe(RecordType& record);
};

struct LeaderboardRecord {
    int index = 0; /* the place */
    bool isFollowee = false, isFriend = false;
    int level = 0;
    std::string name, networkId, profileId;
    int score = 0;
    SocialNetworkType socialNetwork{};

    static LeaderboardRecord Default() { return {.socialNetwork = SocialNetworkType::Error}; }
    static void Describe(RecordType& record);
};

}
