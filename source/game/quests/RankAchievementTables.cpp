/*
 * Names the configuration keys of rank achievements, of their kind with ids for the game services,
 * and of rank rewards. Each key is tied to one member, so data written with the old key no longer
 * reaches it once the key is changed here.
 */
#include "game/quests/RankAchievementTables.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void RankAchievementTableData::Describe(RecordType& record) {
    record.Field("rank", &RankAchievementTableData::rank);
    // Goes by its number, so renumbering the types changes what existing tables mean.
    record.Field("type", &RankAchievementTableData::type).As<AsNumber>();
    record.Field("goal", &RankAchievementTableData::goal);
    record.Field("id", &RankAchievementTableData::id);
    record.Field("reward", &RankAchievementTableData::reward);
    record.Field("parameter", &RankAchievementTableData::parameter);
}

void RankAchievementTableDataSocial::Describe(RecordType& record) {
    // Brings in all the fields of the plain achievement, so only the three ids follow.
    record.Extend<RankAchievementTableData>();
    record.Field("gameCenterID", &RankAchievementTableDataSocial::gameCenterId);
    record.Field("googlePlayID", &RankAchievementTableDataSocial::googlePlayId);
    record.Field("gameCircleID", &RankAchievementTableDataSocial::gameCircleId);
}

void RankReward::Describe(RecordType& record) {
    record.Field("reward", &RankReward::reward);
    record.Field("name", &RankReward::name);
}

}
