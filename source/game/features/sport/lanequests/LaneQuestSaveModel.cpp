/*
 * Binds the board's fields to the keys of its saved record. The keys have to stay as they are, or
 * records saved earlier would no longer match the fields they were written from.
 */
#include "game/features/sport/lanequests/LaneQuestSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void LaneQuestSaveModel::Describe(RecordType& record) {
    record.Field("firstEnter", &LaneQuestSaveModel::firstEnter);
    record.Field("questDatas", &LaneQuestSaveModel::questDatas);
    record.Field("objectiveDatas", &LaneQuestSaveModel::objectiveDatas);
    record.Field("questState", &LaneQuestSaveModel::questState);
    record.Field("questStateTimer", &LaneQuestSaveModel::questStateTimer);
    record.Field("isLastProgressAccumulationFailed", &LaneQuestSaveModel::isLastProgressAccumulationFailed);
}

}
