/*  Stand-ins for shops, purchases and skipping, see docs/stand-ins.md. Nothing is for sale.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/framework/StandInCommand.h"
#include "game/shop/catalog/ShopSignals.h"

namespace Quillfen::Liftora {

/* Shares its name and namespace with the class in ShopItem.h, so one translation unit can't
   include both headers. */
class EstateShopItem : public Object {
public:
    int id = 0; /* of the kind of piece */
};

class ShoppingProvider : public LogicComponent {
public:
    /* Builds nothing, so it may be called at any time and more than once. */
    void PrepareShops() {}
};

/* The empty template asks nothing of Item, so InAppItem may stay merely declared. */
template <class Item> class IShopPurchaseProtocol {};
class InAppPurchasesProcessor : public LogicComponent, public IShopPurchaseProtocol<InAppItem> {
public:
    /* Every player counts as one who has bought nothing. */
    int PurchaseCount() const { return 0; }
};

/* The interfaces from here on declare no members, so code that calls one through them doesn't
   compile against this header. */
class IInAppModifierProvider {};
class InAppModifierProvider : public Object, public IInAppModifierProvider {};
class ICashier {};
class Cashier : public Object, public ICashier {};
class ISkipStrategy {};
class DefaultSkipStrategy : public Object, public ISkipStrategy {};
class ISkipAllFeature {};
class SkipAllFeature : public Object, public ISkipAllFeature {};
class SkipAllIAutoCollectFeature : public Object {};

/* These commands add nothing to StandInCommand; whatever it does on execution is what they do. */
class TryToBuyItemCommand : public StandInCommand {};
class TryToBuySportResourceCommand : public StandInCommand {};
class TryToSkipSportResourceCommand : public StandInCommand {};
class TryToBuyInAppItemCommand : public StandInCommand {};
class TryToBuyInAppItemSilentlyCommand : public StandInCommand {};
class CheckPendingProductCommand : public StandInCommand {};
class PurchaseFailedCommand : public StandInCommand {};
class OpenIapSuccessfullWindowIfItDoesntExist : public StandInCommand {};

}
