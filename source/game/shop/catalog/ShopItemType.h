/*  The kind of a shop item, as the shop window and the marks of new items see it.  */
#pragma once

#include "engine/records/Enumeration.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

enum class ShopItemType {
    None,
    Equipment,
    Interior,
    Decor,
    SportEquipment,
    SportResources,
    Bank,
    Floor, /* wall paints, too */
    Walls,
    GrowthFund,
    ProteinBankOffer,
    DynamicBank,
};
inline void Describe(Enumeration& names, ShopItemType) { names.Otherwise(ShopItemType::None); }

}
