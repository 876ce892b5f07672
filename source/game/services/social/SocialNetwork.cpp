/*
 * Takes a player from consent through signing in to an account linked on the game server, with
 * state_ recording how far he got. LoginAndSync guards and sets the state, SignIn runs the steps
 * that each network supplies, and Link compares the account's profile with the one on this device,
 * handing a mismatch to the conflict solver. Once all of that has worked, the friends are sent to
 * the server and the new state is announced.
 */
#include "game/services/social/SocialNetwork.h"

#include "game/core/framework/Debug.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/features/friends/FriendSignals.h"
#include "game/services/legal/IUserLegal.h"
#include "game/services/network/NetworkSignals.h"
#include "game/services/network/NetworkStatus.h"
#include "game/services/server/IServerApi.h"
#include "game/services/social/SocialConflictSolver.h"

namespace Quillfen::Liftora {

Task<bool> SocialNetwork::InitializeAsync() {
    const bool isReady = co_await InitializeInternalAsync();
    // Only the first step is taken here, so initializing again cannot sign out a player who is
    // already in.
    if (isReady && state_ == SocialNetworkState::Unitialized) state_ = SocialNetworkState::LoggedOut;
    co_return isReady;
}

Task<> SocialNetwork::LoginAndSync(Handle<IUserLegal> userLegal) {
    Debug::Log("Trying to login to {0}", NameOf(Type()));
    isOutOfReach_ = false;
    // The state is looked at after the wait for consent, so a sign-in that began meanwhile is
    // noticed and no second one starts.
    if (!co_await userLegal->TryGetConsentToProcessPersonalDataAsync() || state_ == SocialNetworkState::Syncing)
        co_return;

    const SocialNetworkState before = std::exchange(state_, SocialNetworkState::Syncing);
    try {
        state_ = co_await SignIn();
    } catch (const UnreachableError& error) {
        Debug::LogWarning("Social: {0} cannot be reached ({1}), nothing changes", NameOf(Type()), error.what());
        // A player who was LoggedInAndSynced stays so when the network is merely out of reach; any
        // other exception below leaves him LoggedOut.
        state_ = before;
        isOutOfReach_ = true;
        co_return;
    } catch (...) {
        Log::Exception("[Social] signing in", std::current_exception());
        state_ = SocialNetworkState::LoggedOut;
    }
    if (IsSynced()) CompleteSyncing();
}

Task<> SocialNetwork::ConnectPlayer(Handle<IUserLegal> userLegal) {
    co_await LoginAndSync(userLegal);
    if (isOutOfReach_) reportNetworkStatus->Dispatch(GenericNetworkStatus::ConnectionFailed);
}

/*  While he is signing in, the outcome of that decides.  */
void SocialNetwork::SignOut() {
    const bool isSignedIn = IsSynced() || state_ == SocialNetworkState::LoggedIn;
    if (isSignedIn) state_ = SocialNetworkState::LoggedOut;
}

Task<SocialNetworkState> SocialNetwork::SignIn() {
    if (!co_await TryLoginAsync()) {
        Debug::LogWarning("Failed to login to {0}, aborting", NameOf(Type()));
        co_return SocialNetworkState::LoggedOut;
    }
    Debug::Log("Social ({0}): login successful, fetching user data", NameOf(Type()));
    const std::optional<UserData> user = co_await GetUserDataAsync();
    if (!user || user->userId.empty()) { // all devices would share the account without an id
        Debug::LogWarning("Social: error during fetching user data, aborting");
        co_return SocialNetworkState::LoggedOut;
    }
    if (co_await Link(*user)) co_return SocialNetworkState::LoggedInAndSynced;
    Debug::LogWarning("Failed to sync {0} with server, aborting", NameOf(Type()));
    co_return SocialNetworkState::LoggedIn;
}

Task<bool> SocialNetwork::Link(UserData user) {
    // The short answer is enough to see whether the account is linked and to whom. The detailed
    // one, from which the save is taken, is asked for only when the profiles differ.
    const auto status = co_await serverApi->GetSocialStatus(Type(), user.userId, /*detailedResponse=*/false);
    if (!status.IsOk()) co_return false;
    // An account that no gym has yet is simply linked to this one; there is nothing to choose.
    if (!status.result->isLinked)
        co_return co_await serverApi->LinkSocialNetworkAsync(Type(), user.userId, user.name) ==
            GenericNetworkStatus::OK;
    if (status.result->id == locallySavedData->ProfileId()) co_return true;

    Debug::Log("result ID: {0}, my ID: {1}", status.result->id, locallySavedData->ProfileId());
    const auto other = co_await serverApi->GetSocialStatus(Type(), user.userId, /*detailedResponse=*/true);
    if (!other.IsOk()) co_return false;
    co_return co_await socialConflictSolver->SolveSocialConflict(Type(), other.result->rawSave, user.userId);
}

void SocialNetwork::CompleteSyncing() {
    // Detached, so the announcement does not wait for the friends, and a failure there leaves the
    // player synced.
    TrySyncFriends().Detach();
    AnnounceState();
}

/*  If his friends cannot be read, the game server keeps those that it knows.  */
Task<> SocialNetwork::TrySyncFriends() {
    // This check has to come first: the default GetFriends throws a logic_error, which the handler
    // below for runtime_error would not catch.
    if (!SupportsFriends()) co_return;
    std::vector<std::string> ids;
    try {
        const std::vector<UserData> friends = co_await GetFriends();
        for (const UserData& each : friends) ids.push_back(each.userId);
    } catch (const std::runtime_error& error) { co_return Debug::LogWarning("Social: {0}", error.what()); }
    if (co_await serverApi->PostFriends(Type(), std::move(ids)) != GenericNetworkStatus::OK) co_return;
    Debug::Log("Social Networks: friends sync complete");
    // Dispatched only after the server has accepted the new list, since before that a fresh look
    // would find the old friends.
    friendsExpired->Dispatch();
}

Task<std::vector<UserData>> SocialNetwork::GetFriends() { ThrowUnsupported("Friends"); }
void SocialNetwork::ReportScore(int64_t, const std::string&) { ThrowUnsupported("Achievements"); }
void SocialNetwork::ReportAchievement(const std::string&, float) { ThrowUnsupported("Achievements"); }

void SocialNetwork::ThrowUnsupported(std::string_view what) const {
    throw std::logic_error(Format("Social Network {0} does not support {1}", NameOf(Type()), what));
}

}
