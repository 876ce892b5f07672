/*  Stand-ins for the game server, friends and news, see docs/stand-ins.md. They are those of a game without an address:
    it starts at once, and nothing is ever sent.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/framework/StandInCommand.h"
#include "game/services/server/IServerApi.h"
#include "game/services/social/ISocialManager.h"

namespace Quillfen::Liftora {

class ServerApi : public Object, public IServerApi {
public:
    Task<BootResponse> BootAsync(float, float) override { co_return BootResponse(); }
};

class Session : public Object {
public:
    virtual Task<LoginStatus> TryStartSession() { co_return LoginStatus::NotInitialized; }
    virtual void Logout() {}
};

class SocialManager : public Object, public ISocialManager {
public:
    bool IsInitialized() const override { return isInitialized_; }
    Task<> InitializeAsync() override {
        isInitialized_ = true;
        co_return;
    }
    std::vector<Handle<SocialNetwork>> GetAll() const override { return {}; }

private:
    bool isInitialized_ = false;
};

class IFriendsManager {
public:
    virtual ~IFriendsManager() = default;
    virtual void Initialize() = 0;
};
class NetworkFriendsManager : public Object, public IFriendsManager {
public:
    void Initialize() override {}
};

class Messaging : public Object {
public:
    virtual void Init() {}
};

class FacebookBonusListener : public Object {
public:
    void Initialize() {}
};

class LocalNetworkData : public Object {
public:
    bool TryConvertFromNetworkData() { return false; }
};

class INewsProvider {
public:
    virtual ~INewsProvider() = default;
};
class NewsProvider : public LogicComponent, public INewsProvider {};
class LocalNewsProvider : public Object {};
class ShowNewsCommand : public StandInCommand {};

class AvatarLoader : public Object {};
class INetworkStatusChecker {};
class XNetworkCore : public Object, public INetworkStatusChecker {};

}
