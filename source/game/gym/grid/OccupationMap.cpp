/*
 * Counts the occupants of each cell, so that areas may overlap and still be removed one by one.
 */
#include "game/gym/grid/OccupationMap.h"

#include <algorithm>

namespace Quillfen::Liftora {

template <class Call> void OccupationMap::EachCell(int x, int y, int sizeX, int sizeY, Call&& call) const {
    for (int row = std::max(y, 0); row < std::min(y + sizeY, sizeY_); ++row)
        for (int column = std::max(x, 0); column < std::min(x + sizeX, sizeX_); ++column) call(column + row * sizeX_);
}

void OccupationMap::Resize(int sizeX, int sizeY) {
    if (sizeX < 1 || sizeY < 1) sizeX = sizeY = 0;
    std::vector<int> counts(static_cast<size_t>(sizeX) * static_cast<size_t>(sizeY));
    // The walk and the old places rely on the old size, which is why the members are set last.
    EachCell(0, 0, sizeX, sizeY, [&](int at) { counts[at % sizeX_ + at / sizeX_ * sizeX] = counts_[at]; });
    counts_ = std::move(counts);
    sizeX_ = sizeX;
    sizeY_ = sizeY;
}

void OccupationMap::Change(int x, int y, int sizeX, int sizeY, int by) {
    EachCell(x, y, sizeX, sizeY, [&](int at) { counts_[at] += by; });
}

std::optional<int> OccupationMap::HighestCount(int x, int y, int sizeX, int sizeY) const {
    std::optional<int> highest;
    // An empty optional is less than any number, so the first cell sets the result even when its
    // count is negative.
    EachCell(x, y, sizeX, sizeY, [&](int at) { highest = std::max(highest, std::optional(counts_[at])); });
    return highest;
}

bool OccupationMap::IsOccupied(int x, int y, int sizeX, int sizeY, int limit) const {
    // An area with no cell in the grid gives an empty optional, which is not greater than any
    // limit.
    return HighestCount(x, y, sizeX, sizeY) > limit;
}

int OccupationMap::MaxOccupied(int x, int y, int sizeX, int sizeY) const {
    return std::max(HighestCount(x, y, sizeX, sizeY).value_or(0), 0);
}

}
