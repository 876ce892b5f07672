/*  Label placement for the bubbles over people and machines: where one would hide another, the head of another's owner
    or something that the player is looking for, it steps aside. It has a few places to choose from, and leaves the one
    that it has only for a clearly better one, so that bubbles do not dither. Lengths are pixels.  */
#pragma once

#include "game/Common.h"

#include <span>

namespace engine {
class Camera;
}

namespace Quillfen::Liftora {

/*  Only the middle of a thing's bounds is sure to be the thing.  */
Area MiddleOnScreen(const Box& bounds, const Camera& camera);
/*  Which share of the smaller one lies under the other.  */
float ShareHidden(const Area& thing, const Area& cover);

struct OverheadBubble {
    Area home;            /* right over its owner */
    float beside = 0;     /* what a button at its right adds, in its own width */
    Vector2 step{0};      /* from `home` to its place, in its own width and height */
    bool isAtRest = true; /* one whose owner walks stays at home, and nobody makes room for it */
    bool pays = false;    /* it makes no room for those that don't */
    float rank = 0;       /* those with a higher one are drawn over it */
    /*  It is not seen, since it could not be read. Others still make room for it: else they would take its place, and
        give it back again and again.  */
    bool isCrowdedOut = false;

    Area Place() const;
    /*  Whether most of it lies under one of these things or off the screen.  */
    bool IsCovered(std::span<const Area> things, const Area& screen) const;
    /*  Whether so much of one of these things is behind it that the player would overlook it.  */
    bool Hides(std::span<const Area> things) const;
    /*  Takes the best place while all others stay where they are. `all` may hold this one too.  */
    void ChooseStep(std::span<OverheadBubble* const> all, std::span<const Area> avoided);
    /*  Finds out whether too much of it lies under others where it is now. Those whose owners walk past don't count.  */
    void LookWhetherCrowdedOut(std::span<OverheadBubble* const> all);
    /*  Goes up until it covers none of these, and stays there.  */
    void ClimbOver(std::span<const OverheadBubble* const> others);
};

}
