/*  The way back between windows. The IReopenable that an IDetour has put away comes back once nothing is open any
    more. So a player who lacks gems in the shop, and goes by way of a question to the bank and to the store, closes
    them and is at his shelf again. The same holds for a window to which one of its own buttons has led him, as from
    the headquarters to the trainers. A new level leads to the gym, where lessons begin and what it has unlocked
    lies, and so does painting. The BackStack does all of it; a window only says what it is. For any other way back, the
    code that begins it calls WindowManager::OpenAfterwards; what leads into the gym for good hides all windows.  */
#pragma once

#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora {

/*  A window in which the player is busy with something.  */
class IReopenable {
public:
    virtual ~IReopenable() = default;
    /*  What opens it again as the player sees it now. None if it always opens alike.  */
    virtual std::shared_ptr<const IWindowOptions> OptionsNow() const { return nullptr; }
    /*  One of its buttons opens that window, from which the player comes back here.  */
    virtual bool LeadsTo(WindowType) const { return false; }
};

/*  A window that comes between: a question, a word of thanks, a page about somebody. A bank is both, since a purchase
    comes between there.  */
class IDetour {
public:
    virtual ~IDetour() = default;
};

}
