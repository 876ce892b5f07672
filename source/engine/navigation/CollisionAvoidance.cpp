/*
 * Chooses a velocity within a top speed from half-planes of allowed velocities. KeepFromWall and
 * KeepFrom add one each; Nearest has Keep go through them in order, and where one is breached
 * BestOnLine finds the best velocity on its line. If that fails, MakeEven sets up a second problem
 * that keeps the walls and evens out the breaches of the rest. Walls must come first, as walls_
 * counts them from the front of the list.
 */
#include "engine/navigation/CollisionAvoidance.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr float foresight = 1.5f;     /* seconds */
constexpr float wallForesight = 0.3f; /* one may come close to a wall */
constexpr float urgency = 0.1f;       /* seconds in which an overlap is to end */
constexpr float smallest = 1e-5f;

float Cross(const Vector2& one, const Vector2& other) { return one.x * other.y - one.y * other.x; }
Vector2 Along(const Vector2& way) {
    const float length = glm::length(way);
    return length > smallest ? way / length : Vector2(1, 0);
}
}

// Positive to the right of the line, and then the distance to it, since directions have length 1.
float CollisionAvoidance::Limit::Breach(const Vector2& velocity) const { return Cross(direction, point - velocity); }

void CollisionAvoidance::Add(const Limit& limit) {
    // Once the array is full, further limits are dropped, so the nearest neighbours are best added
    // first.
    if (count_ < limits_.size()) limits_[count_++] = limit;
}

void CollisionAvoidance::KeepFromWall(const Vector2& towards, float distance) {
    // `towards` must have length 1. At distance 0.6 the speed towards the wall is limited to 0.6 /
    // 0.3 = 2; speed along it is free.
    Add({towards * (distance / wallForesight), {-towards.y, towards.x}});
    walls_ = count_;
}

/*  Relative velocities that lead to a collision form a cone with a round tip. What is missing to its nearest edge is
    the effort, and each side makes its share of it.  */
void CollisionAvoidance::KeepFrom(const Vector2& way, const Vector2& theirVelocity, float distance, float share) {
    const Vector2 relative = velocity_ - theirVelocity;
    const float square = glm::dot(way, way), legSquare = square - distance * distance;
    const float seconds = legSquare > 0 ? foresight : urgency;
    const Vector2 fromTip = relative - way / seconds;
    const float ahead = glm::dot(fromTip, way);
    const bool isAtTip =
        legSquare <= 0 || (ahead < 0 && ahead * ahead > distance * distance * glm::dot(fromTip, fromTip));
    if (isAtTip) {
        const Vector2 out = Along(fromTip);
        // For way (3, 0), distance 1, own velocity (1, 0) and a neighbour at rest, the tip allows
        // 2 / 1.5 = 1.33 towards it. The effort is 0.33, and a share of 0.5 sets the limit at
        // 1.17.
        const Vector2 effort = out * (distance / seconds - glm::length(fromTip));
        return Add({velocity_ + effort * share, {out.y, -out.x}});
    }
    const float leg = std::sqrt(legSquare);
    const float side = Cross(way, fromTip) > 0 ? 1.0f : -1.0f;
    // `way` turned onto the tangent and scaled to length 1. The factor `side` at the end reverses
    // the right edge, so that the allowed side is on the left for both.
    const Vector2 edge =
        Vector2(way.x * leg - way.y * distance * side, way.x * distance * side + way.y * leg) * side / square;
    const Vector2 effort = edge * glm::dot(relative, edge) - relative;
    Add({velocity_ + effort * share, edge});
}

std::optional<Vector2> CollisionAvoidance::BestOnLine(std::span<const Limit> limits, size_t at,
                                                      const Wish& wish) const {
    const auto& [point, direction] = limits[at];
    const float along = glm::dot(point, direction);
    const float rest = along * along + topSpeed_ * topSpeed_ - glm::dot(point, point);
    if (rest < 0) return std::nullopt;
    float least = -along - std::sqrt(rest), most = -along + std::sqrt(rest);
    for (const Limit& other : limits.first(at)) {
        const float slope = Cross(direction, other.direction);
        const float start = Cross(other.direction, point - other.point);
        if (std::abs(slope) > smallest) {
            // The sign tells which end of the stretch the other limit cuts off. Near-parallel
            // lines have no usable crossing: they allow the whole stretch or none of it.
            if (slope > 0)
                most = std::min(most, start / slope);
            else
                least = std::max(least, start / slope);
        }
        if (least > most || (std::abs(slope) <= smallest && start < 0)) return std::nullopt;
    }
    if (wish.isDirection) return point + direction * (glm::dot(wish.velocity, direction) > 0 ? most : least);
    return point + direction * std::clamp(glm::dot(direction, wish.velocity - point), least, most);
}

size_t CollisionAvoidance::Keep(std::span<const Limit> limits, const Wish& wish, Vector2& best) const {
    const float speed = glm::length(wish.velocity);
    best = wish.velocity * (wish.isDirection ? topSpeed_ : speed > topSpeed_ ? topSpeed_ / speed : 1);
    for (size_t at = 0; at < limits.size(); ++at) {
        // A limit already met changes nothing; otherwise the new best lies on its line. On failure
        // `best` keeps the result for the limits before it.
        if (limits[at].Breach(best) <= 0) continue;
        const auto found = BestOnLine(limits, at, wish);
        if (!found) return at;
        best = *found;
    }
    return limits.size();
}

Vector2 CollisionAvoidance::Nearest(const Vector2& preferred) const {
    const std::span<const Limit> limits = std::span(limits_).first(count_);
    Vector2 best;
    const size_t kept = Keep(limits, {preferred}, best);

    // Where no velocity suits everybody, walls still hold, and the worst breach becomes as small as it can.
    float breach = 0;
    for (size_t at = kept; at < count_; ++at) {
        if (limits[at].Breach(best) <= breach) continue;
        Limits even;
        const size_t count = MakeEven(limits.first(at + 1), even);
        const Vector2 away(-limits[at].direction.y, limits[at].direction.x);
        Vector2 better;
        // Goes as far as possible towards the allowed side of the breached limit. If rounding
        // leaves no solution, the earlier best stands.
        if (Keep(std::span<const Limit>(even).first(count), {away, true}, better) == count) best = better;
        breach = limits[at].Breach(best);
    }
    return best;
}

/*  Limits whose lines are where the last one and another are breached alike.  */
size_t CollisionAvoidance::MakeEven(std::span<const Limit> limits, Limits& even) const {
    const Limit& last = limits.back();
    size_t count = std::min(walls_, limits.size() - 1);
    const auto others = limits.subspan(count, limits.size() - 1 - count);
    std::copy_n(limits.begin(), count, even.begin());
    for (const Limit& other : others) {
        const float slope = Cross(last.direction, other.direction);
        const bool isParallel = std::abs(slope) <= smallest;
        // Lines with the same direction differ in breach by a fixed amount, so there is no even
        // line between them.
        if (isParallel && glm::dot(last.direction, other.direction) > 0) continue;
        const float place = isParallel ? 0 : Cross(other.direction, last.point - other.point) / slope;
        // Opposite limits meet halfway: x at most 1 against x at least 3 gives x = 2, each
        // breached by 1.
        const Vector2 point = isParallel ? (last.point + other.point) * 0.5f : last.point + last.direction * place;
        even[count++] = {point, Along(other.direction - last.direction)};
    }
    return count;
}

}
