/*
 * Names the two fields of SpendingInfo under which a record holds them.
 */
#include "platform/analytics/SpendingInfo.h"

#include "engine/records/RecordType.h"

namespace platform {

void SpendingInfo::Describe(RecordType& record) {
    record.Field("ItemType", &SpendingInfo::itemType);
    record.Field("ItemId", &SpendingInfo::itemId);
}

}
