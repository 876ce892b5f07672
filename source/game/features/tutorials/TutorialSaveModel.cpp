/*
 * Gives the record the field names under which a save keeps the two lists of ids.
 */
#include "game/features/tutorials/TutorialSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void TutorialSaveModel::Describe(RecordType& record) {
    record.Field("finishedTutorials", &TutorialSaveModel::finishedTutorials);
    record.Field("paidGifts", &TutorialSaveModel::paidGifts).OmitWhen();
}

}
