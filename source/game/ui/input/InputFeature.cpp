/*
 * Registers the input components by name and binds the touch signals for the app, and the
 * selector, the hub and the selection signal for the gym.
 */
#include "game/core/framework/Feature.h"
#include "game/ui/input/InputTools.h"
#include "game/ui/input/InteractionHub.h"
#include "game/ui/input/PointerEventsRouter.h"
#include "game/ui/input/Selector.h"
#include "game/ui/input/TapBlocker.h"
#include "game/ui/input/TouchSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void RegisterClasses() {
    Register<DragEventRouter>("Quillfen.Liftora.View.EventHelpers.DragEventRouter");
    Register<PointerEventsRouter>("Quillfen.Liftora.View.EventHelpers.PointerEventsRouter");
    Register<TapBlocker>("Quillfen.Liftora.View.UI.TapBlocker");
    Register<ActivateIfTouching>("Quillfen.Liftora.View.ActivateIfTouching");
    Register<KeyInputHandler>("Quillfen.Liftora.View.KeyInputHandler");
    Register<TouchDetection>("Quillfen.Liftora.Utils.TouchDetection");
}

void BindApp(Context& app) { app.BindEachShared<UserTouchedScreen, UserTappedOnScreen>(); }

// The hub has the selector injected, so the two are bound in one context.
void BindGym(Context& gym, GameMode) { gym.BindEach<Selector, InteractionHub, SelectableSelectionChanged>(); }
}

// A const at namespace scope is private to its source file by default; extern lets others link to
// it.
extern const Feature inputFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
