/*
 * Ties the storage's tables to their keys in the configuration and turns a level's four numbers
 * into a price. Configure hands the members of the one shared instance to the filler together with
 * the rules they must meet; the Describe functions say which key belongs to which member.
 */
#include "game/player/storage/StorageDataConfig.h"

#include "game/core/config/ConfigTypeFiller.h"

namespace Quillfen::Liftora {

void StorageCapacity::Describe(RecordType& record) {
    record.Field("capacity", &StorageCapacity::capacity);
    record.Field("resource_1", &StorageCapacity::resource1);
    record.Field("resource_2", &StorageCapacity::resource2);
    record.Field("resource_3", &StorageCapacity::resource3);
    record.Field("resource_4", &StorageCapacity::resource4);
}

void StorageBalance::ResourceBalance::Describe(RecordType& record) {
    record.Field("category", &ResourceBalance::category);
    record.Field("availableAsSportLaneQuestReward", &ResourceBalance::availableAsSportLaneQuestReward);
}

void StorageBalance::Describe(RecordType& record) { record.Field("Resources", &StorageBalance::resources); }

// The place of a column decides its kind, so swapping two here changes the price of every level: a
// row with 2, 0, 1, 3 asks for 2 Saw, 0 ProductionHelmet, 1 Ink and 3 Hammer.
Cost StorageCapacity::CreateCost() const {
    Cost price(Cost::ResourcesOnly);
    price.AddResource(CommodityType::Saw, resource1);
    price.AddResource(CommodityType::ProductionHelmet, resource2);
    price.AddResource(CommodityType::Ink, resource3);
    price.AddResource(CommodityType::Hammer, resource4);
    return price;
}

StorageDataConfig& StorageDataConfig::Instance() {
    // Built at the first call and shared by all later ones.
    static StorageDataConfig shared;
    return shared;
}

void StorageDataConfig::Configure(ConfigTypeFiller& config) {
    config.Table("storageCapacity", storageCapacity, TableRules::HasRoom);
    config.Document("storage_balance", storageBalance, [](const StorageBalance& read) {
        TableRules::Require(!read.resources.IsEmpty(), "a storage that lists no Resources takes nothing in");
    });
}

}
