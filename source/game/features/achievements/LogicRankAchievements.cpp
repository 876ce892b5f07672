/*
 * Turns game events into progress on the tasks of the current rank, and claims into rewards and
 * the next rank. PreStart ties events to IncrementTask, which steps the matching tasks and reports
 * those that are done. OnClaim pays a task and, once all are claimed, GoNextRunkIfNecessary swaps
 * the list for that of the next rank. Tasks own copies of their table rows, and these copies are
 * what is saved. Outside the main mode the list stays empty, so events find nothing to count.
 */
#include "game/features/achievements/LogicRankAchievements.h"

#include "engine/container/Context.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/core/state/Game.h"
#include "game/features/achievements/AchievementEvents.h"
#include "game/features/achievements/AchievementSignals.h"
#include "game/features/juicebar/JuiceBarEvents.h"
#include "game/features/sport/SportEvents.h"
#include "game/gym/equipment/EquipmentEvents.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/profile/ProfileEvents.h"
#include "game/player/rewards/IRewarder.h"
#include "game/services/social/ISocialManager.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
using Kind = RankAchievementType;

// An empty table gives 0, which is below the first rank, so nobody moves on.
int MaxRank() {
    int highest = 0;
    for (const RankAchievementTableData& row : DataTables::Instance().rankAchievements)
        highest = std::max(highest, row.rank);
    return highest;
}

/*  The row that a saved task was copied from; none if the table no longer has it.  */
const RankAchievementTableDataSocial* RowOf(const RankAchievementTableData& task) {
    std::vector<const RankAchievementTableDataSocial*> alike;
    for (const RankAchievementTableDataSocial& row : DataTables::Instance().rankAchievementsSocial) {
        if (row.rank != task.rank || row.type != task.type) continue;
        // An exact match wins. Failing that, a lone row of the same rank and type will do: if the
        // goal went from 10 to 20 in the table, a task saved with 10 still finds it. Two such rows
        // leave the choice open, and the result is null.
        if (row.id == task.id && row.goal == task.goal) return &row;
        alike.push_back(&row);
    }
    return alike.size() == 1 ? alike.front() : nullptr;
}

/*  The game has no quests against time, and a task that nobody can do would hold the player in its rank for ever.  */
bool CanBeDone(const RankAchievementTableData& task) {
    if (task.type != Kind::CompleteTimeQuest) return true;
    Debug::LogWarning("[Ranks] Rank {0} asks for quests against time; that task is left out", task.rank);
    return false;
}

// The kind is captured by value, so the test can outlive the call. It compares the text exactly,
// and Deserialize fills in a parameter that a save lacks.
auto Names(CommodityType kind) {
    return [kind](const RankAchievementTableData& row) { return row.parameter == kind.Id(); };
}
}

template <class Counted> void LogicRankAchievements::CountEach(RankAchievementType type) {
    // The lambda takes whatever arguments the event has and drops them, so each event counts as
    // one step.
    Counted::Event.Add(this, [this, type](auto&&...) { IncrementTask(type, 1); });
}

void LogicRankAchievements::PreStart() {
    CountEach<CompleteDailyActivity>(Kind::CompleteDailyActivitiesTotal);
    CountEach<TrainVisitor>(Kind::TrainVisitors);
    CountEach<DailyBonusClaimed>(Kind::GetDailyBonus);
    CountEach<WatchAd>(Kind::WatchAd);
    CountEach<CompleteLaneQuest>(Kind::CompleteLaneQuest);
    CountEach<SportsmanTypeChangedEvent>(Kind::TrainSportsmen);
    CountEach<BuySportsman>(Kind::BuySportsmen);
    CountEach<SellSportsman>(Kind::SellSportsmen);
    CountEach<BuySportResource>(Kind::BuySportResource);
    CountEach<CompleteJuiceQuest>(Kind::CompleteJuiceQuest);
    EquipDecorPurchase::Event.Add(this, &LogicRankAchievements::OnEquipDecorPurchase);
    // This event counts by its amount: earning 50 coins makes 50 steps, where CountEach would make
    // one.
    EarnCoins::Event.Add(this, [this](int coins) { IncrementTask(Kind::EarnCoins, coins); });
    MakeJuice::Event.Add(this, [this](CommodityType juice) { IncrementTask(Kind::MakeJuice, 1, Names(juice)); });
    HarvestFruits::Event.Add(
        this, [this](CommodityType fruit, int count) { IncrementTask(Kind::HarvestFruits, count, Names(fruit)); });
}

