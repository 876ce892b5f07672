/*
 * Ties the members of the quest and objective save models to the names they have in a record.
 * Those strings stand apart from the C++ names, so a member can be renamed without touching them.
 */
#include "game/features/quests/QuestSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void QuestSaveModel::Describe(RecordType& record) {
    record.HasIdentity();
    record.Field("claimed", &QuestSaveModel::claimed);
    record.Field("type", &QuestSaveModel::type);
    record.Field("iterationsDone", &QuestSaveModel::iterationsDone);
    record.Field("isNew", &QuestSaveModel::isNew);
}

void QuestObjectiveSaveModel::Describe(RecordType& record) {
    record.Field("iterationsDone", &QuestObjectiveSaveModel::iterationsDone);
    record.Field("iterationsGoal", &QuestObjectiveSaveModel::iterationsGoal);
}

}
