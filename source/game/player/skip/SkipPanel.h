/*  The HUD's panel of a running wait: its name, the time left, and the buttons that end it for nothing, for RavUrora or
    for a video. It goes by itself when the wait ends, when a skip has succeeded or failed, and when the player
    deselects what it belongs to, as the back key does.

        GUIRoot::View<SkipPanel>().Display(*piece.Skippable(), animate, isDeselected, {}, Loc::Get("idRepair"));  */
#pragma once

#include "game/player/skip/ISkippable.h"
#include "game/ui/hud/HudPanels.h"
#include "game/ui/windows/IBackKeyTaker.h"

namespace Quillfen::Liftora {

class SkipPanel : public SlidingPanel, public IBackKeyTaker {
public:
    using Check = std::function<bool()>;

    /*  Both checks may be empty; they are asked once a frame. With `animate` the button pops in.  */
    void Display(ISkippable& skippable, bool animate, Check onHideCheck, Check onEnableButtonCheckCallback,
                 std::string skipName);
    void Hide() override;
    void SetIgnoreButtonHandlingMode(bool ignore) { ignoreEscapeButtonPress_ = ignore; }

private:
    void OnUpdate() override;
    /*  Takes the key from what would end the selection, while a lesson wants the panel to stay.  */
    bool OnBackKey() override { return ignoreEscapeButtonPress_ && IsShown(); }

    Check onHideCheck_;
    bool ignoreEscapeButtonPress_ = false;
};

}
