/*  What time it is in the game. Everything that follows the calendar or compares moments asks it; countdowns run by the
    device's clock (see TimerFloat).  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/values/DateTime.h"
#include "game/Common.h"
#include "platform/time/ITrustedTime.h"

namespace Quillfen::Liftora {

class IDateTime {
public:
    virtual ~IDateTime() = default;
    virtual DateTime UtcNow() const = 0;
    /*  The same moment on the clocks of the player's place.  */
    DateTime Now() const { return UtcNow().Local(); }
};

class RealDateTime : public Object, public IDateTime {
public:
    DateTime UtcNow() const override { return trustedTime->GetTrustedUtcTime(); }

private:
    Inject<ITrustedTime> trustedTime{this};
};

}
