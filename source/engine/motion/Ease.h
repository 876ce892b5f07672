/*  Easing functions, curves and splines. Data files use the numbers of Ease, so they must not change.  */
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
    Curve,    /* follows the tween's Curve */
};

/*  Maps linear time from 0 to 1 to the eased progress.  */
float Eased(Ease ease, float time);

/*  A piecewise linear curve through given points, constant beyond its ends.
    In files: [[0, 100], [0.3, 62], [1, 13]].  */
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

/*  A smooth spline through points. The first and the last are control points that it does not reach.  */
class Spline {
public:
    explicit Spline(std::vector<Vector3> points);
    /*  The point at a share of the whole length.  */
    Vector3 At(float share) const;

private:
    Vector3 On(size_t part, float share) const;
    std::vector<Vector3> points_;
    std::vector<float> lengths_; /* cumulative arc lengths, for moving at constant speed */
};

}
