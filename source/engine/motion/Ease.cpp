/*
 * Shapes progress over time, reads values off piecewise linear curves, and moves along splines at
 * even speed. Eased clamps the time and looks up a function by its Ease number; most entries are
 * built from a few accelerating shapes by mirroring. Spline measures its length once, when it is
 * made, and At uses that table to turn a share of the length into a place on the curve.
 */
#include "engine/motion/Ease.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>

namespace engine {

namespace {
constexpr float pi = 3.14159265358979f;
constexpr float overshoot = 1.70158f;
using Way = float (*)(float);

float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
float Quint(float t) { return t * t * t * t * t; }
float Sine(float t) { return 1 - std::cos(t * pi / 2); }
// The power is still about 0.001 at 0, so the start is set to 0 outright.
float Expo(float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }
float Circ(float t) { return 1 - std::sqrt(1 - t * t); }
// Dips below 0 before it rises: about -0.09 at 0.5.
float Back(float t) { return t * t * ((overshoot + 1) * t - overshoot); }
float Elastic(float t) {
    return t <= 0 || t >= 1 ? t : -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f);
}
float BounceOut(float t) {
    // height is step squared, so each arc meets the next at exactly 1; the first gets there at 1 /
    // 2.75, about 0.36.
    constexpr float height = 7.5625f, step = 2.75f;
    if (t < 1 / step) return height * t * t;
    if (t < 2 / step) return height * Quad(t - 1.5f / step) + 0.75f;
    if (t < 2.5f / step) return height * Quad(t - 2.25f / step) + 0.9375f;
    return height * Quad(t - 2.625f / step) + 0.984375f;
}
float Bounce(float t) { return 1 - BounceOut(1 - t); }

template <Way way> float Out(float t) { return 1 - way(1 - t); }
// Both halves meet at 0.5. With Quad, 0.25 gives 0.125 and 0.75 gives 0.875.
template <Way way> float InOut(float t) { return t < 0.5f ? way(2 * t) / 2 : 1 - way(2 - 2 * t) / 2; }

float Linear(float t) { return t; }
// Runs past the goal and settles on 1: at 0.5 it is already about 1.05.
float SpringWay(float t) {
    const float swing = std::sin(t * pi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f) + t;
    return swing * (1 + 1.2f * (1 - t));
}
template <int swings> float Away(float t) { return std::sin(t * pi * 2 * swings) * (1 - t); }
float ThereAndBack(float t) { return 1 - std::abs(2 * t - 1); }

// The place in this table is the number of the Ease, so the order must match the enum; 14, InSine,
// finds Sine.
constexpr std::array<Way, 39> ways{
    Out<Quad>,   Linear,        Out<Quad>,    Quad,        InOut<Quad>, Cubic,        Out<Cubic>,   InOut<Cubic>,
    Quart,       Out<Quart>,    InOut<Quart>, Quint,       Out<Quint>,  InOut<Quint>, Sine,         Out<Sine>,
    InOut<Sine>, Expo,          Out<Expo>,    InOut<Expo>, Circ,        Out<Circ>,    InOut<Circ>,  Bounce,
    Out<Bounce>, InOut<Bounce>, Back,         Out<Back>,   InOut<Back>, Elastic,      Out<Elastic>, InOut<Elastic>,
    SpringWay,   Away<4>,       Away<2>,      Linear,      Linear,      ThereAndBack, Linear,
};
}

float Eased(Ease ease, float time) {
    // The remainder keeps unknown numbers inside the table: 40 becomes 1, Linear. The clamp also
    // protects Circ and SpringWay, whose root and power have no real result beyond 1.
    return ways[static_cast<size_t>(ease) % ways.size()](std::clamp(time, 0.0f, 1.0f));
}

float Curve::At(float place) const {
    if (points_.empty()) return 0;
    // Needs points in ascending x. The strict comparison keeps the divisor below above zero. With
    // (0, 100) and (0.3, 62), a place of 0.15 gives 81.
    const auto next =
        std::find_if(points_.begin(), points_.end(), [place](const Vector2& point) { return point.x > place; });
    if (next == points_.begin()) return next->y;
    const Vector2 before = *(next - 1);
    return next == points_.end() ? before.y
                                 : before.y + (next->y - before.y) * (place - before.x) / (next->x - before.x);
}

Spline::Spline(std::vector<Vector3> points)
    : points_(std::move(points)) {
    if (points_.size() < 4) throw std::invalid_argument("a spline needs four points at least");
    // At divides by the same 16, so both must change together. Five points make two parts and 33
    // lengths.
    constexpr size_t steps = 16;
    lengths_.push_back(0);
    for (size_t part = 0; part + 3 < points_.size(); ++part)
        for (size_t step = 1; step <= steps; ++step) {
            const float to = static_cast<float>(step) / steps, from = static_cast<float>(step - 1) / steps;
            lengths_.push_back(lengths_.back() + glm::distance(On(part, from), On(part, to)));
        }
}

Vector3 Spline::At(float share) const {
    const float wanted = std::clamp(share, 0.0f, 1.0f) * lengths_.back();
    // Starts at 1 so that there is always an entry before it, even for a share of 0.
    const size_t after = std::clamp<size_t>(
        static_cast<size_t>(std::lower_bound(lengths_.begin(), lengths_.end(), wanted) - lengths_.begin()), 1,
        lengths_.size() - 1);
    const float length = lengths_[after] - lengths_[after - 1];
    const float place =
        (static_cast<float>(after - 1) + (length > 0 ? (wanted - lengths_[after - 1]) / length : 0)) / 16;
    // At the very end, place equals the number of parts; the last part is then used with t = 1.
    const size_t part = std::min(static_cast<size_t>(place), points_.size() - 4);
    return On(part, place - static_cast<float>(part));
}

Vector3 Spline::On(size_t part, float t) const {
    const Vector3 &a = points_[part], &b = points_[part + 1], &c = points_[part + 2], &d = points_[part + 3];
    // Gives b at t = 0 and c at t = 1; a and d only bend the path. The slope at b is (c - a) / 2,
    // which neighbouring parts share, so the joints are smooth.
    return 0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                   (3.0f * b - a - 3.0f * c + d) * t * t * t);
}

}
