/*  A component that is no window, but that the back key puts away: a panel, or the buttons over a piece that is being
    placed. It is asked while its object is active and no pop-up or modal window covers it, see CancelButtonHandler.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IBackKeyTaker {
public:
    /*  The ranks stand in the order in which they are asked. What fills the whole screen is asked even before the
        windows; what is selected in the gym, and the room in which the player is, only while no window is open.  */
    enum class Rank { WholeScreen, Placement, Panel, Selection, Room };

    virtual ~IBackKeyTaker() = default;
    virtual Rank BackKeyRank() const { return Rank::Panel; }
    /*  False leaves the press to the next one.  */
    virtual bool OnBackKey() = 0;
};

}
