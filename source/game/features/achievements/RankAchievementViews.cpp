/*
 * Fills the task list, its header and the new rank window with values handed in from outside. An
 * item asks a formatter for its texts and keeps nothing of the task, so a changed task needs
 * another Show. A press on either claim button leaves the item through its callback with the
 * item's index; the item itself pays nothing and changes no state.
 */
#include "game/features/achievements/RankAchievementViews.h"

#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/features/achievements/RankAchievementTaskFormatter.h"
#include "game/ui/views/UIHintBehaviour.h"

namespace Quillfen::Liftora {

void RankAchievmentsViewListItem::OnWake() {
    // Both buttons lead to the same handler, so either one claims.
    for (const std::string_view alias : {"btnClaim", "bigBtnClaim"})
        GenericView()->SetButtonCallback(alias, this, &RankAchievmentsViewListItem::OnCliam);
}

void RankAchievmentsViewListItem::OnCliam() {
    if (onClaim_Callback)
        onClaim_Callback(idx);
    else
        Debug::LogError("RankAchievmentsViewListItem OnClaim_Callback == null");
}

void RankAchievmentsViewListItem::Show(const LogicRankAchievementsTask& task) {
    // The formatter holds references to the task and its row, so it lives no longer than this
    // call.
    const RankAchievementTaskFormatter formatter(task);
    UIGenericView& view = *GenericView();
    view.SetText("txtTitle", formatter.GetTitle());
    view.SetText("txtSubTitle", formatter.GetSubTitle());
    view.SetSprite("icon", formatter.GetIcon());
    view.SetText("reward", std::to_string(task.Reward()));
    view.SetText("txtSteps", formatter.GetSteps());
    view.SetSliderValue("progress", formatter.GetProgress());
    // The bar gives way to the completed mark at the claim, not when the goal is reached: a task
    // ready to claim still shows its bar, along with the buttons.
    view.SetActive("progress", !task.data.claimed);
    view.SetActive("completed", task.data.claimed);
    view.SetActive("btnClaim", task.IsReadyToClaim());
    view.SetActive("bigBtnClaim", task.IsReadyToClaim());

    // The hint is dereferenced at once, so the item's object must have a UIHintBehaviour below it.
    UIHintBehaviour& hint = *GetObject().GetBelow<UIHintBehaviour>(Among::All);
    hint.title.Set(formatter.GetTitle());
    hint.desc.Set(formatter.GetHint());
}

void RankAchievmentsView::SetRank(std::string rankName, const std::string& completedRatio) {
    GenericView()->SetText("rankName", std::move(rankName));
    GenericView()->SetText("completed", Loc::Get("AchievementsCompleted") + " " + completedRatio);
}

void RankLvlUpView::SetRank(int rank, int reward) {
    GenericView()->SetText("rank", std::to_string(rank));
    GenericView()->SetText("reward", std::to_string(reward));
}

}
