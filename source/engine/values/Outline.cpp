/*
 * Builds the convex hull of some points, clips it to a box and measures it. The corners run round
 * in one direction without repeating the first, with a positive Cross at each turn of the hull;
 * Cut keeps that order and Size relies on it for its sign.
 */
#include "engine/values/Outline.h"

#include <algorithm>
#include <tuple>

namespace engine {

namespace {
float Cross(const Vector2& a, const Vector2& b) { return a.x * b.y - a.y * b.x; }
}

/*  Andrew's monotone chain.  */
Outline::Outline(std::span<const Vector2> points) {
    std::array<Vector2, mostPoints> sorted;
    const size_t count = std::min(points.size(), mostPoints);
    std::ranges::copy(points.first(count), sorted.begin());
    std::sort(sorted.begin(), sorted.begin() + count,
              [](const Vector2& a, const Vector2& b) { return std::tie(a.x, a.y) < std::tie(b.x, b.y); });
    const auto add = [this](const Vector2& point, size_t fixed) {
        // Drops the last corner while the way over it to the new point does not turn left, so
        // points on a straight edge and duplicates go too. The first `fixed` + 1 corners are never
        // dropped.
        while (count_ >= fixed + 2 &&
               Cross(corners_[count_ - 1] - corners_[count_ - 2], point - corners_[count_ - 1]) <= 0)
            --count_;
        Add(point);
    };
    for (size_t at = 0; at < count; ++at) add(sorted[at], 0);
    // The place of the rightmost point, where the lower chain ends. The way back starts from it,
    // so it must survive the second pass.
    const size_t lower = count_ - std::min<size_t>(count_, 1);
    for (size_t at = count; at-- > 1;) add(sorted[at - 1], lower);
    if (count_ > 1) --count_; // the first one again
}

Outline Outline::Within(const Area& box) const {
    return Cut(0, box.most.x, true).Cut(0, box.least.x, false).Cut(1, box.most.y, true).Cut(1, box.least.y, false);
}

Outline Outline::Cut(int axis, float at, bool keepsLess) const {
    Outline left;
    for (size_t next = 0; next < count_; ++next) {
        // For the first corner, the one before it is the last, which closes the polygon.
        const Vector2 &from = corners_[(next + count_ - 1) % count_], &to = corners_[next];
        const bool wasKept = from[axis] <= at == keepsLess, isKept = to[axis] <= at == keepsLess;
        // Here the two ends lie on different sides, so the divisor is not zero. An edge from 2 to
        // 6 cut at 4 is crossed at a share of 0.5.
        if (wasKept != isKept) left.Add(glm::mix(from, to, (at - from[axis]) / (to[axis] - from[axis])));
        if (isKept) left.Add(to);
    }
    return left;
}

float Outline::Size() const {
    float twice = 0;
    // Adds up a fan of triangles from the first corner; fewer than three corners give 0.
    for (size_t at = 1; at + 1 < count_; ++at)
        twice += Cross(corners_[at] - corners_[0], corners_[at + 1] - corners_[0]);
    return twice / 2;
}

Area Outline::Bounds() const {
    if (IsEmpty()) return {};
    Area bounds{corners_[0], corners_[0]};
    for (const Vector2& corner : Corners()) {
        bounds.least = glm::min(bounds.least, corner);
        bounds.most = glm::max(bounds.most, corner);
    }
    return bounds;
}

}
