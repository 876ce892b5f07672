/*
 * Walks along the running total until it passes the drawn number: 0.2 and 0.3 give 0 below 0.2, 1
 * below 0.5, and otherwise -1.
 */
#include "game/core/util/RandomChoice.h"

namespace Quillfen::Liftora {

int SelectFromArray(std::span<const float> probabilities, float multiplier) {
    float total = 0;
    for (const float probability : probabilities) total += probability * multiplier;
    const float drawn = total <= 1 ? Random::Shared().Share() : Random::Shared().Between(0, total);
    float end = 0;
    for (size_t at = 0; at < probabilities.size(); ++at) {
        end += probabilities[at] * multiplier;
        if (drawn < end) return static_cast<int>(at);
    }
    return -1;
}

}
