/*  One kind of stored thing with its count, as views show it.  */
#pragma once

#include "engine/values/Collections.h"
#include "game/player/economy/CommodityType.h"

namespace Quillfen::Liftora {

struct StorageItemInfo {
    CommodityType id;
    int count = 0;

    /*  Returns those of the amounts that can be stored at all, in their order.  */
    static std::vector<StorageItemInfo> GetItems(const Map<CommodityType, int>& resources);

    std::string_view Name() const { return id.Id(); }
    std::string Sprite() const { return id.GetIcon(); }
    std::string HintTitle() const { return id.Name(); }       /* Nothing shipped uses it yet. */
    std::string HintDesc() const { return id.Description(); } /* Nothing shipped uses it yet. */
    /*  Sorting puts the largest count first.  */
    bool operator<(const StorageItemInfo& other) const { return count > other.count; }
};

}
