/*
 * Plugs the framework's own services into the program and into each gym, by a table of functions
 * that only register and bind.
 */
#include "game/core/framework/Feature.h"
#include "game/core/framework/LogicGuard.h"
#include "game/core/framework/NextDayDetector.h"
#include "game/core/framework/PresenterSpawner.h"
#include "game/core/framework/SignalScheduler.h"
#include "game/core/saves/IPersistent.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() { Register<PresenterSpawner>("Quillfen.Liftora.BridgeBinder.PresenterSpawner"); }

void BindApp(Context& app) { app.Bind<SignalScheduler>("Global").Shared(); }

void BindGym(Context& gym, GameMode) {
    gym.Bind<SignalScheduler>("Game").To<GameSignalsScheduler>();
    gym.Bind<NextDayDetector>();
    // Bound by its class too, because LogicComponent looks for the class.
    gym.Bind<LogicGuard, IPersistentsProvider>();
}
}

// Without extern a const object would be visible in this file alone, and the list of features
// could not name it.
extern const Feature frameworkFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
