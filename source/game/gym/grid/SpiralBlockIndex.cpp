/*
 * Numbers blocks along growing squares; a grid taller than wide goes on below them, row by row.
 */
#include "game/gym/grid/SpiralBlockIndex.h"

#include <algorithm>

namespace Quillfen::Liftora {

int ToSpiralBlockIndex(RoomCoordinates block, RoomCoordinates maxSize) {
    if (!block.IsValid()) return -1;
    const int column = std::min(maxSize.x - 1, block.x), row = std::min(maxSize.y - 1, block.y);
    const int side = std::max(column, row);
    const int square = std::min(maxSize.x - 1, side);
    // Each such row adds a full width: 1 through side, 1 through row, the rest here.
    return square * square + side - block.x + row + (block.y - std::min(maxSize.x - 1, block.y)) * (maxSize.x - 2);
}

}
