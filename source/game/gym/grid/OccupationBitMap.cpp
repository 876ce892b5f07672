/*
 * Keeps one bit for each cell, row by row. Work on an area goes through EachCell, which clips it
 * to the grid and stops once its callback answers false. The queries turn that early stop into
 * their result.
 */
#include "game/gym/grid/OccupationBitMap.h"

#include <algorithm>

namespace Quillfen::Liftora {

template <class Call> bool OccupationBitMap::EachCell(int x, int y, int areaSizeX, int areaSizeY, Call&& call) const {
    for (int row = std::max(y, 0); row < std::min(y + areaSizeY, sizeY_); ++row)
        for (int column = std::max(x, 0); column < std::min(x + areaSizeX, sizeX_); ++column)
            if (!call(static_cast<size_t>(column + row * sizeX_))) return false;
    return true;
}

bool OccupationBitMap::Resize(int sizeX, int sizeY) {
    const bool hasCells = sizeX > 0 && sizeY > 0;
    if (!hasCells) sizeX = sizeY = 0;
    if (hasCells && sizeX == sizeX_ && sizeY == sizeY_) return false;
    std::vector<bool> cells(static_cast<size_t>(sizeX) * static_cast<size_t>(sizeY));
    // EachCell still goes by the old size, so the members change only after the copy. From width 3
    // to 5, place 4 is column 1 of row 1 and moves to 6. An empty old grid calls nothing back, so
    // nothing is divided by a zero width.
    EachCell(0, 0, sizeX, sizeY, [&](size_t at) {
        const size_t width = static_cast<size_t>(sizeX_);
        cells[at % width + at / width * static_cast<size_t>(sizeX)] = cells_[at];
        return true;
    });
    cells_ = std::move(cells);
    sizeX_ = sizeX;
    sizeY_ = sizeY;
    return true;
}

void OccupationBitMap::Set(int x, int y, int areaSizeX, int areaSizeY, bool value) {
    EachCell(x, y, areaSizeX, areaSizeY, [&](size_t at) {
        cells_[at] = value;
        return true;
    });
}

bool OccupationBitMap::IsAnyOccupied(int x, int y, int areaSizeX, int areaSizeY) const {
    return !EachCell(x, y, areaSizeX, areaSizeY, [this](size_t at) { return !cells_[at]; });
}

bool OccupationBitMap::IsAllOccupied(int x, int y, int areaSizeX, int areaSizeY) const {
    // EachCell answers true when it visits nothing, hence this test.
    if (cells_.empty() || areaSizeX <= 0 || areaSizeY <= 0) return false;
    return EachCell(x, y, areaSizeX, areaSizeY, [this](size_t at) { return cells_[at]; });
}

}
