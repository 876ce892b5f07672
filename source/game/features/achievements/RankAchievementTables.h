/*  The tasks by which a player climbs the ranks.  */
#pragma once

#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

enum class RankAchievementType {
    BuyEquipTotal,
    BuyEquip,
    EarnCoins,
    CompleteDailyActivitiesTotal,
    TrainVisitors,
    ExpandGym,
    ReachLevel,
    ReachStyle,
    BuyDecorTotal,
    GetDailyBonus,
    GetDailyBonusDay,
    WatchAd,
    ExpandStorage,
    OpenSportClub,
    OpenSportRoom,
    CompleteTimeQuest,
    CompleteLaneQuest,
    TrainSportsmen,
    BuySportsmen,
    SellSportsmen,
    BuySportResource,
    ExpandSportbench,
    MakeJuice,
    HarvestFruits,
    BuyTree,
    CompleteJuiceQuest,
};

/*  Saves hold a copy of the row of each task under way.  */
struct RankAchievementTableData {
    int rank = 0;
    RankAchievementType type{};
    int goal = 0;
    int id = 0; /* of a machine or tree; else it tells tasks of one type apart */
    int reward = 0;
    std::string parameter; /* the id of a juice or fruit */
    static void Describe(RecordType& record);
    bool operator==(const RankAchievementTableData&) const = default;
};

/*  One task of the player's.  */
struct RankAchievementsTaskData {
    RankAchievementTableData task;
    int stepsCompleted = 0;
    bool claimed = false, reported = false;
    static void Describe(RecordType& record);

    /*  Some measure how the gym stands, the others count what the player does.  */
    enum class TaskType { Level, Iteration };
    TaskType Type() const;
};

/*  The whole row.  */
struct RankAchievementTableDataSocial : RankAchievementTableData {
    std::string gameCenterId, googlePlayId, gameCircleId;
    static void Describe(RecordType& record);
};

struct RankReward {
    int reward = 0;   /* RavUrora */
    std::string name; /* a key of the texts */
    static void Describe(RecordType& record);
};

}
