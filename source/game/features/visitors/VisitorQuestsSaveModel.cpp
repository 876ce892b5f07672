/*
 * Names the fields under which the visitors' quests and their objectives stand in a save; under
 * another name a field would not find its value in the saves that exist.
 */
#include "game/features/visitors/VisitorQuestsSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void VisitorQuestsSaveModel::VisitorQuestObjectiveDataWrapper::Describe(RecordType& record) {
    record.Field("visitorId", &VisitorQuestObjectiveDataWrapper::visitorId);
    record.Field("data", &VisitorQuestObjectiveDataWrapper::data);
}

void VisitorQuestsSaveModel::Describe(RecordType& record) {
    record.Field("questsData", &VisitorQuestsSaveModel::questsData);
    record.Field("questsObjectiveData", &VisitorQuestsSaveModel::questsObjectiveData);
    record.Keep(&VisitorQuestsSaveModel::unread);
}

}
