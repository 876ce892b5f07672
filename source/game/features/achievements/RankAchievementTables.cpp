/*
 * Describes how tasks, ranks and progress are read and written as records, and sorts task types
 * into measured and counted ones. The same description of a row serves the tables and the copies
 * inside saves, so a changed field name or type touches both.
 */
#include "game/features/achievements/RankAchievementTables.h"

#include "engine/records/RecordType.h"

#include <algorithm>

namespace Quillfen::Liftora {

namespace {
/*  Saves hold a task without a parameter as null.  */
struct EmptyAsNull : Converter<std::string> {
    static Json Write(const std::string& text, Writing&) { return text.empty() ? Json() : Json(text); }
};
}

void RankAchievementTableData::Describe(RecordType& record) {
    record.Field("rank", &RankAchievementTableData::rank);
    // Stored as a number, so the order of the enum is part of each save. New types belong at its
    // end; one put in the middle would turn saved tasks into others.
    record.Field("type", &RankAchievementTableData::type).As<AsNumber>();
    record.Field("goal", &RankAchievementTableData::goal);
    record.Field("id", &RankAchievementTableData::id);
    record.Field("reward", &RankAchievementTableData::reward);
    record.Field("parameter", &RankAchievementTableData::parameter).As<EmptyAsNull>();
}

void RankAchievementsTaskData::Describe(RecordType& record) {
    record.Field("task", &RankAchievementsTaskData::task);
    record.Field("stepsCompleted", &RankAchievementsTaskData::stepsCompleted);
    record.Field("claimed", &RankAchievementsTaskData::claimed);
    // Left out while false, so a task that is not yet reported adds nothing to the save.
    record.Field("reported", &RankAchievementsTaskData::reported).OmitWhen(false);
}

// A type missing from this list is counted by steps and never measured. A new measured type
// therefore needs an entry here and a case in LogicRankAchievementsTask::Measure.
RankAchievementsTaskData::TaskType RankAchievementsTaskData::Type() const {
    using enum RankAchievementType;
    constexpr RankAchievementType levels[] = {ExpandGym,     ReachLevel,    ReachStyle,    GetDailyBonusDay,
                                              ExpandStorage, OpenSportClub, OpenSportRoom, ExpandSportbench,
                                              BuyEquip,      BuyEquipTotal, BuyDecorTotal, BuyTree};
    return std::ranges::find(levels, task.type) != std::end(levels) ? TaskType::Level : TaskType::Iteration;
}

void RankAchievementTableDataSocial::Describe(RecordType& record) {
    // Takes in the fields of the plain row, so both kinds of row read the same columns and a new
    // one need be added only once.
    record.Extend<RankAchievementTableData>();
    record.Field("gameCenterID", &RankAchievementTableDataSocial::gameCenterId);
    record.Field("googlePlayID", &RankAchievementTableDataSocial::googlePlayId);
    record.Field("gameCircleID", &RankAchievementTableDataSocial::gameCircleId);
}

// The rank itself is no field of the record; it is the key by which the logic finds the row.
void RankReward::Describe(RecordType& record) {
    record.Field("reward", &RankReward::reward);
    record.Field("name", &RankReward::name);
}

}
