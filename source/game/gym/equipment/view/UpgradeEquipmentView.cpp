/*
 * Fills the upgrade window from a piece and its upgrade state, and reports the click on its
 * button. The state decides which cards and which button are visible; ShowLevel then fills the
 * visible cards from the balance tables. Fill also remembers the piece's id, which the click uses
 * up.
 */
#include "game/gym/equipment/view/UpgradeEquipmentView.h"

#include "engine/values/Rounding.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/PrintHelper.h"
#include "game/gym/equipment/IEquipmentInfo.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/ui/hud/StatIcons.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

namespace {
std::string BonusText(const std::vector<float>& multipliers, int upgradeLevel) {
    // The cast comes before the subtraction, so an empty table gives -1 and a multiplier of 1,
    // shown as "100%". Levels past the end use the last entry: with {1, 1.25, 1.5}, level 5 is
    // clamped to index 2 and gives "150%".
    const int last = static_cast<int>(multipliers.size()) - 1;
    const float multiplier = last < 0 ? 1 : multipliers[static_cast<size_t>(std::clamp(upgradeLevel, 0, last))];
    return Format("{0}%", Truncate(multiplier * 100));
}
}

void UpgradeEquipmentView::Fill(const IEquipmentInfo& piece, const EquipmentUpgrades& upgrades,
                                int upgradeResourceAmount) {
    using enum UpgradeAvailabilityState;
    upgradeCandidateId_ = piece.Id();
    UIGenericView& view = *GenericView();
    view.SetSprite("ResourceAmountIcon", Icons::Currencies::IconByType(CurrencyType::Platinum));
    view.SetText("ResourceAmountText", PrintHelper::FormatCurrencyAmount(upgradeResourceAmount));
    view.SetSprite("EquipmentIcon", ResourcesProvider::GetEquipmentIcon(piece.GetEstateType().locNameId));
    view.SetText("EquipmentName", Words::Key(piece.GetEstateType().locNameId));

    const bool isAvailable = upgrades.state == EquipmentAvailable, isFull = upgrades.state == EquipmentFull;
    // Two states count as locked. An available upgrade shows the current and the next card, a
    // locked one the current card and the unlock level, a full one its own card alone.
    const bool isLocked = upgrades.state == FeatureAvailable || upgrades.state == EquipmentLocked;
    ShowLevel("Current", isAvailable || isLocked, piece.UpgradeLevel());
    ShowLevel("NextAvailable", isAvailable, piece.UpgradeLevel() + 1);
    ShowLevel("Full", isFull, piece.UpgradeLevel());
    view.SetActive("NextLockedInfo", isLocked);
    view.SetActive("UpgradeButtonAvailable", isAvailable);
    view.SetActive("UpgradeButtonLocked", isLocked);
    view.SetActive("UpgradeButtonFull", isFull);
    // Without a next upgrade these three texts keep what they held before.
    if (const EquipmentUpgradeInfo* const next = upgrades.next) {
        view.SetText("NextLockedLevel", std::to_string(next->unlockLevel));
        view.SetText("CoinsCost", PrintHelper::FormatCurrencyAmount(next->costAmount));
        view.SetText("ResourceCost", PrintHelper::FormatCurrencyAmount(next->resourceCost));
    }
    view.SetButtonCallback("UpgradeButtonAvailable", this, &UpgradeEquipmentView::OnUpgradeClick);
}

void UpgradeEquipmentView::ShowLevel(std::string_view card, bool isShown, int upgradeLevel) {
    UIGenericView& view = *GenericView();
    // The aliases are built from the word: "Current" leads to "CurrentInfo", "StarsCurrent" and
    // "CurrentCoinsBonus". A new card needs names of the same pattern.
    view.SetActive(Format("{0}Info", card), isShown);
    if (!isShown) return;
    const auto& balance = DataTables::Instance().balanceData.equipment.upgrades;
    view.GetComponent<StarsIcon>(Format("Stars{0}", card))->SetLevel(upgradeLevel);
    view.SetText(Format("{0}CoinsBonus", card), BonusText(balance.coinsRewardMultipliers, upgradeLevel));
    view.SetText(Format("{0}ExperienceBonus", card), BonusText(balance.experienceRewardMultipliers, upgradeLevel));
}

void UpgradeEquipmentView::OnUpgradeClick() {
    // Taking the id out at once makes a second click harmless: it finds -1 and calls no handler.
    const int id = std::exchange(upgradeCandidateId_, -1);
    Hide();
    if (id != -1 && upgradeButtonHandler) upgradeButtonHandler(id);
}

}
