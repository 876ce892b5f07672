/*
 * Declares the cashier that spends through the player's profile. TryToBuy is a task because the
 * offer of RavUrora waits for the player's answer; CompletePurchase is the step that charges.
 */
#pragma once

#include "engine/container/Inject.h"
#include "game/shop/catalog/ICashier.h"

namespace Quillfen::Liftora {

class IModalDialog;
class IPlayerProfileManager;
struct ItemPrice;
namespace Signals {
class ItemBought;
}

class Cashier : public Object, public ICashier {
public:
    Task<bool> TryToBuy(Handle<ShopItem> item, bool allowBuyForRavurora) override;

private:
    [[nodiscard]] bool CompletePurchase(ShopItem& item, const ItemPrice& price);

    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<IModalDialog> modalDialog{this};
    Inject<Signals::ItemBought> itemBought{this};
};

}
