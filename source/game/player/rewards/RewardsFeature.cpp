#include "game/core/framework/Feature.h"
#include "game/player/rewards/IRewarder.h"
#include "game/player/rewards/RewardSignals.h"
#include "game/player/rewards/RewardsStandIns.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void BindGym(Context& gym, GameMode) {
    gym.Bind<IRewarder>().To<Rewarder>();
    gym.Bind<IRewardDataFactory>().To<RewardDataFactory>();
    gym.Bind<IVisualRewarder>().To<VisualRewarder>();
    gym.Bind<ILootboxGenerator>().To<LootboxGenerator>();
    gym.Bind<LootboxOpened>();
}
}

extern const Feature rewardsFeature{.bindGym = BindGym};

}
