/*
 * Draws random machine kinds, exercises and exercise types that suit a level. Two cached lists, of
 * kinds and of types, are built from the data tables, and the draws take from them, with a short
 * memory against repeats for single kinds and types. An exercise is found by taking a kind,
 * drawing a tier the level allows and looking for that tier on the kind. The getters rebuild a
 * list mainly when it is empty, so UpdateAvailability has to be called when the level changes.
 */
#include "game/gym/exercises/ExerciseEquipSelector.h"

#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/util/RandomChoice.h"

namespace Quillfen::Liftora {

namespace {
using MachineKinds = std::vector<ExerciseEquipSelector::Kind>;

/*  The widths of the first two tiers in a draw from 1 to 99.  */
constexpr int TEIR_1_PROBABILITY_FATIGUE_50 = 35, TEIR_2_PROBABILITY_FATIGUE_50 = 35;

// The upper bound of Whole is exclusive, so 99 numbers can come up. With all three tiers open, 1
// to 35 give tier 1, 36 to 70 tier 2 and 71 to 99 tier 3. If tier 2 is the highest, it gets
// everything from 36 on.
int RandomTier(int level) {
    const int highest = ExerciseEquipSelector::MaxExerciseTierFor(level);
    if (highest == 1) return 1;
    const int drawn = Random::Shared().Whole(1, 100);
    if (drawn <= TEIR_1_PROBABILITY_FATIGUE_50) return 1;
    return drawn <= TEIR_1_PROBABILITY_FATIGUE_50 + TEIR_2_PROBABILITY_FATIGUE_50 ? 2 : highest;
}

/*  The exercise that the player gets first; null for a kind that has none.  */
const Exercise* LowestExercise(const EstateType& kind) {
    const Exercise* lowest = nullptr;
    for (const auto& exercise : kind.exercises)
        if (exercise && (!lowest || exercise->levelRequirement.level < lowest->levelRequirement.level))
            lowest = exercise.Get();
    return lowest;
}

// The other helpers dereference LowestExercise without a test, so a kind must pass here before it
// reaches them or the cached list.
bool IsTrainedOn(const EstateType& kind) {
    return kind.itemType == EstateType::Subtype::Training && LowestExercise(kind);
}

// Both the machine's own level and that of its lowest exercise must be reached. The latter is
// looked up by locNameId in the requirements table; a name missing there is logged and the kind is
// not offered.
bool IsOfferedAt(const EstateType& kind, int level) {
    if (level < kind.levelRequirement) return false;
    const std::string& name = LowestExercise(kind)->locNameId;
    for (const auto& [id, requirement] : DataTables::Instance().levelRequirements)
        if (requirement.locNameId == name) return level >= requirement.level;
    Debug::LogError(
        "There is somewhere error in csv files. Can't find pair in locNameId between exercise and levelRequirements");
    return false;
}

Handle<const Exercise> ExerciseOfTier(const ExerciseEquipSelector::Kind& kind, int tier, int level) {
    if (!kind) throw std::invalid_argument("estateType is null");
    for (const auto& exercise : kind->exercises)
        if (exercise && exercise->tier == tier) return exercise;
    Debug::LogError("Can't find random exercise with desired tear. Level: {0}, Tier: {1}", level, tier);
    // Falls back to the first exercise whatever its tier, so the result may differ from the tier
    // asked for. The kind must have at least one exercise.
    return kind->exercises.front();
}

// The count is the wanted size of the whole list, including what is already in it. The candidates
// are a copy from which each pick is removed, so none is picked twice, but they are not compared
// with the earlier contents. It stops short when they run out.
void DrawDistinct(MachineKinds& drawn, MachineKinds candidates, int count) {
    while (std::ssize(drawn) < count && !candidates.empty()) {
        const auto chosen = candidates.begin() + Random::Shared().Whole(0, static_cast<int>(candidates.size()));
        drawn.push_back(*chosen);
        candidates.erase(chosen);
    }
}

void LogKinds(std::string_view what, const MachineKinds& kinds) {
    for (const auto& kind : kinds) Log::Info("{0}{1} {2}", what, kind->locNameId, kind->levelRequirement);
}
}

// Returns a place in a list of that size, which must not be empty. Two entries simply alternate.
// From three on it draws until the place differs from the last two, which ends because at most two
// are barred; with exactly three, 0 and 1 are followed by 2, then 0 again. The memory holds
// places, not kinds, so it does not follow an entry that moves when the list is rebuilt.
size_t ExerciseEquipSelector::FreshDraw::Next(size_t count) {
    if (count == 1) return 0;
    int place = last_ == 0 ? 1 : 0;
    if (count > 2) {
        do place = Random::Shared().Whole(0, static_cast<int>(count));
        while (place == last_ || place == beforeLast_);
    }
    beforeLast_ = std::exchange(last_, place);
    return static_cast<size_t>(place);
}

int ExerciseEquipSelector::MaxExerciseTierFor(int level) {
    if (level >= MinLevelForTier3Exercises) return 3;
    return level >= MinLevelForTier2Exercises ? 2 : 1;
}

void ExerciseEquipSelector::UpdateAvailability(int level) {
    UpdateAvailableExercises(level);
    UpdateAvailableEquipment(level);
}

void ExerciseEquipSelector::UpdateAvailableEquipment(int level) {
    equipmentAvailable_.clear();
    const EstateType* earliest = nullptr;
    for (const auto& [id, kind] : DataTables::Instance().estateTypes) {
        if (!IsTrainedOn(*kind)) continue;
        if (IsOfferedAt(*kind, level)) equipmentAvailable_.emplace_back(kind.get());
        if (!earliest || kind->levelRequirement < earliest->levelRequirement) earliest = kind.get();
    }
    // If nothing is offered yet, the training kind with the lowest level requirement stands in, so
    // the list stays empty only when there are no training kinds with exercises at all.
    if (equipmentAvailable_.empty() && earliest) equipmentAvailable_.emplace_back(earliest);
}

void ExerciseEquipSelector::UpdateAvailableExercises(int level) {
    using enum ExerciseType;
    availableExerciseTypes_.clear();
    for (const auto& [id, exercise] : DataTables::Instance().exercises) {
        const Kind& kind = exercise->equipment;
        if (!kind || kind->itemType != EstateType::Subtype::Training) continue;
        if (level < kind->levelRequirement || level < exercise->levelRequirement.level) continue;
        // The types come from the machine's stats, not from those of the exercise. Each is added
        // once, so the draw between them is not weighted by how many machines train it.
        for (const ExerciseType type : {Arms, Cardio, Legs, Torso})
            if (kind->stats.Get(type) > 0 && !std::ranges::count(availableExerciseTypes_, type))
                availableExerciseTypes_.push_back(type);
    }
}

MachineKinds ExerciseEquipSelector::RelevantKinds(const RelevancyFunc& isRelevant, int level) {
    if (equipmentAvailable_.empty()) UpdateAvailableEquipment(level);
    MachineKinds kinds;
    for (const Kind& kind : equipmentAvailable_)
        if (isRelevant(*kind) && level >= LowestExercise(*kind)->levelRequirement.level) kinds.push_back(kind);
    return kinds;
}

ExerciseEquipSelector::Kind ExerciseEquipSelector::GetRandomEquipment(int level) {
    if (equipmentAvailable_.empty()) UpdateAvailableEquipment(level);
    // A single kind above level 2 suggests a list left over from a lower level, so it is rebuilt
    // once before the draw.
    if (level > 2 && equipmentAvailable_.size() == 1) {
        Debug::LogError("IMPOSIBRU PlayerProfile.level > 2 && equipmentAvailable.Count == 1");
        UpdateAvailableEquipment(level);
    }
    if (!equipmentAvailable_.empty()) return equipmentAvailable_[kindDraw_.Next(equipmentAvailable_.size())];
    Debug::LogError("No available equipment to select. Level: {0}.", level);
    return nullptr;
}

// Takes all candidates without trimming, so call it only when they do not exceed the free places.
// The rest are kinds drawn from the whole list, which may repeat and need not meet the caller's
// filters. If there is no kind to draw, the result stays short.
void ExerciseEquipSelector::FillUp(MachineKinds& drawn, const MachineKinds& candidates, int level, int count) {
    drawn.insert(drawn.end(), candidates.begin(), candidates.end());
    while (std::ssize(drawn) < count) {
        const Kind kind = GetRandomEquipment(level);
        if (!kind) return;
        drawn.push_back(kind);
    }
}

MachineKinds ExerciseEquipSelector::GetRandomEquipment(int level, bool simpleOnly, const RelevancyFunc& relevancyFunc,
                                                       int count) {
    MachineKinds drawn, candidates = RelevantKinds(relevancyFunc, level);
    if (simpleOnly) std::erase_if(candidates, [](const Kind& kind) { return !kind->IsSimple(); });
    if (std::ssize(candidates) >= count) {
        DrawDistinct(drawn, candidates, count);
        return drawn;
    }
    if (level > 1)
        Log::Info("RandomEquip : filteredEquip.Count ({0}) < count ({1}), simple = {2}, level = {3}", candidates.size(),
                  count, simpleOnly, level);
    FillUp(drawn, candidates, level, count);
    return drawn;
}

MachineKinds ExerciseEquipSelector::GetRandomEquipmentWithRequirements(int level, const RelevancyFunc& requiredFunc,
                                                                       const RelevancyFunc& relevancyFunc, int count) {
    MachineKinds drawn;
    const MachineKinds required = RelevantKinds(requiredFunc, level);
    if (required.empty()) Log::Info("required equip not found");
    LogKinds("available equip by rule : ", required);
    DrawDistinct(drawn, required, count);
    LogKinds("selected equip by rule : ", drawn);

    const MachineKinds others = RelevantKinds(relevancyFunc, level);
    // With a count of 5, two required kinds and four others, 2 + 4 is enough and three of the
    // others are drawn. With only two others, both are taken and FillUp adds a fifth.
    if (std::ssize(drawn) + std::ssize(others) >= count) {
        DrawDistinct(drawn, others, count);
        return drawn;
    }
    if (level > 1)
        Log::Info("RandomEquip : filteredEquip.Count ({0}) < count ({1}), level = {2}", others.size(), count, level);
    FillUp(drawn, others, level, count);
    return drawn;
}

Handle<const Exercise> ExerciseEquipSelector::GetRandomExercise(int level, const Kind& estateType, bool needSimple) {
    return ExerciseOfTier(estateType, needSimple ? 1 : RandomTier(level), level);
}

Handle<const Exercise> ExerciseEquipSelector::GetRandomExerciseWithRequirements(int level, const Kind& estateType,
                                                                                std::vector<int>& tierRequirements) {
    // Changes the caller's list: one entry of each tier above the level's highest is taken out.
    // With a highest tier of 2, {1, 3} becomes {1}.
    for (int tier = 3; tier > MaxExerciseTierFor(level); --tier)
        if (const auto entry = std::ranges::find(tierRequirements, tier); entry != tierRequirements.end())
            tierRequirements.erase(entry);
    // With no requirements left the usual weighted draw decides. The tier picked from the list is
    // not removed, so striking it off is up to the caller.
    const int tier = tierRequirements.empty() ? RandomTier(level) : RandomElement(tierRequirements);
    return ExerciseOfTier(estateType, tier, level);
}

Handle<const Exercise> ExerciseEquipSelector::GetRandomExercise(int level) {
    // Levels below 1 are drawn for as level 1; the level as given is passed on only for the log.
    const int validLevel = std::max(level, 1);
    const Kind kind = GetRandomEquipment(validLevel);
    return kind ? ExerciseOfTier(kind, RandomTier(validLevel), level) : nullptr;
}

ExerciseType ExerciseEquipSelector::GetRandomExerciseType(int level) {
    if (availableExerciseTypes_.empty()) UpdateAvailableExercises(level);
    if (!availableExerciseTypes_.empty())
        return availableExerciseTypes_[typeDraw_.Next(availableExerciseTypes_.size())];
    Debug::LogError("No available exercise type to select. Level: {0}.", level);
    return ExerciseType::Unknown;
}

}
