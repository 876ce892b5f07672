#include "game/core/framework/Feature.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/UnbuiltWindow.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowsStandIns.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    Register<GUIRoot>("Quillfen.Liftora.GuiRoot.GUIRoot");
    Register<UnbuiltWindow>("Quillfen.Liftora.View.UI.UnbuiltWindow");
    RegisterImplicit<WindowRequestSignal, WindowWithOptionsRequest, WindowHideRequest, WindowOpened, WindowClosed,
                     BackButtonClicked>("Quillfen.Liftora.Signals");
}

void BindApp(Context& app) { app.BindEachShared<CancelButtonPressed>(); }

void BindGym(Context& gym, GameMode) { gym.Bind<IWindowPrefabProvider>().To<WindowPrefabProvider>(); }
}

extern const Feature windowsFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
