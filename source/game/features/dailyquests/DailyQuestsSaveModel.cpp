#include "game/features/dailyquests/DailyQuestsSaveModel.h"

#include "engine/records/RecordType.h"
#include "game/features/dailyquests/DailyQuestType.h"

namespace Quillfen::Liftora {

void DailyQuestsSaveModel::Describe(RecordType& record) {
    // One whose exercise or machine is no longer in the game makes room for another.
    record.Field("questsData", &DailyQuestsSaveModel::questsData).SkipBroken();
    record.Field("lastClaimed", &DailyQuestsSaveModel::lastClaimed);
}

}
