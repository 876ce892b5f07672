/*  One of the things that people do on a machine, a row of the table "_actions". There is one of each in the whole
    game: whoever has to do with it keeps a handle, and saves write its id.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/records/Convert.h"
#include "engine/values/DateTime.h"
#include "game/gym/exercises/Stats.h"

#include <string>

namespace Quillfen::Liftora {

class EstateType;

struct LevelRequirement {
    int id = 0;
    std::string locNameId;
    int level = 0, tier = 0, icon = 0;
    static void Describe(RecordType& record);
};

class Exercise : public Object {
public:
    struct Profits {
        int coins = 0, exp = 0, fitpoints = 0;
        bool operator==(const Profits&) const = default;
    };
    enum class InterruptType { Uninterruptable, ForBucks, ForFree, ForBucksNoFree };

    int id = 0;
    std::string locNameId;
    int icon = 0;
    int tier = 0;
    int characterAnimation = 0, equipmentSubAnimation = 0;
    int workstationLevel = 0;
    TimeSpan duration;
    int energyCost = 0;
    Profits profits;
    Stats stats;
    InterruptType interruptType = InterruptType::Uninterruptable;
    /*  The handle is linked when all tables are there.  */
    Handle<const EstateType> equipment; /* on which it is done */
    LevelRequirement levelRequirement;

    static void Describe(RecordType& record);

    bool IsSimple() const { return tier == 1; }
    bool IsEquipSimple() const;

    /*  Writes an exercise as its id. What reads it must have been given an IExerciseProvider.  */
    struct HandleAsJson {
        static void Read(const Json& from, Handle<const Exercise>& into, Reading& reading);
        static Json Write(const Handle<const Exercise>& value, Writing&);
    };

private:
    void ParseInterruptType(std::string text);
    void SetCoins(int value) { profits.coins = value; }
    void SetExp(int value) { profits.exp = value; }
    void SetFitPoints(int value) { profits.fitpoints = value; }
    void SetCardio(int value) { stats.Set(ExerciseType::Cardio, value); }
    void SetTorso(int value) { stats.Set(ExerciseType::Torso, value); }
    void SetArms(int value) { stats.Set(ExerciseType::Arms, value); }
    void SetLegs(int value) { stats.Set(ExerciseType::Legs, value); }
};

class IExerciseProvider {
public:
    virtual ~IExerciseProvider() = default;
    /*  None for an id that there is not.  */
    virtual Handle<const Exercise> GetExercise(int id) const = 0;
};

}
