/*
 * Ties the economy windows, views and view models to the names they are registered under, and
 * offers this to the program as one Feature.
 */
#include "game/core/framework/Feature.h"
#include "game/player/economy/view/BuyMissingResourcesWindow.h"
#include "game/player/economy/view/BuyWithBucksWindow.h"
#include "game/player/economy/view/BuyWithResourcesView.h"
#include "game/player/economy/view/ConfirmWithBucks.h"
#include "game/player/economy/view/CostViewSubList.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    // The names are plain strings: renaming a C++ class or its namespace does not change them, and
    // they need not follow the C++ namespace.
    Register<BuyMissingResourcesWindow>("Quillfen.Liftora.View.UI.BuyMissingResourcesWindow");
    Register<BuyMissingResourcesWindowViewModel>("Quillfen.Liftora.View.UI.BuyMissingResourcesWindowViewModel");
    Register<BuyWithBucksWindow>("Quillfen.Liftora.View.UI.Windows.Dialogs.BuyWithBucksWindow");
    Register<BuyWithBucksWindowViewModel>("Quillfen.Liftora.View.UI.Windows.Dialogs.BuyWithBucksWindowViewModel");
    Register<BuyWithResourcesView>("Quillfen.Liftora.View.UI.BuyWithResourcesView");
    Register<BuyWithResourcesViewItem>("Quillfen.Liftora.View.UI.BuyWithResourcesViewItem");
    Register<ConfirmWithBucks>("Quillfen.Liftora.View.UI.ConfirmWithBucks");
    Register<CostViewSubList>("Quillfen.Liftora.View.UI.CostViewSubList");
    Register<CostViewSubListItem>("Quillfen.Liftora.View.UI.CostViewSubListItem");
}
}

// A const at namespace scope is private to its source file unless declared extern. RegisterClasses
// itself stays private and is reached through this object.
extern const Feature economyViewsFeature{.registerClasses = RegisterClasses};

}
