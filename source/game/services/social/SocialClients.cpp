/*
 * Signs the player in at Facebook and at the platforms' own networks, and reads names, friends and
 * pictures there. FacebookNetwork sends its JSON requests through Fetch, and signs in first where
 * user data or friends need it. The automatic networks share one TryLoginAsync, which keeps its
 * history in Preferences and leaves the actual sign-in to TryLoginAsyncInternal. Scores and
 * achievements go out detached, with failures only logged.
 */
#include "game/services/social/SocialClients.h"

#include "engine/files/Preferences.h"
#include "game/core/framework/Debug.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/services/network/ApiRequest.h"

namespace Quillfen::Liftora {

namespace {
constexpr const char* requestedPermission = "public_profile";

UserData UserOf(const Json& written) { return {written["id"].Text(), CleanName(written["name"].Text())}; }
}

Task<bool> FacebookNetwork::InitializeInternalAsync() {
    if (!service->IsInitialized()) co_await service->Initialize();
    co_return service->IsInitialized();
}

Task<bool> FacebookNetwork::NeedRelogin(Handle<IPlayerProfileManager> profile) {
    if (State() == SocialNetworkState::Syncing) co_return false; // this gym will hear of its end
    // A sign-in that ended in a friend's gym, or between two gyms, has not been noted in the profile yet.
    if (IsSynced() && !profile->WasFBConnected()) AnnounceState();
    // WasFBConnected is read anew: listeners of the announcement may have noted the sign-in by
    // now. With the two lines swapped, a sign-in that is merely not noted yet would be thrown
    // away.
    if (service->IsLoggedIn() && !profile->WasFBConnected()) SignOut();
    co_return service->IsLoggedIn();
}

void FacebookNetwork::SignOut() {
    SocialNetwork::SignOut();
    userData_.reset(); // whoever signs in next may be somebody else
    service->LogOut();
}

// A null dictionary stands for an error, a cancelled request, or a body that is no JSON map, such
// as [1]; error may be empty then. Being unreachable throws instead, so callers that sign out on a
// failed answer do not do so when the network is down.
Task<FacebookNetwork::GraphAnswer> FacebookNetwork::Fetch(std::string path) {
    const GraphResult result = co_await service->Get(std::move(path));
    if (result.isUnreachable) throw UnreachableError(result.error);
    GraphAnswer answer{result.error};
    if (!result.error.empty() || result.isCancelled) co_return answer;
    try {
        if (Json document = Json::Parse(result.body); document.IsMap()) answer.dictionary = std::move(document);
    } catch (const JsonError&) { Debug::LogWarning("[Fb] An answer of {0} bytes is no JSON", result.body.size()); }
    co_return answer;
}

Task<bool> FacebookNetwork::TryLoginAsync() {
    Debug::Log("[Fb] Trying to login");
    if (!service->IsInitialized() && !co_await InitializeAsync())
        throw std::runtime_error("Facebook: Could not login, initializtion failed");
    if (service->IsLoggedIn()) {
        Debug::Log("[Fb] Is logged in");
        // A login without the permission is not enough and falls through to the request below. So
        // does a failed fetch, which has signed out and returns an empty list.
        if (std::ranges::count(co_await FetchPermissions(), requestedPermission) > 0) {
            Debug::Log("[Fb] All permissions are correct");
            co_return true;
        }
    }
    Debug::Log("[Fb] Will call LogInWithReadPermissions");
    const std::string error = co_await service->LogInWithReadPermissions({requestedPermission});
    if (error.empty() && service->IsLoggedIn()) {
        Debug::Log("[Fb] Logged in.");
        co_return true;
    }
    if (error.empty())
        Debug::Log("[Fb] Login canceled by Player.");
    else
        Debug::LogError("[Fb] Error Response: {0}", error);
    SignOut();
    co_return false;
}

Task<std::vector<std::string>> FacebookNetwork::FetchPermissions() {
    Debug::Log("[Fb] Fetching permissions");
    const GraphAnswer answer = co_await Fetch("/me/permissions");
    std::vector<std::string> granted;
    if (!answer.error.empty()) {
        Debug::LogError("[Fb] Fetching permissions error: {0}. Logging out.", answer.error);
        SignOut();
        co_return granted;
    }
    // Without a readable answer, the permissions that the service has for the token have to do.
    if (answer.dictionary.IsNull()) co_return service->TokenPermissions();
    for (const Json& each : answer.dictionary["data"].Elements()) {
        Debug::Log("[Fb] Received permission: {0} status is {1}", each["permission"].Text(), each["status"].Text());
        if (each["status"].Text() == "granted") granted.push_back(each["permission"].Text());
    }
    co_return granted;
}

Task<std::optional<UserData>> FacebookNetwork::GetUserDataAsync() {
    Debug::Log("[Fb] GetUserDataAsync");
    // Kept until SignOut, so later calls send nothing.
    if (userData_) co_return userData_;
    if (!service->IsLoggedIn() && !co_await TryLoginAsync())
        throw std::runtime_error("[Fb] Could not fetch user data, login failed");

    Debug::Log("[Fb] Will fetch /me?fields=id,name");
    const GraphAnswer answer = co_await Fetch("/me?fields=id,name");
    // Unlike GetFriends, which throws and stays signed in, a failed answer here ends the login and
    // gives nullopt.
    if (answer.dictionary.IsNull()) {
        Debug::LogError("[Fb] 'GET /me' request failed: {0}.", answer.error);
        SignOut();
    } else {
        Debug::Log("[Fb] Got information about me.");
        userData_ = UserOf(answer.dictionary);
    }
    co_return userData_;
}

Task<std::vector<UserData>> FacebookNetwork::GetFriends() {
    Debug::Log("[Fb] GetFriends");
    if (!service->IsLoggedIn() && !co_await TryLoginAsync())
        throw std::runtime_error("[Fb] Could not fetch friends, login error");

    const GraphAnswer answer = co_await Fetch("me/friends?fields=id,name");
    if (answer.dictionary.IsNull())
        throw std::runtime_error(Format("[Fb] 'GET /me/friends' request failed: {0}.", answer.error));
    // An empty data list passes and gives no friends; a missing one throws.
    if (!answer.dictionary.Has("data"))
        throw std::runtime_error("[Fb] 'GET /me/friends' response doesn't contained data.");
    std::vector<UserData> friends;
    for (const Json& each : answer.dictionary["data"].Elements()) friends.push_back(UserOf(each));
    co_return friends;
}

Task<std::string> FacebookNetwork::GetAvatar(std::string userId) {
    const std::optional<std::string> segment = PathSegment(userId);
    if (!segment || !service->IsLoggedIn()) co_return "";
    // Sent past Fetch, as the body is a picture and not JSON; here an unreachable server does not
    // raise UnreachableError.
    GraphResult result = co_await service->Get("/" + *segment + "/picture?type=large");
    const bool hasFailed = !result.error.empty() || result.isCancelled;
    // Holds the outcome of the request before this one: for failed, failed, fine, failed, only the
    // first and the last are logged.
    const bool hadFailed = std::exchange(doPicturesFail_, hasFailed); // one line for a whole list of players
    if (!hasFailed) co_return std::move(result.body);
    if (!hadFailed) Debug::LogWarning("Facebook: 'GET /user/picture' request failed: {0}.", result.error);
    co_return "";
}

// ----------------------------------------------------------------------------------------- the platforms' own networks

bool AutoLoginSocialNetwork::WasConnected() const { return Preferences::Shared().Text(Key("WasConnected")) == "True"; }

// A device that has no count yet starts with the full one.
int AutoLoginSocialNetwork::ForceStartUpLoginsAttempts() const {
    return Preferences::Shared().Whole(Key("Attempts"), ConnectionAttemptsCount());
}

void AutoLoginSocialNetwork::SignOut() {
    SocialNetwork::SignOut();
    Preferences::Shared().Set(Key("Attempts"), ConnectionAttemptsCount());
}

// The silent flag follows from an earlier success. Each failure stores one attempt less: with a
// ConnectionAttemptsCount of 3, two failures leave 1, a success changes nothing, and SignOut puts
// back 3.
Task<bool> AutoLoginSocialNetwork::TryLoginAsync() {
    const bool isLoggedIn = co_await TryLoginAsyncInternal(/*silentLogin=*/WasConnected());
    if (isLoggedIn)
        Preferences::Shared().Set(Key("WasConnected"), "True");
    else
        Preferences::Shared().Set(Key("Attempts"), ForceStartUpLoginsAttempts() - 1);
    co_return isLoggedIn;
}

// Success gives an empty UserData, without id or name; only nullopt means failure.
Task<std::optional<UserData>> GooglePlayNetwork::GetUserDataAsync() {
    if (co_await TryLoginAsync()) co_return UserData();
    Debug::Log("GooglePlay: can not fetch user data - login failed");
    co_return std::nullopt;
}

// The silent flag has no effect here, and a player already authenticated is not asked again.
Task<bool> GameCenterNetwork::TryLoginAsyncInternal(bool) {
    co_return service->IsAuthenticated() || co_await service->Authenticate();
}

Task<std::optional<UserData>> GameCenterNetwork::GetUserDataAsync() {
    if (co_await TryLoginAsync()) co_return UserData{service->UserId(), CleanName(service->UserName())};
    Debug::Log("GameCenter: can not fetch user data - login failed");
    co_return std::nullopt;
}

void GameCenterNetwork::ReportScore(int64_t score, const std::string& leaderboardId) {
    // The score is sent as a whole number; the double is only for the log, where values above 2^53
    // may be rounded.
    LogFailure(service->ReportScore(score, leaderboardId), static_cast<double>(score), "leaderboard", leaderboardId)
        .Detach();
}

void GameCenterNetwork::ReportAchievement(const std::string& achievementId, float progressPercents) {
    LogFailure(service->ReportProgress(achievementId, progressPercents), progressPercents, "achievement", achievementId)
        .Detach();
}

// Text is taken by value, because the detached task can outlive the caller's strings.
Task<> GameCenterNetwork::LogFailure(Task<bool> report, double progress, std::string kind, std::string id) {
    if (!co_await report) Debug::Log("Failed to report progress of {0} for {1}: {2}.", progress, kind, id);
}

}
