/*  The ads service: decides by quota and cooldowns whether a rewarded video or an interstitial may be shown, and shows
    it. It stands in the first scene and lives as long as the program. Features go through LogicAdvertisements or
    IAdsInteractionProvider, which add the player's level and his tickets.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "game/player/profile/ProfileSaveModel.h"
#include "game/services/ads/IAdvertisementNetwork.h"
#include "game/services/ads/RewardedAdCooldownEndEventSystem.h"

#include <optional>

namespace Quillfen::Liftora {

class IDateTime;
class ITutorialStateProvider;
class IWallet;
enum class GameState;
struct AdsPeriodConfig;
namespace Signals {
class SwitchGameState;
}

class Advertisements : public MediatedView {
public:
    static Handle<Advertisements> Instance();

    void Init();
    /*  True also when the service has failed or stays silent: the game starts without videos then.  */
    bool IsInitialized() const { return isInitialized_; }

    // The player's own gym sets these.
    void SetupAdData(const AdvertisementsData& data) { adData_ = data; }
    void SetupCurLevel(int level);
    void SetupWallet(Handle<IWallet> wallet) { wallet_ = wallet; }
    void SetupInAppsCount(int count);
    /*  The quota, which the profile saves. None during a reload and in a friend's gym.  */
    const std::optional<AdvertisementsData>& AdData() const { return adData_; }
    int CurLevel() const { return curLevel_; }

    // Rewarded videos.
    /*  Whether the quota allows another one.  */
    bool CanShowRewardedVideo() const;
    bool IsRewardedVideoAvailable(const std::string& placement, bool haveSkipIts, bool noLimits) const;
    /*  False if none has started; else the callback is called exactly once. The game is silent meanwhile.  */
    bool ShowRewardedVideo(IAdvertisementNetwork::ShowCallback callback, const std::string& placement);
    bool UseSkipIt(const std::string& placement);
    /*  The whole length of the cooldown, not what is left of it.  */
    TimeSpan CalculateTimeBeforeNextRewarded(std::string_view placement) const;
    bool CheckIsRewardedAdVideosOnGlobalCooldown() const;
    /*  Tells the player when cooldown and quota allow the next one; empty if they do now.  */
    std::string NextRewardedMessage(std::string_view placement) const;
    /*  Calls back when that video becomes available, once after each watched one.  */
    void SubscribeToRewardedAdCooldownEnd(const std::string& placement, Delegate<void()> callback);
    /*  Nothing shipped uses it yet.  */
    void UnsubscribeToRewardedAdCooldownEnd(const std::string& placement, const Delegate<void()>& callback);

    // Interstitials. Whoever has ever paid sees none.
    bool CanShowInterstitial() const { return inAppsCount_ < 1; }
    bool IsInterstitialAvailable(const std::string& placement) const;
    bool ShowInterstitial(const std::string& placement, bool useHardCooldownTimer);
    TimeSpan CalculateTimeBeforeNextInter(bool useHardCooldownTimer, std::string_view placement) const;

    Event<> onRewardedVideoAvailable, onInterstitialAvailable;
    Event<> onRewardedVideoWatched;              /* or a ticket was used */
    Event<> updateAdverticementEnabled_Callback; /* a cooldown has begun, the quota is used up or begins anew */

private:
    void OnStart() override;
    void OnUpdate() override;
    void OnGameStateChanged(GameState state);
    Routine CheckCooldownEnds();
    void OnVideoWatched();
    void OnClosedAd();
    const AdsPeriodConfig& RewardedPeriod() const;
    bool IsOnRewardedCooldown(std::string_view placement) const { return CooldownLeft(placement) > TimeSpan::zero; }
    TimeSpan CooldownLeft(std::string_view placement) const;

    Inject<IAdvertisementNetwork> currentNetwork{this};
    Inject<Signals::SwitchGameState> switchGameState{this};
    Inject<ITutorialStateProvider> tutorialStateProvider{this};
    Inject<IDateTime> dateTime{this};

    std::optional<AdvertisementsData> adData_;
    Handle<IWallet> wallet_;
    int inAppsCount_ = 0, curLevel_ = 0;
    DateTime lastRewardedFinishTime_, lastInterstitialFinishTime_;
    RewardedAdCooldownEndEventSystem cooldownEndEvents_;
    bool isInitialized_ = false;
};

}
