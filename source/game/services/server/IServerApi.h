/*  The game server, with one operation for each endpoint. What goes wrong on the way is a status, never an error. A
    "pid" is a profile id, by which players know each other.  */
#pragma once

#include "engine/time/Task.h"
#include "engine/values/Codings.h"
#include "game/services/network/ApiResponse.h"
#include "game/services/network/BootData.h"
#include "game/services/server/ServerRecords.h"

namespace Quillfen::Liftora {

class IServerApi {
public:
    /*  The answer to a request that only succeeds, which is OK, or fails.  */
    using Done = Task<GenericNetworkStatus>;
    template <class TResult> using Answered = Task<ApiResponse<GenericResponseStatus, TResult>>;
    using Friends = std::pair<GetFriendsStatus, std::vector<FriendInfo>>;

    virtual ~IServerApi() = default;

    /*  The first request: is the server there, and does it take this version? Both limits are in seconds.  */
    virtual Task<BootResponse> BootAsync(float connectTimeout, float timeout) = 0;

    // The account and its save.
    virtual Task<ApiResponse<GetProfileDataStatus, GetProfileResponseData>> GetProfileAsync() = 0;
    virtual Task<ApiResponse<SendProfileDataStatus>> PostProfileAsync(std::string packedSave) = 0;
    /*  Has the server forget the player's name and picture.  */
    virtual Done RevokePrivateDataCollectingConsent() = 0;
    virtual Done DeleteAccount() = 0;
    /*  Returns the client id behind a profile, for administrators. None if the server does not tell.  */
    virtual Task<std::optional<std::string>> GetCidAsync(std::string pid, std::string adminKey) = 0;

    // Other players.
    /*  After a failure the status is the response's error code, and the player is told unless errors are silent.  */
    virtual Task<Friends> GetFriendsAsync(bool silentErrors) = 0;
    virtual Answered<PossibleFriendsResponseData> GetPossibleFriendsAsync() = 0;
    virtual Done FollowAsync(std::string pid) = 0;
    virtual Done UnfollowAsync(std::string pid) = 0;
    virtual Answered<Bytes> GetFriendsSave(std::string pid) = 0;
    virtual Answered<LikesResponseData> GetLikesAsync(std::string pid) = 0;
    /*  Likes a gym, or takes the like back.  */
    virtual Answered<LikesResponseData> LikeAsync(std::string pid) = 0;
    virtual Task<ApiResponse<GetLeaderboardStatus, LeaderboardResponseData>>
    GetLeaderboardAsync(int index, bool friendsOnly, std::string leaderboardId) = 0;

    // The mailbox.
    virtual Answered<MessagesResponseData> GetAllMessages(DateTime from) = 0;
    virtual Answered<MessagesResponseData> GetPublicMessages(DateTime from, std::string pid) = 0;
    virtual Done RemoveMessageAsync(std::string messageId) = 0;
    /*  Asks the player's friends to repair one of his pieces; and repairs one of a friend's.  */
    virtual Done AskForHelpAsync(int eid) = 0;
    virtual Done ProvideHelpAsync(std::string friendId, int equipId) = 0;

    // Accounts of social networks; an id is the player's in that network.
    virtual Answered<GetSocialStatusResponseData> GetSocialStatus(SocialNetworkType network, std::string id,
                                                                  bool detailedResponse) = 0;
    virtual Done LinkSocialNetworkAsync(SocialNetworkType network, std::string id, std::string name) = 0;
    virtual Done LinkSocialNetworkAsync(LinkSocialNetworkAction action, SocialNetworkType network) = 0;
    /*  The first moves the account to this device's profile, the second this device to the account's.  */
    virtual Done RelinkSocialNetworkAsync(SocialNetworkType network, std::string id) = 0;
    virtual Done RestoreAccountFromSocialNetworkAsync(SocialNetworkType network, std::string id) = 0;
    virtual Done PostFriends(SocialNetworkType network, std::vector<std::string> friendIds) = 0;
    /*  Nothing shipped uses it yet.  */
    virtual Task<ApiResponse<SendFriendsStatus, PostFriendsResponseData>> SendFriends(UserSocialInfo info) = 0;

    bool offline = false; /* the player has chosen to go on without it */
};

}
