/*
 * Fills the headquarters window and passes on the clicks of its cards. On waking, the view model
 * finds the cards below it, listens to each and remembers three of them by the window they open. A
 * click travels from the card's event to the view model, which dispatches the request for that
 * window. Locks and the badge are worked out at the start and again after each level-up.
 */
#include "game/features/headquarters/HqWindow.h"

#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/achievements/IRankAchievements.h"
#include "game/features/friends/ILeaderboards.h"
#include "game/features/trainers/ITrainers.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

void HqCategoryViewModel::SetLock(bool locked, std::string_view lockedTextLocKey, int unlockLevel) {
    isLocked.Set(locked);
    unlockString.Set(Format("{0} {1}", Loc::Get(lockedTextLocKey), unlockLevel));
}

void HqCategoryViewModel::OnClickAction() { clickAction(windowToOpen()); }

void HqViewModel::OnWake() {
    for (HqCategoryViewModel* const category : GetObject().GetAllBelow<HqCategoryViewModel>(Among::All)) {
        category->clickAction.Add(this, [this](WindowType type) { windowRequest->Dispatch(type); });
        if (category->windowToOpen() == WindowTypes::Trainers()) staffViewModel.Set(category);
        if (category->windowToOpen() == WindowTypes::Leaderboard()) leaderboardViewModel.Set(category);
        if (category->windowToOpen() == WindowTypes::RankAchievements()) achievementsViewModel.Set(category);
    }
    // This and UpdateValues() use the handles unchecked, so the loop must have found a card for
    // each of the three windows.
    leaderboardViewModel()->GetObject().SetActive(leaderboards->IsAvailable());
    levelUpSignal->AddListener(this, [this](int) { UpdateValues(); });
    UpdateValues();
}

bool HqViewModel::LeadsTo(WindowType window) const {
    return std::ranges::any_of(GetObject().GetAllBelow<HqCategoryViewModel>(Among::All),
                               [window](const auto* category) { return category->windowToOpen() == window; });
}

void HqViewModel::UpdateValues() {
    const auto lock = [this](const Handle<HqCategoryViewModel>& category, std::string_view key, int level) {
        // The level itself already opens the card: with an unlock level of 5, a player of level 4
        // sees it locked and one of level 5 does not.
        category->SetLock(playerProfile->Level() < level, key, level);
    };
    lock(staffViewModel(), "shopUnlockAt", logicTrainers->UnlockLevel());
    lock(leaderboardViewModel(), "leaderboardUnlockAt", leaderboards->UnlockLevel());
    lock(achievementsViewModel(), "leaderboardUnlockAt", logicRankAchievements->UnlockLevel());

    const int waiting = logicRankAchievements->CountUnclaimedTasks();
    unclaimedAchievements.Set(waiting > 0);
    unclaimedAchievementsFormat.Set(PrintHelper::BadgeCount(waiting));
}

}
