/*
 * Ties the fields of an order and a tree to their names in the save; a field may be renamed
 * freely, its quoted name may not.
 */
#include "game/features/juicebar/JuiceBarData.h"

#include "engine/records/RecordType.h"
#include "game/player/economy/KnownCommodities.h"

namespace Quillfen::Liftora {

void JuiceOrder::Describe(RecordType& record) {
    record.Field("id", &JuiceOrder::id).As<KnownCommodities>();
    record.Field("time", &JuiceOrder::time);
}

void FruitTree::Describe(RecordType& record) {
    record.Field("unlocked", &FruitTree::unlocked);
    record.Field("maxFruitsRegenTimer", &FruitTree::maxFruitsRegenTimer);
    record.Field("numFruits", &FruitTree::numFruits);
}

}
