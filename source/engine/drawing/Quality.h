/*  How finely the screen's world is drawn. A device that is too slow for one step gets a plainer one, see
    AdaptiveQuality; saved pictures, icons and portraits are always drawn well.  */
#pragma once

#include <array>
#include <cstddef>

namespace engine {

struct Quality {
    int samples;      /* of each pixel, for smooth edges */
    int shadowPixels; /* along a side of the shadow map */
    float share;      /* of the screen's pixels, along each side */
    bool isSimple;    /* drawn as cheaply as still looks right, see DrawTarget */
    float work;       /* how long it takes, as a share of the best one's time */

    static const std::array<Quality, 6> steps; /* the best one first */
    static std::size_t FirstStep(bool isSimple);

    /*  The level that was chosen at the start: below the best one, a device that draws in software draws simply.  */
    static constexpr int everyday = 1, best = 2;
    static inline int level = best;
};

}
