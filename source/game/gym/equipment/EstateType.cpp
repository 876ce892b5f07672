/*
 * Fills a kind from its table row, answers questions about it, and turns a handle to it into an id
 * in JSON and back. Plain columns go straight into members; those that belong to an array go
 * through a setter for one slot. The row brings only the ids of exercises, so GetExerciseTier
 * finds nothing until the handles are linked.
 */
#include "game/gym/equipment/EstateType.h"

#include "engine/records/RecordType.h"
#include "game/core/config/DataTables.h"

#include <algorithm>

namespace Quillfen::Liftora {

void EstateType::Describe(RecordType& record) {
    record.Field("id", &EstateType::id);
    record.Field("ItemType", &EstateType::itemType);
    record.Field("locNameId", &EstateType::locNameId);
    record.Field("level requirement", &EstateType::levelRequirement);
    record.Field("trainer level requirement", &EstateType::trainerLevelRequirement);
    record.Field("resourceId", &EstateType::resourceId);
    record.Field("sellPrice", &EstateType::sellPrice);
    record.Field("style", &EstateType::style);
    record.Field("maxInStock", &EstateType::maxInStock);
    // The columns count from 1 and the slots from 0, so "assemble time 4" fills slot 3.
    record.Cell("assemble time 1", &EstateType::SetAssemblyTime<0>);
    record.Cell("assemble time 2", &EstateType::SetAssemblyTime<1>);
    record.Cell("assemble time 3", &EstateType::SetAssemblyTime<2>);
    record.Cell("assemble time 4", &EstateType::SetAssemblyTime<3>);
    // Slot 0 is the second copy here, while in the assembly times it is the first.
    record.Cell("gymSize for second", &EstateType::SetGymSize<0>);
    record.Cell("gymSize for third", &EstateType::SetGymSize<1>);
    record.Cell("gymSize for fourth", &EstateType::SetGymSize<2>);
    record.Cell("ex1", &EstateType::SetExercise<0>);
    record.Cell("ex2", &EstateType::SetExercise<1>);
    record.Cell("ex3", &EstateType::SetExercise<2>);
}

bool EstateType::IsUsable() const {
    return itemType == Subtype::Training || itemType == Subtype::ActiveDecor || itemType == Subtype::Sport;
}

int EstateType::GetExerciseTier(const Handle<const Exercise>& exercise) const {
    const auto found = std::ranges::find(exercises, exercise);
    // Unused slots hold null handles, so a search for null would find one of them; testing the
    // exercise itself makes that -1.
    return exercise && found != exercises.end() ? static_cast<int>(found - exercises.begin()) : -1;
}

TimeSpan EstateType::CalculateAssemblyTime(int count) const {
    // Counts outside the table take its nearest end: 0 gives slot 0, and 6 is held to 4 and gives
    // slot 3.
    return assemblyTimes[static_cast<size_t>(std::clamp(count, 1, 4) - 1)];
}

bool EstateType::IsSimple() const {
    // A kind exactly at the threshold is still simple.
    return levelRequirement <= DataTables::Instance().visitorQuestBalance.simpleEquipmentLevelThreshold;
}

void EstateType::HandleAsJson::Read(const Json& from, Handle<const EstateType>& into, Reading& reading) {
    // Cleared first, so that null in the JSON leaves no kind instead of the former one.
    into = nullptr;
    if (from.IsNull()) return;
    int id = 0;
    reading.Read(from, id);
    into = reading.Get<IEstateTypeProvider>().GetEstateType(id);
    // Null is allowed, but an id that the provider does not know stops the reading.
    if (!into) throw JsonError(Format("Cannot find Estate Type with id: {0}.", id));
}
Json EstateType::HandleAsJson::Write(const Handle<const EstateType>& value, Writing&) {
    return value ? Json(value->id) : Json();
}

}
