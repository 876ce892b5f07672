#include "engine/records/SavedTypes.h"
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/player/rewards/Lootbox.h"
#include "game/player/rewards/LootboxOpeningWindow.h"
#include "game/player/rewards/RewardData.h"
#include "game/player/rewards/RewardGoal.h"
#include "game/player/rewards/RewardSignals.h"
#include "game/player/rewards/Rewarder.h"
#include "game/player/rewards/VisualRewarder.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    SaveInjector::Register<RewarderSaveModel>();
    Register<FlyingRewardItem>("Quillfen.Liftora.View.Rewards.FlyingRewardItem");
    Register<HiddenRewardGoal>("Quillfen.Liftora.View.Rewards.HiddenRewardGoal");
    Register<Lootbox2DView>("Quillfen.Liftora.Lootboxes.UI.Lootbox2DView");
    Register<LootboxOpeningWindow>("Quillfen.Liftora.Lootboxes.UI.LootboxOpeningWindow");
    Register<LootboxOpeningWindowViewModel>("Quillfen.Liftora.Lootboxes.UI.LootboxOpeningWindowViewModel");
    Register<LootboxView>("Quillfen.Liftora.Lootboxes.UI.LootboxView");
    Register<RewardBurst>("Quillfen.Liftora.View.Rewards.RewardBurst");
    Register<RewardGoal>("Quillfen.Liftora.View.Rewards.RewardGoal");
    Register<RewardsPopUp>("Quillfen.Liftora.View.Rewards.RewardsPopUp");
    Register<VisualRewarderView>("Quillfen.Liftora.View.Rewards.VisualRewarderView");
    SavedTypes::Add<CurrencyRewardData>("Quillfen.Liftora.Rewards.Data.Types.CurrencyRewardData");
    SavedTypes::Add<ExpRewardData>("Quillfen.Liftora.Rewards.Data.Types.ExpRewardData");
    SavedTypes::Add<ResourcesRewardData>("Quillfen.Liftora.Rewards.Data.Types.ResourcesRewardData");
    SavedTypes::Add<StyleRewardData>("Quillfen.Liftora.Rewards.Data.Types.StyleRewardData");
}

void BindGym(Context& gym, GameMode) {
    gym.Bind<IRewarder>().To<Rewarder>();
    gym.Bind<IVisualRewarder>().To<VisualRewarder>();
    gym.Bind<ILootboxGenerator>().To<LootboxGenerator>();
    gym.Bind<LootboxOpened>();
}
}

extern const Feature rewardsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
