/*
 * Starts the ad service, keeps interstitials and rewarded videos loaded, shows them on request and
 * reports displays and revenue to analytics. Each kind runs in a circle: Load, a readiness notice,
 * Show, a closing or failure notice, then Load again. The state shared by the notices is small:
 * one flag for an ad on screen, one for a reward already earned, and the callback of the current
 * video. AnswerWith is the one place that calls and clears that callback, so a video is answered
 * at most once, whichever notice comes first.
 */
#include "game/services/ads/MaxSdkAdProvider.h"

#include "engine/files/Settings.h"
#include "engine/time/InTime.h"
#include "game/core/framework/Debug.h"
#include "platform/ServiceSettings.h"

namespace Quillfen::Liftora {

namespace {
// Real seconds.
constexpr double startPatience = 5, reloadDelay = 3, lateRewardPatience = 0.5;
}

// Announces the end of initialization once, whether the service answers, fails or is slow. If it
// answers after 8 seconds, the game is released at 5 and the ads are set up at 8.
Task<> MaxSdkAdProvider::StartService() {
    bool isStartHeldUp = true;
    try {
        const Task<> started = service->Initialize(SettingsOf<ServiceSettings>().adsSdkKey, resettableDeviceId->value);
        if (!co_await InTime(started, startPatience)) {
            Debug::LogWarning("[Ads] The service does not answer; the game starts without waiting for videos");
            // Cleared before the announcement, so that the last line of the method cannot announce
            // a second time.
            isStartHeldUp = false;
            onInitializationCompleted();
        }
        // Waits on for the same start without a limit, so a late answer still brings the ads into
        // use.
        co_await started;
        // Must come before the set-up, because IsReady answers false until then and a load notice
        // would report the ad as unavailable.
        isRunning_ = true;
        SetUpInterstitials();
        SetUpRewardedVideos();
    } catch (...) { Log::Exception("[Ads] starting the service", std::current_exception()); }
    if (isStartHeldUp) onInitializationCompleted();
}

void MaxSdkAdProvider::SetUpInterstitials() {
    AdNotices& notices = service->Notices(AdKind::Interstitial);
    notices.loaded.Add(this, [] { Debug::Log("[Ads] InterAdReady"); });
    notices.loadFailed.Add(this, [](int code) { Debug::Log("[Ads] InterstitialAdLoadFailed. Code: {0}", code); });
    notices.clicked.Add(this, [] { Debug::Log("[Ads] InterAdClicked"); });
    notices.hidden.Add(this, &MaxSdkAdProvider::OnInterstitialHidden);
    // Clears the flag so that the next show is not logged as overlapping, and tries a new load
    // after the delay.
    notices.displayFailed.Add(this, [this](int code) {
        Debug::Log("[Ads] InterAdShowFailed. Code: {0}", code);
        currentlyShownAd_ = false;
        LoadLater(AdKind::Interstitial).Detach();
    });
    SetUp(AdKind::Interstitial);
}

void MaxSdkAdProvider::SetUpRewardedVideos() {
    AdNotices& notices = service->Notices(AdKind::Rewarded);
    notices.displayed.Add(this, [](const AdInfo&) { Debug::Log("[Ads] RewardedAdOpened"); });
    notices.receivedReward.Add(this, &MaxSdkAdProvider::OnReceivedReward);
    notices.hidden.Add(this, &MaxSdkAdProvider::OnRewardedHidden);
    notices.displayFailed.Add(this, [this](int code) {
        Debug::LogError("[Ads] Rewarded video ad watch error: {0}", code);
        // Takes the callback before the listeners hear of the end; a reward notice that still
        // arrives finds none and is ignored.
        AnswerWith(ShowResult::Failed);
        EndRewardedShow(ShowResult::Failed);
    });
    SetUp(AdKind::Rewarded);
}

// Adds the listeners that both kinds share and then starts the first load. The load comes last, so
// that even a notice sent from inside that call finds its listeners.
void MaxSdkAdProvider::SetUp(AdKind kind) {
    AdNotices& notices = service->Notices(kind);
    notices.loaded.Add(this, [this, kind] { RefreshReadiness(kind); });
    notices.loadFailed.Add(this, [this, kind](int) {
        RefreshReadiness(kind);
        // A failed load leads to another attempt 3 seconds later, and this repeats for as long as
        // loads fail.
        LoadLater(kind).Detach();
    });
    notices.displayed.Add(this, [this, kind](const AdInfo& ad) { SendDisplayEvent(kind, ad); });
    notices.revenuePaid.Add(this, &MaxSdkAdProvider::SendRevenueEvent);
    Load(kind);
}

// A video that is still waiting for its answer gets Failed here, and a later reward notice for it
// is then ignored.
void MaxSdkAdProvider::Reset() {
    Debug::Log("[Ads] Reset");
    currentlyShownAd_ = isRewardEarned_ = false;
    AnswerWith(ShowResult::Failed);
}

// ------------------------------------------------------------------------------------------------------------- loading

void MaxSdkAdProvider::Load(AdKind kind) {
    const ServiceSettings& settings = SettingsOf<ServiceSettings>();
    service->Load(kind, kind == AdKind::Rewarded ? settings.rewardedAdUnitId : settings.interstitialAdUnitId);
}

// The callers detach this task, so they go on at once and the load follows by itself.
Task<> MaxSdkAdProvider::LoadLater(AdKind kind) {
    co_await RealSeconds(reloadDelay);
    Load(kind);
}

// Announces only availability; the loss of it is merely logged. Listeners may hear the same news
// repeatedly, since this also runs when nothing has changed.
void MaxSdkAdProvider::RefreshReadiness(AdKind kind) {
    const bool isReady = IsReady(kind), isRewarded = kind == AdKind::Rewarded;
    if (isReady) (isRewarded ? onRewardedVideoAvailable : onInterstitialAvailable)();
    Debug::Log(isRewarded ? "[Ads] Rewarded video avail to {0}" : "[Ads] Inter availability to {0}", isReady);
}

// ------------------------------------------------------------------------------------------------------------- showing

bool MaxSdkAdProvider::ShowInterstitial(const std::string& placement) {
    // Without a provider, interstitials count as forbidden.
    const bool isAllowed = isInterstitialAllowedProvider && isInterstitialAllowedProvider();
    // Refusing before ForgetShownAd leaves a running ad and its callback untouched.
    if (!isAllowed || !IsReady(AdKind::Interstitial)) return false;
    ForgetShownAd("ShowAd");
    Debug::Log("[Ads] ShowInterstitial");
    Show(AdKind::Interstitial, placement);
    return true;
}

// On false the callback is dropped without a call; on true it is answered later through
// AnswerWith.
bool MaxSdkAdProvider::ShowRewardedVideo(ShowCallback callback, const std::string& placement) {
    if (!IsReady(AdKind::Rewarded)) return false;
    // Must precede the storing of the new callback, which would otherwise be answered with Skipped
    // at once.
    ForgetShownAd("ShowRewardedAd");
    rewardedVideoCallback_ = std::move(callback);
    ++rewardedShowCount_;
    Debug::Log("[Ads] ShowRewardedVideo");
    Show(AdKind::Rewarded, placement);
    return true;
}

// Counts as a watched video without showing one. The caller gets no callback, only the event,
// while an earlier video still waiting is answered with Skipped.
bool MaxSdkAdProvider::UseSkipIt(const std::string&) {
    ForgetShownAd("ShowRewardedAd");
    Debug::Log("[Ads] SkipIt");
    onRewardedVideoWatched();
    return true;
}

// Makes room for the next ad. A video that has closed but still waits for a late reward is
// answered with Skipped here too, without the error message, because its flag is already down.
void MaxSdkAdProvider::ForgetShownAd(std::string_view call) {
    if (std::exchange(currentlyShownAd_, false))
        Debug::LogError("[Ads] {0} called, but currently shown ad is supposedly not over yet. Closing previous.", call);
    isRewardEarned_ = false;
    AnswerWith(ShowResult::Skipped);
}

void MaxSdkAdProvider::Show(AdKind kind, const std::string& placement) {
    currentlyShownAd_ = true; // first, because the service may fail inside the call
    service->Show(kind, placement);
    RefreshReadiness(kind);
}

void MaxSdkAdProvider::OnInterstitialHidden() {
    Debug::Log("[Ads] InterAdClosed");
    // Lowered before the event, so that a listener which starts another ad does not seem to
    // interrupt this one.
    currentlyShownAd_ = false;
    onInterstitialVideoClosed();
    RefreshReadiness(AdKind::Interstitial);
    LoadLater(AdKind::Interstitial).Detach();
}

/*  A video counts as watched once it has both earned its reward and closed, in either order.  */
void MaxSdkAdProvider::OnReceivedReward() {
    // Without a callback the video has already been answered or reset, so a repeated or very late
    // reward changes nothing.
    if (!rewardedVideoCallback_) return;
    const bool hasClosed = !currentlyShownAd_;
    // Remembered only while the video is still open, for OnRewardedHidden to announce it as
    // watched; after the closing, the announcement is made below instead.
    isRewardEarned_ = !hasClosed;
    AnswerWith(ShowResult::Finished);
    Debug::Log("[Ads] RewardedAdRewarded");
    if (hasClosed) onRewardedVideoWatched();
}

void MaxSdkAdProvider::OnRewardedHidden() {
    Debug::Log("[Ads] RewardVideoAdClosed");
    const bool wasWatched = std::exchange(isRewardEarned_, false);
    if (wasWatched)
        onRewardedVideoWatched();
    else
        SkipUnlessRewardFollows().Detach();
    EndRewardedShow(wasWatched ? ShowResult::Finished : ShowResult::Skipped);
}

// Gives a reward half a second to arrive after the closing. If it does, the callback is gone and
// AnswerWith does nothing. If video 5 starts while video 4 is waiting, the counts differ and the
// callback of video 5 is left alone.
Task<> MaxSdkAdProvider::SkipUnlessRewardFollows() {
    const int show = rewardedShowCount_;
    co_await RealSeconds(lateRewardPatience);
    if (show == rewardedShowCount_) AnswerWith(ShowResult::Skipped);
}

// Ends the show but does not answer the callback; the result is only logged. It can therefore say
// Skipped for a video whose reward arrives a moment later.
void MaxSdkAdProvider::EndRewardedShow(ShowResult result) {
    currentlyShownAd_ = false;
    onRewardedVideoClosed();
    RefreshReadiness(AdKind::Rewarded);
    RefreshReadiness(AdKind::Interstitial);
    Debug::Log("[Ads] Rewarded over with result {0}", NameOf(result));
    Load(AdKind::Rewarded);
}

void MaxSdkAdProvider::AnswerWith(ShowResult result) {
    // Emptied before the call, so that a callback which starts another video can store a new one
    // without losing it.
    if (const ShowCallback callback = std::exchange(rewardedVideoCallback_, nullptr))
        Guard("[Ads] the end of a video", [&] { callback(result, /*eCpm=*/0); });
}

// ----------------------------------------------------------------------------------------------------------- reporting

void MaxSdkAdProvider::SendDisplayEvent(AdKind kind, const AdInfo& ad) {
    analyticsService->LogEvent("debug_ad_displayed", {{"type", kind == AdKind::Rewarded ? "rew" : "int"},
                                                      {"adUnitId", ad.adUnitId},
                                                      {"placement", ad.placement},
                                                      {"adFormat", ad.adFormat},
                                                      {"creativeId", ad.creativeId},
                                                      {"dsp", ad.dspName},
                                                      {"network", ad.networkName},
                                                      {"placement", ad.networkPlacement}});
}

void MaxSdkAdProvider::SendRevenueEvent(const AdInfo& ad) {
    Debug::Log("SentRevenueEvent => {0} {1}", ad.adUnitId, ad.placement);
    // A revenue of 0 is still reported; only negative values are dropped.
    if (ad.revenue < 0) return Debug::LogWarning("BusinessEventsRouter: filtered AdRevenueInfo with negative value.");
    analyticsService->LogEvent("ad_impression", {{"ad_platform", "AppLovin"},
                                                 {"ad_source", ad.networkName},
                                                 {"ad_unit_name", ad.adUnitId},
                                                 {"ad_format", ad.adFormat},
                                                 {"value", ad.revenue},
                                                 {"currency", "USD"},
                                                 {"location", service->CountryCode()},
                                                 {"ad_provider", "MAX"},
                                                 {"creative_name", ad.creativeId},
                                                 {"placement", ad.placement},
                                                 {"network_placement", ad.networkPlacement}});
}

}
