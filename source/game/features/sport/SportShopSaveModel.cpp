/*
 * Names the record fields of the shop's cooldown timers and stacks; the strings must stay as they
 * are for older saves to match.
 */
#include "game/features/sport/SportShopSaveModel.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void CooldownStackInfo::Describe(RecordType& record) {
    record.Field("count", &CooldownStackInfo::count);
    record.Field("stackSize", &CooldownStackInfo::stackSize);
}

void SportShopSaveModel::Describe(RecordType& record) {
    record.Field("cooldownTimers", &SportShopSaveModel::cooldownTimers);
    record.Field("stackInfosData", &SportShopSaveModel::stackInfosData);
}

}