// The three types named here are measured, so the 1 is not added to anything. The calls make such
// tasks look at the gym again and report themselves if the goal is met.
void LogicRankAchievements::OnEquipDecorPurchase(const EstateType& bought) {
    if (bought.itemType == EstateType::Subtype::Decor) IncrementTask(Kind::BuyDecorTotal, 1);
    if (bought.itemType != EstateType::Subtype::Training) return;
    IncrementTask(Kind::BuyEquip, 1, [&](const RankAchievementTableData& row) { return row.id == bought.id; });
    IncrementTask(Kind::BuyEquipTotal, 1);
}

// An empty test accepts each task of the type. The window is refreshed once after the loop,
// however many tasks matched, and the presenter may still be missing when an event comes.
void LogicRankAchievements::IncrementTask(RankAchievementType type, int value, const RowTest& matches) {
    bool hasCounted = false;
    for (const Owned<LogicRankAchievementsTask>& task : tasks_) {
        if (task->Row().type != type || (matches && !matches(task->Row()))) continue;
        hasCounted = true;
        task->CompleteSteps(value);
        if (task->IsCompleted()) OnAchievementComplete(*task);
    }
    if (hasCounted && presenter) presenter->UpdateIfVisible();
}

void LogicRankAchievements::OnAchievementComplete(LogicRankAchievementsTask& task) {
    // Further events reach a task that is already done, so the flag is set and tested in one step.
    // It is saved with the task, which keeps analytics and signal to one report even across
    // restarts.
    if (std::exchange(task.data.reported, true)) return;
    analytics->GameEvent("Achievement Completed", {{"Level", playerProfile->Level()},
                                                   {"Achievement id", Format("{0}.{1}", currentRank_, task.Row().id)}});
    SocialNetworkAchievement(task.Row());
    achievementComplete->Dispatch();
}

void LogicRankAchievements::SocialNetworkAchievement(const RankAchievementTableData& done) const {
    const RankAchievementTableDataSocial* const row = RowOf(done);
    if (!row) return;
    for (const Handle<SocialNetwork>& network : socialManager->GetAll())
        if (network->TakesAchievements()) network->ReportAchievement(row->googlePlayId, /*percent=*/100);
}

// Goes straight to the networks, past the reported flag, so they hear again of what was done
// before. Ranks below the current one have no tasks left in memory and are taken from the table as
// finished.
void LogicRankAchievements::SyncAllAchievements() {
    for (const RankAchievementTableData& row : DataTables::Instance().rankAchievements)
        if (row.rank < currentRank_) SocialNetworkAchievement(row);
    for (const Owned<LogicRankAchievementsTask>& task : tasks_)
        if (task->IsCompleted()) SocialNetworkAchievement(task->Row());
}

int LogicRankAchievements::UnlockLevel() const { return DataTables::Instance().balanceData.startLevels.achievements; }

std::string LogicRankAchievements::GetRankName() const {
    const RankReward* const rank = DataTables::Instance().rankReward.Find(currentRank_);
    return rank ? Loc::Get("AchievementsTrainerRankName") + " " + Loc::Get(rank->name) : "";
}

// Counts claimed tasks, not completed ones: with three done and two of them claimed out of five,
// the ratio is of 2 and 5.
std::string LogicRankAchievements::GetCompletedRatio() const {
    return PrintHelper::OutOf(ClaimedCount(), static_cast<int>(tasks_.size()));
}

int LogicRankAchievements::CountUnclaimedTasks() const {
    return static_cast<int>(std::ranges::count_if(tasks_, [](const auto& task) { return task->IsReadyToClaim(); }));
}

int LogicRankAchievements::ClaimedCount() const {
    return static_cast<int>(std::ranges::count_if(tasks_, [](const auto& task) { return task->data.claimed; }));
}

