/*  What the tutorial manager asks of its presenter.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IPresentationTutorial {
public:
    virtual ~IPresentationTutorial() = default;
    /*  False hides the buttons that a tutorial has no use for, true brings them back.  */
    virtual void SetHudState(bool enable) = 0;
    /*  The last tutorial has ended: takes away every shade, hint and lock that a step has left behind.  */
    virtual void FreeThePlayer() = 0;
    /*  The overlay is off while the gym is not shown, of which a running tutorial may still be speaking.  */
    virtual void SetOverlayOn(bool on) = 0;
};

}
