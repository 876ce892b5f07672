#include "game/features/juicebar/JuiceBarData.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void JuiceOrder::Describe(RecordType& record) {
    record.Field("id", &JuiceOrder::id);
    record.Field("time", &JuiceOrder::time);
}

void FruitTree::Describe(RecordType& record) {
    record.Field("unlocked", &FruitTree::unlocked);
    record.Field("maxFruitsRegenTimer", &FruitTree::maxFruitsRegenTimer);
    record.Field("numFruits", &FruitTree::numFruits);
}

}
