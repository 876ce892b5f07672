/*  Buys a piece for the gym: the player places it, and pays when he accepts the place. If he lacks coins or platinum,
    he is offered them for RavUrora.  */
#pragma once

#include "engine/container/Command.h"
#include "game/shop/catalog/IShopPurchaseProtocol.h"

namespace Quillfen::Liftora {

class EstateShopItem;
class IPlayerProfileManager;

class TryToBuyItemCommand : public Command {
    void Execute() override;

    Payload<Handle<EstateShopItem>> data{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IShopPurchaseProtocol<EstateShopItem>> estateShop{this};
};

}
