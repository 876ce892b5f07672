/*  The ways into the juice bar: its building, its sign on the map, and its button on the HUD.  */
#pragma once

#include "game/gym/map/ZoneInfoProvider.h"
#include "game/gym/world/FeatureOpener.h"
#include "game/ui/hud/ActiveText.h"
#include "game/ui/hud/HudButton.h"

namespace Quillfen::Liftora {

class IPersonManager;
class LogicJuiceBar;

/*  The counter. A tap on it asks for the press, or for what stands in its place while the bar is locked.  */
class JuiceBarOpener : public FeatureOpener {
    void OnClick() override;
};

class JuiceBarZoneInfoProvider : public UnblockableZoneInfoProvider {
    const char* ZoneNameKey() const override { return "unlockJuiceBarHeader"; }
    CanUseFeatureResult FeatureAvailable() const override;
    const ITimedProcess* TimedProcess() const override;
    /*  Guests who wait or want to pay, full trees, and juices that are ready.  */
    std::vector<std::string> GetStatusIcons() const override;
    void OnSignClicked() override;

    Inject<LogicJuiceBar> juiceBar{this};
    Inject<IPersonManager> personManager{this};
};

/*  There while the bar can be built, or is being built. The bar's presenter listens to `clicked`.  */
class JuiceBarHudButton : public HudButton {
    void OnWake() override { activeText()->textGetter = {this, &JuiceBarHudButton::GetUnlockTimerString}; }
    bool CanBeEnabled() override;
    /*  Sets the badge, too.  */
    std::string GetUnlockTimerString();

    Setting<Handle<SceneObject>> badge{this, "badge"};
    Setting<Handle<ActiveText>> activeText{this, "activeText"};
    Inject<LogicJuiceBar> juiceBar{this};
};

}
