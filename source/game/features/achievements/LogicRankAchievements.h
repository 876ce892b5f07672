/*  The ranks that a player climbs. Each has its tasks, which pay RavUrora; when he has claimed them all he has the next
    rank, which pays once more. A friend's gym has none.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/features/achievements/IRankAchievements.h"
#include "game/features/achievements/LogicRankAchievementsTask.h"
#include "game/features/achievements/RankAchievementsSaveModel.h"

namespace platform {
class IAnalytics;
}

namespace Quillfen::Liftora {

class EstateType;
class Game;
class IRewarder;
class ISocialManager;
namespace Signals {
class AchievementClaimed;
class AchievementComplete;
class RankUpdated;
}

class LogicRankAchievements : public LogicComponentOf<IRankAchievementsView, LogicRankAchievements>,
                              public IRankAchievements,
                              public IPersistentOf<RankAchievementsSaveModel> {
public:
    int UnlockLevel() const override;
    int CurrentRank() const { return currentRank_; } /* Nothing shipped uses it yet. */
    /*  "Rank: Helper", and "2/5" for the tasks that are claimed.  */
    std::string GetRankName() const;
    std::string GetCompletedRatio() const;

    const std::vector<Owned<LogicRankAchievementsTask>>& Tasks() const { return tasks_; }
    int CountUnclaimedTasks() const override;

    /*  Claims the task at that place in Tasks. One that is not done, or claimed already, pays nothing.  */
    void OnClaim(int idx);
    /*  Pays the reward of the rank that was just reached, once. If nobody calls it, the next start does.  */
    void OnClaimLevelUp();
    /*  New tables may have a rank after the one in which the player had finished.  */
    void GoNextRunkIfNecessary();
    /*  Tells the social networks of all that is done.  */
    void SyncAllAchievements();

    void InitDefaultData() override { UpdateTasks(); }
    bool Deserialize(RankAchievementsSaveModel save) override;
    void OnLoaded() override { UpdateTasks(); }
    Task<> OnPostLoad(TimeSpan, DateTime) override;
    RankAchievementsSaveModel Serialize() override;

private:
    using RowTest = std::function<bool(const RankAchievementTableData&)>;

    void PreStart() override;
    template <class Counted> void CountEach(RankAchievementType type);
    void OnEquipDecorPurchase(const EstateType& bought);
    void IncrementTask(RankAchievementType type, int value, const RowTest& matches = {});
    void OnAchievementComplete(LogicRankAchievementsTask& task);
    void SocialNetworkAchievement(const RankAchievementTableData& done) const;

    void UpdateTasks();
    int ClaimedCount() const;

    Inject<IAnalytics> analytics{this};
    Inject<Game> game{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<ISocialManager> socialManager{this};
    Inject<IRewarder> rewarder{this};
    Inject<Signals::AchievementComplete> achievementComplete{this};
    Inject<Signals::AchievementClaimed> achievementClaimed{this};
    Inject<Signals::RankUpdated> rankUpdated{this};

    int currentRank_ = 1;
    std::vector<Owned<LogicRankAchievementsTask>> tasks_;
    std::string rankRewardId_; /* promised in the rewarder */
};

}
