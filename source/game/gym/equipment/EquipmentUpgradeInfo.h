#pragma once

#include "game/player/economy/ItemPrice.h"

namespace Quillfen::Liftora {

/*  What it takes to raise a kind of machine to a level.  */
struct EquipmentUpgradeInfo {
    struct Key {
        int estateTypeId = 0, upgradeLevel = 0;
        static void Describe(RecordType& record);
        size_t Hash() const { return static_cast<size_t>(estateTypeId) * 31 + static_cast<size_t>(upgradeLevel); }
        bool operator==(const Key&) const = default;
    };

    int unlockLevel = 0;
    int costAmount = 0;   /* coins */
    int resourceCost = 0; /* platinum */
    static void Describe(RecordType& record);

    ItemPrice Price() const;
};

}
