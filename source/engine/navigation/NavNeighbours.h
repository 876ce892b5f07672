/*  Neighbour search for the crowd: the ground is cut into strips along x, and in each of them the movers are kept in their
    order. So a search looks only at the strips within its reach, and only at a part of each.  */
#pragma once

#include "engine/values/Maths.h"

#include <algorithm>
#include <cmath>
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
        const auto isNear = [&](const Entry& entry) {
            const Vector2 way = entry.at - place;
            if (const float squared = glm::dot(way, way); squared <= reach * reach) visit(*entry.mover, squared);
            return std::abs(way.x) <= reach;
        };
        const auto lookAlong = [&](int strip) {
            const std::span<const Entry> entries = Strip(strip);
            const auto middle = FirstFrom(entries, place.x);
            for (auto entry = middle; entry != entries.end() && isNear(*entry);) ++entry;
            for (auto entry = middle; entry != entries.begin() && isNear(*(entry - 1));) --entry;
        };
        const int own = StripAt(place.y);
        lookAlong(own);
        for (int away = 1; static_cast<float>(away - 1) * stripWidth <= reach; ++away) {
            lookAlong(own - away);
            lookAlong(own + away);
        }
    }

    /*  Calls visit(one, other) once for each two whose circles overlap.  */
    template <class Visit> void Overlapping(Visit&& visit) const {
        for (const Entry& one : entries_) {
            const float farthest = one.radius + largestRadius_;
            for (int strip = one.strip; strip <= StripAt(one.at.y + farthest); ++strip) {
                const std::span<const Entry> entries = Strip(strip);
                auto other = strip == one.strip ? entries.begin() + (&one - entries.data()) + 1
                                                : FirstFrom(entries, one.at.x - farthest);
                for (; other != entries.end() && other->at.x < one.at.x + farthest; ++other) {
                    const Vector2 way = other->at - one.at;
                    const float touching = one.radius + other->radius;
                    if (glm::dot(way, way) < touching * touching) visit(*one.mover, *other->mover);
                }
            }
        }
    }

private:
    static constexpr float stripWidth = 1; /* metres */

    struct Entry {
        Vector2 at;
        float radius;
        int strip;
        unsigned number; /* among the movers: it orders those with the same x */
        NavMover* mover;
    };

    static int StripAt(float y) { return static_cast<int>(std::floor(y / stripWidth)); }
    /*  Empty where nobody is.  */
    std::span<const Entry> Strip(int strip) const {
        const int number = strip - firstStrip_;
        if (number < 0 || number + 1 >= std::ssize(begins_)) return {};
        const size_t place = static_cast<size_t>(number);
        return std::span(entries_).subspan(begins_[place], begins_[place + 1] - begins_[place]);
    }
    static std::span<const Entry>::iterator FirstFrom(std::span<const Entry> entries, float x) {
        return std::ranges::lower_bound(entries, x, {}, [](const Entry& entry) { return entry.at.x; });
    }

    std::vector<Entry> entries_;
    std::vector<size_t> begins_; /* of each strip, and the end of the last */
    int firstStrip_ = 0;
    float largestRadius_ = 0;
};

}
