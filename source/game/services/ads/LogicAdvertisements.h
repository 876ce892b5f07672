/*  What the features of a gym call for a rewarded video. It adds the level from which videos are offered, lets a ticket
    take the place of one, and reports them. It also asks for an interstitial at five moments of play.

        if (ads->IsRewardedVideoAvailable(placement, noLimits))
            ads->ShowRewardedVideo([self = Handle(this)](bool earned) { if (earned && self) self->Pay(); }, placement);  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/services/ads/IAdsInteractionProvider.h"

#include <functional>
#include <string>

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class Game;
class ILogicTutorial;
class IPlayerProfileManager;
class IRewarder;
class IWallet;
struct Cost;
struct PlacementConfig;
namespace Signals {
class AchievementClaimed;
class WindowOpened;
}

class LogicAdvertisements : public LogicComponentOf<IAdsInteractionProvider, LogicAdvertisements> {
public:
    virtual bool IsRewardedVideoAvailable(const std::string& placement, bool noLimits) const;
    /*  False if it could not start. Else the callback says once whether the reward is earned: inside the call if the
        player has a ticket, which is then spent.  */
    virtual bool ShowRewardedVideo(std::function<void(bool)> callback, const std::string& placement);
    [[nodiscard]] bool SpendSkipIt(const std::string& placement);
    /*  A fixed reward stands in the save from its message on; the next start pays it if nobody has by then.  */
    void PromiseReward(const Cost& reward);
    void PayPromisedReward();

    /*  False for whoever has ever paid.  */
    bool CanShowInterstitials() const;
    bool IsInterstitialAvailable(const std::string& placement) const;
    bool RequestShowInterstitial(const std::string& placement, bool useHardCooldownTimer);

    void OnGameStarted(const GameStartedData&) override;

private:
    void Start() override;
    void OfferBreak(const PlacementConfig& placement, bool useHardCooldownTimer = false);
    void SendAdEvent(std::string_view name, const std::string& placement, double eCpm);

    Inject<IAnalytics> analytics{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IWallet> wallet{this};
    Inject<IRewarder> rewarder{this};
    Inject<Game> game{this};
    Inject<ILogicTutorial> tutorials{this};
    Inject<Signals::AchievementClaimed> achievementClaimed{this};
    Inject<Signals::WindowOpened> windowOpened{this};

    std::vector<std::string> promisedIds_;
};

}
