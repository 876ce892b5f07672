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

void Describe(Enumeration& names, Exercise::InterruptType) {
    names.Alias("for_free", Exercise::InterruptType::ForFree);
    names.Alias("for_bucks", Exercise::InterruptType::ForBucks);
    names.Alias("for_bucks_no_free", Exercise::InterruptType::ForBucksNoFree);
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
    record.Field("Interrupt option", &Exercise::interruptType);
    record.Cell("profit coins", &Exercise::SetCoins);
    record.Cell("profit exp", &Exercise::SetExp);
    record.Cell("FitPoints", &Exercise::SetFitPoints);
    record.Cell("Cardio exp", &Exercise::SetCardio);
    record.Cell("Torso exp", &Exercise::SetTorso);
    record.Cell("Arms exp", &Exercise::SetArms);
    record.Cell("Legs exp", &Exercise::SetLegs);
}

bool Exercise::IsEquipSimple() const { return equipment && equipment->IsSimple(); }

void Exercise::HandleAsJson::Read(const Json& from, Handle<const Exercise>& into, Reading& reading) {
    into = nullptr;
    if (from.IsNull()) return;
    int id = 0;
    reading.Read(from, id);
    into = reading.Get<IExerciseProvider>().GetExercise(id);
    if (!into) throw JsonError(Format("Cannot find Exercise with id: {0}.", id));
}
Json Exercise::HandleAsJson::Write(const Handle<const Exercise>& value, Writing&) {
    return value ? Json(value->id) : Json();
}

}
