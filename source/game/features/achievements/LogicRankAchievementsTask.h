/*  One task of the player's rank. It either counts what he does, or measures how his
    gym stands whenever it is asked.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/features/achievements/RankAchievementTables.h"

namespace Quillfen::Liftora {

class IDailyBonus;
class IEquipmentManager;
class ILogicJuiceBar;
class IPlayerProfileManager;
class IRoomManager;
class ISportClub;
class IStorage;
class RoomCapacity;

class LogicRankAchievementsTask : public Object {
public:
    explicit LogicRankAchievementsTask(RankAchievementsTaskData data)
        : data(std::move(data)) {}

    const RankAchievementTableData& Row() const { return data.task; }
    /*  The reward is in RavUrora.  */
    int Reward() const { return std::max(Row().reward, 1); }

    /*  What has been counted or is measured now; it may lie beyond the goal.  */
    int CurrentValue() const;
    bool IsCompleted() const { return Row().goal >= 1 && CurrentValue() >= Row().goal; }
    bool IsReadyToClaim() const { return !data.claimed && IsCompleted(); }
    /*  For a task that measures, this is only a moment to look.  */
    void CompleteSteps(int steps);

    RankAchievementsTaskData data;

private:
    int Measure() const;
    int CountMachines(int estateTypeId) const;

    Inject<IEquipmentManager> equipmentManager{this};
    Inject<IRoomManager> roomManager{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IStorage> storage{this};
    Inject<IDailyBonus> dailyBonusLogic{this};
    Inject<ISportClub> logicSportsmen{this};
    Inject<ILogicJuiceBar> logicJuiceBar{this};
    Inject<RoomCapacity> roomCapacity{this};
};

}
