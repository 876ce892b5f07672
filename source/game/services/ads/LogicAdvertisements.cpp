/*
 * Stands between a gym and the ads service, adding level, tickets and reports to the checks made
 * there. Moments of play lead to OfferBreak, which tests the placement's level, and on to
 * RequestShowInterstitial, which tests the general level and mini games before it asks for the ad.
 * A rewarded request takes the ticket if there is one, else a video, and answers through the
 * caller's callback. Promised rewards are saved with the rewarder, and promisedIds_ keeps their
 * ids until they are paid.
 */
#include "game/services/ads/LogicAdvertisements.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"
#include "game/features/achievements/AchievementEvents.h"
#include "game/features/achievements/AchievementSignals.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/ExerciseFlags.h"
#include "game/gym/persons/PersonData.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/rewards/IRewarder.h"
#include "game/services/ads/Advertisements.h"
#include "game/ui/windows/WindowSignals.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
const InterstitialAdsPlacements& BreakMoments() {
    return DataTables::Instance().interstitialAdsConfig.placementSettings;
}
int FirstLevelWithBreaks() { return DataTables::Instance().interstitialAdsConfig.globalSettings.startLevel; }
}

void LogicAdvertisements::Start() {
    // Windows are the one moment that uses the hard cooldown; the other moments leave the flag at
    // its default and use the ordinary one.
    windowOpened->AddListener(
        this, [this](WindowType) { OfferBreak(BreakMoments().windowOpen, /*useHardCooldownTimer=*/true); });
    achievementClaimed->AddListener(this, [this] { OfferBreak(BreakMoments().achievementClaim); });
    CompleteDailyActivity::Event.Add(this, [this] { OfferBreak(BreakMoments().dailyQuestClaim); });
    CharacterStartExerciseEvent::Event.Add(
        this, [this](Person&, Equipment&, const Exercise&, ExerciseInitiator by, TimeSpan, ExerciseFlags flags, float) {
            // Exercises that are restored, or started by someone other than the player, offer no
            // break.
            if (by == ExerciseInitiator::Player && !HasFlag(flags, ExerciseFlags::Restored))
                OfferBreak(BreakMoments().exerciseStart);
        });
}

/*  It cannot be done in Start, because the level is known only once the save is loaded.  */
void LogicAdvertisements::OnGameStarted(const GameStartedData&) {
    if (tutorials->IsAnyTutorialNeeded()) return; // it would begin behind the break, and its time run out
    // A count of 1 offers nothing; from 2 on, each start of a gym does, unless a tutorial is
    // needed.
    if (game->GameStateGameCount() > 1) OfferBreak(BreakMoments().friendVisit);
}

// ----------------------------------------------------------------------------------------------------- rewarded videos

bool LogicAdvertisements::IsRewardedVideoAvailable(const std::string& placement, bool noLimits) const {
    const RewardedAdsConfig& config = DataTables::Instance().rewardedAdsConfig;
    const PlacementConfig* const place = config.placementSettings.GetConfigByPlacementId(placement);
    // The stricter level holds: a general start at 3 and a placement at 5 give 5. A placement
    // without a config counts as 0, which leaves 3.
    const int firstLevel = std::max(config.globalSettings.startLevel, place ? place->minLevel : 0);
    return playerProfile->OwnLevel() >= firstLevel &&
           Advertisements::Instance()->IsRewardedVideoAvailable(placement, playerProfile->HaveSkipIts(), noLimits);
}

bool LogicAdvertisements::ShowRewardedVideo(std::function<void(bool)> callback, const std::string& placement) {
    const Handle<Advertisements> ads = Advertisements::Instance();
    if (playerProfile->HaveSkipIts()) {
        // The order matters: if UseSkipIt refuses, the && stops and no ticket is spent. The
        // function returns true either way, because the callback has already had its answer.
        callback(ads->UseSkipIt(placement) && SpendSkipIt(placement));
        return true;
    }

    // On a phone a video pauses the game, which must not count as a long absence.
    const bool before = std::exchange(game->noReloadAfterPause, true);
    // The gym may be gone when the video ends, so this object is held by a handle and tested. The
    // pause flag is put back before that test, or it would stay set after such an end.
    const auto onResult = [self = Handle(this), program = Handle(&*game), before, placement,
                           callback = std::move(callback)](ShowResult result, double eCpm) {
        program->noReloadAfterPause = before;
        if (!self) return;
        // Skipped and Failed both answer false, and neither sends an event.
        const bool isEarned = result == ShowResult::Finished;
        if (isEarned) self->SendAdEvent("Watch VideoAd", placement, eCpm);
        callback(isEarned);
    };
    if (ads->ShowRewardedVideo(onResult, placement)) return true;
    // A video that has not started never calls onResult, so the flag must be put back here.
    game->noReloadAfterPause = before;
    return false;
}

