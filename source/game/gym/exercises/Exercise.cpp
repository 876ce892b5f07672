/*
 * Ties the columns of the data tables to the fields of exercises and level requirements, and turns
 * exercise handles into ids and back for JSON. Values that fit a field directly are bound with
 * Field; those that need parsing or belong in the nested profits and stats go through a setter
 * with Cell.
 */
#include "game/gym/exercises/Exercise.h"

#include "engine/records/RecordType.h"
#include "game/gym/equipment/EstateType.h"

namespace Quillfen::Liftora {

void LevelRequirement::Describe(RecordType& record) {
    record.Field("id", &LevelRequirement::id);
    record.Field("locNameId", &LevelRequirement::locNameId);
    record.Field("level_required", &LevelRequirement::level);
    record.Field("tier", &LevelRequirement::tier);
    record.Field("icon_id", &LevelRequirement::icon);
}

void Exercise::ParseInterruptType(std::string text) {
    static constexpr std::pair<std::string_view, InterruptType> options[] = {
        {"uninterruptable", InterruptType::Uninterruptable},
        {"for_free", InterruptType::ForFree},
        {"for_bucks", InterruptType::ForBucks},
        {"for_bucks_no_free", InterruptType::ForBucksNoFree},
    };
    const auto* const found =
        std::ranges::find_if(options, [&text](const auto& option) { return option.first == text; });
    // The match is exact, including case. An unknown or empty text throws and leaves interruptType
    // as it was, so a typing error in the table does not pass for the default.
    if (found == std::end(options)) throw JsonError(Format("Invalid value '{0}'.", text));
    interruptType = found->second;
}

void Exercise::Describe(RecordType& record) {
    record.Field("id", &Exercise::id);
    record.Field("locNameId", &Exercise::locNameId);
    record.Field("icon_id", &Exercise::icon);
    record.Field("tier", &Exercise::tier);
    record.Field("character anim", &Exercise::characterAnimation);
    record.Field("equipment anim", &Exercise::equipmentSubAnimation);
    record.Field("workstation lvl", &Exercise::workstationLevel);
    record.Field("duration", &Exercise::duration);
    record.Field("energy cost", &Exercise::energyCost);
    record.Cell("Interrupt option", &Exercise::ParseInterruptType);
    record.Cell("profit coins", &Exercise::SetCoins);
    record.Cell("profit exp", &Exercise::SetExp);
    record.Cell("FitPoints", &Exercise::SetFitPoints);
    record.Cell("Cardio exp", &Exercise::SetCardio);
    record.Cell("Torso exp", &Exercise::SetTorso);
    record.Cell("Arms exp", &Exercise::SetArms);
    record.Cell("Legs exp", &Exercise::SetLegs);
}

// Also false as long as the equipment handle has not been linked.
bool Exercise::IsEquipSimple() const { return equipment && equipment->IsSimple(); }

void Exercise::HandleAsJson::Read(const Json& from, Handle<const Exercise>& into, Reading& reading) {
    // Cleared first, so that a null or a failed lookup does not leave the old exercise in the
    // handle.
    into = nullptr;
    if (from.IsNull()) return;
    int id = 0;
    reading.Read(from, id);
    into = reading.Get<IExerciseProvider>().GetExercise(id);
    // Null stands for no exercise, but an id that finds nothing is an error and is not quietly
    // read as none.
    if (!into) throw JsonError(Format("Cannot find Exercise with id: {0}.", id));
}
Json Exercise::HandleAsJson::Write(const Handle<const Exercise>& value, Writing&) {
    // An empty handle is written as an empty value, the counterpart of the null case in Read.
    return value ? Json(value->id) : Json();
}

}
