/*
 * Binds the columns of the upgrade table to the members, and builds a price from the two amounts.
 */
#include "game/gym/equipment/EquipmentUpgradeInfo.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

void EquipmentUpgradeInfo::Key::Describe(RecordType& record) {
    record.Field("Estate Type Id", &Key::estateTypeId);
    record.Field("Upgrade Level", &Key::upgradeLevel);
}

void EquipmentUpgradeInfo::Describe(RecordType& record) {
    record.Field("Unlock Level", &EquipmentUpgradeInfo::unlockLevel);
    record.Field("Coins Cost", &EquipmentUpgradeInfo::costAmount);
    record.Field("Platinum Cost", &EquipmentUpgradeInfo::resourceCost);
}

ItemPrice EquipmentUpgradeInfo::Price() const {
    ItemPrice price;
    // Amounts of 0 are left out: 500 coins and 0 platinum give a single entry, and 0 of both an
    // empty list. Coins come before platinum.
    for (const Currency& part : {Currency(Coins(costAmount)), Currency(Platinum(resourceCost))})
        if (part.amount > 0) price.currencies.push_back(part);
    return price;
}

}
