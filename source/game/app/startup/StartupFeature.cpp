#include "game/app/debug/DebugCommands.h"
#include "game/app/startup/BootCommands.h"
#include "game/app/startup/GymTransitions.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/app/startup/MainSceneLoader.h"
#include "game/app/startup/SaveChoiceCommands.h"
#include "game/app/startup/StartupStandIns.h"
#include "game/app/startup/StartupWatch.h"
#include "game/core/framework/Feature.h"
#include "game/core/state/ApplicationSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() { Register<HotKeyListener>("Quillfen.Liftora.Utils.HotKeyListener"); }

void BindApp(Context& app) {
    app.BindEachShared<ResettableDeviceId, StartupWatch, StartupType, MainSceneLoader, GymTransitions,
                       LoadingTrouble>();
}

void BindGym(Context& gym, GameMode) { gym.Map<ResetAccount>().To<ResetAccountCommand>(); }
}

extern const Feature startupFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
