/*
 * Maps the daily quest settings to named record fields and answers questions about them. The
 * Describe functions pair members with the names they have in a record. The lookups narrow step by
 * step: GetConfig finds the entry for one kind, and GetQuestGradeConfig cuts that entry's lists
 * down to one grade. MaxGrade bounds that cut and also gives the number of backpacks per day.
 */
#include "game/features/dailyquests/DailyQuestSettings.h"

#include "engine/records/RecordType.h"
#include "game/features/dailyquests/DailyQuestType.h"

#include <algorithm>

namespace Quillfen::Liftora {

void JMath::Describe(RecordType& record) {
    record.Field("A", &JMath::a);
    record.Field("Data", &JMath::data);
}

void StorableReward::Describe(RecordType& record) {
    record.Field("Amount", &StorableReward::amount);
    record.Field("Types", &StorableReward::types);
}

void DailyQuestConfig::Describe(RecordType& record) {
    record.Field("Type", &DailyQuestConfig::type);
    record.Field("Level", &DailyQuestConfig::level);
    record.Field("Reset", &DailyQuestConfig::reset);
    record.Field("LeadTime", &DailyQuestConfig::leadTime);
    record.Field("Related", &DailyQuestConfig::related);
    record.Field("Exercise", &DailyQuestConfig::exercise);
    record.Field("Equipment", &DailyQuestConfig::equipment);
    record.Field("RewardExp", &DailyQuestConfig::rewardExp);
    record.Field("RewardCoins", &DailyQuestConfig::rewardCoins);
    record.Field("Goal", &DailyQuestConfig::goal);
    record.Field("RelatedGoal", &DailyQuestConfig::relatedGoal);
    record.Field("RewardResource", &DailyQuestConfig::rewardResource);
}

void DailyQuestSettings::Describe(RecordType& record) {
    record.Field("TimeLimit", &DailyQuestSettings::timeLimit);
    record.Field("QuestCooldown", &DailyQuestSettings::questCooldown);
    record.Field("DiscardQuestCooldown", &DailyQuestSettings::discardQuestCooldown);
    record.Field("QuestAmountUnlocks", &DailyQuestSettings::questAmountUnlocks);
    record.Field("Multiplier", &DailyQuestSettings::multiplier);
    record.Field("QuestConfigs", &DailyQuestSettings::questConfigs);
    record.Field("StartedQuestConfigs", &DailyQuestSettings::startedQuestConfigs);
}

// The longer of the two goal lists decides; reward lists do not count. The 1 keeps the result
// positive when both are empty, so the clamp in GetQuestGradeConfig has a valid range.
int DailyQuestConfig::MaxGrade() const {
    return static_cast<int>(std::max({goal.size(), relatedGoal.size(), size_t{1}}));
}

DailyQuestGradeConfig DailyQuestConfig::GetQuestGradeConfig(int grade) const {
    // Grades count from 0: with three goals, grade 5 becomes index 2 and grade -1 becomes 0.
    const auto at = static_cast<size_t>(std::clamp(grade, 0, MaxGrade() - 1));
    // A list may be shorter than the number of grades; its missing entry becomes nullopt instead
    // of a read past the end.
    const auto of = [at](const std::vector<JMath>& grades) {
        return at < grades.size() ? std::optional(grades[at]) : std::nullopt;
    };
    // These values go by position, so they must keep the member order of DailyQuestGradeConfig.
    DailyQuestGradeConfig config{
        type, level, reset, of(related), of(exercise), of(equipment), of(rewardExp), of(rewardCoins), of(goal), {}, {}};
    if (at < relatedGoal.size()) config.relatedGoal = relatedGoal[at];
    if (at < rewardResource.size()) config.rewardResource = rewardResource[at];
    return config;
}

// The first match wins, and startedQuestConfigs is not searched. The pointer leads into
// questConfigs, so changing that vector can leave it dangling.
const DailyQuestConfig* DailyQuestSettings::GetConfig(DailyQuestType type) const {
    const auto found = std::ranges::find(questConfigs, type, &DailyQuestConfig::type);
    return found == questConfigs.end() ? nullptr : &*found;
}

int DailyQuestSettings::BackPacksPerDay() const {
    const DailyQuestConfig* const config = GetConfig(DailyQuestType::BackPack);
    return config ? config->MaxGrade() : 0;
}

}
