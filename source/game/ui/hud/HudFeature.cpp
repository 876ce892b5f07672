#include "game/core/framework/Feature.h"
#include "game/ui/hud/HudStandIns.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

void BindApp(Context& app) { app.BindEachShared<SwitchGlobalViewSignal, ChangeHudVisibilitySignal>(); }

void BindGym(Context& gym, GameMode) { gym.Map<SwitchGlobalViewSignal>().To<SetHudGlobalViewModeCommand>(); }
}

extern const Feature hudFeature{.bindApp = BindApp, .bindGym = BindGym};

}
