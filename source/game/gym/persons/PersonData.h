/*  All that is saved of somebody in the gym. Each kind of person that has more to remember has a record of its own.  */
#pragma once

#include "engine/values/DateTime.h"
#include "engine/values/Decimal.h"
#include "game/features/quests/QuestData.h"
#include "game/gym/grid/RoomCoordinates.h"
#include "game/gym/persons/body/PersonAppearance.h"
#include "game/gym/rooms/RoomType.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

enum class PersonState {
    Entering,
    Idle,
    WorkoutPending,
    Workout,
    Leaving,
    Sentenced, /* about to be removed */
    ExerciseComplete,
    InQueue,
    Refused, /* a trainer who found nobody to train */
};
enum class ExerciseInitiator { Player, Trainer, Auto, DebugAutoPlay };

struct PersonData {
    PersonAppearance appearance;
    DateTime exerciseEndTime = DateTime::least; /* none; the very last moment is "without end" */
    ExerciseInitiator exerciseInitiator = ExerciseInitiator::Player;
    float exerciseTotalTime = 0; /* seconds */
    float heading = 0;           /* degrees */
    int id = 0;
    int level = 0;
    std::string name;
    RoomCoordinates position;
    RoomType roomType = RoomType::Club;
    DateTime spawnTime = DateTime::least;
    PersonState state = PersonState::Entering;
    int workoutEquipmentId = -1;
    Handle<const Exercise> workoutExercise;

    PersonData() = default;
    PersonData(int id, int level, RoomType roomType, DateTime spawnTime)
        : id(id)
        , level(level)
        , roomType(roomType)
        , spawnTime(spawnTime) {}
    virtual ~PersonData() = default;
    static void Describe(RecordType& record);

    /*  Takes all that both kinds have from the record of somebody who becomes another kind of person.  */
    virtual void CopyFrom(const PersonData& other);

    void MakeExerciseEndless();

    bool IsTraining() const { return state == PersonState::WorkoutPending || state == PersonState::Workout; }
    bool IsSelectable() const { return IsPlayerControllable() || state == PersonState::Workout; }
    bool IsNotLeavingOrDead() const;
    bool IsPlayerControllable() const { return state == PersonState::Idle || state == PersonState::ExerciseComplete; }
};

struct PersonTrainerData : PersonData {
    static constexpr int maxClients = 4;

    int experience = 0;
    std::vector<int> clientIds = std::vector<int>(maxClients, -1); /* -1: a free place */
    Decimal expFract;
    int manualLevel = 0;

    using PersonData::PersonData;
    static void Describe(RecordType& record);
    void CopyFrom(const PersonData& other) override;

private:
    void CheckClients();
};

struct PersonVisitorData : PersonData {
    Shared<VisitorQuestData> visitorQuestData;

    using PersonData::PersonData;
    static void Describe(RecordType& record);
    void CopyFrom(const PersonData& other) override;
};

struct PersonTrainerClientData : PersonVisitorData {
    using PersonVisitorData::PersonVisitorData;
    static void Describe(RecordType& record);
};

/*  Saves name the kinds by their classes. Harmless twice.  */
void RegisterPersonData();

}
