#include "game/features/career/CareerConfig.h"

#include "game/core/config/ConfigTypeFiller.h"
#include "game/core/localization/LocalizationSpecialFormatter.h"

namespace Quillfen::Liftora {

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
        TableRules::ExperienceRises(read.careeristExpBounds, std::identity());
    });
    config.Document("career_names", names);
    config.Document("career_energy", energy);
    config.Document("career_stats", stats);
    config.Document("career_equips", equips);
    config.Document("career_events", events);
    config.Document("career_skips", skips);
}

void CareerConfig::PostProcess() {
    const bool opens = general.levelToStart != GeneralCareerConfig().levelToStart;
    LocalizationSpecialFormatter::configuredCareerLevel = opens ? std::optional(general.levelToStart) : std::nullopt;
}

}
