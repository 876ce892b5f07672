/*
 * Lays a grid of costs over the shapes, seen from above, and looks for the cheapest way across it.
 * The constructor fills the grid once: first all open ground, then its closed edge, then the
 * obstacles. Find only reads it, so one grid serves many searches. It runs A* from the open point
 * near the start to the one near the goal, and gives the grid points between them.
 */
#include "engine/navigation/TightWay.h"

#include "engine/navigation/NavTile.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <queue>

namespace engine {

namespace {
using Kind = NavShape::Kind;
// Ground is marked a little larger, so that points on a seam between two shapes count. Obstacles
// get a little less than the agent's radius, so that a point exactly 0.2 m away stays free.
constexpr float roundingMargin = 0.01f;
}

TightWay::TightWay(std::span<const NavShape> shapes, uint32_t areas) {
    // One bit for each area: ground of area 3 is open if 8 is set in the mask.
    const auto isOpen = [areas](const NavShape& shape) {
        return shape.kind == Kind::Ground && (areas >> shape.area & 1);
    };
    std::optional<Box> bounds;
    for (const NavShape& shape : shapes) {
        if (!isOpen(shape)) continue;
        if (!bounds) bounds = shape.Bounds();
        for (const Vector3& corner : shape.corners) bounds->Add(corner);
    }
    // The grid stays empty then, PointNear finds nothing and Find returns no way.
    if (!bounds) return;
    // A multiple of the step, at least one step outside the ground: from 1.1 it goes to 0.75. With
    // the three points added below, a closed ring surrounds everything, and Find can look at all
    // neighbours of an open point without checking the range.
    corner_ = glm::floor(Vector2(bounds->least.x, bounds->least.z) / step - 1.0f) * step; // the edge is closed
    const Vector2 size = Vector2(bounds->most.x, bounds->most.z) - corner_;
    width_ = static_cast<int>(size.x / step) + 3;
    depth_ = static_cast<int>(size.y / step) + 3;
    costs_.assign(static_cast<size_t>(width_) * static_cast<size_t>(depth_), closed);

    for (const NavShape& shape : shapes)
        if (isOpen(shape)) Mark(shape, roundingMargin, free);
    // After all ground, or seams between shapes would close; before the obstacles, or the points
    // round them would count as edges too.
    CloseEdges();
    for (const NavShape& shape : shapes) {
        if (shape.kind != Kind::Obstacle) continue;
        Mark(shape, NavTile::agentRadius - roundingMargin, shape.isPassable ? gap : closed);
        if (shape.isPassable) Mark(shape, 0, through);
    }
}

// A point is inside if it lies beyond none of the four sides, each moved outwards by the margin.
// This needs a convex shape with the middle of its bounds inside it. Heights play no part.
void TightWay::Mark(const NavShape& shape, float margin, uint8_t cost) {
    const Box bounds = shape.Bounds();
    const Vector2 least(bounds.least.x, bounds.least.z), most(bounds.most.x, bounds.most.z);
    const Vector2 middle = (least + most) * 0.5f;
    std::array<std::pair<Vector2, float>, 4> sides; // outwards, and how far they lie from the middle
    for (size_t at = 0; at < sides.size(); ++at) {
        const Vector3 &from = shape.corners[at], &to = shape.corners[(at + 1) % sides.size()];
        const Vector2 along(to.x - from.x, to.z - from.z);
        const float length = glm::length(along);
        // A side without length has no direction; such a shape marks nothing.
        if (length == 0) return;
        const Vector2 across = Vector2(along.y, -along.x) / length;
        const float distance = glm::dot(Vector2(from.x, from.z) - middle, across);
        // Turned to point away from the middle, so the corners may go round either way.
        sides[at] = {distance < 0 ? -across : across, std::abs(distance)};
    }

    // Only grid points within the bounds are tried. The loops clamp the range because an obstacle
    // may reach beyond the ground.
    const auto first = glm::ivec2(glm::ceil((least - margin - corner_) / step));
    const auto last = glm::ivec2(glm::floor((most + margin - corner_) / step));
    for (int row = std::max(first.y, 0); row <= std::min(last.y, depth_ - 1); ++row)
        for (int column = std::max(first.x, 0); column <= std::min(last.x, width_ - 1); ++column) {
            const int point = row * width_ + column;
            const Vector2 way = PlaceOf(point) - middle;
            if (std::ranges::any_of(sides,
                                    [&](const auto& side) { return glm::dot(way, side.first) > side.second + margin; }))
                continue;
            uint8_t& known = costs_[static_cast<size_t>(point)];
            const bool isGround = cost == free;
            // Closed wins over what is passable, and of two passable costs the higher stays, so
            // the order of the obstacles does not matter. Ground overwrites, and therefore has to
            // come first.
            known = isGround || cost == closed ? cost : known == closed ? closed : std::max(known, cost);
        }
}

/*  Nobody walks along the very edge of the ground, and so nobody gets through the thinnest wall.  */
void TightWay::CloseEdges() {
    // Reads from a copy, or each closed point would close the next one and the whole ground would
    // go. The tests below rely on closed being 0.
    const std::vector<uint8_t> ground = costs_;
    const auto width = static_cast<size_t>(width_);
    for (size_t point = width; point + width < ground.size(); ++point)
        if (!ground[point - 1] || !ground[point + 1] || !ground[point - width] || !ground[point + width])
            costs_[point] = closed;
}

/*  The open point that is nearest; -1 when there is none close by.  */
int TightWay::PointNear(const Vector2& place) const {
    constexpr int reach = 2; /* steps */
    const auto middle = glm::ivec2(glm::round((place - corner_) / step));
    int nearest = -1;
    float least = std::numeric_limits<float>::max();
    for (int row = std::max(middle.y - reach, 0); row <= std::min(middle.y + reach, depth_ - 1); ++row)
        for (int column = std::max(middle.x - reach, 0); column <= std::min(middle.x + reach, width_ - 1); ++column) {
            // Points inside passable obstacles count as open, so somebody who is closed in still
            // has a start.
            const int point = row * width_ + column;
            const float distance = glm::distance(PlaceOf(point), place);
            if (costs_[static_cast<size_t>(point)] == closed || distance >= least) continue;
            least = distance;
            nearest = point;
        }
    return nearest;
}

std::vector<Vector2> TightWay::Find(const Vector2& from, const Vector2& to) const {
    const int start = PointNear(from), goal = PointNear(to);
    if (start < 0 || goal < 0) return {};

    struct Reached {
        float cost = std::numeric_limits<float>::max();
        int from = -1;
    };
    std::vector<Reached> reached(costs_.size());
    using Next = std::pair<float, int>; // what the way over this point costs at least
    std::priority_queue<Next, std::vector<Next>, std::greater<>> open;
    const auto costOf = [this](int point) { return static_cast<float>(costs_[static_cast<size_t>(point)]); };
    const auto at = [&reached](int point) -> Reached& { return reached[static_cast<size_t>(point)]; };
    // The straight line at the price of free ground, 1 a metre, never exceeds the true cost. So
    // the goal's cost is final once it is on top of the queue.
    const auto atLeast = [&](int point) { return at(point).cost + glm::distance(PlaceOf(point), PlaceOf(goal)); };

    at(start).cost = 0;
    open.push({atLeast(start), start});
    while (!open.empty() && open.top().second != goal) {
        const auto [known, point] = open.top();
        open.pop();
        // Entries are not changed in the queue; a cheaper way adds another, and the old one is
        // skipped here.
        if (known > atLeast(point)) continue; // a cheaper way has been found since
        for (int down = -1; down <= 1; ++down)
            for (int right = -1; right <= 1; ++right) {
                const int next = point + down * width_ + right;
                // A diagonal step also needs both points beside it open, so that no way cuts the
                // corner of a wall.
                if (costOf(next) == closed || costOf(point + right) == closed ||
                    costOf(point + down * width_) == closed)
                    continue;
                const float length = step * std::sqrt(static_cast<float>(right * right + down * down));
                // Half of the step at each point's price: from free ground into a gap, 0.25 m cost
                // 0.25 * (1 + 6) / 2 = 0.875.
                const float cost = at(point).cost + length * (costOf(point) + costOf(next)) / 2;
                if (cost >= at(next).cost) continue;
                at(next) = {cost, point};
                open.push({atLeast(next), next});
            }
    }
    if (open.empty()) return {};
    std::vector<Vector2> way;
    // The start has -1 as its origin, which ends the walk back. If start and goal are the same
    // point, the way is that point.
    for (int point = goal; point >= 0; point = at(point).from) way.push_back(PlaceOf(point));
    std::ranges::reverse(way);
    return way;
}

}
