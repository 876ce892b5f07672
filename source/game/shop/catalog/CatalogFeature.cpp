/*
 * Registers the catalogue's signals and save model, and binds its provider, cashier and buying
 * command in a gym's context.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/shop/catalog/Cashier.h"
#include "game/shop/catalog/CatalogSignals.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/catalog/TryToBuyItemCommand.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    RegisterImplicit<ItemBought, NewItemsCountUpdated>("Quillfen.Liftora.Signals");
    SaveInjector::Register<ShopSaveModel>();
}

void BindGym(Context& gym, GameMode) {
    gym.Bind<ShoppingProvider>();
    gym.Bind<ICashier>().To<Cashier>();
    gym.Map<TryToBuyDecorOrEquipSignal>().EndsWithContext().InSequence<TryToBuyItemCommand>();
}
}

// A const at namespace scope is private to its source unless declared extern; without it no other
// source could link to this.
extern const Feature catalogFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
