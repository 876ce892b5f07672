/*
 * Plays the part of an ad service with a card inside the game. Load makes a unit ready at once,
 * Show uses it up and opens the card, and the card's ended event leads to Close, which reports the
 * outcome. Results travel through the notices of the ad's kind, and only one card is open at a
 * time.
 */
#include "game/services/ads/HouseAds.h"

#include "engine/interface/Fades.h"
#include "engine/values/Random.h"
#include "game/core/localization/Loc.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"

namespace Quillfen::Liftora {

namespace {
constexpr float cardFadeSeconds = 0.2f;
constexpr int noCardError = -1;
}

void HouseAd::Play(AdKind kind, size_t turn) {
    isRewarded.Set(kind == AdKind::Rewarded);
    // The turn wraps round the list: with 3 tips, turn 7 shows the one at index 1. An empty list
    // is left out, since the remainder by zero is undefined.
    if (!tips().empty()) tip.Set(Loc::Get(tips()[turn % tips().size()]));
    if (!pictures().empty()) picture.Set(pictures()[turn % pictures().size()]);
    FadeIn(GetObject(), cardFadeSeconds);
    StartRoutine(CountDown());
}

Routine HouseAd::CountDown() {
    // With zero or fewer seconds the loop is passed over and the card counts as watched at once.
    for (int left = seconds(); left > 0; --left) {
        secondsLeft.Set(left);
        co_await RealSeconds(1);
    }
    isOver.Set(true);
}

bool HouseAd::OnBackKey() {
    Leave();
    return true;
}

void HouseAds::OnInjected() { switchGameState->AddListener(this, &HouseAds::OnGameStateChanged); }

/*  Whoever would have paid the reward goes with the gym.  */
void HouseAds::OnGameStateChanged(GameState state) {
    if (state == GameState::Reloading) Close(/*wasWatched=*/false);
}

void HouseAds::Load(AdKind kind, const std::string& adUnitId) {
    loadedUnits_.Set(kind, adUnitId);
    Notices(kind).loaded();
}

void HouseAds::Show(AdKind kind, const std::string& placement) {
    const Shared<SceneObject> prefab = Resources::Load<SceneObject>("HouseAd");
    const auto layer = World::Find("Global UI/Windows");
    if (!IsReady(kind) || !prefab || !layer) return Notices(kind).displayFailed(noCardError);

    // The unit's id must be read before Remove takes it out of the map; after that, another Load
    // is needed for the next show.
    const AdInfo ad{.adUnitId = loadedUnits_[kind],
                    .placement = placement,
                    .adFormat = std::string(NameOf(kind)),
                    .networkName = "House"};
    loadedUnits_.Remove(kind);
    shownKind_ = kind;
    card_ = World::Copy(*prefab, layer).Get<HouseAd>();
    card_->ended.Add(this, &HouseAds::Close);
    if (!turn_) turn_ = static_cast<size_t>(Random::Shared().Whole(0, 100));
    card_->Play(kind, (*turn_)++);
    Notices(kind).displayed(ad);
    Notices(kind).revenuePaid(ad);
}

void HouseAds::Close(bool wasWatched) {
    // A reload calls this whether or not a card is open; without one there is nothing to report.
    if (!card_) return;
    card_->GetObject().Destroy();
    AdNotices& notices = Notices(shownKind_);
    // The reward is reported before the hiding. A card left early, or closed by a reload, is
    // reported as hidden only.
    if (wasWatched && shownKind_ == AdKind::Rewarded) notices.receivedReward();
    notices.hidden();
}

}
