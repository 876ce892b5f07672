/*
 * Ties the sport club's table rows to their record fields, and answers two questions about the
 * exercise table. Each Describe pairs a field's name in the data with a member, and the two names
 * may differ, as price and priceConfig do. Both lookups go through DataTables at each call and
 * keep nothing.
 */
#include "game/features/sport/SportTables.h"

#include "engine/records/RecordType.h"
#include "game/core/config/DataTables.h"

namespace Quillfen::Liftora {

void SportsmanData::Describe(RecordType& record) {
    record.Field("locNameId", &SportsmanData::locNameId);
    record.Field("coins", &SportsmanData::coins);
    record.Field("bucks", &SportsmanData::bucks);
}

// sportLocNameId has no field here, so a row that has just been read leaves it empty until it is
// linked.
void SportExercise::Describe(RecordType& record) {
    record.Field("id", &SportExercise::id);
    record.Field("equipmentId", &SportExercise::equipmentId);
    record.Field("exerciseTier", &SportExercise::exerciseTier);
    record.Field("trainFrom", &SportExercise::trainFrom);
    record.Field("trainTo", &SportExercise::trainTo);
    record.Field("needCommodity", &SportExercise::needCommodity);
    record.Field("duration", &SportExercise::duration);
    record.Field("leverRequired", &SportExercise::leverRequired);
}

const SportExercise* FindTrainingTo(SportsmanType type) {
    const std::vector<SportExercise>& table = DataTables::Instance().sportExercises;
    const auto found = std::ranges::find(table, type, &SportExercise::trainTo);
    // Points into the table itself, so it holds only as long as the table's rows stay where they
    // are.
    return found == table.end() ? nullptr : &*found;
}

std::vector<SportsmanType> TrainableTypesAt(int playerLevel) {
    std::vector<SportsmanType> types;
    // Keeps the order of the table. At level 3, rows that lead to Sportsman_1 from level 1,
    // Sportsman_2 from 3, Sportsman_1 from 2 and Sportsman_3 from 5 give Sportsman_1 and
    // Sportsman_2.
    for (const SportExercise& exercise : DataTables::Instance().sportExercises)
        if (exercise.leverRequired <= playerLevel && !std::ranges::count(types, exercise.trainTo))
            types.push_back(exercise.trainTo);
    return types;
}

void SportCostume::Describe(RecordType& record) {
    record.Field("sportsmanType", &SportCostume::sportsmanType);
    record.Field("gender", &SportCostume::gender);
    record.Field("bodyPart", &SportCostume::bodyPart);
    record.Field("costumeId", &SportCostume::costumeId);
}

void LaneQuestsCount::Describe(RecordType& record) {
    record.Field("startLevel", &LaneQuestsCount::startLevel);
    record.Field("questsCount", &LaneQuestsCount::questsCount);
}

void SportEquipConfig::Describe(RecordType& record) {
    record.Field("id", &SportEquipConfig::id);
    record.Field("name", &SportEquipConfig::name);
    record.Field("price", &SportEquipConfig::priceConfig);
    record.Field("multiprice", &SportEquipConfig::multiPriceConfigs);
    record.Field("mesh_prefab", &SportEquipConfig::mesh);
    record.Field("requiredUpgradeLevel", &SportEquipConfig::requiredUpgradeLevel);
    record.Field("sportEquipRoomLocId", &SportEquipConfig::roomLocId);
}

void SportResourceConfig::Describe(RecordType& record) {
    record.Field("id", &SportResourceConfig::id);
    record.Field("name", &SportResourceConfig::name);
    record.Field("unlockTimeSeconds", &SportResourceConfig::unlockTimeSeconds);
    // The data calls this field bucs, unlike the member; the string has to match the data.
    record.Field("bucs", &SportResourceConfig::bucks);
    record.Field("price", &SportResourceConfig::priceConfig);
}

}
