/*  How the wishes of the club's guests are made: how many, how hard, and on which machines.  */
#pragma once

#include "engine/values/Collections.h"
#include "game/core/config/SkipSettingsBalance.h"
#include "game/gym/exercises/Stats.h"

#include <vector>

namespace Quillfen::Liftora {

struct VisitorQuestBalance {
    struct StatsObjectiveBalance {
        float coinsRewardMultiplier = 0, experienceRewardMultiplier = 0, skipCost = 0;
        static void Describe(RecordType& record);
    };
    /*  Of all these rules the first holds whose level the player has not passed.  */
    struct QuestEquipmentLevelRule {
        int level = 0; /* from 1 on the machine's own level, else relative to the player's */
        int count = 0;
        static void Describe(RecordType& record);
    };
    struct QuestEquipmentLevelRuleSet {
        int maxLevel = 0;
        std::vector<QuestEquipmentLevelRule> equipment;
        static void Describe(RecordType& record);
    };
    struct QuestExerciseTiersRule {
        int maxLevel = 0, tier1 = 0, tier2 = 0, tier3 = 0;
        static void Describe(RecordType& record);
    };
    struct EquipmentUpgradeLevelRule {
        int maxLevel = 0, noUpgrade = 0, upgrade1 = 0, upgrade2 = 0, upgrade3 = 0;
        static void Describe(RecordType& record);
    };

    float objectives1Weight = 0, objectives2Weight = 0, objectives3Weight = 0;
    int max1ObjectiveToLevel = 0, max2ObjectivesToLevel = 0;
    int simpleEquipmentLevelThreshold = 0;
    int statsObjectiveFromLevel = 0;
    float exerciseProbability = 0;
    Map<ExerciseType, StatsObjectiveBalance> statsObjectives;
    int sportsmanCreationStartLevel = 0;
    float sportsmanCreationChance = 0;
    bool upgradedEquipmentObjectiveEnabled = false;
    int upgradedEquipmentObjectiveStartLevel = 0;
    int upgradedEquipmentLevel1Offset = 0, upgradedEquipmentLevel2Offset = 0, upgradedEquipmentLevel3Offset = 0;
    std::vector<float> upgradedEquipmentRequiredChances;
    SkipSettingsBalance regenQuestSkipSettings;
    std::vector<QuestEquipmentLevelRuleSet> questEquipmentLevelRuleSets;
    std::vector<QuestExerciseTiersRule> questDifficultyLevelRuleSets;
    std::vector<EquipmentUpgradeLevelRule> equipmentUpgradeLevelRequirementRuleSets;
    static void Describe(RecordType& record);
};

}
