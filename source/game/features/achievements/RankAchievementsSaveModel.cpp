/*
 * Ties the player's rank and the list of task data to the quoted names in their record.
 */
#include "game/features/achievements/RankAchievementsSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void RankAchievementsSaveModel::Describe(RecordType& record) {
    record.Field("currentRank", &RankAchievementsSaveModel::currentRank);
    record.Field("tasksData", &RankAchievementsSaveModel::tasksData);
}

}
