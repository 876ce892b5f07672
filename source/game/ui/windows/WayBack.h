/*  Leads the player back to the window from which a question or a purchase has taken him. Who says no finds it again as he
    left it:

        const WayBack wayBack = WayBack::FromHere();     // before the question appears, because that puts the window away
        …
        if (!yes) wayBack.Go();                          // once the question has closed

    From a bank, and from an offer of what is missing, the window manager leads him back by itself.  */
#pragma once

#include "game/ui/windows/WindowType.h"

#include <memory>

namespace Quillfen::Liftora {

/*  A window to which such a way leads.  */
class IReopenable {
public:
    virtual ~IReopenable() = default;
    /*  What opens it again as the player sees it now. None if it always opens alike.  */
    virtual std::shared_ptr<const IWindowOptions> OptionsNow() const { return nullptr; }
};

class WayBack {
public:
    /*  To the current window. It leads nowhere if that is not an IReopenable.  */
    static WayBack FromHere();
    explicit operator bool() const { return bool(type_); }
    /*  Not while another window is open: the player has gone on from the question.  */
    void Go() const;

private:
    WindowType type_;
    std::shared_ptr<const IWindowOptions> options_;
};

}
