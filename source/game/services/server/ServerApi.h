/*  Builds the request of each endpoint and hands it to the network core.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/services/server/IServerApi.h"

namespace Quillfen::Liftora {

class IModalConfirmWindow;
class XNetworkCore;
struct ApiRequest;

class ServerApi : public Object, public IServerApi {
public:
    Task<BootResponse> BootAsync(float connectTimeout, float timeout) override;

    Task<ApiResponse<GetProfileDataStatus, GetProfileResponseData>> GetProfileAsync() override;
    Task<ApiResponse<SendProfileDataStatus>> PostProfileAsync(std::string packedSave) override;
    Done RevokePrivateDataCollectingConsent() override;
    Done DeleteAccount() override;
    Task<std::optional<std::string>> GetCidAsync(std::string pid, std::string adminKey) override;

    Task<Friends> GetFriendsAsync(bool silentErrors) override;
    Answered<PossibleFriendsResponseData> GetPossibleFriendsAsync() override;
    Done FollowAsync(std::string pid) override;
    Done UnfollowAsync(std::string pid) override;
    Answered<Bytes> GetFriendsSave(std::string pid) override;
    Answered<LikesResponseData> GetLikesAsync(std::string pid) override;
    Answered<LikesResponseData> LikeAsync(std::string pid) override;
    Task<ApiResponse<GetLeaderboardStatus, LeaderboardResponseData>>
    GetLeaderboardAsync(int index, bool friendsOnly, std::string leaderboardId) override;

    Answered<MessagesResponseData> GetAllMessages(DateTime from) override;
    Answered<MessagesResponseData> GetPublicMessages(DateTime from, std::string pid) override;
    Done RemoveMessageAsync(std::string messageId) override;
    Done AskForHelpAsync(int eid) override;
    Done ProvideHelpAsync(std::string friendId, int equipId) override;

    Answered<GetSocialStatusResponseData> GetSocialStatus(SocialNetworkType network, std::string id,
                                                          bool detailedResponse) override;
    Done LinkSocialNetworkAsync(SocialNetworkType network, std::string id, std::string name) override;
    Done LinkSocialNetworkAsync(LinkSocialNetworkAction action, SocialNetworkType network) override;
    Done RelinkSocialNetworkAsync(SocialNetworkType network, std::string id) override;
    Done RestoreAccountFromSocialNetworkAsync(SocialNetworkType network, std::string id) override;
    Done PostFriends(SocialNetworkType network, std::vector<std::string> friendIds) override;
    Task<ApiResponse<SendFriendsStatus, PostFriendsResponseData>> SendFriends(UserSocialInfo info) override;

private:
    /*  Succeeds at once in a game without a server, where there is nobody to tell.  */
    Done Post(std::string name, std::string path, std::vector<std::string> ids = {}, Json data = {});
    template <class TResult> Answered<TResult> Ask(ApiRequest request);
    /*  Tells the player of a status of 1 or more, and waits for him. False if he wants
        to try again, or was not told.  */
    Task<bool> ReportErrorAsync(int status, std::string customMessage, bool showRetry);
    /*  The same for something that the player has asked for: he reads the text of that key if the server refuses it or
        cannot be reached.  */
    Done OrTell(Done asked, std::string key);

    Inject<XNetworkCore> networkCore{this};
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
};

}
