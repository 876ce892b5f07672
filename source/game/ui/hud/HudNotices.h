/*  What the HUD says about the state of the game itself.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/time/Task.h"
#include "game/core/state/Game.h"
#include "game/ui/widgets/SpritesList.h"

namespace Quillfen::Liftora {

class INetworkStatusChecker;
enum class GenericNetworkStatus;
namespace Signals {
class NetworkStatusChanged;
class ReportNetworkStatus;
}

/*  An icon that shows while something is wrong with the network, and tells what while it is held. It also puts up the
    pop-up for a failure that is reported to the player.  */
class InternetCheckerView : public MediatedView {
public:
    Setting<Handle<SceneObject>> hintRoot{this, "hintRoot"};
    Setting<Handle<Icon>> icon{this, "icon"};
    Setting<SpritesList> networkStatusIcons{this, "networkStatusIcons"}; /* by the number of the status */

private:
    void OnStart() override;
    std::string IconOf(GenericNetworkStatus status) const;
    void Apply(GenericNetworkStatus status);
    Task<> Report(GenericNetworkStatus status);

    Inject<Signals::NetworkStatusChanged> networkStatusChanged{this};
    Inject<Signals::ReportNetworkStatus> reportNetworkStatus{this};
    Inject<INetworkStatusChecker> networkStatusChecker{this};
};

class ReadonlyModeHudLabel : public MediatedView {
public:
    Setting<Handle<SceneObject>> label{this, "label"};

private:
    void OnStart() override {
        if (game->IsReadOnly()) label()->SetActive(true);
    }

    Inject<Game> game{this};
};

}
