/*  The rings that a tube of the body or a free shape is made of, with a smooth curve from each to the next. Half width
    and half depth run by their squares: over these an end that closes is round. By themselves it would be a cone, and a
    finer mesh would only show its corners better.  */
#pragma once

#include "engine/drawing/people/SmoothCurve.h"
#include "engine/values/Maths.h"

namespace engine {

class RingStack {
public:
    enum class By : uint8_t { Height, Number };
    struct Ring {
        float height = 0;
        Vector2 size{0}; /* half width, half depth */
        float forward = 0, outward = 0;
    };

    RingStack() = default;
    /*  Takes rows of a ring's five numbers; the last two may be left out. Throws JsonError.  */
    RingStack(const Json& rows, By by);

    std::span<const float> Positions() const { return curve_.Positions(); }
    Ring At(float position) const;

private:
    SmoothCurve curve_;
};

}
