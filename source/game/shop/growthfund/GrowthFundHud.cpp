/*
 * Sets the button's flag anew after each pass over the rewards and asks the HUD to update, and
 * switches off the checker's own object once everything is claimed.
 */
#include "game/shop/growthfund/GrowthFundHud.h"

#include "game/shop/growthfund/GrowthFund.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void GrowthFundHudChecker::OnWake() {
    onCollectedRewardsSetup->AddListener(this, &GrowthFundHudChecker::CheckHudButtonRequirement);
    allRewardsCollected->AddListener(this, [this] { GetObject().SetActive(false); });
}

void GrowthFundHudChecker::CheckHudButtonRequirement() {
    btnGrowthFund()->isGrowthFundActive = !growthFund->AllRewardsReceived();
    GUIRoot::Hud().RequestUpdateHUD();
}

}
