/*  The two kinds of outside service below the game's social network clients.  */
#pragma once

#include "engine/records/Json.h"
#include "engine/time/Task.h"
#include "platform/Common.h"

#include <string>
#include <vector>

namespace platform {

struct GraphResult {
    std::string error = {}; /* empty if there was none */
    bool isCancelled = false, isUnreachable = false;
    std::string body = {}; /* a JSON document, or the bytes of a picture */
};

/*  A network of people, who have names, pictures and friends.  */
class ISocialService {
public:
    virtual ~ISocialService() = default;

    virtual bool IsInitialized() const = 0;
    virtual Task<> Initialize() = 0;
    virtual bool IsLoggedIn() const = 0;
    /*  Returns the error. Without one, IsLoggedIn tells whether the player has gone through with it.  */
    virtual Task<std::string> LogInWithReadPermissions(std::vector<std::string> permissions) = 0;
    virtual void LogOut() = 0;
    /*  Returns the permissions that he gave when he signed in.  */
    virtual std::vector<std::string> TokenPermissions() const = 0;
    virtual Task<GraphResult> Get(std::string path) = 0;
};

/*  A platform's service for games, which keeps scores and achievements. Each task tells whether it has worked.  */
class IGamesService {
public:
    virtual ~IGamesService() = default;

    virtual bool IsAuthenticated() const = 0;
    virtual Task<bool> Authenticate() = 0;
    virtual std::string UserId() const = 0;
    virtual std::string UserName() const = 0;
    virtual Task<bool> ReportScore(int64_t score, std::string leaderboardId) = 0;
    virtual Task<bool> ReportProgress(std::string achievementId, float percents) = 0;
};

}
