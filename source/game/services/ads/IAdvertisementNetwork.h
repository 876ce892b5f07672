/*  What the game asks of the adapter to an ad service. Quota and cooldowns are not
    its business, see Advertisements.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/Common.h"

#include <functional>
#include <string>

namespace Quillfen::Liftora {

enum class ShowResult { Finished, Failed, Skipped };

class IAdvertisementNetwork {
public:
    /*  `eCpm` is what a thousand such videos earn.  */
    using ShowCallback = std::function<void(ShowResult result, double eCpm)>;

    virtual ~IAdvertisementNetwork() = default;

    virtual void Init() = 0;
    /*  Called when the gym goes: a video that is still playing counts as failed.  */
    virtual void Reset() = 0;
    virtual void SetupCurLevel(int) {}
    virtual void SetupInAppsCount(int) {}

    virtual bool IsRewardedVideoAvailable(const std::string& placement) const = 0;
    /*  False if none has started. Else the callback is called exactly once, and before onRewardedVideoWatched.  */
    virtual bool ShowRewardedVideo(ShowCallback callback, const std::string& placement) = 0;
    /*  A ticket takes the place of a video, and counts as one that was watched.  */
    virtual bool UseSkipIt(const std::string& placement) = 0;
    virtual bool IsInterstitialAvailable(const std::string& placement) const = 0;
    virtual bool ShowInterstitial(const std::string& placement) = 0;

    Delegate<bool()> isInterstitialAllowedProvider;
    Event<> onInitializationCompleted; /* also when the service has failed or stays silent */
    Event<> onRewardedVideoAvailable, onInterstitialAvailable;
    Event<> onRewardedVideoWatched;
    Event<> onRewardedVideoClosed, onInterstitialVideoClosed;
};

}
