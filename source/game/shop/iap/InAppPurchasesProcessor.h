/*  Stand-in, see docs/stand-ins.md.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/shop/catalog/IShopPurchaseProtocol.h"

namespace Quillfen::Liftora {

class InAppItem;

class InAppPurchasesProcessor : public LogicComponent, public IShopPurchaseProtocol<InAppItem> {
public:
    int PurchaseCount() const { return 0; }
};

}
