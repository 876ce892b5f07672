/*  Keeps the second half of a double tap from a button that has just changed its meaning, as one that pays for the next
    thing where the first has paid for this one:

        if (guard_.TryPress()) skipped(slot);
        guard_.ButtonsChanged();                        // whoever presses now has meant the old ones  */
#pragma once

#include "engine/time/Clock.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class DoubleTapGuard {
public:
    static constexpr double seconds = 0.5;

    void ButtonsChanged() { restsUntil_ = Clock::Current().RealTime() + seconds; }
    bool IsResting() const { return Clock::Current().RealTime() < restsUntil_; }
    /*  False if it follows another press, or a change, at once.  */
    [[nodiscard]] bool TryPress() {
        if (IsResting()) return false;
        ButtonsChanged();
        return true;
    }

private:
    double restsUntil_ = 0;
};

}
