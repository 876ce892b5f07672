/*  How much the storage holds at each of its levels, and what it takes in.  */
#pragma once

#include "game/core/config/IConfigurable.h"
#include "game/player/economy/Cost.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

/*  The athletes' bench grows by the same kind of table.  */
struct StorageCapacity {
    int capacity = 0;
    int resource1 = 0, resource2 = 0, resource3 = 0,
        resource4 = 0; /* saws, helmets, ink, hammers: what this level costs */
    static void Describe(RecordType& record);

    Cost CreateCost() const;
};

struct StorageBalance {
    struct ResourceBalance {
        std::string category; /* under which reports count it */
        bool availableAsSportLaneQuestReward = false;
        static void Describe(RecordType& record);
    };
    Map<CommodityType, ResourceBalance> resources; /* what is not here is not stored */
    static void Describe(RecordType& record);
};

class StorageDataConfig : public Object, public IConfigurable {
public:
    static StorageDataConfig& Instance();

    std::vector<StorageCapacity> storageCapacity; /* by level */
    StorageBalance storageBalance;

    void Configure(ConfigTypeFiller& config) override;
};

}
