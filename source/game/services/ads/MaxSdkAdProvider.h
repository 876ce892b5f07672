/*  The adapter to the ad mediation service: keeps one ad of each kind loaded, turns the service's notices into one
    answer for each video, and reports what the ads have earned.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/services/ads/IAdvertisementNetwork.h"
#include "platform/ads/IAdsMediation.h"
#include "platform/analytics/IAnalyticsService.h"
#include "platform/system/ResettableDeviceId.h"

namespace Quillfen::Liftora {

/* Both kinds of ad share one shown-ad flag, so starting either kind closes the books on the other.
   The public calls answer at once with whether a show has begun; its outcome follows through the
   callback and the events of the base interface. */
class MaxSdkAdProvider : public Object, public IAdvertisementNetwork {
public:
    /* Returns before the service has started; onInitializationCompleted tells when the game need
       not wait any longer. */
    void Init() override { StartService().Detach(); }
    void Reset() override;

    bool IsRewardedVideoAvailable(const std::string&) const override { return IsReady(AdKind::Rewarded); }
    bool ShowRewardedVideo(ShowCallback callback, const std::string& placement) override;
    bool UseSkipIt(const std::string& placement) override;
    bool IsInterstitialAvailable(const std::string&) const override { return IsReady(AdKind::Interstitial); }
    bool ShowInterstitial(const std::string& placement) override;

private:
    Task<> StartService();
    void SetUpInterstitials();
    void SetUpRewardedVideos();
    void SetUp(AdKind kind);

    void Load(AdKind kind);
    Task<> LoadLater(AdKind kind);
    /* Does not ask the service before its start has succeeded, so every show is refused until
       then. */
    bool IsReady(AdKind kind) const { return isRunning_ && service->IsReady(kind); }
    void RefreshReadiness(AdKind kind);

    void ForgetShownAd(std::string_view call);
    void Show(AdKind kind, const std::string& placement);
    void OnInterstitialHidden();
    void OnReceivedReward();
    void OnRewardedHidden();
    Task<> SkipUnlessRewardFollows();
    void EndRewardedShow(ShowResult result);
    void AnswerWith(ShowResult result);

    void SendDisplayEvent(AdKind kind, const AdInfo& ad);
    void SendRevenueEvent(const AdInfo& ad);

    Inject<IAdsMediation> service{this};
    Inject<IAnalyticsService> analyticsService{this};
    Inject<ResettableDeviceId> resettableDeviceId{this};

    ShowCallback rewardedVideoCallback_; /* until it has been answered */
    /* Grows with each rewarded show and so tells a delayed task whether its own video is still the
       latest. */
    int rewardedShowCount_ = 0;
    /* Raised, in this order, once the service has started, while an ad of either kind is on
       screen, and between an earned reward and the closing of its video. */
    bool isRunning_ = false, currentlyShownAd_ = false, isRewardEarned_ = false;
};

}
