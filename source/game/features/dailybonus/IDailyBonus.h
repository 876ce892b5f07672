/*  The calendar of daily gifts, as other features see it.  */
#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

class IDailyBonus {
public:
    virtual ~IDailyBonus() = default;

    /*  Whether the player's level has a calendar at all; and whether today's gift waits in it.  */
    virtual bool IsAvailableByLevel() const = 0;
    virtual bool IsAvailable() const = 0;
    /*  Days count from 0.  */
    virtual int CurrentDay() const = 0;
};

}
