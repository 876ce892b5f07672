/*  Opens the shop on a category or on one item.  */
#pragma once

#include "game/gym/equipment/EstateType.h"
#include "game/player/economy/CommodityType.h"
#include "game/shop/catalog/ShopItemType.h"
#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

class EstateShopItem;

struct ShopWindowOptions : IWindowOptions {
    /*  Leads to a machine that the player needs, or to the shelf of all machines if it gets none.  */
    static std::shared_ptr<ShopWindowOptions> AtMachine(Handle<const EstateType> type) {
        const auto options = std::make_shared<ShopWindowOptions>();
        options->category = ShopItemType::Equipment;
        options->showEstateType = std::move(type);
        return options;
    }
    /*  Opens the shop on the shelf where a piece is sold.  */
    static std::shared_ptr<ShopWindowOptions> At(const EstateShopItem& piece);

    ShopItemType category = ShopItemType::None; /* None opens the list of categories */
    bool scrollLocked = false;
    CommodityType showCommodity;             /* a sport resource; it wins over the category */
    Handle<const EstateType> showEstateType; /* the item of the category to scroll to */
    float scrollPosition = 0;                /* without one: from 0 to 1 */
};

}
