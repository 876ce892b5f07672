/*  Opens the shop on a category or on one item.  */
#pragma once

#include "game/gym/equipment/EstateType.h"
#include "game/player/economy/CommodityType.h"
#include "game/shop/catalog/ShopItemType.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

struct ShopWindowOptions : IWindowOptions {
    ShopItemType category = ShopItemType::None; /* None opens the list of categories */
    bool scrollLocked = false;
    CommodityType showCommodity;             /* a sport resource; it wins over the category */
    Handle<const EstateType> showEstateType; /* the item of the category to scroll to */
    float scrollPosition = 0;                /* without one: from 0 to 1 */
};

}
