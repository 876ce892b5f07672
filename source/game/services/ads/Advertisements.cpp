/*
 * Guards the way to the ad network with a quota for rewarded videos and cooldowns for both kinds
 * of ad. A request passes the checks here and goes on to currentNetwork, whose events come back to
 * OnVideoWatched and OnClosedAd and move the cooldowns on. The quota in adData_ is renewed by
 * OnUpdate and dropped on a reload; level and purchase count, set from outside, decide its size.
 * While the game is in its Game state, a routine looks once a second for placements whose cooldown
 * has ended.
 */
#include "game/services/ads/Advertisements.h"

#include "game/core/audio/Sound.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"
#include "game/core/state/IDateTime.h"
#include "game/features/achievements/AchievementEvents.h"
#include "game/features/tutorials/ITutorialStateProvider.h"
#include "game/player/economy/IWallet.h"

namespace Quillfen::Liftora {

namespace {
constexpr TimeSpan shortestInterstitialGap(30 * TimeSpan::perSecond);

// A placement without a config counts as zero, so in the callers' std::max the cooldown of the
// period decides alone.
TimeSpan OwnCooldownOf(const PlacementConfig* placement) {
    return placement ? placement->placementSpecificCooldown : TimeSpan::zero;
}

void UnMuteGame() {
    if (Sound* const sound = Sound::Instance()) sound->UnMute();
}
}

Handle<Advertisements> Advertisements::Instance() { return World::FindFirst<Advertisements>(); }

void Advertisements::OnStart() {
    switchGameState->AddListener(this, &Advertisements::OnGameStateChanged);
    IAdvertisementNetwork& network = *currentNetwork;
    // The network calls this whenever it wants to know, so the answer follows the tutorial's state
    // at that moment and not the one at the start.
    network.isInterstitialAllowedProvider = {this,
                                             [this] { return !tutorialStateProvider->IsAnyBlockingTutorialRunning(); }};
    network.onInitializationCompleted.Add(this, [this] { isInitialized_ = true; });
    network.onRewardedVideoAvailable.Add(this, [this] { onRewardedVideoAvailable(); });
    network.onInterstitialAvailable.Add(this, [this] { onInterstitialAvailable(); });
    network.onRewardedVideoWatched.Add(this, &Advertisements::OnVideoWatched);
    network.onRewardedVideoClosed.Add(this, &Advertisements::OnClosedAd);
    network.onInterstitialVideoClosed.Add(this, &Advertisements::OnClosedAd);
    // A start begins both cooldowns, so restarting the game gets round neither.
    lastRewardedFinishTime_ = lastInterstitialFinishTime_ = dateTime->UtcNow();
}

void Advertisements::Init() {
    // Once initialization has completed, a further call does nothing; until then each call reaches
    // the network.
    if (!isInitialized_) currentNetwork->Init();
}

void Advertisements::SetupCurLevel(int level) {
    curLevel_ = level;
    currentNetwork->SetupCurLevel(level);
}

void Advertisements::SetupInAppsCount(int count) {
    inAppsCount_ = count;
    currentNetwork->SetupInAppsCount(count);
}

void Advertisements::OnUpdate() {
    if (!adData_) return;
    // Time run over is not carried on: with 0.01 seconds left and a frame of 0.03, the next period
    // still begins at its full length. That length is read for the level the player has now.
    adData_->curPeriodTimeLeft -= Clock::Current().FrameTime();
    if (adData_->curPeriodTimeLeft > 0) return;
    const bool wasUsed = adData_->videoWatchedCount > 0;
    adData_ = AdvertisementsData{.curPeriodTimeLeft = static_cast<float>(RewardedPeriod().resetTime.Seconds())};
    if (wasUsed) updateAdverticementEnabled_Callback(); // a period without a length would else announce every frame
}

void Advertisements::OnGameStateChanged(GameState state) {
    if (state != GameState::Game && state != GameState::Reloading) return;
    // Both states end the old routine first, so entering Game twice in a row never leaves two of
    // them polling. Other states return above and let it run on.
    StopRoutines();
    if (state == GameState::Game) {
        StartRoutine(CheckCooldownEnds());
        return;
    }
    // With no quota CanShowRewardedVideo refuses until SetupAdData brings a new one. The sound is
    // restored here as well, so it does not depend on a closing event from the video that Reset
    // ends.
    adData_.reset();
    currentNetwork->Reset();
    UnMuteGame();
}

// ----------------------------------------------------------------------------------------------------- rewarded videos

const AdsPeriodConfig& Advertisements::RewardedPeriod() const {
    return DataTables::Instance().rewardedAdsConfig.globalSettings.GetPeriodConfigForLevel(curLevel_);
}

bool Advertisements::CanShowRewardedVideo() const {
    const AdsPeriodConfig& period = RewardedPeriod();
    // Payers have a limit of their own. With impressions 5 and impressionsPayers 8, a fifth
    // watched video ends the period's quota for a player without purchases, while one with a
    // purchase has three left.
    return adData_ && adData_->videoWatchedCount < (inAppsCount_ < 1 ? period.impressions : period.impressionsPayers);
}

TimeSpan Advertisements::CalculateTimeBeforeNextRewarded(std::string_view placement) const {
    const RewardedVideosPlacements& placements = DataTables::Instance().rewardedAdsConfig.placementSettings;
    // The longer one wins: a placement with 60 seconds in a period with 180 waits 180, one with
    // 300 waits 300.
    return std::max(OwnCooldownOf(placements.GetConfigByPlacementId(placement)), RewardedPeriod().cooldown);
}

TimeSpan Advertisements::CooldownLeft(std::string_view placement) const {
    // Goes below zero once the cooldown is over. With 180 seconds of cooldown it is 120 a minute
    // after the last video and minus 120 after five minutes, hence the callers' comparison with
    // zero.
    return lastRewardedFinishTime_ + CalculateTimeBeforeNextRewarded(placement) - dateTime->UtcNow();
}

std::string Advertisements::NextRewardedMessage(std::string_view placement) const {
    const TimeSpan newQuota =
        adData_ && !CanShowRewardedVideo() ? TimeSpan::FromSeconds(adData_->curPeriodTimeLeft) : TimeSpan::zero;
    // Both waits must be over, so the longer is told: 40 seconds of cooldown and 600 until the new
    // quota give 600. The quota adds nothing as long as it has videos left.
    const TimeSpan wait = std::max(CooldownLeft(placement), newQuota);
    return wait > TimeSpan::zero ? Loc::Get("idNextAdIn", PrintHelper::GetTimeString(wait)) : std::string();
}

bool Advertisements::CheckIsRewardedAdVideosOnGlobalCooldown() const { return IsOnRewardedCooldown({}); }

bool Advertisements::IsRewardedVideoAvailable(const std::string& placement, bool haveSkipIts, bool noLimits) const {
    // A ticket needs no video, so it passes before quota, cooldown and network are asked. Below,
    // noLimits lifts the quota alone; the cooldown still holds.
    if (haveSkipIts) return true;
    return (noLimits || CanShowRewardedVideo()) && !IsOnRewardedCooldown(placement) &&
           currentNetwork->IsRewardedVideoAvailable(placement);
}

bool Advertisements::ShowRewardedVideo(IAdvertisementNetwork::ShowCallback callback, const std::string& placement) {
    // Only the cooldown is checked here, not the quota, which fits callers that asked for
    // availability with noLimits.
    if (IsOnRewardedCooldown(placement)) {
        Debug::LogError("Not showing rewarded because of cooldown, need investigation");
        return false;
    }
    const auto onResult = [callback = std::move(callback)](ShowResult result, double eCpm) {
        callback(result, eCpm);
        WatchAd::Send();
    };
    if (Sound* const sound = Sound::Instance()) sound->Mute(); // first, because a video may fail inside the call
    if (!currentNetwork->ShowRewardedVideo(onResult, placement)) {
        UnMuteGame();
        return false;
    }
    lastRewardedFinishTime_ = dateTime->UtcNow();
    cooldownEndEvents_.RefreshEvent(); // a video that is left early has its cooldown, too
    updateAdverticementEnabled_Callback();
    return true;
}

bool Advertisements::UseSkipIt(const std::string& placement) {
    if (!currentNetwork->UseSkipIt(placement)) return false;
    WatchAd::Send();
    return true;
}

void Advertisements::OnVideoWatched() {
    // Counted before the check below, so the video that uses up the quota is announced at once:
    // with a limit of 5, the fifth raises 4 to 5 and listeners hear of it.
    if (adData_) ++adData_->videoWatchedCount;
    // Moves the cooldown from the video's start to its end. With 180 seconds of cooldown, a video
    // of 30 seconds puts the next one 210 seconds after the start.
    lastRewardedFinishTime_ = dateTime->UtcNow();
    cooldownEndEvents_.RefreshEvent();
    if (!CanShowRewardedVideo()) updateAdverticementEnabled_Callback();
    Debug::Log("Invoking OnRewardedWatch");
    onRewardedVideoWatched();
}

void Advertisements::OnClosedAd() {
    UnMuteGame();
    // Both kinds of ad end here, so a rewarded video also puts off the next interstitial.
    lastInterstitialFinishTime_ = dateTime->UtcNow();
}

void Advertisements::SubscribeToRewardedAdCooldownEnd(const std::string& placement, Delegate<void()> callback) {
    cooldownEndEvents_.Subscribe(placement, std::move(callback));
}

void Advertisements::UnsubscribeToRewardedAdCooldownEnd(const std::string& placement,
                                                        const Delegate<void()>& callback) {
    cooldownEndEvents_.Unsubscribe(placement, callback);
}

Routine Advertisements::CheckCooldownEnds() {
    co_await NextFrame();
    // The wait stands in the loop head, so continue runs it too and a skipped pass costs a second
    // instead of spinning.
    for (;; co_await GameSeconds(1)) {
        // Tested first because availability is always true with a ticket; without this line ticket
        // holders would be called back during the cooldown.
        if (CheckIsRewardedAdVideosOnGlobalCooldown()) continue;
        const bool haveSkipIts = wallet_ && wallet_->GetAmountOf(CurrencyType::SkipIts) > 0;
        cooldownEndEvents_.TryTriggerEvent([this, haveSkipIts](const std::string& placement) {
            return IsRewardedVideoAvailable(placement, haveSkipIts, /*noLimits=*/false);
        });
    }
}

// ------------------------------------------------------------------------------------------------------- interstitials

bool Advertisements::IsInterstitialAvailable(const std::string& placement) const {
    return CanShowInterstitial() && currentNetwork->IsInterstitialAvailable(placement);
}

TimeSpan Advertisements::CalculateTimeBeforeNextInter(bool useHardCooldownTimer, std::string_view placement) const {
    const InterstitialAdsConfig& config = DataTables::Instance().interstitialAdsConfig;
    const AdsPeriodConfig& period = config.globalSettings.GetPeriodConfigForLevel(curLevel_);
    return std::max(OwnCooldownOf(config.placementSettings.GetConfigByPlacementId(placement)),
                    useHardCooldownTimer ? period.hardCooldown : period.cooldown);
}

bool Advertisements::ShowInterstitial(const std::string& placement, bool useHardCooldownTimer) {
    if (!CanShowInterstitial()) {
        Log::Info("Not showing inter because prohibited");
        return false;
    }
    // The gap has a floor whatever the config says: 10 seconds configured still means 30, while
    // 120 stays 120.
    const TimeSpan gap =
        std::max(CalculateTimeBeforeNextInter(useHardCooldownTimer, placement), shortestInterstitialGap);
    if (dateTime->UtcNow() < lastInterstitialFinishTime_ + gap) {
        Log::Info("Not showing inter because of cooldown");
        return false;
    }
    if (!currentNetwork->ShowInterstitial(placement)) return false;
    // Set at the start and again in OnClosedAd, so the gap is kept even before the closing is
    // reported.
    lastInterstitialFinishTime_ = dateTime->UtcNow();
    return true;
}

}
