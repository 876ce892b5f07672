/*  Neighbour search for the crowd (sweep and prune): the movers are kept in their order along x, so that a search
    walks outwards from its own place and ends where x alone is too far.  */
#pragma once

#include "engine/values/Maths.h"

#include <algorithm>
#include <span>
#include <vector>

namespace engine {

class NavMover;

class NavNeighbours {
public:
    enum class Who { All, Walkers };
    /*  Notes where those stand who are on the ground. Call it again when they have moved.  */
    void Sort(std::span<NavMover* const> movers, Who who = Who::All);

    /*  Calls visit(mover, squared distance) for all within reach of the place, roughly the nearest first. The visitor
        may shorten the reach as it goes.  */
    template <class Visit> void Around(const Vector2& place, const float& reach, Visit&& visit) const {
        const auto isInStrip = [&](const Entry& entry) {
            const Vector2 way = entry.at - place;
            if (const float squared = glm::dot(way, way); squared <= reach * reach) visit(*entry.mover, squared);
            return std::abs(way.x) <= reach;
        };
        auto right = std::ranges::lower_bound(entries_, place.x, {}, [](const Entry& entry) { return entry.at.x; });
        auto left = std::make_reverse_iterator(right);
        while (right != entries_.end() || left != entries_.rend()) {
            if (right != entries_.end()) right = isInStrip(*right) ? right + 1 : entries_.end();
            if (left != entries_.rend()) left = isInStrip(*left) ? left + 1 : entries_.rend();
        }
    }

    /*  Calls visit(one, other) once for each two whose circles overlap.  */
    template <class Visit> void Overlapping(Visit&& visit) const {
        for (auto one = entries_.begin(); one != entries_.end(); ++one)
            for (auto other = one + 1; other != entries_.end(); ++other) {
                const Vector2 way = other->at - one->at;
                if (way.x >= one->radius + largestRadius_) break;
                const float touching = one->radius + other->radius;
                if (glm::dot(way, way) < touching * touching) visit(*one->mover, *other->mover);
            }
    }

private:
    struct Entry {
        Vector2 at;
        float radius;
        unsigned number; /* among the movers: it orders those with the same x */
        NavMover* mover;
    };

    std::vector<Entry> entries_;
    float largestRadius_ = 0;
};

}
