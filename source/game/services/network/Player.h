/*  Somebody else who plays the game: a row of the friends or of the leaderboard, or the owner of a visited gym.  */
#pragma once

#include "game/services/network/NetworkRecords.h"

#include <string>

namespace Quillfen::Liftora {

enum class PlayerType { Stranger, Friend, Followee };

/*  The friend who ships with the game, as a template describes her.  */
struct PlayerDescriptor {
    enum class Gender { Undefined, Male, Female };

    int level = 0;
    std::string name;
    Gender gender = Gender::Undefined;
    std::string avatar;

    bool operator==(const PlayerDescriptor&) const = default;
    static void Describe(RecordType& record);
};

class Player {
public:
    static Player From(const FriendInfo& info);
    static Player From(const LeaderboardRecord& record);
    static Player From(const PlayerDescriptor& zida);

    /*  Her gym ships with the game, so no server is asked about her.  */
    bool IsZida() const;

    std::string profileId;
    int level = 0;
    PlayerType type = PlayerType::Stranger;
    std::string name = {}; /* fit to be shown */
    SocialNetworkType socialNetwork = SocialNetworkType::Error;
    std::string networkId = {}; /* empty unless he has linked an account */
    bool needHelp = false;
    PlayerDescriptor::Gender gender = PlayerDescriptor::Gender::Undefined;
    std::string avatar = {}; /* the name of an icon */
};

}
