/*  Neighbour search for the crowd: the ground is cut into strips along x, and in each of them people are kept in their
    order. So a search looks only at the strips within its reach, and only at a part of each. All that it asks of a
    neighbour lies side by side in memory.  */
#pragma once

#include "engine/values/Maths.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <span>
#include <vector>

namespace engine {

class NavMover;

class NavNeighbours {
public:
    static constexpr float patience = 0.5f;    /* seconds that one lets oneself be held up */
    static constexpr int unyielding = INT_MIN; /* priority of whoever has no room to make way, or glides to his place */

    struct Neighbour {
        Vector2 at, velocity;
        float radius;
        int priority;
        float blockedSeconds;
        bool isWalking;
        int strip;
        unsigned number; /* among the movers: it orders those with the same x */
        NavMover* mover;

        /*  Whether the other gives way to this one.  */
        bool GoesBefore(const Neighbour& other) const;
    };

    /*  Notes where those stand who are on the ground. Call it again when they have moved.  */
    void Sort(std::span<NavMover* const> movers);
    /*  Takes from all others only those walkers to whom somebody who stands makes way.  */
    void TakeUrgentOf(const NavNeighbours& all);

    /*  Calls visit(neighbour, squared distance) for all within reach of the place, roughly the nearest first. The
        visitor may shorten the reach as it goes.  */
    template <class Visit> void Around(const Vector2& place, const float& reach, Visit&& visit) const {
        const auto isNear = [&](const Neighbour& neighbour) {
            const Vector2 way = neighbour.at - place;
            if (const float squared = glm::dot(way, way); squared <= reach * reach) visit(neighbour, squared);
            return std::abs(way.x) <= reach;
        };
        const auto lookAlong = [&](int strip) {
            const std::span<const Neighbour> neighbours = Strip(strip);
            const auto middle = FirstFrom(neighbours, place.x);
            for (auto each = middle; each != neighbours.end() && isNear(*each);) ++each;
            for (auto each = middle; each != neighbours.begin() && isNear(*(each - 1));) --each;
        };
        if (neighbours_.empty()) return;
        const int own = StripAt(place.y);
        lookAlong(own);
        for (int away = 1; static_cast<float>(away - 1) * stripWidth <= reach; ++away) {
            lookAlong(own - away);
            lookAlong(own + away);
        }
    }

    /*  Calls visit(one, other) once for each two whose circles are nearer to each other than that.  */
    template <class Visit> void Close(float gap, Visit&& visit) const {
        for (const Neighbour& one : neighbours_) {
            const float farthest = one.radius + largestRadius_ + gap;
            for (int strip = one.strip; strip <= StripAt(one.at.y + farthest); ++strip) {
                const std::span<const Neighbour> neighbours = Strip(strip);
                auto other = strip == one.strip ? neighbours.begin() + (&one - neighbours.data()) + 1
                                                : FirstFrom(neighbours, one.at.x - farthest);
                for (; other != neighbours.end() && other->at.x < one.at.x + farthest; ++other) {
                    const Vector2 way = other->at - one.at;
                    const float reach = one.radius + other->radius + gap;
                    if (glm::dot(way, way) < reach * reach) visit(one, *other);
                }
            }
        }
    }

private:
    static constexpr float stripWidth = 1; /* metres */

    static int StripAt(float y) { return static_cast<int>(std::floor(y / stripWidth)); }
    /*  The neighbours in a strip, which is empty where nobody is.  */
    std::span<const Neighbour> Strip(int strip) const {
        const int number = strip - firstStrip_;
        if (number < 0 || number + 1 >= std::ssize(begins_)) return {};
        const size_t place = static_cast<size_t>(number);
        return std::span(neighbours_).subspan(begins_[place], begins_[place + 1] - begins_[place]);
    }
    static std::span<const Neighbour>::iterator FirstFrom(std::span<const Neighbour> neighbours, float x) {
        return std::ranges::lower_bound(neighbours, x, {}, [](const Neighbour& each) { return each.at.x; });
    }
    void FindStrips();

    std::vector<Neighbour> neighbours_;
    std::vector<size_t> begins_;  /* of each strip, and the end of the last */
    std::vector<unsigned> order_; /* the numbers of all movers, as they were sorted the last time */
    int firstStrip_ = 0;
    float largestRadius_ = 0;
};

}
