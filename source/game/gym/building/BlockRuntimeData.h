/*  What the view of a room knows of one of its square blocks.  */
#pragma once

#include "engine/objects/Object.h"
#include "engine/values/Maths.h"
#include "game/gym/rooms/RoomData.h"

namespace Quillfen::Liftora {

class UnblockableCell;

struct BlockRuntimeData {
    RoomCoordinates blockCoords;
    RoomCoordinates originCoords;     /* its first cell */
    Vector3 localPos{0};              /* its middle, in the room */
    std::optional<RoomBlock> block{}; /* of an open one: its paints at the time of the last build */
    Handle<UnblockableCell> unblockableCell{};

    bool IsUnlocked() const { return block.has_value(); }
};

}
