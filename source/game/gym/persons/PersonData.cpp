#include "game/gym/persons/PersonData.h"

#include "engine/records/RecordType.h"
#include "engine/records/SavedTypes.h"

namespace Quillfen::Liftora {

void PersonData::Describe(RecordType& record) {
    record.Field("appearance", &PersonData::appearance);
    record.Field("exerciseEndTime", &PersonData::exerciseEndTime);
    record.Field("exerciseInitiator", &PersonData::exerciseInitiator);
    record.Field("exerciseTotalTime", &PersonData::exerciseTotalTime);
    record.Field("heading", &PersonData::heading);
    record.Field("id", &PersonData::id);
    record.Field("level", &PersonData::level);
    record.Field("name", &PersonData::name);
    record.Field("position", &PersonData::position);
    record.Field("roomName", &PersonData::roomType);
    record.Field("spawnTime", &PersonData::spawnTime);
    record.Field("state", &PersonData::state);
    record.Field("workoutEquipmentId", &PersonData::workoutEquipmentId);
    record.Field("workoutExercise", &PersonData::workoutExercise);
}

void PersonTrainerData::Describe(RecordType& record) {
    record.Extend<PersonData>();
    record.Field("experience", &PersonTrainerData::experience);
    record.Field("clientIds", &PersonTrainerData::clientIds);
    record.Field("expFract", &PersonTrainerData::expFract);
    record.Field("manualLevel", &PersonTrainerData::manualLevel);
    record.AfterReading(&PersonTrainerData::CheckClients);
}
void PersonVisitorData::Describe(RecordType& record) {
    record.Extend<PersonData>();
    record.Field("visitorQuestData", &PersonVisitorData::visitorQuestData);
}
void PersonTrainerClientData::Describe(RecordType& record) { record.Extend<PersonVisitorData>(); }

void RegisterPersonData() {
    SavedTypes::Add<PersonData>("Quillfen.Liftora.Data.Person.PersonData");
    SavedTypes::Add<PersonTrainerData>("Quillfen.Liftora.Data.Person.PersonTrainerData");
    SavedTypes::Add<PersonVisitorData>("Quillfen.Liftora.Data.Person.PersonVisitorData");
    SavedTypes::Add<PersonTrainerClientData>("Quillfen.Liftora.Data.Person.PersonTrainerClientData");
}

void PersonData::CopyFrom(const PersonData& other) {
    *this = other;
    exerciseInitiator = ExerciseInitiator::Player;
}

void PersonTrainerData::CopyFrom(const PersonData& other) {
    if (const auto* const trainer = dynamic_cast<const PersonTrainerData*>(&other)) *this = *trainer;
    PersonData::CopyFrom(other);
}

void PersonVisitorData::CopyFrom(const PersonData& other) {
    if (const auto* const visitor = dynamic_cast<const PersonVisitorData*>(&other)) *this = *visitor;
    PersonData::CopyFrom(other);
}

/*  Saves of others may hold any number of them.  */
void PersonTrainerData::CheckClients() { clientIds.resize(maxClients, -1); }

void PersonData::MakeExerciseEndless() {
    exerciseTotalTime = std::numeric_limits<float>::max();
    exerciseEndTime = DateTime::most;
}

bool PersonData::IsNotLeavingOrDead() const {
    return state != PersonState::Leaving && state != PersonState::Sentenced && state != PersonState::Refused;
}

}
