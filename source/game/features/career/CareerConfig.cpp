/*
 * Reads the career's tables, decides whether the career can open, and answers questions about
 * energy, machines and stat growth. Configure names the documents and the checks on them, and
 * PostProcess then closes the career if a table it needs is empty. A closed career is one whose
 * levelToStart has its default, the largest int. The lookups work on the filled tables, so they
 * have to come after both steps.
 */
#include "game/features/career/CareerConfig.h"

#include "engine/values/Random.h"
#include "game/core/config/ConfigTypeFiller.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/LocalizationSpecialFormatter.h"
#include "game/core/state/DebugSettings.h"
#include "game/gym/equipment/EstateType.h"

#include <numeric>

namespace Quillfen::Liftora {

// The quoted names are the keys in the document. They begin in lower case here and with a capital
// in the other tables, so the spelling can't be carried over from one to another.
void GeneralCareerConfig::Describe(RecordType& record) {
    record.Field("levelToStart", &GeneralCareerConfig::levelToStart);
    record.Field("careeristExpBounds", &GeneralCareerConfig::careeristExpBounds);
    record.Field("trainingSequenceExpReward", &GeneralCareerConfig::trainingSequenceExpReward);
}

void CareerNamesConfig::Describe(RecordType& record) {
    record.Field("Male", &CareerNamesConfig::male);
    record.Field("Female", &CareerNamesConfig::female);
}

void CareerEnergyConfig::Describe(RecordType& record) {
    record.Field("CareeristEnergyValues", &CareerEnergyConfig::careeristEnergyValues);
    record.Field("RestoreEnergySeconds", &CareerEnergyConfig::restoreEnergySeconds);
    record.Field("EnergyRestoreCost", &CareerEnergyConfig::energyRestoreCost);
}

void CareerStatsConfig::Describe(RecordType& record) {
    record.Field("StatsBase", &CareerStatsConfig::statsBase);
    record.Field("MaxStatLevel", &CareerStatsConfig::maxStatLevel);
    record.Field("StatGrowthCoef", &CareerStatsConfig::statGrowthCoef);
}

void CareerEquipConfig::Describe(RecordType& record) {
    record.Field("Id", &CareerEquipConfig::id);
    record.Field("EnergyCost", &CareerEquipConfig::energyCost);
    record.Field("DurationMin", &CareerEquipConfig::durationMin);
    record.Field("Effects", &CareerEquipConfig::effects);
}

void CareerEquipConfigList::Describe(RecordType& record) { record.Field("Equips", &CareerEquipConfigList::equips); }

void CareerEventConfig::Describe(RecordType& record) {
    record.Field("Id", &CareerEventConfig::id);
    record.Field("MiniGame", &CareerEventConfig::miniGame);
    record.Field("MiniGameLevel", &CareerEventConfig::miniGameLevel);
    record.Field("Complexity", &CareerEventConfig::complexity);
    record.Field("MinLevel", &CareerEventConfig::minLevel);
    record.Field("StatsGap", &CareerEventConfig::statsGap);
    record.Field("Requirements", &CareerEventConfig::requirements);
    record.Field("EnergyCost", &CareerEventConfig::energyCost);
    record.Field("CoinsMultiplier", &CareerEventConfig::coinsMultiplier);
    record.Field("XpMultiplier", &CareerEventConfig::xpMultiplier);
}

void CareerEventConfigList::Describe(RecordType& record) { record.Field("Items", &CareerEventConfigList::items); }

void CareerSkipsConfig::Describe(RecordType& record) {
    record.Field("SingleExerciseSettings", &CareerSkipsConfig::singleExerciseSettings);
    record.Field("TrainingSequenceSettings", &CareerSkipsConfig::trainingSequenceSettings);
}

void CareerConfig::Configure(ConfigTypeFiller& config) {
    config.Document("career", general, [](const GeneralCareerConfig& read) {
        // The bounds are plain numbers, so std::identity passes each one as its own experience
        // value.
        TableRules::ExperienceRises(read.careeristExpBounds, std::identity());
    });
    config.Document("career_names", names, [](const CareerNamesConfig& read) {
        TableRules::HasRows(read.male);
        TableRules::HasRows(read.female);
    });
    config.Document("career_energy", energy,
                    [](const CareerEnergyConfig& read) { TableRules::HasRows(read.careeristEnergyValues); });
    // From here on the documents have no check, and PostProcess doesn't ask for them either:
    // without their rows the career can still open.
    config.Document("career_stats", stats);
    config.Document("career_equips", equips);
    config.Document("career_events", events);
    config.Document("career_skips", skips);
}

void CareerConfig::PostProcess() {
    // These are the same four tables that have a check in Configure.
    const bool isComplete = !general.careeristExpBounds.empty() && !energy.careeristEnergyValues.empty() &&
                            !names.male.empty() && !names.female.empty();
    // With the default level the career is closed already, so a missing configuration causes no
    // warning.
    if (!isComplete && general.levelToStart != GeneralCareerConfig().levelToStart) {
        Debug::LogWarning("[Career] Its tables are not complete, so it stays closed");
        general.levelToStart = GeneralCareerConfig().levelToStart;
    }
    const bool opens = general.levelToStart != GeneralCareerConfig().levelToStart;
    // The formatter's level is static, so it is written in both cases: a closed career clears what
    // an earlier configuration left there.
    LocalizationSpecialFormatter::configuredCareerLevel = opens ? std::optional(general.levelToStart) : std::nullopt;
}

int CareerConfig::GetEnergyCostOf(const EstateType& kind) const {
    // The kind is looked up through its first exercise, so it needs at least one. `value()` throws
    // std::bad_optional_access if there is no record.
    return GetEquipConfigFor(*kind.exercises[0]).value().energyCost;
}

std::optional<CareerEquipConfig> CareerConfig::GetEquipConfigFor(const Exercise& exercise) const {
    // If two records have the same id, the first one counts.
    const auto found = std::ranges::find(equips.equips, exercise.equipment->locNameId, &CareerEquipConfig::id);
    if (found == equips.equips.end()) return std::nullopt;
    // The change below goes into a copy, so the debug mode leaves the table as it is. It makes an
    // exercise last half a minute.
    CareerEquipConfig record = *found;
    if (LocalDebugData::ShortSportsmenExercisesMode) record.durationMin = 0.5f;
    return record;
}

// Works without the table of machines, so it has an answer for a kind without a record too. The
// values are given by position and must keep the order of CareerEquipConfig's fields.
CareerEquipConfig CareerConfig::GetEquipConfigForSingle(const Exercise& exercise) const {
    return {exercise.equipment->locNameId,
            GetEnergyCostOfSingle(*exercise.equipment),
            static_cast<float>(exercise.duration.Minutes()),
            {{exercise.stats.Type(), exercise.stats.MainValue()}}};
}

int CareerConfig::MaxEnergyAt(int level) const {
    const std::vector<int>& values = energy.careeristEnergyValues;
    // Levels count from 1, and those outside the table take its nearest end: with three values,
    // level 5 reads index 2 and level 0 reads index 0. An empty table makes `at` throw
    // std::out_of_range.
    return values.at(static_cast<size_t>(std::max(std::min(level, static_cast<int>(values.size())) - 1, 0)));
}

Map<ExerciseType, std::vector<int>> CareerConfig::GenerateStatLimits() const {
    // Both casts cut the fraction off. A statsBase of 100 gives a base of 7 and a cap of 20, and
    // the target below is 50, so 22 points are dealt out at random on top of 4 * 7.
    const auto base = static_cast<int>(stats.statsBase * 0.075), cap = static_cast<int>(stats.statsBase * 0.2);
    std::array<int, 4> shares{base, base, base, base};
    // Four full shares are the most that the loop can reach. With a statsBase of 4 the cap is 0,
    // and without this bound a target of 2 would keep the loop running forever.
    const int target = std::min(stats.statsBase / 2, 4 * cap);
    while (std::reduce(shares.begin(), shares.end()) < target) {
        int& share = shares[static_cast<size_t>(Random::Shared().Whole(0, 4))];
        // A share at its cap stays there; the draw is lost, and the loop draws again.
        share = std::min(share + 1, cap);
    }

    Map<ExerciseType, std::vector<int>> all;
    for (size_t stat = 0; stat < shares.size(); ++stat) {
        // The index becomes the ExerciseType, so the four stats must have the values 0 to 3. The
        // first threshold is there even if maxStatLevel is 1 or less.
        std::vector<int>& limits = all.Set(static_cast<ExerciseType>(stat), {2 * shares[stat]});
        // Thresholds are running totals of widths that grow by the coefficient. A share of 10, a
        // coefficient of 1.5 and a maxStatLevel of 4 give 20, then 20 + 30 = 50, then 50 + 45 =
        // 95: three thresholds for four levels.
        for (int width = limits.back(); std::ssize(limits) < stats.maxStatLevel - 1;) {
            width = static_cast<int>(std::ceil(stats.statGrowthCoef * static_cast<float>(width)));
            limits.push_back(limits.back() + width);
        }
    }
    return all;
}

}
