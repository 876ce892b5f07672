/*
 * Ties the classes of the shop window and its cells to the full names under which they are
 * registered. Initializing the feature registers nothing: it only holds the function, and the
 * names are tied when that function is called.
 */
#include "game/core/framework/Feature.h"
#include "game/shop/catalog/view/ShopCellViews.h"
#include "game/shop/catalog/view/ShopWindow.h"

namespace Quillfen::Liftora {

namespace {
// The compiler does not compare the strings with the types, so a class that is renamed or moved in
// C++ keeps its registered name until the string is changed too.
void RegisterClasses() {
    Register<ShopWindow>("Quillfen.Liftora.View.UI.Shop.ShopWindow");
    Register<ShopWindowViewModel>("Quillfen.Liftora.View.UI.Shop.ShopWindowViewModel");
    Register<ShopItemsContainer>("Quillfen.Liftora.View.UI.Shop.ShopItemsContainer");
    Register<EquipmentShopItemViewModel>("Quillfen.Liftora.View.UI.Shop.EquipmentShopItemViewModel");
    Register<DecorShopItemViewModel>("Quillfen.Liftora.View.UI.Shop.DecorShopItemViewModel");
    Register<SportEquipmentShopItemViewModel>("Quillfen.Liftora.View.UI.Shop.SportEquipmentShopItemViewModel");
    Register<SportResourcesShopItemViewModel>("Quillfen.Liftora.View.UI.Shop.SportResourcesShopItemViewModel");
    Register<EquipmentShopItemView>("Quillfen.Liftora.View.UI.Shop.EquipmentShopItemView");
    Register<SportResourcesShopItemView>("Quillfen.Liftora.View.UI.Shop.SportResourcesShopItemView");

    // These names lie directly under UI, without the Shop part that the group above has.
    Register<MoneyIndicator>("Quillfen.Liftora.View.UI.MoneyIndicator");
    Register<ShopScrollViewItemExersise>("Quillfen.Liftora.View.UI.ShopScrollViewItemExersise");
    Register<ShopScrollViewItemWallFloor>("Quillfen.Liftora.View.UI.ShopScrollViewItemWallFloor");
    Register<ShopUltimateBankView>("Quillfen.Liftora.View.UI.ShopUltimateBankView");
    Register<ShopUltimateBankViewList>("Quillfen.Liftora.View.UI.ShopUltimateBankViewList");
    Register<ShopUltimateBankViewItem>("Quillfen.Liftora.View.UI.ShopUltimateBankViewItem");
}
}

// A const object at namespace scope is private to its file by default; extern makes this one
// reachable from others.
extern const Feature shopWindowFeature{.registerClasses = RegisterClasses};

}
