/*  How many occupants each cell of a grid has. Areas may reach beyond the grid; only what lies inside counts.  */
#pragma once

#include "game/Common.h"

#include <optional>
#include <vector>

namespace Quillfen::Liftora {

class OccupationMap {
public:
    OccupationMap() = default;
    OccupationMap(int sizeX, int sizeY) { Resize(sizeX, sizeY); }

    /*  Cells that stay inside keep their count.  */
    void Resize(int sizeX, int sizeY);
    void Reset() { counts_.assign(counts_.size(), 0); }

    void Add(int x, int y, int sizeX, int sizeY) { Change(x, y, sizeX, sizeY, 1); }
    /*  Counts may go below 0.  */
    void Remove(int x, int y, int sizeX, int sizeY) { Change(x, y, sizeX, sizeY, -1); }

    /*  Whether some cell of the area has more occupants than the limit.  */
    bool IsOccupied(int x, int y, int sizeX, int sizeY, int limit) const;
    /*  The highest count in the area, at least 0.  */
    int MaxOccupied(int x, int y, int sizeX, int sizeY) const; /* Nothing shipped uses it yet. */

private:
    template <class Call> void EachCell(int x, int y, int sizeX, int sizeY, Call&& call) const;
    void Change(int x, int y, int sizeX, int sizeY, int by);
    std::optional<int> HighestCount(int x, int y, int sizeX, int sizeY) const;

    int sizeX_ = 0, sizeY_ = 0;
    std::vector<int> counts_; /* row by row */
};

}
