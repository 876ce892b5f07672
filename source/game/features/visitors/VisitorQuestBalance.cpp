/*
 * Ties the key names of the quest balance records to the members that hold their values. The
 * nested types describe themselves in the same way, and the main record refers to them through its
 * map and lists. The key strings are independent of the member names, so renaming a member leaves
 * the key alone, while changing a key breaks the match with existing data.
 */
#include "game/features/visitors/VisitorQuestBalance.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void VisitorQuestBalance::StatsObjectiveBalance::Describe(RecordType& record) {
    record.Field("coinsRewardMultiplier", &StatsObjectiveBalance::coinsRewardMultiplier);
    record.Field("experienceRewardMultiplier", &StatsObjectiveBalance::experienceRewardMultiplier);
    record.Field("skipCost", &StatsObjectiveBalance::skipCost);
}

// A level below 1 is added to the player's: at level 12, -2 means machines of level 10, while 3
// means level 3 for everybody.
void VisitorQuestBalance::QuestEquipmentLevelRule::Describe(RecordType& record) {
    record.Field("level", &QuestEquipmentLevelRule::level);
    record.Field("count", &QuestEquipmentLevelRule::count);
}

// The generator takes the first set whose maxLevel is not below the player's level, so the sets
// must be listed by rising maxLevel. The same goes for the tier and upgrade rules.
void VisitorQuestBalance::QuestEquipmentLevelRuleSet::Describe(RecordType& record) {
    record.Field("maxLevel", &QuestEquipmentLevelRuleSet::maxLevel);
    record.Field("equipment", &QuestEquipmentLevelRuleSet::equipment);
}

// The three numbers are how many objectives of each tier the club's quests should hold together,
// not chances.
void VisitorQuestBalance::QuestExerciseTiersRule::Describe(RecordType& record) {
    record.Field("maxLevel", &QuestExerciseTiersRule::maxLevel);
    record.Field("tier1", &QuestExerciseTiersRule::tier1);
    record.Field("tier2", &QuestExerciseTiersRule::tier2);
    record.Field("tier3", &QuestExerciseTiersRule::tier3);
}

void VisitorQuestBalance::EquipmentUpgradeLevelRule::Describe(RecordType& record) {
    record.Field("maxLevel", &EquipmentUpgradeLevelRule::maxLevel);
    record.Field("noUpgrade", &EquipmentUpgradeLevelRule::noUpgrade);
    record.Field("upgrade1", &EquipmentUpgradeLevelRule::upgrade1);
    record.Field("upgrade2", &EquipmentUpgradeLevelRule::upgrade2);
    record.Field("upgrade3", &EquipmentUpgradeLevelRule::upgrade3);
}

void VisitorQuestBalance::Describe(RecordType& record) {
    // Weights are relative to each other and need not add up to 1 or 100.
    record.Field("objectives_1_weight", &VisitorQuestBalance::objectives1Weight);
    record.Field("objectives_2_weight", &VisitorQuestBalance::objectives2Weight);
    record.Field("objectives_3_weight", &VisitorQuestBalance::objectives3Weight);
    // Both limits are inclusive: a player exactly at the first still gets one objective, and one
    // exactly at the second gets two at most.
    record.Field("max_1_objectiveToLevel", &VisitorQuestBalance::max1ObjectiveToLevel);
    record.Field("max_2_objectivesToLevel", &VisitorQuestBalance::max2ObjectivesToLevel);
    record.Field("simpleEquipmentLevelThreshold", &VisitorQuestBalance::simpleEquipmentLevelThreshold);
    record.Field("statsObjectiveFromLevel", &VisitorQuestBalance::statsObjectiveFromLevel);
    // Applies from statsObjectiveFromLevel on; a draw above it gives a stats objective instead of
    // an exercise.
    record.Field("exerciseProbability", &VisitorQuestBalance::exerciseProbability);
    record.Field("StatsObjectives", &VisitorQuestBalance::statsObjectives);
    record.Field("sportsmanCreationStartLevel", &VisitorQuestBalance::sportsmanCreationStartLevel);
    record.Field("sportsmanCreationChance", &VisitorQuestBalance::sportsmanCreationChance);
    record.Field("upgradedEquipmentObjectiveEnabled", &VisitorQuestBalance::upgradedEquipmentObjectiveEnabled);
    record.Field("upgradedEquipmentObjectiveStartLevel", &VisitorQuestBalance::upgradedEquipmentObjectiveStartLevel);
    // Each offset is added to the level at which the upgrade unlocks, or to the start level above
    // if that is higher.
    record.Field("upgradedEquipmentLevel1Offset", &VisitorQuestBalance::upgradedEquipmentLevel1Offset);
    record.Field("upgradedEquipmentLevel2Offset", &VisitorQuestBalance::upgradedEquipmentLevel2Offset);
    record.Field("upgradedEquipmentLevel3Offset", &VisitorQuestBalance::upgradedEquipmentLevel3Offset);
    record.Field("upgradedEquipmentRequiredChances", &VisitorQuestBalance::upgradedEquipmentRequiredChances);
    record.Field("regenQuestSkipSettings", &VisitorQuestBalance::regenQuestSkipSettings);
    record.Field("questEquipmentLevelRuleSets", &VisitorQuestBalance::questEquipmentLevelRuleSets);
    record.Field("questDifficultyLevelRuleSets", &VisitorQuestBalance::questDifficultyLevelRuleSets);
    record.Field("equipmentUpgradeLevelRequirementRuleSets",
                 &VisitorQuestBalance::equipmentUpgradeLevelRequirementRuleSets);
}

}
