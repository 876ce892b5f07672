/*  The pieces of wall that go round the used cells of a grid: straight ones, their ends beside a gap, and corners.  */
#pragma once

#include "game/gym/grid/OccupationBitMap.h"

#include <vector>

namespace Quillfen::Liftora {

/*  Saves hold the numbers of both. The builder never makes a Back piece.  */
enum class BorderType { Back, Full, InnerCorner, OuterCorner, GapLeft, GapRight };
enum class Rotation { Absent, By90Clockwise, By180Clockwise, By270Clockwise };

constexpr int QuarterTurns(Rotation rotation) { return static_cast<int>(rotation); }
/*  A step on the grid, turned about the origin.  */
RoomCoordinates RotateBy(RoomCoordinates step, Rotation rotation);
/*  Whether two cells share an edge or are the same.  */
bool IsNeighbour(RoomCoordinates a, RoomCoordinates b);

struct BorderSector {
    BorderType type;
    RoomCoordinates position; /* x is the column, y the row */
    Rotation rotation;
    bool operator==(const BorderSector&) const = default;
};

struct BorderBuilder {
    static std::vector<BorderSector> Create(const OccupationBitMap& cells);
};

}
