/*  Local collision avoidance (ORCA): each neighbour and wall rules out a half-plane of velocities, and this picks
    the allowed velocity nearest to the preferred one. Where none is allowed, it picks the one that breaks the
    limits least.

        CollisionAvoidance choice(velocity, fastest);
        choice.KeepFrom(way, theirVelocity, bothRadii, 0.5f);
        choice.KeepFromWall(towardsWall, distance);
        velocity = choice.Nearest(preferred);  */
#pragma once

#include "engine/values/Maths.h"

#include <array>
#include <optional>
#include <span>

namespace engine {

class CollisionAvoidance {
public:
    static constexpr size_t mostWalls = 8, mostOthers = 8;

    CollisionAvoidance(const Vector2& velocity, float fastest)
        : velocity_(velocity)
        , topSpeed_(fastest) {}

    /*  Adds a neighbour at the offset `way`. The share is how much of the avoiding this agent does, up to 1.  */
    void KeepFrom(const Vector2& way, const Vector2& theirVelocity, float distance, float share);
    /*  Adds a wall. All walls must be added before the first neighbour.  */
    void KeepFromWall(const Vector2& towards, float distance);
    Vector2 Nearest(const Vector2& preferred) const;

private:
    /*  A half-plane: velocities to the left of the line are allowed.  */
    struct Limit {
        Vector2 point{0}, direction{0};
        float Breach(const Vector2& velocity) const;
    };
    using Limits = std::array<Limit, mostWalls + mostOthers>;

    /*  What is best: to be near a velocity, or to go as far as possible in a direction.  */
    struct Wish {
        Vector2 velocity{0};
        bool isDirection = false;
    };

    void Add(const Limit& limit);
    /*  The best on the line of a limit that those before it allow.  */
    std::optional<Vector2> BestOnLine(std::span<const Limit> limits, size_t at, const Wish& wish) const;
    /*  How many limits can be kept, one after the other, and the best velocity then.  */
    size_t Keep(std::span<const Limit> limits, const Wish& wish, Vector2& best) const;
    size_t MakeEven(std::span<const Limit> limits, Limits& even) const;

    Vector2 velocity_;
    float topSpeed_;
    Limits limits_;
    size_t count_ = 0, walls_ = 0;
};

}
