/*
 * Draws numbers from a 64-bit state that Next moves on by one step for each draw. The same seed
 * and the same order of calls therefore give the same numbers. Shared hands out one lasting
 * generator unless a UseRandom has put another in its place.
 */
#include "engine/values/Random.h"

#include <cmath>
#include <cstdlib>
#include <random>
#include <utility>

namespace engine {

namespace {
Random* replacedShared = nullptr;

uint64_t Entropy() {
    std::random_device device;
    return uint64_t{device()} << 32 | device();
}
}

Random::Random()
    : state_(Entropy()) {}

Random& Random::Shared() {
    static Random shared;
    return replacedShared ? *replacedShared : shared;
}

int Random::Whole(int from, int before) {
    const int64_t count = int64_t{before} - from;
    // Scales the draw to the count and keeps the whole part: a draw of 0x80000000 with a count of
    // 3 gives 1. 64 bits hold the product even for the widest range. With `before` below `from` it
    // counts down: Whole(3, 0) gives 3, 2 or 1.
    const auto steps = static_cast<int64_t>(uint64_t{Next()} * static_cast<uint64_t>(std::abs(count)) >> 32);
    return static_cast<int>(count < 0 ? from - steps : from + steps);
}

Vector2 Random::InDisc() {
    // Without the root the points would crowd in the middle. A share of 0.25 gives 0.5, and a
    // quarter of the disc's area lies within that distance.
    const float distance = std::sqrt(Share());
    const float angle = Between(0, 360) * degree;
    return {distance * std::cos(angle), distance * std::sin(angle)};
}

/*  The steps of "splitmix": a counter, well stirred.  */
uint32_t Random::Next() {
    uint64_t bits = state_ += 0x9E3779B97F4A7C15;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    return static_cast<uint32_t>((bits ^ bits >> 31) >> 32);
}

// Keeps the one before, so uses can be nested, provided they end in reverse order. The source must
// outlive its use.
UseRandom::UseRandom(Random& source)
    : before_(std::exchange(replacedShared, &source)) {}
UseRandom::~UseRandom() { replacedShared = before_; }

}
