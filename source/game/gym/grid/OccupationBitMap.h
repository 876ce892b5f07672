/*  Which cells of a grid are taken. Areas may reach beyond it; only what lies inside counts.  */
#pragma once

#include "game/gym/grid/RoomCoordinates.h"

#include <vector>

namespace Quillfen::Liftora {

class OccupationBitMap {
public:
    OccupationBitMap() = default;
    OccupationBitMap(int sizeX, int sizeY) { Resize(sizeX, sizeY); }

    int SizeX() const { return sizeX_; }
    int SizeY() const { return sizeY_; }
    /*  Cells that stay inside keep their value. False when it has that size already.  */
    bool Resize(int sizeX, int sizeY);

    void Reset(bool value) { cells_.assign(cells_.size(), value); }
    void Set(int x, int y, int areaSizeX, int areaSizeY, bool value);

    bool IsAnyOccupied(int x, int y, int areaSizeX, int areaSizeY) const;
    bool IsAllFree(int x, int y, int areaSizeX, int areaSizeY) const {
        return !IsAnyOccupied(x, y, areaSizeX, areaSizeY);
    }
    /*  This is false without a grid, and for an area without a cell.  */
    bool IsAllOccupied(int x, int y, int areaSizeX, int areaSizeY) const;
    bool IsOccupied(RoomCoordinates cell) const { return IsAnyOccupied(cell.x, cell.y, 1, 1); }

private:
    /*  Calls back with the place of each cell until that answers false; tells whether it never did.  */
    template <class Call> bool EachCell(int x, int y, int areaSizeX, int areaSizeY, Call&& call) const;

    int sizeX_ = 0, sizeY_ = 0;
    std::vector<bool> cells_;
};

}
