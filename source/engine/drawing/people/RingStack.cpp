/*
 * Keeps the rings of a tube as one curve of five values and reads them back at any position
 * between.
 */
#include "engine/drawing/people/RingStack.h"

#include "engine/records/Json.h"

#include <algorithm>
#include <cmath>

namespace engine {

// By height, rows must ascend or SmoothCurve throws; by number, positions are 0, 1, 2 and heights
// may go up and down.
RingStack::RingStack(const Json& rows, By by) {
    std::vector<float> keys;
    float number = 0;
    for (const Json& ring : rows.Elements()) {
        const float height = ring[0].Float(), width = ring[1].Float(), depth = ring[2].Float();
        keys.insert(keys.end(), {by == By::Height ? height : number, height, width * width, depth * depth,
                                 ring[3].Float(), ring[4].Float()});
        ++number;
    }
    curve_ = SmoothCurve(keys, 5);
}

RingStack::Ring RingStack::At(float position) const {
    float values[5];
    curve_.At(position, values);
    // Undoes the squaring: a half width of 0.3 is kept as 0.09. Rounding just below zero must not
    // reach the root.
    const auto root = [](float square) { return std::sqrt(std::max(square, 0.0f)); };
    return {values[0], {root(values[1]), root(values[2])}, values[3], values[4]};
}

}
