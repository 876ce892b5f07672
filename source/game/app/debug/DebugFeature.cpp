/*
 * Offers the developers' tools to the program as one Feature with two hooks: the first registers
 * component classes by text name, the second fills a gym's container.
 */
#include "game/app/debug/CameraTuner.h"
#include "game/app/debug/CareerDebugTools.h"
#include "game/app/debug/DbgView.h"
#include "game/app/debug/DebugCommands.h"
#include "game/app/debug/FpsBenchmark.h"
#include "game/app/debug/KeyListener.h"
#include "game/app/debug/NotificationTuner.h"
#include "game/core/framework/Feature.h"

namespace Quillfen::Liftora {

namespace {
void RegisterDebugClasses() {
    // The text is the key, whatever the C++ class is called, so whatever refers to a component by
    // this text must change along with it.
    Register<CameraTuner>("Quillfen.Liftora.View.UI.CameraTuner");
    Register<DbgView>("Quillfen.Liftora.View.UI.DbgView");
    Register<HotKeyListener>("Quillfen.Liftora.Utils.HotKeyListener");
    Register<KeyListener>("Quillfen.Liftora.View.KeyListener");
    Register<NotificationTuner>("Quillfen.Liftora.View.UI.NotificationTuner");

    const std::string career = "Quillfen.Liftora.Modules.Career.";
    Register<CareeristDebugPanel>(career + "CareeristDebugPanel");
    Register<CareeristEnergyModificator>(career + "CareeristEnergyModificator");
    Register<CareeristStatModificator>(career + "CareeristStatModificator");
    Register<CareeristXpModificator>(career + "CareeristXpModificator");
}

void BindDebugServices(Context& gym, GameMode) {
    gym.Bind<FpsBenchmark>();
    // The signal's bool reaches the command as its payload and decides whether the server account
    // goes too.
    gym.Map<Signals::ResetAccount>().To<ResetAccountCommand>();
}
}

// A const at namespace scope has internal linkage by default; extern lets other files refer to it.
extern const Feature debugFeature{.registerClasses = RegisterDebugClasses, .bindGym = BindDebugServices};

}
