/*  The pictures of models and people that the interface has asked for and that are not drawn yet. Whoever opens a window
    holds it back for them, so that no card is empty:

        while (AwaitedPictures::count > 0) co_await NextFrame();

    A list asks for them when it has been laid out, some frames after its window has come.  */
#pragma once

#include <cstddef>
#include <optional>

namespace engine {

struct AwaitedPictures {
    static inline std::optional<size_t> count; /* none while there is no window */
};

}
