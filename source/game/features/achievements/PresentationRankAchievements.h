/*  Fills the list of the rank's tasks, celebrates a new rank, and leads from the HUD's button to the headquarters.  */
#pragma once

#include "game/core/framework/BasePresenter.h"
#include "game/features/achievements/LogicRankAchievements.h"

namespace Quillfen::Liftora {

class PresentationRankAchievements : public BasePresenterOf<IRankAchievementsView, LogicRankAchievements>,
                                     public IRankAchievementsView {
public:
    void UpdateIfVisible() override;
    void RankLevelUp(int reward, int rank) override;

private:
    void Subscribe(LogicRankAchievements& achievements) override;
    void ShowUpdateView();
    void UpdateView();
    Routine CenterOnUnclaimed();
    void MoveToHQandShowView();

    bool firstLaunch_ = true;
};

}
