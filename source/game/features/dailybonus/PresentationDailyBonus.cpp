/*
 * Sits between DailyBonusLogic and the window. Attach must run first: it sets view_, which
 * ScheduleUpdateView, UpdateView and Claim use, and hooks up the window's callbacks. A tap goes
 * through Claim to Unlock, and the logic's change comes back through ScheduleUpdateView, which
 * redraws a visible window; a hidden one is filled when it is shown.
 */
#include "game/features/dailybonus/PresentationDailyBonus.h"

#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/NextDayDetector.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/dailybonus/DailyBonusLogic.h"
#include "game/features/dailybonus/DailyBonusView.h"
#include "game/ui/hud/ActiveText.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void PresentationDailyBonus::Attach(IQuestsPresenter&) {
    logic->presenter = this;
    view_ = &GUIRoot::View<DailyBonusView>();
    view_->OnUpdateContentOnShow_Callback = {this, &PresentationDailyBonus::UpdateView};
    view_->OnClosedByUserClick_Callback = {&*logic, &DailyBonusLogic::OnCloseByUserClick};
    view_->onCollect = {this, [this] { Claim(logic->CurrentDay()); }};
    view_->Timer().textGetter = {this, [this] { return TimeToNextDay(); }};
}

void PresentationDailyBonus::ScheduleUpdateView() {
    GUIRoot::Hud().RequestUpdateHUD();
    if (view_->IsVisible()) UpdateView();
}

void PresentationDailyBonus::UpdateView() {
    const std::vector<DailyBonusItemDataNew>& days = logic->Items();
    if (!logic->IsAvailableByLevel() || days.empty()) {
        Debug::LogError("PresentationDailyBonus : not available for this level");
        return GUIRoot::Hud().RequestUpdateHUD();
    }
    const int current = logic->CurrentDay();
    const bool isClaimed = logic->AccepedByUser();
    view_->UpdateItemsCount(days.size());
    for (int day = 0; day < DailyBonusLogic::daysCount; ++day) {
        using enum DailyBonusViewItem::State;
        DailyBonusViewItem& cell = (*view_)[day];
        cell.idx = day;
        cell.OnClickCallback = {this, [this](UIBaseViewListItem& tapped) { Claim(tapped.idx); }};
        // After today's claim and the closing of the window, the next gift shows as Coming, not
        // Current, until the day changes.
        cell.Show(day + 1, days[day].reward,
                  days[day].claimed              ? Claimed
                  : day == current && !isClaimed ? Current
                                                 : Coming,
                  (day + 1) % DailyBonusLogic::superBonusPeriod == 0);
    }
    const bool hasMovedOn = isClaimed && !days[current].claimed; // the window has been closed since the claim
    // Gift 4 claimed and the window closed: current is 5 and unclaimed, so today goes back to 4,
    // which is shown as day 5. When the track has just wrapped to 0, max keeps the index from
    // becoming -1.
    const int today = hasMovedOn ? std::max(current - 1, 0) : current;
    view_->ShowToday(today + 1, days[today].reward, isClaimed);
}

void PresentationDailyBonus::Claim(int index) {
    if (!logic->IsAvailable()) return;
    logic->Unlock(index);
    // Unlock ignores a tap on a day other than the current one; the flag, clear before the call,
    // shows whether a gift was paid.
    if (!logic->AccepedByUser()) return;
    Sound::Play("prize");
    view_->Celebrate();
}

std::string PresentationDailyBonus::TimeToNextDay() const {
    return PrintHelper::GetTimeString(nextDayDetector->TimeToNextDay());
}

}
