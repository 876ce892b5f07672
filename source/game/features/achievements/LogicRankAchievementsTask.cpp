/*
 * Works out how far one task has come. Iteration tasks add up the steps they are given; Level
 * tasks ask the gym's managers for the present state each time CurrentValue is called. Both meet
 * in the stepsCompleted field, where a BuyEquip task keeps the count it had when its goal was met.
 * Completion is never stored but follows from value and goal.
 */
#include "game/features/achievements/LogicRankAchievementsTask.h"

#include "game/core/util/ClampedSum.h"
#include "game/features/dailybonus/IDailyBonus.h"
#include "game/features/juicebar/ILogicJuiceBar.h"
#include "game/features/sport/ISportClub.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "game/gym/rooms/RoomCapacity.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/storage/IStorage.h"

namespace Quillfen::Liftora {

// With a stored 3 and one machine left, a BuyEquip task still stands at 3. The larger of the two
// also lifts a negative measure to the stored 0.
int LogicRankAchievementsTask::CurrentValue() const {
    // Machines that were once there count, also after they have been sold.
    return data.Type() == RankAchievementsTaskData::TaskType::Level ? std::max(Measure(), data.stepsCompleted)
                                                                    : data.stepsCompleted;
}

// A BuyEquip task stores nothing until its goal is met: with a goal of 2, owning one leaves the
// field alone, owning three writes 3. Other Level tasks ignore the call.
void LogicRankAchievementsTask::CompleteSteps(int steps) {
    if (data.Type() == RankAchievementsTaskData::TaskType::Iteration)
        data.stepsCompleted = ClampedSum(data.stepsCompleted, steps);
    else if (Row().type == RankAchievementType::BuyEquip && IsCompleted())
        data.stepsCompleted = CurrentValue();
}

// Each type that Type() calls a Level needs a case here, or it would stand at 0 for ever.
int LogicRankAchievementsTask::Measure() const {
    using enum RankAchievementType;
    using Subtype = EstateType::Subtype;
    constexpr int blocksOfANewClub = 5;
    const auto count = [this](Subtype subtype) {
        return equipmentManager->GetEquipmentsCount({.equipmentType = subtype});
    };
    switch (Row().type) {
    case BuyEquipTotal: return count(Subtype::Training);
    case BuyEquip: return CountMachines(Row().id);
    case BuyDecorTotal: return count(Subtype::Decor) + count(Subtype::ActiveDecor);
    // Only growth counts: a club at level 7 gives 2.
    case ExpandGym: return roomManager->Get(RoomType::Club).ExpandLevel() - blocksOfANewClub;
    case ReachLevel: return playerProfile->Level();
    case ReachStyle: return RoomCapacity::GetStyleLevel(roomCapacity->GetTotalStylePoints(RoomType::Club));
    // The day counts as 0 until the player's level opens the bonus, so the task cannot be done
    // before.
    case GetDailyBonusDay: return dailyBonusLogic->IsAvailableByLevel() ? dailyBonusLogic->CurrentDay() : 0;
    case ExpandStorage: return storage->Capacity();
    // The comparison gives 0 or 1, as does the tree below, so such a task fits a goal of 1.
    case OpenSportClub: return roomManager->Get(RoomType::SportClub).ExpandLevel() > 0;
    case OpenSportRoom: return roomManager->Get(RoomType::SportClub).ExpandLevel();
    case ExpandSportbench: return logicSportsmen->GetSportsmenCapacity();
    case BuyTree: return logicJuiceBar->IsTreeAvailable(Row().id);
    default: return 0;
    }
}

/*  The sport club's stand in their places, locked, before they are bought.  */
int LogicRankAchievementsTask::CountMachines(int estateTypeId) const {
    // With four of a kind in the gym and one of them locked, the result is 3.
    return equipmentManager->GetEquipmentsCount({.estateTypeID = estateTypeId}) -
           equipmentManager->GetEquipmentsCount({.estateTypeID = estateTypeId, .states = {EquipmentState::Locked}});
}

}
