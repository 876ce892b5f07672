/*
 * Stands between the rank logic and its windows. Showing the task window fills its rows from the
 * logic and scrolls to a task that can be claimed; a click on a row goes back to the logic, which
 * asks for a refresh or a level-up window in return. All text and numbers are read afresh from the
 * logic, so nothing here can go stale.
 */
#include "game/features/achievements/PresentationRankAchievements.h"

#include "engine/objects/World.h"
#include "engine/time/Waits.h"
#include "game/core/audio/Sound.h"
#include "game/features/achievements/RankAchievementViews.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/world/Openers.h"
#include "game/ui/hud/FeatureHudButtons.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
RankAchievmentsView& TasksWindow() { return GUIRoot::View<RankAchievmentsView>(); }
}

void PresentationRankAchievements::Subscribe(LogicRankAchievements& achievements) {
    GUIRoot::View<AchievementsHudButton>().clicked.Add(this, &PresentationRankAchievements::MoveToHQandShowView);
    // The window calls back whenever it is shown, so changes made while it was hidden need no
    // refresh.
    TasksWindow().OnUpdateContentOnShow_Callback = {this, &PresentationRankAchievements::ShowUpdateView};
    GUIRoot::View<RankLvlUpView>().OnHide_Callback = {&achievements,
                                                      &LogicRankAchievements::OnClaimLevelUp}; // however it is closed
}

void PresentationRankAchievements::ShowUpdateView() {
    // Done once per presenter, at the first showing. The rank moves on first, so that the sync
    // covers the rank just left and the rows below show the new one.
    if (std::exchange(firstLaunch_, false)) {
        logic->GoNextRunkIfNecessary();
        logic->SyncAllAchievements();
    }
    UpdateView();
    StartRoutine(CenterOnUnclaimed());
}

void PresentationRankAchievements::UpdateIfVisible() {
    if (TasksWindow().IsVisible()) UpdateView();
}

void PresentationRankAchievements::UpdateView() {
    TasksWindow().SetRank(logic->GetRankName(), logic->GetCompletedRatio());
    RankAchievmentsViewList& list = TasksWindow().List();
    // The rows must match the tasks in number before the loop, which uses one index for both.
    list.UpdateItemsCount(logic->Tasks().size());
    for (int idx = 0; const Handle<RankAchievmentsViewListItem>& row : list.Items()) {
        row->Show(*logic->Tasks()[idx]);
        // The row keeps its place in Tasks, which is the number that OnClaim expects. It has to be
        // set again at each refresh, since a new rank brings a new list.
        row->idx = idx++;
        row->onClaim_Callback = {logic.Get(), &LogicRankAchievements::OnClaim};
    }
}

Routine PresentationRankAchievements::CenterOnUnclaimed() {
    // The rows were only just filled, so scrolling waits until the frame is over.
    co_await EndOfFrame();
    const auto& tasks = logic->Tasks();
    const auto waiting = std::ranges::find_if(tasks, [](const auto& task) { return task->IsReadyToClaim(); });
    // With nothing to claim it goes to the top. The test below covers an empty list, which has no
    // row 0.
    const size_t row = waiting == tasks.end() ? 0 : waiting - tasks.begin();
    if (row < TasksWindow().List().Count()) TasksWindow().CenterScrollToItem(&TasksWindow().List()[row].GetObject());
}

/*  The window opens in the next frame, because none can be opened while another one is being shown.  */
void PresentationRankAchievements::RankLevelUp(int reward, int rank) {
    // Both numbers are captured by value, as the call that brought them has returned by the time
    // this runs.
    const auto celebrate = [reward, rank] {
        RankLvlUpView& window = GUIRoot::View<RankLvlUpView>();
        window.Show(true);
        window.SetRank(rank, reward);
        Sound::LevelUp();
    };
    DelayedInvoke({this, celebrate}, 0);
}

// Only moves the camera and opens no window itself. The scene must hold an HqOpener, because at(0)
// throws on an empty vector.
void PresentationRankAchievements::MoveToHQandShowView() {
    CameraMovement move;
    move.position = World::FindAll<HqOpener>().at(0)->GetTransform().Position();
    move.zoom = 0.75f;
    IGameCamera::Instance()->Animate(std::move(move));
}

}
