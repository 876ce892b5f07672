/*  Keeps the second half of a double tap from what has just changed its meaning by itself, or is no button. A button
    that takes something from the player says "spends" in its template, which does more.

        if (guard_.TryPress()) Claim();
        guard_.ButtonsChanged();                        // whoever presses now has meant the old ones  */
#pragma once

#include "engine/time/Clock.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class DoubleTapGuard {
public:
    void ButtonsChanged() { restsUntil_ = Clock::Current().SeenTime() + seconds; }
    bool IsResting() const { return Clock::Current().SeenTime() < restsUntil_; }
    /*  False if it follows another press, or a change, at once.  */
    [[nodiscard]] bool TryPress() {
        if (IsResting()) return false;
        ButtonsChanged();
        return true;
    }

private:
    static constexpr double seconds = 0.5;

    double restsUntil_ = 0;
};

}
