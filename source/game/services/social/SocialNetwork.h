/*  The client of one outside network with which a player can sign in. Signing in also links his account there to his
    profile on the game server, so that he finds his gym and his friends on any device.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/time/Task.h"
#include "game/services/network/NetworkRecords.h"
#include "game/services/social/SocialSignals.h"

#include <optional>
#include <vector>

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class IServerApi;
class ISocialConflictSolver;
class IUserLegal;
class LocallySavedData;
namespace Signals {
class FriendsExpired;
class ReportNetworkStatus;
}

/*  The network could not be asked, which says nothing about the player.  */
struct UnreachableError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct UserData {
    std::string userId, name = {};
};

class SocialNetwork : public Object {
public:
    virtual SocialNetworkType Type() const = 0;
    /*  LoggedIn means that the network knows him, but the game server has not linked the account.  */
    SocialNetworkState State() const { return state_; }
    bool IsSynced() const { return state_ == SocialNetworkState::LoggedInAndSynced; }

    Task<bool> InitializeAsync();
    /*  It signs in by itself as a gym starts; and nobody needs to wait for that.  */
    virtual bool AutoLogin() const { return false; }
    virtual bool LoginAsynchronously() const { return false; }
    virtual Task<bool> NeedRelogin(Handle<IPlayerProfileManager>) { co_return false; }
    /*  Asks for consent, signs in and links the account. State tells how far that has got.  */
    virtual Task<> LoginAndSync(Handle<IUserLegal> userLegal);
    /*  The same for a player who has tapped "Connect": he is told if the network cannot be reached.  */
    Task<> ConnectPlayer(Handle<IUserLegal> userLegal);
    virtual Task<std::optional<UserData>> GetUserDataAsync() = 0;
    virtual void SignOut();

    // An operation that a network does not support throws.
    virtual bool SupportsFriends() const { return false; }
    virtual bool SupportsScores() const { return false; }
    virtual bool SupportsAchievements() const { return false; }
    /*  Whether it supports them and the player is signed in.  */
    virtual bool TakesScores() const { return SupportsScores() && IsSynced(); }
    virtual bool TakesAchievements() const { return SupportsAchievements() && IsSynced(); }
    virtual Task<std::vector<UserData>> GetFriends();
    virtual void ReportScore(int64_t score, const std::string& leaderboardId);
    virtual void ReportAchievement(const std::string& achievementId, float progressPercents);
    /*  The file of a user's picture, unchecked; empty if there is none.  */
    virtual Task<std::string> GetAvatar(std::string /*userId*/) { co_return ""; }

protected:
    virtual Task<bool> InitializeInternalAsync() { co_return true; }
    virtual Task<bool> TryLoginAsync() = 0;
    void AnnounceState() const { socialNetworkStateChanged->Dispatch(Type(), state_); }

private:
    /*  Returns the state that it has reached.  */
    Task<SocialNetworkState> SignIn();
    Task<bool> Link(UserData user);
    void CompleteSyncing();
    Task<> TrySyncFriends();
    [[noreturn]] void ThrowUnsupported(std::string_view what) const;

    Inject<IServerApi> serverApi{this};
    Inject<LocallySavedData> locallySavedData{this};
    Inject<ISocialConflictSolver> socialConflictSolver{this};
    Inject<Signals::SocialNetworkStateChanged> socialNetworkStateChanged{this};
    Inject<Signals::FriendsExpired> friendsExpired{this};
    Inject<Signals::ReportNetworkStatus> reportNetworkStatus{this};
    SocialNetworkState state_ = SocialNetworkState::Unitialized;
    bool isOutOfReach_ = false; /* as it was asked last */
};

}
