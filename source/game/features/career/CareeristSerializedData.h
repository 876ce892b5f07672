/*  A talent in the save of the personas.  */
#pragma once

#include "engine/values/Decimal.h"
#include "game/core/util/AutoRestoringValue.h"
#include "game/features/career/personas/PersonaSaves.h"
#include "game/gym/exercises/Stats.h"

namespace Quillfen::Liftora {

class Careerist;

struct LeveledValueData {
    int value = 0, level = 1;
    Decimal expFract;
    int levelManual = 1; /* the one that the player has confirmed */
    static void Describe(RecordType& record);
};

struct SingleExerciseSerializedData {
    std::optional<int> equipId;
    int exerciseId = 0;
    DateTime startedAt;
    static void Describe(RecordType& record);

    /*  It has given its points, and only its icon waits for a tap.  */
    bool IsApplied() const { return startedAt == DateTime::least; }
    void MarkAsApplied() { startedAt = DateTime::least; }
    bool operator==(const SingleExerciseSerializedData&) const = default;
};

struct TrainingSequenceSerializedData {
    std::vector<int> exercisesIds = {};
    DateTime startedAt;
    std::optional<int> equipId = {};
    static void Describe(RecordType& record);
    bool operator==(const TrainingSequenceSerializedData&) const = default;
};

struct CareeristSerializedData : IApplicableToPersonType {
    Map<ExerciseType, int> stats;
    Map<ExerciseType, std::vector<int>> statsLimits;
    LeveledValueData exp;
    std::optional<AutoRestoringValueSerialized> energy;
    std::optional<SingleExerciseSerializedData> singleExercise;
    std::optional<TrainingSequenceSerializedData> trainingSequence;
    std::string paidRace;
    static void Describe(RecordType& record);

    static Shared<IApplicableToPersonType> CreateFrom(PersonaType& personaType);
    void ApplyTo(PersonaType& personaType) const override;

private:
    /*  When the training began that he is at, or whose result waits; none if he only rests.  */
    std::optional<DateTime> TrainingStart() const;
};

}
