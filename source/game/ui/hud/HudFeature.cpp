#include "engine/container/Command.h"
#include "game/core/framework/Feature.h"
#include "game/ui/hud/ActiveText.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/hud/StatIcons.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

namespace {
using namespace Signals;

class SetHudGlobalViewModeCommand : public Command {
    Payload<bool> isGlobalView{this};
    void Execute() override {
        if (GUIRoot::Instance()) GUIRoot::Hud().ModeSelectStrategy().SetGlobalView(isGlobalView());
    }
};

void RegisterClasses() {
    Register<ActiveText>("Quillfen.Liftora.View.UI.HUD.ActiveText");
    Register<HUD>("Quillfen.Liftora.View.UI.HUD.HUD");
    Register<StarsIcon>("Quillfen.Liftora.View.UI.HUD.StarsIcon");
    Register<StatIcon>("Quillfen.Liftora.View.UI.HUD.StatIcon");
    Register<StatsGrid>("Quillfen.Liftora.View.UI.HUD.StatsGrid");
}

void BindApp(Context& app) { app.BindEachShared<SwitchGlobalViewSignal, ChangeHudVisibilitySignal>(); }

void BindGym(Context& gym, GameMode) { gym.Map<SwitchGlobalViewSignal>().To<SetHudGlobalViewModeCommand>(); }
}

extern const Feature hudFeature{.registerClasses = RegisterClasses, .bindApp = BindApp, .bindGym = BindGym};

}
