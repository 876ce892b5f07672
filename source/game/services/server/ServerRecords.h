/*  What the game server answers; docs/server.md has the protocol. A member that is missing keeps its default, and an
    item of a list that cannot be read is left out.  */
#pragma once

#include "engine/records/Json.h"
#include "game/services/network/NetworkRecords.h"

#include <optional>
#include <vector>

namespace Quillfen::Liftora {

enum class GetProfileDataStatus { OK = 1, FileIOError, NotFound };
enum class SendProfileDataStatus { OK = 1, FileIOError, Conflict, NotFound };
enum class GetFriendsStatus { OK = 1, NotExists };
enum class SendFriendsStatus { OK = 1, Conflict, AnotherIDUsed };
enum class GetLeaderboardStatus { OK = 1, Failed, NoSocialProfile };
enum class LinkSocialNetworkAction { Restore, SaveCurrent };

struct LoginData {
    std::string profileId;
    std::string activeClientId = {}, lastClientId = {};
    int experience = 0, level = 0;
    DateTime linkSaved = {}, profileSaved = {};

    static void Describe(RecordType& record);
};

struct GetClientIdResponseData {
    std::string cid;

    static void Describe(RecordType& record);
};

struct GetProfileResponseData {
    std::string save; /* packed, in Base64 */
    DateTime clientTime, profileSaved;

    static void Describe(RecordType& record);
};

struct ProfileApiPostResponseData {
    DateTime profileSaved;

    static void Describe(RecordType& record);
};

struct FriendsApiGetResponseData {
    std::vector<FriendInfo> friends;
    std::vector<NetworkInfo> networks;

    static void Describe(RecordType& record);
};

/*  The player's account in a social network, and the ids of his friends there.  */
struct UserSocialInfo {
    std::string name, id, email;
    SocialNetworkType socialNetwork{};
    std::vector<std::string> friends;
};

struct PostFriendsResponseData {
    std::string conflictedSave;

    static void Describe(RecordType& record);
};

struct PossibleFriendsResponseData {
    std::vector<FriendInfo> records;
    DateTime expiresIn;
    float secondsTillExpire = 0;

    static void Describe(RecordType& record);
};

struct LikesResponseData {
    int likes = 0;
    bool liked = false; /* by the player who asks */

    static void Describe(RecordType& record);
};

struct LeaderboardResponseData {
    std::vector<std::optional<LeaderboardRecord>> records;
    std::optional<LeaderboardRecord> myRecord;
    bool hasMoreRecords = false;

    static void Describe(RecordType& record);
};

struct GetSocialStatusResponseData {
    bool isLinked = false;
    std::string id;      /* of the profile to which the account is linked */
    std::string rawSave; /* the save of that profile, in a detailed answer */

    static void Describe(RecordType& record);
};

struct MessagesResponseData {
    std::vector<Json> messages; /* they are read one by one, so that a bad one holds up no other */

    static void Describe(RecordType& record);
};

}
