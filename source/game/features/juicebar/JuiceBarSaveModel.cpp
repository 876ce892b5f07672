/*
 * Lists what a save holds of the bar; Keep hands over the place for juices this version does not
 * know.
 */
#include "game/features/juicebar/JuiceBarSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void JuiceBarSaveModel::Describe(RecordType& record) {
    record.Field("orderSlotsAvailable", &JuiceBarSaveModel::orderSlotsAvailable);
    record.Field("orders", &JuiceBarSaveModel::orders);
    record.Field("fruitTrees", &JuiceBarSaveModel::fruitTrees);
    record.Keep(&JuiceBarSaveModel::unread);
}

}
