/*
 * Makes the banks known to the framework. One function registers their windows, view models and
 * items under names and their save model with the save system; the other binds the provider of the
 * first-purchase bonus for a gym. bankFeature carries both functions.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/shop/bank/BankWindow.h"
#include "game/shop/bank/DynamicBankItems.h"
#include "game/shop/bank/DynamicBankWindow.h"
#include "game/shop/bank/LogicDynamicBank.h"

namespace Quillfen::Liftora {
namespace {

void RegisterClasses() {
    // The names are plain strings, independent of the C++ identifiers: renaming a class leaves its
    // registered name as it was.
    Register<BankItemViewModel>("Quillfen.Liftora.View.UI.Shop.BankItemViewModel");
    Register<BankViewModel>("Quillfen.Liftora.View.UI.Shop.BankViewModel");
    Register<CoinsBankWindow>("Quillfen.Liftora.View.UI.Shop.CoinsBankWindow");
    Register<RavuroraBankWindow>("Quillfen.Liftora.View.UI.Shop.RavuroraBankWindow");
    Register<SkipItsBankWindow>("Quillfen.Liftora.View.UI.Shop.SkipItsBankWindow");

    SaveInjector::Register<DynamicBankSaveModel>();
    Register<DynamicBankAdItem>("Quillfen.Liftora.Modules.DynamicBank.DynamicBankAdItem");
    Register<DynamicBankConvertableItem>("Quillfen.Liftora.Modules.DynamicBank.DynamicBankConvertableItem");
    Register<DynamicBankFreeItem>("Quillfen.Liftora.Modules.DynamicBank.DynamicBankFreeItem");
    Register<DynamicBankRegularBigItem>("Quillfen.Liftora.Modules.DynamicBank.DynamicBankRegularBigItem");
    Register<DynamicBankRegularSmallItem>("Quillfen.Liftora.Modules.DynamicBank.DynamicBankRegularSmallItem");
    Register<DynamicBankWindowView>("Quillfen.Liftora.Modules.DynamicBank.DynamicBankWindowView");
    Register<DynamicBankWindowViewModel>("Quillfen.Liftora.Modules.DynamicBank.DynamicBankWindowViewModel");
    Register<FreeItemAvailableBadge>("Quillfen.Liftora.Modules.DynamicBank.FreeItemAvailableBadge");
    Register<OptionalItemView>("Quillfen.Liftora.Modules.DynamicBank.OptionalItemView");
    Register<TabPlacement>("Quillfen.Liftora.Modules.DynamicBank.TabPlacement");
}

// The game mode is ignored, so the binding is the same in each.
void BindGym(Context& gym, GameMode) { gym.Bind<IInAppModifierProvider>().To<InAppModifierProvider>(); }

}

// A const object at namespace scope is local to its source file by default; extern lets other
// files refer to this one.
extern const Feature bankFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
