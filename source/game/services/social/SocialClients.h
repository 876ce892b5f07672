/*  The three clients of social networks. The platform says which of them a build offers.  */
#pragma once

#include "game/services/social/SocialNetwork.h"
#include "platform/social/ISocialService.h"

namespace Quillfen::Liftora {

class FacebookNetwork : public SocialNetwork {
public:
    SocialNetworkType Type() const override { return SocialNetworkType::Facebook; }
    Task<bool> NeedRelogin(Handle<IPlayerProfileManager> profile) override;
    Task<std::optional<UserData>> GetUserDataAsync() override;
    void SignOut() override;
    bool SupportsFriends() const override { return true; }
    Task<std::vector<UserData>> GetFriends() override;
    /*  Until the player has signed in, and so has consented, the network is asked for no picture.  */
    Task<std::string> GetAvatar(std::string userId) override;

private:
    struct GraphAnswer {
        std::string error;
        Json dictionary = {}; /* null if there is none */
    };

    Task<bool> InitializeInternalAsync() override;
    Task<bool> TryLoginAsync() override;
    Task<std::vector<std::string>> FetchPermissions();
    Task<GraphAnswer> Fetch(std::string path);

    Inject<ISocialService> service{this};
    std::optional<UserData> userData_;
    bool doPicturesFail_ = false;
};

/*  Tries to sign in as a gym starts: for ever once that has worked, and else until its attempts are used up.  */
class AutoLoginSocialNetwork : public SocialNetwork {
public:
    bool AutoLogin() const override { return WasConnected() || ForceStartUpLoginsAttempts() > 0; }
    bool LoginAsynchronously() const override { return WasConnected(); }
    void SignOut() override;
    bool SupportsScores() const override { return true; }
    bool SupportsAchievements() const override { return true; }

protected:
    Task<bool> TryLoginAsync() override;
    virtual int ConnectionAttemptsCount() const { return 3; }
    virtual Task<bool> TryLoginAsyncInternal(bool silentLogin) = 0;

private:
    std::string Key(std::string_view ending) const { return Format("{0}{1}", NameOf(Type()), ending); }
    bool WasConnected() const;
    int ForceStartUpLoginsAttempts() const;
};

/*  It has no service behind it yet, and so knows no user.  */
class GooglePlayNetwork : public AutoLoginSocialNetwork {
public:
    SocialNetworkType Type() const override { return SocialNetworkType::GooglePlay; }
    Task<std::optional<UserData>> GetUserDataAsync() override;
    void SignOut() override { SocialNetwork::SignOut(); }
    void ReportScore(int64_t, const std::string&) override {}
    void ReportAchievement(const std::string&, float) override {}

private:
    Task<bool> TryLoginAsyncInternal(bool) override { co_return true; }
};

class GameCenterNetwork : public AutoLoginSocialNetwork {
public:
    SocialNetworkType Type() const override { return SocialNetworkType::GameCenter; }
    Task<std::optional<UserData>> GetUserDataAsync() override;
    void ReportScore(int64_t score, const std::string& leaderboardId) override;
    void ReportAchievement(const std::string& achievementId, float progressPercents) override;

private:
    int ConnectionAttemptsCount() const override { return 1; }
    Task<bool> TryLoginAsyncInternal(bool silentLogin) override;
    Task<> LogFailure(Task<bool> report, double progress, std::string kind, std::string id);

    Inject<IGamesService> service{this};
};

}
