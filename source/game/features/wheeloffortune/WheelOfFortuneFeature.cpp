/*
 * Joins the wheel to the rest of the game. RegisterClasses makes its save model, windows and views
 * known by name, and the installer binds the configuration for the application and the logic,
 * prizes, signals and sign for the gym. Prepare then fetches from those bindings, so it has to run
 * after them.
 */
#include "game/core/framework/Feature.h"
#include "game/core/saves/SaveInjector.h"
#include "game/features/wheeloffortune/LogicWheelOfFortune.h"
#include "game/features/wheeloffortune/WOFWindow.h"
#include "game/features/wheeloffortune/WheelOfFortuneEventsRouter.h"
#include "game/features/wheeloffortune/WheelOfFortuneInstaller.h"
#include "game/features/wheeloffortune/WheelOfFortuneView3d.h"
#include "game/gym/map/GameZone.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    SaveInjector::Register<WheelOfFortuneSaveModel>();
    Register<WOFWindow>("Quillfen.Liftora.View.UI.Windows.WheelOfFortune.WOFWindow");
    Register<WOFWindowViewModel>("Quillfen.Liftora.View.UI.Windows.WheelOfFortune.WOFWindowViewModel");
    Register<SpinWheel>("Quillfen.Liftora.View.WheelOfFortune.SpinWheel");
    Register<WheelOfFortuneLockedWindow>("Quillfen.Liftora.View.WheelOfFortune.WheelOfFortuneLockedWindow");
    Register<WheelOfFortuneOpener>("Quillfen.Liftora.View.WheelOfFortune.WheelOfFortuneOpener");
    Register<WheelOfFortuneView3d>("Quillfen.Liftora.View.WheelOfFortune.WheelOfFortuneView3d");
}
}

// A const at namespace scope is private to its file by default; extern lets other files refer to
// this one.
extern const Feature wheelOfFortuneFeature{.registerClasses = RegisterClasses};

void WheelOfFortuneInstaller::InstallApplication(Context& app) { RegisterObjectToConfigure<WheelOfFortuneConfig>(app); }

void WheelOfFortuneInstaller::InstallSharedComponents(Context& gym) {
    using namespace Signals;
    // The logic is bound under its own class and under its interface, for those who need only the
    // latter.
    gym.Bind<LogicWheelOfFortune, IWheelOfFortune>();
    gym.Bind<IWheelItemsProvider>().To<WheelItemsProvider>();
    gym.BindEach<WheelItemsFactory, WheelOfFortuneEventsRouter>();
    gym.BindEach<WheelOfFortuneSpinFinished, WheelOfFortunePrizeReceived, WheelOfFortuneChangeFreeSpin>();
    gym.Bind<ZoneInfoProvider>(GameZone::WheelOfFortune).To<WheelOfFortuneZoneInfoProvider>();
}

void WheelOfFortuneInstaller::Prepare(Context& gym) {
    // The result is dropped on purpose. It comes before the logic is prepared, so that no later
    // prize goes unreported.
    gym.Get<WheelOfFortuneEventsRouter>(); // it listens from now on
    gym.Get<LogicWheelOfFortune>().Prepare();
}

}
