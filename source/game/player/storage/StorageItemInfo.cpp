/*
 * Picks from a map of amounts the kinds that the shared storage balance lists, which must be read
 * before; counts of 0 stay in.
 */
#include "game/player/storage/StorageItemInfo.h"

#include "game/player/storage/StorageDataConfig.h"

namespace Quillfen::Liftora {

std::vector<StorageItemInfo> StorageItemInfo::GetItems(const Map<CommodityType, int>& resources) {
    std::vector<StorageItemInfo> items;
    for (const auto& [kind, count] : resources)
        if (StorageDataConfig::Instance().storageBalance.resources.Find(kind)) items.push_back({kind, count});
    return items;
}

}
