/*  Buying for game money.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class EstateShopItem;
class ShopItem;

}

namespace Quillfen::Liftora::Signals {

class ItemBought : public Signal<Handle<ShopItem>> {};
/*  Sends how many items the player has not seen yet.  */
class NewItemsCountUpdated : public Signal<int> {};
class TryToBuyDecorOrEquipSignal : public Signal<Handle<EstateShopItem>> {};
class TryToBuySportEquipSignal : public Signal<Handle<EstateShopItem>> {};

}
