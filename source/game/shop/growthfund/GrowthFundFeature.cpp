/*
 * Joins the growth fund to the game: its save model and view classes are registered by name, and
 * its logic, event router and signals are bound in the gym's context. Prepare then brings the
 * bound parts to life.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/shop/growthfund/GrowthFundEventsRouter.h"
#include "game/shop/growthfund/GrowthFundHud.h"
#include "game/shop/growthfund/GrowthFundInstaller.h"
#include "game/shop/growthfund/GrowthFundWindow.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    SaveInjector::Register<GrowthFundSaveModel>();
    Register<GrowthFundHudChecker>("Quillfen.Liftora.View.UI.HUD.GrowthFundHudChecker");
    Register<GrowthFundHudView>("Quillfen.Liftora.View.UI.HUD.Elements.Buttons.GrowthFundHudView");
    Register<GrowthFundWindow>("Quillfen.Liftora.View.UI.Windows.GrowthFundWindow");
    Register<GrowthFundWindowViewModel>("Quillfen.Liftora.View.UI.Windows.GrowthFundWindowViewModel");
}
}

// A const at namespace scope is private to its source file unless declared extern.
extern const Feature growthFundFeature{.registerClasses = RegisterClasses};

void GrowthFundInstaller::InstallSharedComponents(Context& gym) {
    using namespace Signals;
    gym.BindEach<GrowthFund, GrowthFundEventsRouter>();
    gym.BindEach<RewardGainedSignal, RewardAvailableAndNotCollectedSignal, OnCollectedRewardsSetup, AllRewardsCollected,
                 OnGrowthFundWindowOpened>();
}

void GrowthFundInstaller::Prepare(Context& gym) {
    gym.Get<GrowthFundEventsRouter>(); // it listens from now on
    // Comes after the router, so whatever the fund dispatches from here on finds it listening.
    gym.Get<GrowthFund>().Prepare();
}

}
