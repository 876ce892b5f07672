/*  The desktop's social network, for trying things out. Signing in asks for no password: it makes the player the
    SocialUser of the ServiceSettings, and lasts until he signs out. What is read comes from the SocialUrl.  */
#pragma once

#include "engine/container/Inject.h"
#include "platform/social/ISocialService.h"

namespace platform {

class HttpClient;

class TestSocialService : public Object, public ISocialService {
public:
    bool IsInitialized() const override { return true; }
    Task<> Initialize() override { co_return; }
    bool IsLoggedIn() const override;
    Task<std::string> LogInWithReadPermissions(std::vector<std::string> permissions) override;
    void LogOut() override;
    std::vector<std::string> TokenPermissions() const override { return permissions_; }
    Task<GraphResult> Get(std::string path) override;

private:
    Inject<HttpClient> http{this};
    std::vector<std::string> permissions_;
};

}
