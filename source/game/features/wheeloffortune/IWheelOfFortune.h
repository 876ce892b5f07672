/*  The lucky wheel as other features see it.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

/*  Bound only where its add-on is installed.  */
class IWheelOfFortune {
public:
    virtual ~IWheelOfFortune() = default;
    /*  The player has the level for it.  */
    virtual bool IsAvailable() const = 0;
};

/*  The wheel on the estate.  */
class IWheelOfFortuneView {
public:
    virtual ~IWheelOfFortuneView() = default;
    /*  Brings its timer and its icons up to date.  */
    virtual void UpdateOverheadUI() = 0;
};

}
