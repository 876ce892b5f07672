/*
 * Builds the fund's page and keeps it in step with the fund. The columns are made once, on start,
 * and ShowStates later refreshes the states in them and the bars of progress whenever the fund
 * announces a new pass. A press on an entry goes through the window to the fund, whose signal
 * brings the new state back; the entries never change it themselves. Buying premium takes the same
 * way round, through a purchase signal.
 */
#include "game/shop/growthfund/GrowthFundWindow.h"

#include "engine/files/Files.h"
#include "engine/objects/World.h"
#include "game/core/audio/Sound.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/growthfund/GrowthFundInAppItem.h"
#include "game/shop/iap/IapSignals.h"

namespace Quillfen::Liftora {

// The row is copied into the entry, so the entry doesn't depend on the fund's own list.
GrowthFundEntryViewModel::GrowthFundEntryViewModel(GrowthFundWindowViewModel& window, const GrowthFundData& data)
    : data(data)
    , window_(&window) {
    // Folder and extension are dropped: "gifts/coins.png" becomes "growth fund/coins".
    icon_.Set("growth fund/" + FilePath(data.reward.spritePath).stem().string());
    amount_.Set(data.reward.amount);
}

void GrowthFundEntryViewModel::GetReward() { window_->OnEntryPressed(data); }

SceneObject& GrowthFundWindowViewModel::OpenWindow(SceneObject& parent) const {
    // The object itself serves as the template; each opening gets a copy under the given parent.
    return World::Copy(GetObject(), &parent);
}

void GrowthFundWindowViewModel::OnStart() {
    // The order counts: SetupData makes the columns, ShowStates fills in their states, and the
    // scrolling reads those states.
    SetupData();
    ShowStates();
    SetScrollViewActualPosition();
    totalBucksProfit_.Set(growthFund->GetTotalBucksProfit());
    benefitValueText_.Set(Format("{0}x", growthFund->GetMultipliedProfit()));
    priceMoneyText_.Set(PremiumItem() ? PremiumItem()->LocalizedPriceString() : " ");
    onCollectedRewardsSetup->AddListener(this, &GrowthFundWindowViewModel::ShowStates);
    onGrowthFundWindowOpened->Dispatch();
}

// ----------------------------------------------------------------------------------------------------------- the track

void GrowthFundWindowViewModel::SetupData() {
    const std::vector<GrowthFundData>&regular = growthFund->GetRegularData(), &premium = growthFund->GetPremiumData();
    std::vector<Shared<GrowthFundColumnViewModel>> columns;
    // Rewards are paired by their place in the lines, not by level, and what the longer line has
    // beyond the shorter gets no column: 10 regular and 8 premium make 8.
    for (size_t place = 0; place < std::min(regular.size(), premium.size()); ++place) {
        GrowthFundColumnViewModel& column = *columns.emplace_back(MakeShared<GrowthFundColumnViewModel>());
        column.regular.Set(MakeShared<GrowthFundEntryViewModel>(*this, regular[place]));
        column.premium.Set(MakeShared<GrowthFundEntryViewModel>(*this, premium[place]));
        column.level.Set(premium[place].level);
        // Set here because ShowStates passes over a column whose regular reward alone is claimed,
        // and the marker would otherwise keep its default.
        column.state.Set(growthFund->StateOf(regular[place]));
    }
    columns_.Set(std::move(columns));
}

void GrowthFundWindowViewModel::ShowStates() {
    premiumIsBought_.Set(growthFund->PremiumIsBought());
    std::vector<int> levels;
    for (const Shared<GrowthFundColumnViewModel>& column : columns_()) {
        GrowthFundEntryViewModel &regular = *column->regular(), &premium = *column->premium();
        regular.state.Set(growthFund->StateOf(regular.data));
        premium.state.Set(growthFund->StateOf(premium.data));
        const bool isHalfDone = regular.state() == RewardState::Collected && premium.state() != RewardState::Collected;
        // If the regular reward is claimed while the window is open, the marker stays Unlocked
        // until the premium one is claimed too.
        if (!isHalfDone) column->state.Set(regular.state());
        levels.push_back(regular.data.level);
    }
    // Without columns the shares below would be divided by zero.
    if (levels.empty()) return;
    const float count = levels.size();
    levelShare_.Set(CalculateXPSliderValue(levels, playerProfile->Level()) / count);
    shadowShare_.Set(CalculateShadowSliderPosition(levels, playerProfile->Level()) / count);
}

int GrowthFundWindowViewModel::CalculateShadowSliderPosition(std::span<const int> levels, int playerLevel) {
    // Needs levels in rising order. A level equal to the player's counts as reached: of 5, 10 and
    // 15, a player of level 10 has one ahead.
    return static_cast<int>(levels.end() - std::ranges::upper_bound(levels, playerLevel));
}

float GrowthFundWindowViewModel::CalculateXPSliderValue(std::span<const int> levels, int playerLevel) {
    const size_t reached = levels.size() - CalculateShadowSliderPosition(levels, playerLevel);
    if (reached == levels.size()) return reached;
    if (reached == 0) return 0.25f;
    const float behind = levels[reached - 1], ahead = levels[reached];
    // With levels 5, 10 and 15, level 10 gives 2 - 0.5 + 0 = 1.5, the middle of the second column,
    // and level 12 gives 1.5 + 2 / 5 = 1.9. The search puts the player at or above the level
    // behind and below the one ahead, so the divisor is above zero. Before the first level the bar
    // shows a fixed 0.25, and from the last one on it is full.
    return reached - 0.5f + (playerLevel - behind) / (ahead - behind);
}

void GrowthFundWindowViewModel::SetScrollViewActualPosition() {
    const auto isOpen = [](const Shared<GrowthFundColumnViewModel>& column) {
        return column->regular()->state() != RewardState::Collected ||
               column->premium()->state() == RewardState::Unlocked;
    };
    const float place = std::ranges::find_if(columns_(), isOpen) - columns_().begin();
    // In four columns, the third has place 2 and scrolls to 2 / 3. If none is open the place is 4,
    // and the cap makes that 1. A single column has nothing to scroll and would divide by zero.
    if (columns_.Size() > 1) scrolled_.Set(std::min(place / (columns_.Size() - 1), 1.0f));
}

// ------------------------------------------------------------------------------------------------------------- buttons

void GrowthFundWindowViewModel::OnEntryPressed(const GrowthFundData& data) {
    const RewardState state = growthFund->StateOf(data);
    // Only a reached level brings up the notice about premium; a Locked or Collected entry does
    // nothing when pressed.
    if (state == RewardState::LockedPremium) isPremiumRequired_.Set(true);
    if (state != RewardState::Unlocked) return;
    Sound::Play("claim");
    growthFund->Claim(data);
}

InAppItem* GrowthFundWindowViewModel::PremiumItem() const {
    const std::vector<GrowthFundInAppItem*> items = shoppingProvider->InAppShop().GetItems<GrowthFundInAppItem>();
    // Null when the shop holds no such item; the price then shows as a blank and the buy button
    // does nothing.
    return items.empty() ? nullptr : items.front();
}

void GrowthFundWindowViewModel::OnBuyPressed() {
    const Handle item = PremiumItem();
    // Premium is bought once, so a press after the purchase sends no request.
    if (item && !growthFund->PremiumIsBought()) tryToBuyInAppItem->Dispatch(item, {});
}

}
