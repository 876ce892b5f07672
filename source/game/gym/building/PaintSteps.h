/*  Strokes of paint on floors and walls, as the painting window collects them and the room stores them. A paint is the
    name of its recipe, "floor_07" or "wall_07", together with the id that saves hold.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/core/util/Identifiable.h"
#include "game/gym/grid/BorderBuilder.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

class WallSector;

using InteriorPaint = Identifiable<std::string>;

struct FloorPaintStep {
    RoomCoordinates coordinates; /* of the tile, counted over the whole room */
    std::string from;            /* empty where there was no tile */
    InteriorPaint to;
};

/*  Names a segment of a piece of wall.  */
struct WallSectorId {
    int number = 0;
    RoomCoordinates roomBlock;
    Rotation rotation = Rotation::Absent;
    BorderType type = BorderType::Back;

    /*  The key under which its block saves the segment's paint; other blocks use the same keys.  */
    int SerializedValue() const { return static_cast<int>(type) | QuarterTurns(rotation) << 3 | number << 5; }
    struct PaintPlace {
        RoomCoordinates block;
        int key;
    };
    /*  Where the paint may be saved: in the first of these blocks that is open, which is the segment's own. But where two
        open blocks touch at a corner only, the pieces in that corner stand on locked ones; there it is the block to the
        piece's left, under the key of a Back piece, which no wall has.  */
    std::vector<PaintPlace> PaintPlaces() const;
    /*  "Full/By90Clockwise at 3:4"  */
    std::string ToString() const;
};

struct WallPaintStep {
    Handle<WallSector> sector;
    WallSectorId id;
    std::string from; /* empty where the wall had no paint */
    InteriorPaint to;
};

}
