/*  The cells of a grid as seen from its middle, in a square spiral outwards:

        for (const RoomCoordinates step : Spiral2DIterator(5, 3))
            if (IsFree(start + step)) …

    Grids of an even size lose their lowest column and row.  */
#pragma once

#include "game/gym/grid/RoomCoordinates.h"

#include <algorithm>
#include <cstddef>

namespace Quillfen::Liftora {

class Spiral2DIterator {
public:
    Spiral2DIterator(int sizeX, int sizeY)
        : least_{-(sizeX / 2), -(sizeY / 2)}
        , most_{sizeX / 2 - (sizeX + 1) % 2, sizeY / 2 - (sizeY + 1) % 2}
        , left_(sizeX > 0 && sizeY > 0 ? std::max(sizeX, sizeY) * std::max(sizeX, sizeY) : 0) {}

    Spiral2DIterator begin() const { return *this; }
    std::nullptr_t end() const { return nullptr; }

    RoomCoordinates operator*() const { return at_; }
    bool operator!=(std::nullptr_t) const { return left_ > 0; }
    Spiral2DIterator& operator++() {
        do Step();
        while (left_ > 0 && !IsInside());
        return *this;
    }

private:
    bool IsInside() const { return at_.x >= least_.x && at_.x <= most_.x && at_.y >= least_.y && at_.y <= most_.y; }
    void Step() {
        const auto [x, y] = at_;
        const bool isCorner = x == y || (x < 0 && x == -y) || (x > 0 && x == 1 - y);
        if (isCorner) way_ = {-way_.y, way_.x};
        at_ = at_ + way_;
        --left_;
    }

    RoomCoordinates least_, most_;
    int left_; /* steps, this one included */
    RoomCoordinates at_{0, 0};
    RoomCoordinates way_{0, -1};
};

}