bool LogicAdvertisements::SpendSkipIt(const std::string& placement) {
    // Tested again because this method is public and may be called without the check in
    // ShowRewardedVideo.
    if (playerProfile->HaveSkipIts()) return playerProfile->SpendMoney(ItemPrice(SkipIts(1)), {"SkipIt", placement});
    Debug::LogError("This method should not be used if have no SkipIts");
    return false;
}

void LogicAdvertisements::PromiseReward(const Cost& reward) {
    if (reward.type == Cost::None)
        return Debug::LogWarning("LogicShop:ConfirmRewardedAd: trying to claim reward for advertisement without it "
                                 "being set to something.");
    const SpendingInfo info{"RewardedVideo", "RewardedVideo"};
    // One price may turn into several rewards. Each is saved by itself, and all the ids are needed
    // to pay the whole promise.
    for (const Shared<Reward>& each : ConvertPriceToRewards(reward.ToItemPrice(), info, /*forceResourceAdd=*/true))
        promisedIds_.push_back(rewarder->SaveDelayReward(*each));
}

void LogicAdvertisements::PayPromisedReward() {
    // The list is emptied before the first payment, so a second call, even one made during the
    // payment, finds no id to pay again.
    for (const std::string& id : std::exchange(promisedIds_, {}))
        rewarder->TryGiveDelayReward(id, /*immediately=*/false);
}

// ------------------------------------------------------------------------------------------------------- interstitials

bool LogicAdvertisements::CanShowInterstitials() const { return Advertisements::Instance()->CanShowInterstitial(); }

bool LogicAdvertisements::IsInterstitialAvailable(const std::string& placement) const {
    return playerProfile->OwnLevel() >= FirstLevelWithBreaks() &&
           Advertisements::Instance()->IsInterstitialAvailable(placement);
}

void LogicAdvertisements::OfferBreak(const PlacementConfig& placement, bool useHardCooldownTimer) {
    // This is the placement's level only. With minLevel 4 and a general start at 6, a player at
    // level 5 passes here and is turned away in RequestShowInterstitial.
    if (playerProfile->OwnLevel() >= placement.minLevel)
        RequestShowInterstitial(placement.placementStr, useHardCooldownTimer);
}

bool LogicAdvertisements::RequestShowInterstitial(const std::string& placement, bool useHardCooldownTimer) {
    Log::Info("Show interstitial {0}", placement); // not counted as excessive: many exercises may start at once
    if (playerProfile->OwnLevel() < FirstLevelWithBreaks() || game->isInMiniGame) return false;
    if (!Advertisements::Instance()->ShowInterstitial(placement, useHardCooldownTimer)) return false;
    // ShowInterstitial returns no earnings, so zero is sent; the event goes out only once the ad
    // has started.
    SendAdEvent("Watch Int Ad", placement, /*eCpm=*/0);
    return true;
}

void LogicAdvertisements::SendAdEvent(std::string_view name, const std::string& placement, double eCpm) {
    GameEventParams parameters{{"Level", playerProfile->OwnLevel()},
                               {"Current RavUrora", wallet->GetAmountOf(CurrencyType::RavUrora)},
                               {"Current Coins", wallet->GetAmountOf(CurrencyType::Coins)}};
    // An empty placement leaves the parameter out instead of sending an empty value; eCpm is sent
    // in both cases.
    if (!placement.empty()) parameters.push_back({"Ad Source", placement});
    parameters.push_back({"eCpm", eCpm});
    analytics->GameEvent(name, parameters);
}

}
