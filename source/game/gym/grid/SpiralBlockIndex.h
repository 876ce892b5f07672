#pragma once

#include "game/gym/grid/RoomCoordinates.h"

namespace Quillfen::Liftora {

/*  The number that a block had in old saves, where they were counted along the sides of a growing square. -1 for no
    place. The size is that of the whole grid.  */
int ToSpiralBlockIndex(RoomCoordinates block, RoomCoordinates maxSize);

}
