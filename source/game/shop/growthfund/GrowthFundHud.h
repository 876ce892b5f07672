/*  The growth fund on the HUD: its button is there until everything is claimed, with a badge while something waits.  */
#pragma once

#include "game/shop/growthfund/GrowthFundSignals.h"
#include "game/ui/hud/FeatureHudButtons.h"

namespace Quillfen::Liftora {

class GrowthFund;

class GrowthFundHudChecker : public MediatedView {
    void OnWake() override;
    void CheckHudButtonRequirement();

    Setting<Handle<GrowthFundHudButton>> btnGrowthFund{this, "btnGrowthFund"};
    Inject<GrowthFund> growthFund{this};
    Inject<Signals::OnCollectedRewardsSetup> onCollectedRewardsSetup{this};
    Inject<Signals::AllRewardsCollected> allRewardsCollected{this};
};

class GrowthFundHudView : public MediatedView {
    void OnWake() override { rewardNotCollected->AddListener(this, &GrowthFundHudView::OnRewardNotCollected); }
    void OnRewardNotCollected(bool isAvailable) { warningBadge()->SetActive(isAvailable); }

    Setting<Handle<SceneObject>> warningBadge{this, "warningBadge"};
    Inject<Signals::RewardAvailableAndNotCollectedSignal> rewardNotCollected{this};
};

}
