/*  The bases of the HUD's buttons. A feature's button lies in the feature's folder:

        class FriendsHudButton : public HudWindowOpener {
            WindowType GetWindowType() const override { return WindowTypes::FriendsList(); }
        };  */
#pragma once

#include "game/ui/hud/HudElement.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

/*  An element with a button on its object.  */
class HudButton : public HudElement {
public:
    Event<> clicked; /* after OnClick */

protected:
    virtual void OnClick() {}
    void BeforeWake() override;
};

/*  A button that opens one kind of window, unless a second finger is on the screen or a window is on its way.  */
class HudWindowOpener : public HudButton {
public:
    std::shared_ptr<const IWindowOptions> options;

    virtual WindowType GetWindowType() const = 0;

protected:
    void OnClick() override;

    Inject<Signals::WindowWithOptionsRequest> windowWithOptionsRequest{this};
};

}
