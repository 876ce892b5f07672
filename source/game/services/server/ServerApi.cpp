/*
 * Turns the operations of the server interface into requests to the network core, and their
 * answers into a status or a result. Simple commands go through Post, queries with a generic
 * status through Ask, and operations with statuses of their own call the network core directly,
 * giving a table from HTTP codes to those statuses. Some failures are also shown to the player in
 * a window, either by OrTell around a Post or by the operation itself. Paths hold placeholders:
 * the entries of ids stand in the order of the "<id>" marks, while "<client>" takes none of them.
 */
#include "game/services/server/ServerApi.h"

#include "engine/files/Settings.h"
#include "game/core/localization/Loc.h"
#include "game/services/network/NetworkCoreSettings.h"
#include "game/services/network/XNetworkCore.h"
#include "game/ui/loading/IModalConfirmWindow.h"

namespace Quillfen::Liftora {

namespace {
// The enumerator's name goes over the wire, so renaming one changes what the server receives.
std::string WireName(SocialNetworkType network) { return std::string(NameOf(network)); }
}

// The parameters are taken by value because this is a coroutine: its frame has to own them while
// it waits.
IServerApi::Done ServerApi::Post(std::string name, std::string path, std::vector<std::string> ids, Json data) {
    // Without a server nothing is sent and the command counts as done, so callers need no check of
    // their own.
    if (!SettingsOf<NetworkCoreSettings>().HasServer()) co_return GenericNetworkStatus::OK;
    // Only the generic status is passed on; a finer status or a body in the answer is dropped.
    const auto response = co_await networkCore->SendAsync<GenericResponseStatus>(
        {std::move(name), HttpMethod::Post, std::move(path), std::move(ids), std::move(data)});
    co_return response.genericStatus;
}

// Unlike Post it does not look whether there is a server, and hands the network core's task
// straight to the caller.
template <class TResult> IServerApi::Answered<TResult> ServerApi::Ask(ApiRequest request) {
    return networkCore->SendAsync<GenericResponseStatus, TResult>(std::move(request));
}

// Shows an error in a window and returns the window's answer once the player has given it. Codes
// below 1 open no window and return false.
Task<bool> ServerApi::ReportErrorAsync(int status, std::string customMessage, bool showRetry) {
    if (status < 1) co_return false;
    // The texts go by the code: status 7 gives the keys "Int327Header" and "Int327Message". The
    // custom message is filled into the second only.
    co_return co_await modalConfirmWindow->QueueModalConfirmMessageAsync(
        Loc::Get(Format("{0}{1}Header", "Int32", status)),
        Loc::Get(Format("{0}{1}Message", "Int32", status), customMessage), showRetry, Loc::Get("idContinue"),
        Loc::Get("idRetry"));
}

// Waits for a command and tells the player if it failed, under the text of the given key. The
// status is returned unchanged either way.
IServerApi::Done ServerApi::OrTell(Done asked, std::string key) {
    const GenericNetworkStatus status = co_await asked;
    // This relies on the order of the enum: values before NotInitialized are failures to tell,
    // while NotInitialized itself stays silent. A status added to the enum has to be placed with
    // this in mind.
    const bool hasFailed = status < GenericNetworkStatus::NotInitialized; // which it is after a reload
    // The window is detached, so the caller gets the status without waiting for the player to
    // close it.
    if (hasFailed)
        ReportErrorAsync(static_cast<int>(GenericResponseStatus::Error), Loc::Get(key), /*showRetry=*/false).Detach();
    co_return status;
}

Task<BootResponse> ServerApi::BootAsync(float connectTimeout, float timeout) {
    return networkCore->BootAsync(connectTimeout, timeout);
}

// -------------------------------------------------------------------------------------------- the account and its save

Task<ApiResponse<GetProfileDataStatus, GetProfileResponseData>> ServerApi::GetProfileAsync() {
    // It works before a login and in read-only mode. Requests here that set isAllowedInReadOnly
    // only fetch something; those that change something on the server leave it out.
    auto response = co_await networkCore->SendAsync<GetProfileDataStatus, GetProfileResponseData>(
        {.name = "GetProfileRequest",
         .path = "/api/profile/<client>",
         .statusHandling = {{404, GetProfileDataStatus::NotFound}},
         .needLogin = false,
         .isAllowedInReadOnly = true});
    // A profile with an empty save is reported like a 404, so the caller has a single case for
    // "there is nothing to load". The result may only be touched after IsOk.
    if (response.IsOk() && response.result->save.empty()) response.status = GetProfileDataStatus::NotFound;
    co_return response;
}

Task<ApiResponse<SendProfileDataStatus>> ServerApi::PostProfileAsync(std::string packedSave) {
    // The save travels as packed by the caller, together with this device's time in UTC. 404 and
    // 409 get statuses of their own, so that the caller can tell a missing profile and a conflict
    // from other failures.
    const auto response = co_await networkCore->SendAsync<SendProfileDataStatus, ProfileApiPostResponseData>(
        {.name = "PostProfileRequest",
         .method = HttpMethod::Post,
         .path = "/api/profile/<client>",
         .data = Json::Map({{"save", std::move(packedSave)}, {"client_time", Clock::Current().Utc().Text()}}),
         .statusHandling = {{404, SendProfileDataStatus::NotFound}, {409, SendProfileDataStatus::Conflict}},
         .needLogin = false});
    // The body of the answer is dropped, but both statuses are kept, the generic one and the finer
    // one.
    co_return ApiResponse<SendProfileDataStatus>{response.genericStatus, response.status};
}

IServerApi::Done ServerApi::RevokePrivateDataCollectingConsent() {
    // A failure is shown to the player here, so the caller need not do it again.
    return OrTell(Post("RevokeConsentRequest", "/api/profile/revoke/<client>"), "CannotRevoke");
}

// No window is shown for a failure; whoever calls this has only the status to go by.
IServerApi::Done ServerApi::DeleteAccount() { return Post("DeleteAccountRequest", "/api/profile/delete/<client>"); }

Task<std::optional<std::string>> ServerApi::GetCidAsync(std::string pid, std::string adminKey) {
    const auto response = co_await Ask<GetClientIdResponseData>({.name = "GetClientIdRequest",
                                                                 .method = HttpMethod::Post,
                                                                 .path = "api/admin/getcid",
                                                                 .data = Json::Map({{"pid", pid}, {"key", adminKey}}),
                                                                 .needLogin = false,
                                                                 .isAllowedInReadOnly = true});
    // A failed request and an empty id both become none, so the caller cannot tell one from the
    // other.
    if (!response.IsOk() || response.result->cid.empty()) co_return std::nullopt;
    co_return response.result->cid;
}

// ------------------------------------------------------------------------------------------------------- other players

Task<IServerApi::Friends> ServerApi::GetFriendsAsync(bool silentErrors) {
    // A 404 has a status of its own, NotExists, apart from the other failures.
    auto response = co_await networkCore->SendAsync<GetFriendsStatus, FriendsApiGetResponseData>(
        {.name = "GetFriendsRequest",
         .path = "/api/friends/<client>",
         .statusHandling = {{404, GetFriendsStatus::NotExists}},
         .isAllowedInReadOnly = true});
    if (response.IsOk()) co_return Friends(response.status, std::move(response.result->friends));
    // Here the window is awaited, unlike in OrTell: with errors not silent, the caller gets its
    // answer only after the player has closed the window. An error code below 1 shows none.
    if (!silentErrors)
        co_await ReportErrorAsync(response.ErrorCode(), Loc::Get("CannotGetFriends"), /*showRetry=*/false);
    // The list is empty after a failure, so the status has to be checked to tell that from a
    // player without friends.
    co_return Friends(static_cast<GetFriendsStatus>(response.ErrorCode()), {});
}

IServerApi::Answered<PossibleFriendsResponseData> ServerApi::GetPossibleFriendsAsync() {
    // A 404 is mapped to Ok, so finding nobody does not count as a failure.
    return Ask<PossibleFriendsResponseData>({.name = "GetPossibleFriendsRequest",
                                             .path = "/api/followers/find/<client>",
                                             .statusHandling = {{404, GenericResponseStatus::Ok}},
                                             .isAllowedInReadOnly = true});
}

IServerApi::Done ServerApi::FollowAsync(std::string pid) {
    return Post("FollowRequest", "api/followers/follow/<client>/<id>", {pid});
}

IServerApi::Done ServerApi::UnfollowAsync(std::string pid) {
    return Post("UnfollowRequest", "api/followers/unfollow/<client>/<id>", {pid});
}

IServerApi::Answered<Bytes> ServerApi::GetFriendsSave(std::string pid) {
    // The save comes back as raw bytes; unpacking it is left to the caller.
    return Ask<Bytes>({.name = "GetFriendsProfileRequest",
                       .path = "/api/profile/friend/<id>",
                       .ids = {pid},
                       .isAllowedInReadOnly = true});
}

IServerApi::Answered<LikesResponseData> ServerApi::GetLikesAsync(std::string pid) {
    return Ask<LikesResponseData>(
        {.name = "GetLikesRequest", .path = "api/likes/<client>/<id>", .ids = {pid}, .isAllowedInReadOnly = true});
}

IServerApi::Answered<LikesResponseData> ServerApi::LikeAsync(std::string pid) {
    // The answer has the same type as that of GetLikesAsync, so the caller can take the new state
    // from it without asking again.
    const auto answer =
        co_await Ask<LikesResponseData>({.name = "PostLikeRequest",
                                         .method = HttpMethod::Post,
                                         .path = "api/like/<client>/<id>",
                                         .ids = {pid},
                                         .needBootRequest = false, // a program that quits can't wait for an answer
                                         .needLogin = false});     // a restart logs out before it ends the visit
    // It is sent as the visit ends, when nobody else is left to tell the player.
    if (!answer.IsOk())
        ReportErrorAsync(static_cast<int>(GenericResponseStatus::Error), Loc::Get("CannotLike"), /*showRetry=*/false)
            .Detach();
    co_return answer;
}

Task<ApiResponse<GetLeaderboardStatus, LeaderboardResponseData>>
ServerApi::GetLeaderboardAsync(int index, bool friendsOnly, std::string leaderboardId) {
    // The leaderboard's id stands before the client in this path. A 416 means that the player has
    // no social profile, which is told apart from other failures. An index of 50 is sent as
    // "startIndex" 50, with no change.
    return networkCore->SendAsync<GetLeaderboardStatus, LeaderboardResponseData>(
        {.name = "GetLeaderboardRequest",
         .path = "api/leaderboard/<id>/<client>",
         .ids = {leaderboardId},
         .data = Json::Map({{"friendsOnly", friendsOnly}, {"startIndex", index}}),
         .statusHandling = {{416, GetLeaderboardStatus::NoSocialProfile}},
         .isAllowedInReadOnly = true});
}

// --------------------------------------------------------------------------------------------------------- the mailbox

IServerApi::Answered<MessagesResponseData> ServerApi::GetAllMessages(DateTime from) {
    // The date is sent as text. Messaging passes the least possible date while it keeps no
    // messages, and otherwise the earliest date among them.
    return Ask<MessagesResponseData>({.name = "AllMessagesRequest",
                                      .path = "api/mailbox/<client>",
                                      .data = Json::Map({{"date", from.Text()}}),
                                      .isAllowedInReadOnly = true});
}

// The path names only the profile whose public mailbox is read, not the client that asks.
IServerApi::Answered<MessagesResponseData> ServerApi::GetPublicMessages(DateTime from, std::string pid) {
    return Ask<MessagesResponseData>({.name = "PublicMessagesRequest",
                                      .path = "api/mailbox/public/<id>",
                                      .ids = {pid},
                                      .data = Json::Map({{"date", from.Text()}}),
                                      .isAllowedInReadOnly = true});
}

// Message calls this after the save is written, and does not look at the status.
IServerApi::Done ServerApi::RemoveMessageAsync(std::string messageId) {
    return Post("RemoveMessageRequest", "api/mailbox/<client>/<id>/remove", {messageId});
}

IServerApi::Done ServerApi::AskForHelpAsync(int eid) {
    // The ids are strings, so the number of the piece is written out as text.
    return Post("AksForHelpRequest", "api/help/<client>/request/equip/<id>", {std::to_string(eid)});
}

IServerApi::Done ServerApi::ProvideHelpAsync(std::string friendId, int equipId) {
    // The order of the ids matters: friend "f7" and piece 12 fill "<id>/provide/equip/<id>" as
    // "f7/provide/equip/12". Swapped, they would still make a well-formed path, but to the wrong
    // thing.
    return OrTell(Post("HelpFixEquipmentRequest", "api/help/<client>/<id>/provide/equip/<id>",
                       {friendId, std::to_string(equipId)}),
                  "CannotHelp");
}

// ----------------------------------------------------------------------------------------- accounts of social networks

IServerApi::Answered<GetSocialStatusResponseData> ServerApi::GetSocialStatus(SocialNetworkType network, std::string id,
                                                                             bool detailedResponse) {
    // The network comes first and the player's id in it second, as in the link, relink and restore
    // paths that take both.
    return Ask<GetSocialStatusResponseData>({.name = "GetSocialStatusRequest",
                                             .path = "/api/social/<client>/<id>/<id>",
                                             .ids = {WireName(network), id},
                                             .parameters = detailedResponse ? "detailed=True" : "detailed=False"});
}

IServerApi::Done ServerApi::LinkSocialNetworkAsync(SocialNetworkType network, std::string id, std::string name) {
    // The name goes into the body, while the network and the id are part of the path.
    return Post("LinkSocialNetworkRequest", "/api/social/link/<client>/<id>/<id>", {WireName(network), id},
                Json::Map({{"Name", name}}));
}

IServerApi::Done ServerApi::LinkSocialNetworkAsync(LinkSocialNetworkAction action, SocialNetworkType network) {
    // Here the action comes first and the network second. Any action other than SaveCurrent is
    // sent as "restore", so a new enumerator would need a case of its own.
    return Post("PostLinkRequest", "api/link/<client>/<id>/<id>",
                {action == LinkSocialNetworkAction::SaveCurrent ? "save_current" : "restore", WireName(network)});
}

IServerApi::Done ServerApi::RelinkSocialNetworkAsync(SocialNetworkType network, std::string id) {
    // Relinking and restoring take the same ids and differ only in the path, yet they work in
    // opposite directions, so the two must not be mixed up.
    return Post("RelinkSocialNetworkRequest", "/api/social/relink/<client>/<id>/<id>", {WireName(network), id});
}

IServerApi::Done ServerApi::RestoreAccountFromSocialNetworkAsync(SocialNetworkType network, std::string id) {
    return Post("RestoreSocialNetworkRequest", "/api/social/restore/<client>/<id>/<id>", {WireName(network), id});
}

IServerApi::Done ServerApi::PostFriends(SocialNetworkType network, std::vector<std::string> friendIds) {
    // The path has no "<id>", hence the empty list; the network is sent in the body beside the
    // friends' ids.
    return Post("PostFriendsRequest", "/api/friends/<client>", {},
                Json::Map({{"FriendIds", WriteJson(friendIds)}, {"Network", WireName(network)}}));
}

Task<ApiResponse<SendFriendsStatus, PostFriendsResponseData>> ServerApi::SendFriends(UserSocialInfo info) {
    using enum SendFriendsStatus;
    // A 201 would usually be a success in HTTP, but here it stands for Conflict, and it is listed
    // as acceptable as well. 403 and 404 both become AnotherIDUsed, so the caller cannot tell them
    // apart.
    return networkCore->SendAsync<SendFriendsStatus, PostFriendsResponseData>(
        {.name = "SendFriendsRequest",
         .method = HttpMethod::Post,
         .path = "/api/friends/<client>/<id>",
         .ids = {WireName(info.socialNetwork)},
         .data = Json::Map(
             {{"id", info.id}, {"name", info.name}, {"email", info.email}, {"friends", WriteJson(info.friends)}}),
         .statusHandling = {{201, Conflict}, {403, AnotherIDUsed}, {404, AnotherIDUsed}},
         .acceptableCodes = {201}});
}

}
