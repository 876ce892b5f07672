/*  The list of the rank's tasks, and the window of a new rank. The presenter fills both.  */
#pragma once

#include "game/ui/lists/ViewList.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

/* Show takes the task by reference, so a declaration is enough here. */
class LogicRankAchievementsTask;

/* One row of the list. Its owner sets the callback and then calls Show for the task. */
class RankAchievmentsViewListItem : public UIBaseViewListItem {
public:
    /* Gets the item's index, not the task. While it is unset, a press is only logged as an error. */
    Delegate<void(int idx)> onClaim_Callback;

    void Show(const LogicRankAchievementsTask& task);

private:
    void OnWake() override;
    void OnCliam();
};

class RankAchievmentsViewList : public UIViewList<RankAchievmentsViewListItem> {
    /* The items are placed under the list's own object. */
    void OnWake() override { SetRoot(GetObject()); }
};

class RankAchievmentsView : public UIBaseView, public IReopenable {
public:
    WindowType GetWindowType() const override { return WindowTypes::RankAchievements(); }
    void SetRank(std::string rankName, const std::string& completedRatio);
    /* Looks the list up by its alias at each call; the view must have a component under "items". */
    RankAchievmentsViewList& List() const { return *GenericView()->GetComponent<RankAchievmentsViewList>("items"); }
};

class RankLvlUpView : public UIBaseView, public IDetour {
public:
    WindowType GetWindowType() const override { return WindowTypes::RankLvlUp(); }
    void SetRank(int rank, int reward);

private:
    /* The claim button just hides the window; the reward in it is for display. */
    void OnWake() override { GenericView()->SetButtonCallback("claim", this, &RankLvlUpView::Hide); }
};

}
