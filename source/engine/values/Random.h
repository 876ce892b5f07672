/*  Random numbers. Most of the game draws from the one shared source. What must come out the same each time (the
    clutter of a room) has a generator of its own with a seed. A test replaces the shared one:

        Random known(7);
        const UseRandom use(known);  */
#pragma once

#include "engine/values/Maths.h"

#include <cmath>
#include <cstdint>

namespace engine {

class Random {
public:
    /*  Takes a new seed each time, also when two are made at once.  */
    Random();
    explicit Random(uint64_t seed)
        : state_(seed) {}
    virtual ~Random() = default;

    static Random& Shared();

    /*  A number from 0 to 1, both ends possible.  */
    float Share() { return static_cast<float>(Next() / 4294967295.0); }
    /*  A number between the two ends, both possible.  */
    float Between(float from, float to) { return std::lerp(from, to, Share()); }
    /*  A whole number from `from` up to, not including, `before`: Whole(0, 3) gives 0, 1 or 2. The first when both are
        equal.  */
    int Whole(int from, int before);
    /*  Evenly spread over the disc of radius 1.  */
    Vector2 InDisc();

protected:
    /*  Evenly spread over all 32 bits. A test may say what comes: 0 gives the lower end of everything.  */
    virtual uint32_t Next();

private:
    friend class UseRandom;
    uint64_t state_;
};

/*  Makes another source the shared one while it lives.  */
class UseRandom {
public:
    explicit UseRandom(Random& source);
    UseRandom(const UseRandom&) = delete;
    ~UseRandom();

private:
    Random* before_;
};

}
