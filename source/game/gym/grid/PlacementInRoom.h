#pragma once

#include "game/gym/grid/RoomCoordinates.h"

namespace Quillfen::Liftora {

/*  Where a piece stands, and which of four ways it looks.  */
struct PlacementInRoom {
    RoomCoordinates position;
    int heading = 0; /* 0 to 3 */
    static void Describe(RecordType& record);
    bool operator==(const PlacementInRoom&) const = default;
};

}
