/*  Stand-ins for outside services, see docs/stand-ins.md. Each answers at once, in the way that lets the game go
    on.  */
#pragma once

#include "engine/Log.h"
#include "platform/ads/IAdsMediation.h"
#include "platform/reports/IUserReporting.h"
#include "platform/store/IIapStore.h"

namespace platform {

class HouseAds : public Object, public IAdsMediation {
public:
    Task<> Initialize() override { co_return; }
    std::optional<bool> GetTcfConsent(int) const override { return std::nullopt; }
};

class LocalStore : public Object, public IIapStore, public IOnlineServices {
public:
    Task<> InitializeAsync(std::string) override { co_return; }
    void Init() override {
        if (!std::exchange(completedInit_, true)) initializeComplete(true);
    }
    bool CompletedInit() const override { return completedInit_; }

private:
    bool completedInit_ = false;
};

class ISocialNetworksProvider {};
class IOfferWallKeyProvider {};
class Platform : public Object, public IStoreOpener, public ISocialNetworksProvider, public IOfferWallKeyProvider {
public:
    void OpenStore() override { Log::Info("[Store] This build has no page in a store"); }
};

class DeviceId : public Object {};

class UserReporting : public Object, public IUserReporting {
public:
    void Configure() override {}
    void Update() override {}
};

class AndroidPerformanceTunerWrapper : public Object {
public:
    void Start(const Delegate<void()>& onStarted) { onStarted(); }
    void StartLoadingFromAppStart() {}
    void StartLoadingFromBackground() {}
    void StartCompleteReload() {}
    void StartLoadingFriend() {}
    void StopCurrentLoadingOp() {}
};

}
