/*  The achievements' component of a save: the player's rank and its tasks.  */
#pragma once

#include "game/features/achievements/RankAchievementTables.h"

#include <string_view>
#include <vector>

namespace Quillfen::Liftora {

struct RankAchievementsSaveModel {
    static constexpr std::string_view SaveComponent = "RankAchievements";
    int currentRank = 1;
    std::vector<RankAchievementsTaskData> tasksData;
    static void Describe(RecordType& record);
};

}
