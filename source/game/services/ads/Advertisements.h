/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "engine/Log.h"
#include "engine/container/Inject.h"
#include "engine/container/MediatedView.h"
#include "engine/objects/World.h"
#include "engine/time/InTime.h"
#include "game/Common.h"
#include "game/player/profile/ProfileSaveModel.h"
#include "platform/ads/IAdsMediation.h"

namespace Quillfen::Liftora {

class IWallet;

/*  Stands in the first scene, and wakes when the start asks for it.  */
class Advertisements : public MediatedView {
public:
    static Handle<Advertisements> Instance() { return World::FindFirst<Advertisements>(); }

    void Init() { StartMediation().Detach(); }
    /*  Also when the service has failed or stays silent: the game starts without videos then.  */
    bool IsInitialized() const { return isInitialized_; }

    void SetupAdData(const AdvertisementsData& data) { adData_ = data; }
    /*  What the profile saves of the videos; none until it has been set up.  */
    const std::optional<AdvertisementsData>& AdData() const { return adData_; }
    void SetupCurLevel(int) {}
    void SetupWallet(Handle<IWallet>) {}
    void SetupInAppsCount(int) {}

private:
    Task<> StartMediation() {
        constexpr double patience = 5;
        try {
            const Task<> started = mediation->Initialize();
            if (!co_await InTime(started, patience)) throw std::runtime_error("no answer");
            co_await started;
        } catch (...) { Log::Exception("[Ads] starting the service", std::current_exception()); }
        isInitialized_ = true;
    }

    Inject<IAdsMediation> mediation{this};
    bool isInitialized_ = false;
    std::optional<AdvertisementsData> adData_;
};

}
