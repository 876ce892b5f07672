/*  How a movement gets from its beginning to its end. The numbers stand in files.  */
#pragma once

#include "engine/values/Maths.h"

#include <vector>

namespace engine {

enum class Ease {
    None = 0,
    Linear,
    OutQuad,
    InQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InSine,
    OutSine,
    InOutSine,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBounce,
    OutBounce,
    InOutBounce,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    Spring,
    Shake,    /* away and back, weaker and weaker; ends where it began */
    Punch,    /* the same, quicker */
    Once,     /* one run, even when it is asked to repeat */
    Clamp,    /* like Once */
    PingPong, /* there and back */
    Curve,    /* as a curve says */
};

/*  The share of the way at a share of the time.  */
float Eased(Ease ease, float time);

/*  A value that follows another one, through given points in a straight line; beyond the ends it holds.
    Written [[0, 100], [0.3, 62], [1, 13]].  */
class Curve {
public:
    Curve() = default;
    explicit Curve(std::vector<Vector2> points)
        : points_(std::move(points)) {}
    float At(float place) const;
    bool IsEmpty() const { return points_.empty(); }
    const std::vector<Vector2>& Points() const { return points_; }

private:
    std::vector<Vector2> points_;
};

/*  A smooth way through points; the first and the last only steer.  */
class Spline {
public:
    explicit Spline(std::vector<Vector3> points);
    /*  The point at a share of the whole length.  */
    Vector3 At(float share) const;

private:
    Vector3 On(size_t part, float share) const;
    std::vector<Vector3> points_;
    std::vector<float> lengths_; /* up to equal steps, for an even pace */
};

}
