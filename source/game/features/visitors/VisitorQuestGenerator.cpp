/*
 * Draws the objectives of one new quest from the player's level and the quests already in the
 * club. Each balance rule set names target counts per machine level, tier or upgrade level;
 * existing objectives are subtracted, and whatever is still above zero steers the draw. Once
 * nothing is missing, or no rule set covers the level, the draw falls back to less restricted
 * choices. Tier and upgrade shortages are also counted down while a quest is being drawn, so its
 * own objectives do not all fill the same gap.
 */
#include "game/features/visitors/VisitorQuestGenerator.h"

#include "game/core/config/DataTables.h"
#include "game/core/util/RandomChoice.h"
#include "game/features/sport/ISportClub.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/gym/exercises/ExerciseEquipSelector.h"
#include "game/player/profile/IPlayerProfileManager.h"

namespace Quillfen::Liftora {

namespace {
/*  Past each of these levels an exercise may be wanted once more.  */
constexpr int repetitionBands[] = {7, 11, 18, 24, 30};
/*  With fewer simple quests in the club, the next one is simple too.  */
constexpr int fewestSimpleQuests = 3;

const VisitorQuestBalance& QuestBalance() { return DataTables::Instance().visitorQuestBalance; }

// The sets must be sorted by rising maxLevel, as the first match wins. With limits 10 and 20,
// level 10 gets the first set, level 11 the second and level 21 none, which callers take as no
// rules.
template <class RuleSet> const RuleSet* RuleSetFor(const std::vector<RuleSet>& sets, int level) {
    const auto found = std::ranges::find_if(sets, [&](const RuleSet& set) { return set.maxLevel >= level; });
    return found == sets.end() ? nullptr : &*found;
}

/*  Counts every objective that is there against its key.  */
template <class KeyOfObjective>
Map<int, int> LessExisting(std::string_view keyName, Map<int, int> wanted,
                           const VisitorQuestGenerator::Quests& existing, KeyOfObjective keyOf) {
    for (const Handle<VisitorQuestLogic>& quest : existing)
        for (const auto& objective : quest->Objectives())
            if (int* const count = wanted.Find(keyOf(*objective))) --*count;
    std::string counts;
    for (const auto& [key, count] : wanted) counts += Format("{0}: {1} count: {2}\n", keyName, key, count);
    Log::Info("levelToCountDictionary\n{0}", counts);
    return wanted;
}

// Returns each missing key once, however large its shortage, so a later random pick among the keys
// is not weighted by how many are missing.
std::vector<int> StillWanted(const Map<int, int>& wanted, int highestKey = std::numeric_limits<int>::max()) {
    std::vector<int> keys;
    for (const auto& [key, count] : wanted)
        if (count > 0 && key <= highestKey) keys.push_back(key);
    return keys;
}
}

bool VisitorQuestGenerator::DrawSportsman() const {
    return Random::Shared().Share() <= QuestBalance().sportsmanCreationChance &&
           playerProfile->Level() >= QuestBalance().sportsmanCreationStartLevel &&
           logicSportsmen->GetCanUseMyFeature().CanUse();
}

// The objectives come one per drawn piece of equipment, so the list that DrawEquipment returns
// decides how many there are.
std::vector<VisitorQuestObjectiveData> VisitorQuestGenerator::GenerateRandomQuest(const Quests& existing, int level) {
    const bool needSimple =
        std::ranges::count_if(existing, &VisitorQuestLogic::IsSimpleExcercises) < fewestSimpleQuests;
    // Both counts are taken once per quest and then changed by the draws below, which is why they
    // are passed on by reference.
    Wanted tiers = FillExistingQuestExercisesTierRules(existing, level);
    Wanted upgrades = FillExistingQuestEquipmentUpgradeLevelRequirementRules(existing, level);

    std::vector<VisitorQuestObjectiveData> objectives;
    for (const Handle<const EstateType>& type : DrawEquipment(existing, level, RandomObjectivesCount(level))) {
        // Below the required level the second half is not evaluated, and no random number is used
        // up.
        const bool wantsStats = level >= QuestBalance().statsObjectiveFromLevel &&
                                Random::Shared().Share() > QuestBalance().exerciseProbability;
        const Handle<const Exercise> exercise =
            wantsStats || !type ? nullptr : DrawExercise(type, level, needSimple, tiers);
        // Reached when stats were drawn, when the piece is null and when no exercise fits. The
        // objective is replaced rather than left out, so the quest keeps its size.
        if (!exercise) {
            objectives.push_back(DrawStatsObjective(level));
            continue;
        }
        VisitorQuestObjectiveData& objective = objectives.emplace_back();
        objective.type = VisitorQuestType::Exercise;
        objective.exercise = exercise;
        objective.iterationsGoal = RandomExerciseIterations(level);
        objective.equipmentUpgradeLevel = RandomEquipmentUpgradeLevel(*type, level, upgrades);
    }
    return objectives;
}

int VisitorQuestGenerator::RandomObjectivesCount(int level) {
    const VisitorQuestBalance& balance = QuestBalance();
    if (level <= balance.max1ObjectiveToLevel) return 1;
    const float upToTwo = balance.objectives1Weight + balance.objectives2Weight;
    const bool allowsThree = level > balance.max2ObjectivesToLevel;
    // With weights 5, 3 and 2 the draw runs from 0 to 10: 4 gives one objective, 7 gives two and 9
    // gives three. Where three are not allowed it runs to 8 and ends at two.
    const float drawn = Random::Shared().Between(0, upToTwo + (allowsThree ? balance.objectives3Weight : 0));
    return drawn <= balance.objectives1Weight ? 1 : drawn <= upToTwo || !allowsThree ? 2 : 3;
}

int VisitorQuestGenerator::RandomExerciseIterations(int level) {
    // A level equal to a band has not passed it. The upper bound handed to the draw is thus 2 at
    // level 7, 4 at level 12 and 7 from level 31 on.
    const auto bandsPassed = std::ranges::count_if(repetitionBands, [&](int band) { return level > band; });
    return Random::Shared().Whole(1, 2 + static_cast<int>(bandsPassed));
}

std::vector<Handle<const EstateType>> VisitorQuestGenerator::DrawEquipment(const Quests& existing, int level,
                                                                           int count) {
    const auto isRelevant = [&](const EstateType& type) { return IsEquipmentRelevant(type, existing); };
    // Empty both when the rules are all satisfied and when no rule set covers this level; either
    // way the choice goes by simplicity instead.
    const std::vector<int> levels = StillWanted(FillExistingEquipmentLevelRules(existing, level));
    if (levels.empty()) {
        // Simple machines are insisted on until some quest in the club is simple in its exercises
        // and its equipment alike.
        const bool simpleOnly = std::ranges::none_of(
            existing, [](const auto& quest) { return quest->IsSimpleExcercises() && quest->IsSimpleEquipment(); });
        return selector->GetRandomEquipment(level, simpleOnly, isRelevant, count);
    }

    std::string listed;
    for (const int required : levels) listed += Format("{0},", required);
    Log::Info("Rules level req: {0}", listed);
    // The machine's level has to equal one of the missing levels; a lower one does not do.
    const auto isRequired = [&](const EstateType& type) {
        return std::ranges::count(levels, type.levelRequirement) > 0;
    };
    return selector->GetRandomEquipmentWithRequirements(level, isRequired, isRelevant, count);
}

bool VisitorQuestGenerator::IsEquipmentRelevant(const EstateType& type, const Quests& existing) const {
    using enum EquipmentState;
    const int pieces = equipmentManager->GetEquipmentsCount(
        {.estateTypeID = type.id,
         .equipmentType = EstateType::Subtype::Training,
         .roomName = RoomType::Club,
         .states = {Broken, Idle, Locked, Repairing, ShopMode, Waiting, Working, WorkPending}});
    // With two pieces, three waiting quests are still fine and a fourth makes the machine
    // irrelevant. With none in the club, one quest may already be waiting for it. A quest counts
    // once, even if several of its objectives need the machine.
    return pieces + 1 >= std::ranges::count_if(existing, [&](const auto& quest) {
               return quest->HasUncompletedExerciseOnEquipment(type.id);
           });
}

// Returns null if the selector finds nothing of a missing tier, and the caller then draws a stats
// objective. While tiers are missing they take precedence and needSimple is not considered.
Handle<const Exercise> VisitorQuestGenerator::DrawExercise(const Handle<const EstateType>& type, int level,
                                                           bool needSimple, Wanted& tiers) {
    std::vector<int> wanted = StillWanted(tiers);
    if (wanted.empty()) return selector->GetRandomExercise(level, type, needSimple);
    const Handle<const Exercise> exercise = selector->GetRandomExerciseWithRequirements(level, type, wanted);
    // Counted down at once, so the next objective of the same quest sees the smaller shortage.
    if (exercise) --tiers.GetOrAdd(exercise->tier);
    return exercise;
}

VisitorQuestObjectiveData VisitorQuestGenerator::DrawStatsObjective(int level) {
    VisitorQuestObjectiveData objective;
    objective.type = VisitorQuestType::Stats;
    objective.exerciseType = selector->GetRandomExerciseType(level);
    // Two draws are multiplied. At level 12 the first has the upper bound 3, from 2.4 rounded up,
    // and the second 4. The inner max keeps the range valid at level 0.
    objective.iterationsGoal =
        Random::Shared().Whole(1, std::max(1, RoundUp(level / 5.0))) * RandomExerciseIterations(level);
    return objective;
}

int VisitorQuestGenerator::GetLevelOffsetThresholdByEquipmentUpgradeLevel(int upgradeLevel) {
    const VisitorQuestBalance& balance = QuestBalance();
    const int offsets[] = {0, balance.upgradedEquipmentLevel1Offset, balance.upgradedEquipmentLevel2Offset,
                           balance.upgradedEquipmentLevel3Offset};
    // Levels outside 0 to 3 use the nearest offset instead of reading past the array.
    return offsets[std::clamp(upgradeLevel, 0, 3)];
}

int VisitorQuestGenerator::RandomEquipmentUpgradeLevel(const EstateType& type, int level,
                                                       Wanted& requiredUpgradeLevels) {
    const VisitorQuestBalance& balance = QuestBalance();
    if (!balance.upgradedEquipmentObjectiveEnabled || level < balance.upgradedEquipmentObjectiveStartLevel) return 0;
    int available = 0;
    // Counts the upgrades of this machine that the player's level allows, and the count then
    // serves as the highest level to ask for. This relies on upgrades opening in order. With start
    // level 20, unlock level 15 and offset 5, an upgrade counts from level 25.
    for (const auto& [key, upgrade] : DataTables::Instance().equipmentUpgrades)
        available += key.estateTypeId == type.id &&
                     level >= std::max(balance.upgradedEquipmentObjectiveStartLevel, upgrade.unlockLevel) +
                                  GetLevelOffsetThresholdByEquipmentUpgradeLevel(key.upgradeLevel);
    if (available < 1) return 0;

    // Level 0 is among the keys, so a shortage of objectives without upgrade can be picked here
    // too. Missing levels above the available ones are left for later quests.
    if (const std::vector<int> wanted = StillWanted(requiredUpgradeLevels, available); !wanted.empty()) {
        const int upgradeLevel = RandomElement(wanted);
        Log::Info("Set up requiredEquipUpgradeLevels to {0}", upgradeLevel);
        --requiredUpgradeLevels[upgradeLevel];
        return upgradeLevel;
    }

    const std::vector<float>& chances = balance.upgradedEquipmentRequiredChances;
    if (chances.empty()) return 0;
    const size_t bound = std::min(static_cast<size_t>(available), chances.size() - 1);
    const float drawn = Random::Shared().Between(0, chances[bound]);
    for (size_t upgradeLevel = 0; upgradeLevel < bound; ++upgradeLevel)
        if (drawn <= chances[upgradeLevel]) return static_cast<int>(upgradeLevel);
    return 0;
}

VisitorQuestGenerator::Wanted VisitorQuestGenerator::FillExistingEquipmentLevelRules(const Quests& existing,
                                                                                     int level) {
    const auto* const set = RuleSetFor(QuestBalance().questEquipmentLevelRuleSets, level);
    if (!set) return {};
    Wanted wanted;
    // A rule with level 0 stands for the player's own level, and negative ones lie below it.
    for (const auto& rule : set->equipment) wanted.Set(rule.level < 1 ? level + rule.level : rule.level, rule.count);
    return LessExisting("level", wanted, existing, [](const VisitorQuestObjectiveLogic& objective) {
        return objective.GetExercise() ? objective.GetExercise()->levelRequirement.level : -1;
    });
}

VisitorQuestGenerator::Wanted VisitorQuestGenerator::FillExistingQuestExercisesTierRules(const Quests& existing,
                                                                                         int level) {
    const auto* const set = RuleSetFor(QuestBalance().questDifficultyLevelRuleSets, level);
    if (!set) return {};
    // An objective without an exercise yields -1, which is not a key here and so reduces nothing.
    return LessExisting("tier", {{1, set->tier1}, {2, set->tier2}, {3, set->tier3}}, existing,
                        [](const VisitorQuestObjectiveLogic& objective) {
                            return objective.GetExercise() ? objective.GetExercise()->tier : -1;
                        });
}

VisitorQuestGenerator::Wanted
VisitorQuestGenerator::FillExistingQuestEquipmentUpgradeLevelRequirementRules(const Quests& existing, int level) {
    const auto* const set = RuleSetFor(QuestBalance().equipmentUpgradeLevelRequirementRuleSets, level);
    if (!set) return {};
    // Here the level comes from the objective's data, so objectives without an exercise are
    // counted as well.
    return LessExisting(
        "tier", {{0, set->noUpgrade}, {1, set->upgrade1}, {2, set->upgrade2}, {3, set->upgrade3}}, existing,
        [](const VisitorQuestObjectiveLogic& objective) { return objective.GetData().equipmentUpgradeLevel; });
}

}
