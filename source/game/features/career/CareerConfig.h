/*  All that the configuration says of the career: when it opens, how talents grow, what machines do for them, and
    the events at which they compete.  */
#pragma once

#include "engine/values/Collections.h"
#include "game/core/config/IConfigurable.h"
#include "game/core/config/SkipSettingsBalance.h"
#include "game/gym/exercises/Exercise.h"

#include <limits>
#include <string>
#include <vector>

namespace Quillfen::Liftora {

struct GeneralCareerConfig {
    int levelToStart = std::numeric_limits<int>::max(); /* the player's; without a configuration it stays closed */
    std::vector<int> careeristExpBounds;
    int trainingSequenceExpReward = 0;
    static void Describe(RecordType& record);
};

struct CareerNamesConfig {
    std::vector<std::string> male, female;
    static void Describe(RecordType& record);
};

struct CareerEnergyConfig {
    std::vector<int> careeristEnergyValues; /* the most that a talent has, by level */
    int restoreEnergySeconds = 0;           /* for one point of energy */
    float energyRestoreCost = 0;            /* RavUrora for one point of energy */
    static void Describe(RecordType& record);
};

struct CareerStatsConfig {
    int statsBase = 0;
    int maxStatLevel = 0;
    float statGrowthCoef = 0;
    static void Describe(RecordType& record);
};

/*  What one time on a kind of machine does for a talent.  */
struct CareerEquipConfig {
    std::string id; /* the locNameId of its EstateType */
    int energyCost = 0;
    float durationMin = 0;
    Map<ExerciseType, int> effects;
    static void Describe(RecordType& record);
};
struct CareerEquipConfigList {
    std::vector<CareerEquipConfig> equips;
    static void Describe(RecordType& record);
};

struct CareerEventConfig {
    std::string id;
    std::string miniGame, miniGameLevel; /* the scene, and the level in it */
    int complexity = 0;
    int minLevel = 0;
    int statsGap = 0; /* so far above a requirement a talent suits fully */
    Map<ExerciseType, int> requirements;
    int energyCost = 0;
    int coinsMultiplier = 0, xpMultiplier = 0;
    static void Describe(RecordType& record);
};
struct CareerEventConfigList {
    std::vector<CareerEventConfig> items;
    static void Describe(RecordType& record);
};

struct CareerSkipsConfig {
    SkipSettingsBalance singleExerciseSettings, trainingSequenceSettings;
    static void Describe(RecordType& record);
};

class IExerciseEnergyCostGetter {
public:
    virtual ~IExerciseEnergyCostGetter() = default;
    /*  What an exercise on that kind of machine costs in a program. Throws for a kind without a record.  */
    virtual int GetEnergyCostOf(const EstateType& kind) const = 0; /* Nothing shipped uses it yet. */
    int GetEnergyCostOfSingle(const EstateType&) const { return 1; }
};

class ICareerEquipConfigGetter {
public:
    virtual ~ICareerEquipConfigGetter() = default;
    /*  What an exercise does in a program; none if its kind of machine has no record.  */
    virtual std::optional<CareerEquipConfig> GetEquipConfigFor(const Exercise& exercise) const = 0;
    /*  On its own an exercise takes its own time and trains its own stat.  */
    virtual CareerEquipConfig GetEquipConfigForSingle(const Exercise& exercise) const = 0;
};

class CareerConfig : public Object,
                     public IConfigurable,
                     public IExerciseEnergyCostGetter,
                     public ICareerEquipConfigGetter {
public:
    GeneralCareerConfig general;
    CareerNamesConfig names;
    CareerEnergyConfig energy;
    CareerStatsConfig stats;
    CareerEquipConfigList equips;
    CareerEventConfigList events;
    CareerSkipsConfig skips;

    void Configure(ConfigTypeFiller& config) override;
    void PostProcess() override;

    int GetEnergyCostOf(const EstateType& kind) const override;
    std::optional<CareerEquipConfig> GetEquipConfigFor(const Exercise& exercise) const override;
    CareerEquipConfig GetEquipConfigForSingle(const Exercise& exercise) const override;

    int MaxEnergyAt(int level) const;
    /*  The thresholds of a new talent's four stats, drawn so that no two talents are alike.  */
    Map<ExerciseType, std::vector<int>> GenerateStatLimits() const;
};

}
