/*  A convex polygon: what a solid thing covers of the screen.

        const Outline house(cornersOnScreen);                              // their convex hull
        const bool isHidden = house.Within(sign).Size() > house.Size() / 2;  */
#pragma once

#include "engine/values/Maths.h"

#include <array>
#include <span>

namespace engine {

class Outline {
public:
    static constexpr size_t mostPoints = 28;

    /*  Of more points than that, the rest is left out.  */
    explicit Outline(std::span<const Vector2> points);
    /*  The part of it that lies in the box.  */
    Outline Within(const Area& box) const;
    std::span<const Vector2> Corners() const { return {corners_.data(), count_}; }
    bool IsEmpty() const { return count_ < 3; }
    float Size() const;
    /*  Nothing lies in that of an empty one.  */
    Area Bounds() const;

private:
    Outline() = default;
    /*  Cuts off what lies beyond a line across that axis.  */
    Outline Cut(int axis, float at, bool keepsLess) const;
    void Add(const Vector2& corner) { corners_[count_++] = corner; }

    std::array<Vector2, mostPoints + 4> corners_; /* against the clock; each cut adds one at most */
    size_t count_ = 0;
};

}
