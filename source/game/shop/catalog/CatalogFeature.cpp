#include "game/core/framework/Feature.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/catalog/CatalogStandIns.h"
#include "game/shop/catalog/ShoppingProvider.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() { RegisterImplicit<ItemBought, NewItemsCountUpdated>("Quillfen.Liftora.Signals"); }

void BindGym(Context& gym, GameMode) {
    gym.Bind<ShoppingProvider>();
    gym.Bind<ICashier>().To<Cashier>();
    gym.Map<TryToBuyDecorOrEquipSignal>().EndsWithContext().InSequence<TryToBuyItemCommand>();
}
}

extern const Feature catalogFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
