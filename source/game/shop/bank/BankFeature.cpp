#include "game/core/framework/Feature.h"
#include "game/shop/bank/BankWindow.h"

namespace Quillfen::Liftora {
namespace {

void RegisterClasses() {
    Register<BankItemViewModel>("Quillfen.Liftora.View.UI.Shop.BankItemViewModel");
    Register<BankViewModel>("Quillfen.Liftora.View.UI.Shop.BankViewModel");
    Register<CoinsBankWindow>("Quillfen.Liftora.View.UI.Shop.CoinsBankWindow");
    Register<RavuroraBankWindow>("Quillfen.Liftora.View.UI.Shop.RavuroraBankWindow");
    Register<SkipItsBankWindow>("Quillfen.Liftora.View.UI.Shop.SkipItsBankWindow");
}

void BindGym(Context& gym, GameMode) { gym.Bind<IInAppModifierProvider>().To<InAppModifierProvider>(); }

}

extern const Feature bankFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
