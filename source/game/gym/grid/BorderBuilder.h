/*  The pieces of wall that go round the used cells of a grid: straight ones, their ends beside a gap, and corners.  */
#pragma once

#include "game/gym/grid/OccupationBitMap.h"

#include <vector>

namespace Quillfen::Liftora {

struct BorderSector {
    enum class Type { Full, InnerCorner, OuterCorner, GapLeft, GapRight };
    Type type;
    RoomCoordinates position;
    int rotation; /* quarter turns clockwise */
    bool operator==(const BorderSector&) const = default;
};

struct BorderBuilder {
    static std::vector<BorderSector> Create(const OccupationBitMap& cells);
};

}