// The place is one in the list as it stands now; after a change of rank the same number means
// another task.
void LogicRankAchievements::OnClaim(int idx) {
    if (idx < 0 || idx >= std::ssize(tasks_)) return Debug::LogError("LogicRankAchievement::OnCliam wrong idx");
    LogicRankAchievementsTask& task = *tasks_[idx];
    if (!task.IsReadyToClaim()) return;
    OnAchievementComplete(task); // no event has told of one that is only measured
    // Set before the reward is given and before the claimed tasks are counted, since the last
    // claim is what opens the next rank.
    task.data.claimed = true;
    rewarder->GiveReward(MakeShared<CurrencyReward>(RavUrora(task.Reward()),
                                                    SpendingInfo{"Achievement Complete", Format("task_{0}", idx)}));
    // This may clear the list and destroy the task, so the reference must not be used after it.
    GoNextRunkIfNecessary();
    presenter->UpdateIfVisible();
    achievementClaimed->Dispatch();
}

void LogicRankAchievements::GoNextRunkIfNecessary() {
    // With four of five claimed, 4 < 5 ends it here. An empty list passes as finished. The last
    // rank keeps its claimed tasks, so a later table with a higher rank can carry on from there.
    if (ClaimedCount() < std::ssize(tasks_) || currentRank_ >= MaxRank()) return;
    // UpdateTasks fills only an empty list and reads the current rank, so both clearing and
    // counting up must come first.
    tasks_.clear();
    ++currentRank_;
    UpdateTasks();
    // Machines that he has already count from now on, even if he sells them before he collects.
    for (const Owned<LogicRankAchievementsTask>& task : tasks_) task->CompleteSteps(0);
    if (const RankReward* const rank = DataTables::Instance().rankReward.Find(currentRank_)) {
        // The reward is only promised here and is paid when the level-up window closes. The id
        // must be stored before the presenter is told, as OnClaimLevelUp needs it.
        rankRewardId_ = rewarder->SaveDelayReward(CurrencyReward(
            RavUrora(rank->reward), SpendingInfo{"Achievement Rank Reached", Format("rank_{0}", currentRank_)}));
        presenter->RankLevelUp(rank->reward, currentRank_);
    }
    rankUpdated->Dispatch(currentRank_);
}

void LogicRankAchievements::OnClaimLevelUp() {
    // The id is emptied as it is handed over, so a second closing of the window pays nothing.
    if (!rankRewardId_.empty()) rewarder->TryGiveDelayReward(std::exchange(rankRewardId_, {}), /*immediately=*/false);
}

void LogicRankAchievements::UpdateTasks() {
    // Tasks from a save are kept, because this runs after loading too and fills only an empty
    // list.
    if (!tasks_.empty() || !game->IsInMainMode()) return;
    for (const RankAchievementTableData& row : DataTables::Instance().rankAchievements)
        if (row.rank == currentRank_ && CanBeDone(row))
            tasks_.push_back(binder->Create<LogicRankAchievementsTask>(RankAchievementsTaskData{.task = row}));
}

// Expects an empty list, as it only appends. The rank is taken over in each mode, the tasks only
// in the main one.
bool LogicRankAchievements::Deserialize(RankAchievementsSaveModel save) {
    currentRank_ = save.currentRank;
    if (!game->IsInMainMode()) return true;
    for (RankAchievementsTaskData& saved : save.tasksData) {
        if (!CanBeDone(saved.task)) continue;
        // RowOf does not compare the parameter, so it can find the row even when the parameter is
        // what is missing.
        if (const RankAchievementTableData* const row = RowOf(saved.task); row && saved.task.parameter.empty())
            saved.task.parameter = row->parameter;
        tasks_.push_back(binder->Create<LogicRankAchievementsTask>(std::move(saved)));
    }
    return true;
}

/*  One task went out with a wrong id in an earlier version.  */
Task<> LogicRankAchievements::OnPostLoad(TimeSpan, DateTime) {
    // The reference leads into the task's own copy, so the new id goes into the next save. A task
    // that has it no longer matches, and loading again changes nothing.
    for (const Owned<LogicRankAchievementsTask>& task : tasks_)
        if (RankAchievementTableData& row = task->data.task;
            currentRank_ == 5 && row.type == Kind::HarvestFruits && row.id == 5)
            row.id = 4;
    co_return;
}

// The id of a promised rank reward is not saved here; after a restart it is empty and
// OnClaimLevelUp does nothing.
RankAchievementsSaveModel LogicRankAchievements::Serialize() {
    RankAchievementsSaveModel save{.currentRank = currentRank_, .tasksData = {}};
    for (const Owned<LogicRankAchievementsTask>& task : tasks_) save.tasksData.push_back(task->data);
    return save;
}

}
