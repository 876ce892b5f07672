/*  The buildings of the estate that only lead to a window: those that are still to come, the headquarters and the
    mailbox.  */
#pragma once

#include "game/gym/world/FeatureOpener.h"
#include "game/ui/windows/WindowTypeNames.h"

namespace Quillfen::Liftora {

class ILogicTutorial;

class ComingSoonOpener : public FeatureOpener {
    void OnClick() override;

    Setting<WindowType> windowType{this, "windowType"};
    Setting<std::string> picture{this, "picture"}; /* in place of the window's own */
    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

class HqOpener : public FeatureOpener {
    void PrepareClickHandler() override;
    void OnClick() override;

    Setting<OverheadIconPrefab> iconHolder{this, "_iconHolder"};
    Setting<std::string> icon{this, "icon"};
    Inject<ILogicTutorial> logicTutorial{this};
};

class NewsOpener : public FeatureOpener {
    void OnClick() override;

    Inject<ILogicTutorial> logicTutorial{this};
};

}
