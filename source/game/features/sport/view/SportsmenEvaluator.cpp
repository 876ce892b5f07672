/*
 * Prices the wanted sportsmen, waits for the player's answer, and returns the cost only if the
 * offer was accepted and can be paid.
 */
#include "game/features/sport/view/SportsmenEvaluator.h"

#include "game/core/localization/Loc.h"
#include "game/features/sport/agency/LogicSportAgency.h"
#include "game/features/sport/agency/SportsmenAgencyView.h"
#include "game/player/economy/view/ConfirmWithBucks.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

Task<std::optional<Cost>> SportsmenEvaluator::EvaluateSportsmenPurchase(std::vector<SportsmanCostUnit> units) {
    const Cost cost = LogicSportsmen::GetSportsmanCost(units);
    ConfirmWithBucks& offer = GUIRoot::View<ConfirmWithBucks>();
    offer.OnNeedSportsmen(units, cost.value);
    offer.onOpenShop = {this, &SportsmenEvaluator::OpenAgency};
    if (!co_await offer.Answered()) co_return std::nullopt;

    // The balance is checked after the answer, since it may change while the dialog is open. Too
    // little money returns the same empty result as a refusal, but sends its event first.
    if (playerProfile->CanSpend(cost.ToItemPrice())) co_return cost;
    playerProfile->SendNotEnoughMoneyEvent(cost.ToItemPrice(), /*useRavurora=*/true);
    co_return std::nullopt;
}

void SportsmenEvaluator::OpenAgency() {
    const CanUseFeatureResult agency = logicSportAgency->GetCanUseMyFeature();
    // A usable agency opens on its buying tab; otherwise a message names the level that unlocks
    // it.
    if (agency.CanUse()) return GUIRoot::View<SportsmenAgencyView>().ShowBuyTab();
    GUIRoot::View<ConfirmWnd>().OnCustom(
        {.header = Loc::Get("sportAgencyUnlockHeader"), .text = Loc::Get("sportAgencyUnlockLVL", agency.level)});
}

}
