/*  The quality level of the screen's picture. Below the best one, a device that draws in software draws simply; saved
    pictures, icons and portraits never are.  */
#pragma once

namespace engine {

struct Quality {
    static constexpr int everyday = 1, best = 2;
    static inline int level = best;
};

}
