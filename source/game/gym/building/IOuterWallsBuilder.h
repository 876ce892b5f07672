/*  Raises the walls around the open blocks of a room and paints their segments. Strokes show at once, and stay on a
    stage until they are committed or reverted.  */
#pragma once

#include "game/gym/building/PaintSteps.h"

namespace engine {
class SceneObject;
}

namespace Quillfen::Liftora {

struct BlockRuntimeData;

class IOuterWallsBuilder {
public:
    virtual ~IOuterWallsBuilder() = default;

    /*  Takes all blocks of the grid, and changes only the walls that differ from the last build.  */
    virtual void BuildWalls(SceneObject& blocksRoot, const std::vector<BlockRuntimeData>& blocks, bool animate) = 0;
    /*  The segments of the walls that it has built and that still stand.  */
    virtual const std::vector<Handle<WallSector>>& Sectors() const = 0;
    /*  Does nothing to a segment that has this paint.  */
    virtual void Paint(WallSector& sector, const InteriorPaint& texture, bool animate, bool addToStage) = 0;
    /*  None hides the border; the segment before stays the selected one.  */
    virtual void Select(WallSector* sector) = 0;
    virtual WallSector* SelectedSector() const = 0;
    void Deselect() { Select(nullptr); }
    /*  Empties the stage and returns its strokes, for the room to store.  */
    [[nodiscard]] virtual std::vector<WallPaintStep> Commit() = 0;
    virtual void Revert() = 0;
};

}
