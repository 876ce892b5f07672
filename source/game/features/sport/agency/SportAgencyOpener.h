/*  The agency's house. A tap on it opens its window, or says what is still missing; its icon shows once it is open.  */
#pragma once

#include "game/gym/world/FeatureOpener.h"
#include "game/ui/dialogs/FeatureLockedWindow.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class ILogicTutorial;
class LogicSportAgency;
namespace Signals {
class WindowWithOptionsRequest;
}

class SportAgencyLockedWindow : public FeatureLockedWindowOf<WindowTypes::SportAgencyLocked> {};

class SportAgencyOpener : public FeatureOpener {
    void PrepareClickHandler() override;
    void OnClick() override;
    void UpdateIcon();

    Setting<OverheadIconPrefab> overheadIcon{this, "overheadIcon"};
    Inject<LogicSportAgency> logicSportAgency{this};
    Inject<ILogicTutorial> logicTutorial{this};
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
    SingleActionIcon::Holder icon_;
};

}
