/*
 * Registers the wallet's save model and binds the wallet, its cached companion and the
 * AccountValueChanged signal for the gym, all through one exported feature record.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/player/economy/Wallet.h"
#include "game/player/economy/WalletSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() { SaveInjector::Register<WalletSaveModel>(); }

void BindGym(Context& gym, GameMode) {
    gym.Bind<IWallet>().To<Wallet>();
    gym.Bind<ICachedWallet>().To<CachedWallet>();
    gym.Bind<AccountValueChanged>();
}
}

// A const at namespace scope is local to its source file unless it is declared extern.
extern const Feature economyFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
