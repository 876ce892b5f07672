/*  What the catalogue remembers: the paints that the player owns, what he has not seen
    yet, and what he must wait for.  */
#pragma once

#include "engine/records/RecordType.h"
#include "game/core/util/TimerFloat.h"
#include "game/shop/catalog/ShopItemType.h"

namespace Quillfen::Liftora {

struct NewItemType {
    ShopItemType category = ShopItemType::None;
    int id = 0;
    bool operator==(const NewItemType&) const = default;

    static void Describe(RecordType& record) {
        record.Field("category", &NewItemType::category);
        record.Field("id", &NewItemType::id);
    }
};

struct ShopSaveModel {
    static constexpr std::string_view SaveComponent = "Shopping";

    std::vector<int> purchasedWalls, purchasedFloors;
    std::vector<NewItemType> newItems;
    Map<std::string, TimerFloat> timers; /* by the id of the sport resource */

    static void Describe(RecordType& record) {
        record.Field("purchasedWalls", &ShopSaveModel::purchasedWalls);
        record.Field("purchasedFloors", &ShopSaveModel::purchasedFloors);
        record.Field("newItems", &ShopSaveModel::newItems);
        record.Field("sportResTimers", &ShopSaveModel::timers);
    }
};

}
