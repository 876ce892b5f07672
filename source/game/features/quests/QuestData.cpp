/*
 * Describes how quest records are saved, field by field. A derived record extends its base first,
 * so the common fields are described in one place. The quoted names belong to the save format,
 * apart from the C++ names: a member can be renamed freely, but a changed string no longer matches
 * older saves.
 */
#include "game/features/quests/QuestData.h"

#include "engine/records/RecordType.h"
#include "game/core/localization/Loc.h"
#include "game/features/dailyquests/DailyQuestType.h"
#include "game/player/economy/KnownCommodities.h"

namespace Quillfen::Liftora {

void BaseQuestData::Describe(RecordType& record) {
    // Without identity, the quest and the person who brings it would load as two records, and
    // progress in one would not show in the other.
    record.HasIdentity();
    record.Field("claimed", &BaseQuestData::claimed);
    record.Field("deleted", &BaseQuestData::deleted);
    // Saved as a number, so the order of QuestType is part of the format: Visitor is 0, Juice is
    // 3, and a new kind belongs at the end.
    record.Field("type", &BaseQuestData::type).As<AsNumber>();
    record.Field("iterationsDone", &BaseQuestData::iterationsDone);
    record.Field("timer", &BaseQuestData::timer);
    record.Field("isNew", &BaseQuestData::isNew);
    record.Field("shouldBecomeSportsman", &BaseQuestData::shouldBecomeSportsman);
}

std::string BaseQuestData::GetTime() const { return timer ? Loc::Get(timer->TimeLeft()) : std::string(); }

void DailyQuestData::Describe(RecordType& record) {
    record.Extend<BaseQuestData>();
    record.Field("dailyQuestType", &DailyQuestData::dailyQuestType).As<AsNumber>();
    record.Field("iterationsGoal", &DailyQuestData::iterationsGoal);
    record.Field("relatedId", &DailyQuestData::relatedId);
    record.Field("exercise", &DailyQuestData::exercise);
    record.Field("equipment", &DailyQuestData::equipment);
    record.Field("complexity", &DailyQuestData::complexity);
    record.Field("rewardCoins", &DailyQuestData::rewardCoins);
    record.Field("rewardExp", &DailyQuestData::rewardExp);
    record.Field("rewardResource", &DailyQuestData::rewardResource).As<KnownCommodities>();
    // The capital letter is part of the saved name, unlike the member's.
    record.Field("Grade", &DailyQuestData::grade);
    record.Keep(&DailyQuestData::unread);
}

void VisitorQuestData::Describe(RecordType& record) {
    record.Extend<BaseQuestData>();
    record.Field("visitorId", &VisitorQuestData::visitorId);
    record.Field("activeCoinsMultiplier", &VisitorQuestData::activeCoinsMultiplier);
}

// No identity here: the objective's logic holds its data by value, so no second owner refers to
// it.
void BaseQuestObjectiveData::Describe(RecordType& record) {
    record.Field("iterationsDone", &BaseQuestObjectiveData::iterationsDone);
    record.Field("iterationsGoal", &BaseQuestObjectiveData::iterationsGoal);
}

void VisitorQuestObjectiveData::Describe(RecordType& record) {
    record.Extend<BaseQuestObjectiveData>();
    record.Field("type", &VisitorQuestObjectiveData::type);
    record.Field("exerciseType", &VisitorQuestObjectiveData::exerciseType);
    record.Field("exercise", &VisitorQuestObjectiveData::exercise);
    record.Field("equipmentUpgradeLevel", &VisitorQuestObjectiveData::equipmentUpgradeLevel);
    record.Field("accumulatedExperienceReward", &VisitorQuestObjectiveData::accumulatedExperienceReward);
    record.Field("accumulatedCoinsReward", &VisitorQuestObjectiveData::accumulatedCoinsReward);
}

}
