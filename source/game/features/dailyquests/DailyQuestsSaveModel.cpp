#include "game/features/dailyquests/DailyQuestsSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void DailyQuestsSaveModel::Describe(RecordType& record) {
    record.Field("questsData", &DailyQuestsSaveModel::questsData);
    record.Field("lastClaimed", &DailyQuestsSaveModel::lastClaimed);
}

}
