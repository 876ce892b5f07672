/*  Fills the daily bonus window from the logic, and turns the player's taps into claims.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/features/quests/IQuestViews.h"

namespace Quillfen::Liftora {

class DailyBonusLogic;
class DailyBonusView;
class NextDayDetector;
class UIBaseViewListItem;

class PresentationDailyBonus : public Object, public INestedQuestPresenter, public IUpdatableView {
public:
    void Attach(IQuestsPresenter&) override;
    void ScheduleUpdateView() override;

private:
    void UpdateView();
    void Claim(int index);
    std::string TimeToNextDay() const;

    Inject<DailyBonusLogic> logic{this};
    Inject<NextDayDetector> nextDayDetector{this};
    Handle<DailyBonusView> view_;
};

}
