/*  The pictures of models and people that the interface has asked for and that are not drawn yet. Whoever opens a window
    holds it back for them, so that no card is empty:

        while (AwaitedPictures::count > 0) co_await NextFrame();

    Without a renderer there are none.  */
#pragma once

#include <cstddef>

namespace engine {

struct AwaitedPictures {
    static inline size_t count = 0;
    /*  Something is held back for them: they get more time in each frame, since nothing moves that could stumble.  */
    static inline bool areUrgent = false;
};

}
