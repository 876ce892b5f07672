/*  The velocity that comes nearest to a wished one without running into anybody soon. Everybody and every wall that is near
    forbids a half of all velocities; those who share the way share the effort to get out of it. Where nothing is allowed, it
    is the velocity that breaks the rules least.

        CollisionAvoidance choice(velocity, fastest);
        choice.KeepFrom(way, theirVelocity, bothRadii, 0.5f);
        choice.KeepFromWall(towardsWall, distance);
        velocity = choice.Nearest(wished);  */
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
        , fastest_(fastest) {}

    /*  The way leads from here to there. A share of 1 leaves all of the effort to this one.  */
    void KeepFrom(const Vector2& way, const Vector2& theirVelocity, float distance, float share);
    /*  Before the others.  */
    void KeepFromWall(const Vector2& towards, float distance);
    Vector2 Nearest(const Vector2& wished) const;

private:
    /*  Allowed is what lies to the left of the line.  */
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
    float fastest_;
    Limits limits_;
    size_t count_ = 0, walls_ = 0;
};

}
