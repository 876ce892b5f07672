#pragma once

#include "game/Common.h"

namespace Quillfen::Liftora {

/*  A place in a room's grid, or the size of something there: in cells, or in blocks of cells.  */
struct RoomCoordinates {
    int x = 0, y = 0;
    static void Describe(RecordType& record);

    bool IsValid() const { return x >= 0 && y >= 0; }
    RoomCoordinates operator+(RoomCoordinates other) const { return {x + other.x, y + other.y}; }
    bool operator==(const RoomCoordinates&) const = default;
};

}
