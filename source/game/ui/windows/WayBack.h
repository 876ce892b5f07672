/*  Leads the player back to the window from which a question or a purchase has taken him. Who says no finds it again as he
    left it:

        const WayBack wayBack = WayBack::FromHere();     // before the question appears, because that puts the window away
        …
        if (!yes) wayBack.Go();                          // once the question has closed  */
#pragma once

#include "game/ui/windows/WindowType.h"

#include <memory>

namespace Quillfen::Liftora {

/*  A window to which such a way leads.  */
class IReopenable {
public:
    virtual ~IReopenable() = default;
    /*  What opens it again as the player sees it now.  */
    virtual std::shared_ptr<const IWindowOptions> OptionsNow() const = 0;
};

class WayBack {
public:
    /*  To the current window. It leads nowhere if that is not an IReopenable.  */
    static WayBack FromHere();
    /*  Not while another window is open: the player has gone on from the question.  */
    void Go() const;

private:
    WindowType type_;
    std::shared_ptr<const IWindowOptions> options_;
};

}
