/*  Sells an item that needs no place in the gym, such as a paint, for game money.  */
#pragma once

#include "engine/time/Task.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class ShopItem;

class ICashier {
public:
    virtual ~ICashier() = default;

    /*  True when the item has been paid for and has taken effect. With allowBuyForRavurora a player who lacks coins or
        platinum is asked whether he pays the rest in RavUrora; otherwise the answer comes at once.  */
    virtual Task<bool> TryToBuy(Handle<ShopItem> item, bool allowBuyForRavurora) = 0;
};

}
