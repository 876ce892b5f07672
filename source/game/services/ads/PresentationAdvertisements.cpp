/*
 * Stands between the other presenters and the ad logic: questions and shows go down to the logic,
 * and whatever may change the offer of videos comes back up as one event without details.
 * Listeners must therefore ask again for the placement they care about.
 */
#include "game/services/ads/PresentationAdvertisements.h"

#include "game/core/config/DataTables.h"
#include "game/services/ads/Advertisements.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

// Without an Advertisements instance nothing is subscribed, and changes are then announced only by
// a show that starts here.
void PresentationAdvertisements::Subscribe(LogicAdvertisements&) {
    const Handle<Advertisements> ads = Advertisements::Instance();
    if (!ads) return;
    constexpr auto announce = &PresentationAdvertisements::AnnounceChange;
    ads->onRewardedVideoAvailable.Add(this, announce);
    ads->onRewardedVideoWatched.Add(this, announce);
    ads->updateAdverticementEnabled_Callback.Add(this, announce);
    // The videos that are offered in the gym itself, where no window opens to ask again.
    const RewardedVideosPlacements& placements = DataTables::Instance().rewardedAdsConfig.placementSettings;
    ads->SubscribeToRewardedAdCooldownEnd(placements.doubleCoins.placementStr, {this, announce});
    ads->SubscribeToRewardedAdCooldownEnd(placements.tvBox.placementStr, {this, announce});
    ads->SubscribeToRewardedAdCooldownEnd(placements.assemblySkip.placementStr, {this, announce});
}

// Asks with the limits applied, so a loaded video may still be refused.
bool PresentationAdvertisements::IsRewardedVideoAvailable(const std::string& placement) const {
    return logic->IsRewardedVideoAvailable(placement, /*noLimits=*/false);
}

bool PresentationAdvertisements::ShowRewardedVideo(std::function<void(bool)> callback, const std::string& placement) {
    const bool hasStarted = logic->ShowRewardedVideo(std::move(callback), placement);
    if (hasStarted) AnnounceChange(); // a ticket may have gone
    return hasStarted;
}

// The promise is made before the window opens and paid when it hides, so the logic holds the
// reward in between.
void PresentationAdvertisements::ConfirmAdReward(const Cost& reward) {
    logic->PromiseReward(reward);
    ConfirmWnd& message = GUIRoot::View<ConfirmWnd>();
    message.OnAdReward(reward.value);
    message.OnHide_Callback = {this, [this] { logic->PayPromisedReward(); }}; // however it closes
}

}
