/*
 * Describes the quest records to RecordType field by field, each derived record first taking over
 * the fields of its base, so that a lane quest has those of BaseQuestData and SportQuestData
 * besides its own.
 */
#include "game/features/sport/lanequests/SportQuestData.h"

#include "engine/records/RecordType.h"
#include "game/player/economy/KnownCommodities.h"

namespace Quillfen::Liftora {

void SportQuestReward::Describe(RecordType& record) {
    // The quoted name is separate from the member pointer: renaming the member leaves the record's
    // field as it was, while changing the string changes the field.
    record.Field("rewardType", &SportQuestReward::rewardType);
    record.Field("itemId", &SportQuestReward::itemId).As<KnownCommodities>();
    record.Field("count", &SportQuestReward::count);
}

void SportQuestData::Describe(RecordType& record) {
    record.Extend<BaseQuestData>();
    record.Field("questTypeId", &SportQuestData::questTypeId);
    record.Field("rewards", &SportQuestData::rewards);
    record.Keep(&SportQuestData::unread);
}

void SportTimeQuestData::Describe(RecordType& record) {
    record.Extend<SportQuestData>();
    record.Field("newQuestTimer", &SportTimeQuestData::newQuestTimer);
}

void SportLaneQuestData::Describe(RecordType& record) {
    record.Extend<SportQuestData>();
    record.Field("isQuestClaimed", &SportLaneQuestData::isQuestClaimed);
}

void SportObjectiveData::Describe(RecordType& record) {
    record.Extend<BaseQuestObjectiveData>();
    record.Field("sportsmanType", &SportObjectiveData::sportsmanType);
}

}
