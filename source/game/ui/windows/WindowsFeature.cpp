/*
 * Hands the game's framework three functions through one constant: class registration, bindings
 * for the app and bindings for a gym. Nothing here runs by itself; whoever holds the constant
 * decides when each function is called.
 */
#include "game/core/framework/Feature.h"
#include "game/ui/windows/CancelButtonHandler.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/PlayerActivity.h"
#include "game/ui/windows/TemplatePreloader.h"
#include "game/ui/windows/WindowPrefabProvider.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowViewModel.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    Register<AbTestingVariant>("Quillfen.Liftora.View.UI.Windows.AbTestingVariant");
    // The text is written out by hand and need not follow the C++ namespace, so renaming a class
    // leaves its registered name as it was.
    Register<CancelButtonHandler>("Quillfen.Liftora.View.UI.Utils.CancelButtonHandler");
    Register<EmptyWinowViewModel>("Quillfen.Liftora.View.UI.Windows.General.EmptyWinowViewModel");
    Register<GUIRoot>("Quillfen.Liftora.GuiRoot.GUIRoot");
    Register<TemplatePreloader>("Quillfen.Liftora.View.UI.Windows.TemplatePreloader");
    RegisterImplicit<WindowRequestSignal, WindowWithOptionsRequest, WindowHideRequest, WindowOpened, WindowClosed,
                     BackButtonClicked>("Quillfen.Liftora.Signals");
}

void BindApp(Context& app) { app.BindEachShared<CancelButtonPressed>(); }

// The mode has no name because the bindings are the same in every one.
void BindGym(Context& gym, GameMode) {
    gym.Bind<IWindowPrefabProvider>().To<WindowPrefabProvider>();
    gym.Bind<PlayerActivity>();
}
}

// Without "extern" a namespace constant would be local to this source file, and no other could
// link to it.
extern const Feature windowsFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
