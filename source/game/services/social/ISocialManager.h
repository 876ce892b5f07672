/*  The social networks with which a player can sign in.  */
#pragma once

#include "engine/time/Task.h"
#include "game/Common.h"

#include <vector>

namespace Quillfen::Liftora {

class IPlayerProfileManager;
class IUserLegal;

class SocialNetwork : public Object {
public:
    /*  It signs in by itself as a gym starts; and nobody needs to wait for that.  */
    virtual bool AutoLogin() const = 0;
    virtual bool LoginAsynchronously() const = 0;
    virtual Task<> LoginAndSync(Handle<IUserLegal> userLegal) = 0;
    virtual Task<bool> NeedRelogin(Handle<IPlayerProfileManager> profile) = 0;

    /*  Whether it has leaderboards and the player is signed in.  */
    virtual bool TakesScores() const { return false; }
    virtual void ReportScore(int64_t /*score*/, const std::string& /*leaderboardId*/) {}
    /*  The same for achievements.  */
    virtual bool TakesAchievements() const { return false; }
    virtual void ReportAchievement(const std::string& /*id*/, float /*percent*/) {}
};

class ISocialManager {
public:
    virtual ~ISocialManager() = default;

    virtual bool IsInitialized() const = 0;
    virtual Task<> InitializeAsync() = 0;
    virtual std::vector<Handle<SocialNetwork>> GetAll() const = 0;
};

}
