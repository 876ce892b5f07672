/*
 * Fills the level-up window for one level and carries the choice made at its buttons to the
 * player's profile. ParseOptions sets the number, builds the reward cells and then the cells of
 * what is new, and last begins to listen for the next level. The reward comes from the profile,
 * the rest from the data tables and the default shop. Beside this the view model runs a routine
 * that keeps the video button current, and its operations have the reward paid plainly or
 * multiplied.
 */
#include "game/features/levelup/LevelUpWindow.h"

#include "game/core/config/DataTables.h"
#include "game/gym/equipment/EstateType.h"
#include "game/player/economy/Cost.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/services/ads/LogicAdvertisements.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/ui/widgets/ResourcesProvider.h"
#include "game/ui/widgets/ViewTools.h"

namespace Quillfen::Liftora {

namespace {
bool ClubMayGrowAt(int level) {
    for (const auto& [step, expansion] : DataTables::Instance().expand)
        if (step.roomName == "Club" && expansion.unlockLevel == level) return true;
    return false;
}
/*  A new machine brings its first exercise along, and has a picture already.  */
bool ComesWithMachine(int exercise, int level) {
    // The levels must be equal: an exercise of level 5 whose machine already came at level 4 is
    // not covered by it, and still gets a cell of its own.
    return std::ranges::any_of(DataTables::Instance().estateTypes, [&](const auto& entry) {
        const EstateType& kind = *entry.second;
        return kind.levelRequirement == level && std::ranges::count(kind.exercisesIds, exercise) > 0;
    });
}
}

RewardedVideosPlacements::LevelUpReward LevelUpWindowViewModel::LevelUpRewardAdConfig() const {
    return DataTables::Instance().rewardedAdsConfig.placementSettings.levelUpReward;
}

/*  Videos come and go while it is open.  */
Routine LevelUpWindowViewModel::UpdateAdView() {
    const std::string placement = adConfig_().placementStr;
    // The wait stands in the loop's last clause, so both properties are set once before the first
    // pause, and then every half second.
    for (;; co_await GameSeconds(0.5f)) {
        doubleButtonAvailable.Set(logicAdvertisements->IsRewardedVideoAvailable(placement, /*noLimits=*/false));
        haveSkipIts.Set(playerProfile->HaveSkipIts());
    }
}

void LevelUpWindowViewModel::OnCollectClicked() {
    playerProfile->GiveLevelUpReward();
    ReadyToHide();
}

// Closing pays the plain reward just as collecting does, so declining the video costs the player
// nothing.
void LevelUpWindowViewModel::OnCloseClicked() {
    playerProfile->GiveLevelUpReward();
    ReadyToClose();
}

void LevelUpWindowViewModel::OnDoubleClicked() {
    // A video that was watched counts even if the window has gone meanwhile.
    const auto onEnd = [self = Handle(this), player = Handle(&*playerProfile)](bool isCompleted) {
        // The two handles are tested apart, since either object may be gone when the video ends. A
        // video that was broken off pays nothing here, but still hides the window.
        if (isCompleted && player) player->GiveMultiplierLevelUpReward();
        if (self) self->ReadyToHide();
    };
    logicAdvertisements->ShowRewardedVideo(onEnd, adConfig_().placementStr);
}

void LevelUpWindow::OnShow() {
    locker()->SetLocked(true);
    UIBaseView::OnShow();
    locker()->SetLocked(false);
}

void LevelUpWindow::ParseOptions(const LevelUpWindowOptions& options) {
    viewModel->levelNumber.Set(std::to_string(options.level));
    ShowReward();
    ShowUnlocks(options.level);
    // Another level gained while the window is open closes it, for its cells would describe the
    // level before.
    levelUpSignal->AddListener(this, &LevelUpWindow::OnNextLevel);
}

void LevelUpWindow::ShowReward() {
    // The old cells go before the test for a reward, so that a level without one leaves the
    // container empty and not filled with the last one's cells.
    for (SceneObject* const old : resourceContainer()->Children()) old->Destroy();
    const std::optional<Cost> reward = playerProfile->LevelUpReward();
    if (!reward) return;
    const auto newCell = [this] {
        return InstantiatePrefab<LevelUpUnlockItem>(itemPrefab(), *resourceContainer(), "reward_item");
    };
    // Amounts of zero get no cell: 500 coins with resources counted 2 and 0 make two cells.
    if (reward->value > 0) newCell()->SetCoins(reward->value);
    for (const auto& [kind, count] : reward->resources)
        if (count > 0) newCell()->SetResource(kind.GetIcon(), count);
}

void LevelUpWindow::ShowUnlocks(int level) {
    constexpr int lastLevelWithMoreGuests = 3; // from then on, style brings them
    // AddUnlock only appends, so the list has to be emptied first. The order of the steps below is
    // the order of the cells.
    UpdateItemsCount(0);
    ShowNewPieces(level);
    // A paint without a price has no level to compare, and is passed over.
    for (const InteriorShopItem* const paint : shop->GetDefaultShop().GetItems<InteriorShopItem>())
        if (const auto price = paint->Price(); price && price->level == level) AddUnlock().EnableAsInteriorItem(*paint);
    if (level <= lastLevelWithMoreGuests) AddUnlock().SetCapacityOn();
    if (ClubMayGrowAt(level)) AddUnlock().SetExpandOn();
    // The machines' cells were added above, so an exercise that comes with one of them would be
    // announced twice without the second test.
    for (const auto& [id, exercise] : DataTables::Instance().levelRequirements)
        if (exercise.level == level && !ComesWithMachine(id, level))
            AddUnlock().SetExerciseIcon(ResourcesProvider::GetExerciseIcon(exercise.icon),
                                        ResourcesProvider::GetIcon("exercise tier", exercise.tier));
}

void LevelUpWindow::ShowNewPieces(int level) {
    const std::vector<EstateShopItem*> forSale = shop->GetDefaultShop().GetItems<EstateShopItem>();
    for (const auto& [id, kind] : DataTables::Instance().estateTypes) {
        // The table knows a machine's level, but its model comes from the shop's item with the
        // same id. A machine that is not for sale there gets no cell.
        const auto item = std::ranges::find(forSale, id, &ShopItem::Id);
        if (kind->levelRequirement != level || item == forSale.end()) continue;
        LevelUpUnlockItem& cell = AddUnlock();
        cell.SetTemplateName((*item)->MeshPrefab());
        cell.ShowNewLabel();
    }
}

LevelUpUnlockItem& LevelUpWindow::AddUnlock() {
    UpdateItemsCount(Count() + 1);
    // With four cells the count becomes 5, and the new cell is the one at index 4.
    return (*this)[Count() - 1];
}

}
