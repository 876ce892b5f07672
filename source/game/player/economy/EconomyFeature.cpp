#include "game/core/framework/Feature.h"
#include "game/player/economy/EconomyStandIns.h"
#include "game/player/economy/IWallet.h"
#include "game/player/economy/WalletSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void BindGym(Context& gym, GameMode) {
    gym.Bind<IWallet>().To<Wallet>();
    gym.Bind<ICachedWallet>().To<CachedWallet>();
    gym.Bind<IAccountFactory>().To<InjectingAccountFactory>();
    gym.Bind<AccountValueChanged>();
}
}

extern const Feature economyFeature{.bindGym = BindGym};

}
