/*
 * Sells the premium line: granting it only sets the fund's premium flag, and the fund then opens
 * the rewards already reached.
 */
#include "game/shop/growthfund/GrowthFundInAppItem.h"

#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/shop/growthfund/GrowthFund.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

std::string GrowthFundInAppItem::LocalName() const { return Loc::Get("GrowthFund.Header"); }

std::string GrowthFundInAppItem::Icon() const {
    return ResourcesProvider::GetIcon("bank pack", DataTables::Instance().growthFundPremiumConfig.iconId);
}

std::string GrowthFundInAppItem::Thanks() const { return Loc::Get("GrowthFund.Activated"); }

void GrowthFundInAppItem::Grant() {
    // Kept for Rollback, which must follow a Grant. If premium was already owned, undoing a second
    // purchase leaves it on; otherwise it goes back to false.
    wasBoughtBefore_ = growthFund->PremiumIsBought();
    growthFund->SetPremiumIsBought(true);
}

void GrowthFundInAppItem::Rollback() { growthFund->SetPremiumIsBought(wasBoughtBefore_); }

void GrowthFundInAppItem::OnItemBought(const StoreProduct& product) {
    ReportPurchase(product, InAppId());
    ReportRevenue(product, "GrowthFund", "GrowthFund");
}

}
