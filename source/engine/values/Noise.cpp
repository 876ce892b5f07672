/*
 * Gives smooth noise over a plane, the same for the same point on each call, as nothing is stored.
 * Noise finds the grid cell around the point, gets a lift from each of its four corners through
 * NoiseLift and blends them, first across, then down.
 */
#include "engine/values/Noise.h"

#include "engine/values/Maths.h"

#include <cmath>
#include <cstdint>

namespace engine {

namespace {
/*  How much a corner of the grid lifts a point beside it: the slope of the corner's own direction.  */
float NoiseLift(int32_t column, int32_t row, float x, float y) {
    // Unsigned, so that the products wrap; signed overflow would be undefined.
    uint32_t bits = static_cast<uint32_t>(column) * 0x8DA6B343u ^ static_cast<uint32_t>(row) * 0xD8163841u;
    bits = (bits ^ bits >> 15) * 0x2C1B3C6Du;
    bits ^= bits >> 13;
    constexpr float slopes[8][2] = {{1, 1},          {-1, 1},          {1, -1},         {-1, -1},
                                    {1.4142135f, 0}, {-1.4142135f, 0}, {0, 1.4142135f}, {0, -1.4142135f}};
    const float* const slope = slopes[bits & 7];
    return slope[0] * x + slope[1] * y;
}
// Flat at 0 and 1, so neighbouring cells meet without a crease.
float NoiseEased(float share) { return share * share * share * (share * (share * 6 - 15) + 10); }
}

float Noise(double x, double y) {
    const double left = std::floor(x), top = std::floor(y);
    // The remainder keeps far coordinates, and the + 1 below, within int32_t.
    const auto column = static_cast<int32_t>(std::fmod(left, 1e9)), row = static_cast<int32_t>(std::fmod(top, 1e9));
    const auto across = static_cast<float>(x - left), down = static_cast<float>(y - top);
    const float above =
        Mix(NoiseLift(column, row, across, down), NoiseLift(column + 1, row, across - 1, down), NoiseEased(across));
    const float below = Mix(NoiseLift(column, row + 1, across, down - 1),
                            NoiseLift(column + 1, row + 1, across - 1, down - 1), NoiseEased(across));
    return 0.5f + 0.5f * Mix(above, below, NoiseEased(down));
}

}
