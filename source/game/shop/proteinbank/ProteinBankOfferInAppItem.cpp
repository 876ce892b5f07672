/*
 * Sells what the piggy bank holds through the store. ClaimsPresentBank decides whether a purchase
 * belongs to the bank that stands now; the goods then follow its present milestone, otherwise they
 * are those seen before or the full reward. Grant closes that bank, and Rollback reopens it if
 * this item closed it.
 */
#include "game/shop/proteinbank/ProteinBankOfferInAppItem.h"

#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/shop/iap/PurchasePayout.h"
#include "game/shop/proteinbank/ProteinBankOffer.h"
#include "game/ui/widgets/ResourcesProvider.h"

namespace Quillfen::Liftora {

std::string ProteinBankOfferInAppItem::LocalName() const { return Loc::Get("PiggyBank.Header"); }

std::string ProteinBankOfferInAppItem::Icon() const {
    return ResourcesProvider::GetIcon("bank pack", DataTables::Instance().proteinBankOfferConfig.shopBankTextureId);
}

// The same product can belong to a later bank that has reached nothing yet, so a matching id is
// not enough.
bool ProteinBankOfferInAppItem::ClaimsPresentBank() const {
    return offer->Template().inAppId == InAppId() && offer->IsMilestoneReachedAndNotCollected();
}

std::string ProteinBankOfferInAppItem::SoldAs() const { return Format("{0} {1}", Name(), logic->data.saveData.number); }

std::vector<Currency> ProteinBankOfferInAppItem::Currencies() const {
    return {ClaimsPresentBank() ? offer->GetCurrentMilestoneReward() : fullReward_};
}

ItemPrice ProteinBankOfferInAppItem::GoodsWhenPaid(const ItemPrice& seen) const {
    return ClaimsPresentBank() ? GoodsOf(*this) : seen;
}

void ProteinBankOfferInAppItem::Grant() {
    // Asked before the offer is completed, as completion changes the answer. The result is kept
    // for Rollback.
    hasCompletedOffer_ = ClaimsPresentBank();
    if (hasCompletedOffer_) offer->OnCompleteOffer("Finished");
}

void ProteinBankOfferInAppItem::Rollback() {
    // The flag is cleared as it is read, so a second rollback does not undo the completion again.
    if (std::exchange(hasCompletedOffer_, false)) offer->UndoCompletion();
}

void ProteinBankOfferInAppItem::OnItemBought(const StoreProduct& product) {
    ReportPurchase(product, InAppId());
    if (const Shared<Payout> payout = CurrentPayout())
        for (const Currency& gain : payout->goods.currencies) ReportGain(gain, {"piggy_bank", logic->TemplateId()});
    ReportRevenue(product, "ProteinBank", "ProteinBank");
}

}
