/*  Lays and paints the floor tiles of a room. Strokes show at once, and stay on a stage until they are committed or
    reverted.  */
#pragma once

#include "game/gym/building/PaintSteps.h"

namespace Quillfen::Liftora {

class IFloorBuilder {
public:
    virtual ~IFloorBuilder() = default;

    /*  Takes all tiles away.  */
    virtual void Reset() = 0;
    /*  Does nothing to a tile that has this paint.  */
    virtual void PaintTile(RoomCoordinates tile, const InteriorPaint& floor, bool animate) = 0;
    /*  An invalid position hides the border; the tile before stays the selected one.  */
    virtual void Select(RoomCoordinates tile) = 0;
    virtual RoomCoordinates SelectedTile() const = 0;
    /*  Empties the stage and returns its strokes, for the room to store.  */
    [[nodiscard]] virtual std::vector<FloorPaintStep> Commit() = 0;
    virtual void Revert() = 0;
};

}
