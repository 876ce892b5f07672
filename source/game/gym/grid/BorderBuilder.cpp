/*
 * Looks at each cell of the grid in four rotations and lists the wall pieces it needs. One set of
 * rules serves all sides, because the neighbours it looks at are turned first. Cells beyond the
 * grid read as free, so used cells at its edge get walls too.
 */
#include "game/gym/grid/BorderBuilder.h"

namespace Quillfen::Liftora {

namespace {
void AddPieces(const OccupationBitMap& cells, RoomCoordinates cell, Rotation rotation,
               std::vector<BorderSector>& into) {
    using enum BorderType;
    const RoomCoordinates front = cell + RotateBy({0, 1}, rotation), back = cell + RotateBy({0, -1}, rotation);
    const RoomCoordinates toLeft = RotateBy({-1, 0}, rotation), toRight = RotateBy({1, 0}, rotation);
    const auto used = [&cells](RoomCoordinates at) { return cells.IsOccupied(at); };
    const auto add = [&](bool isThere, BorderType type) {
        if (isThere) into.push_back({type, cell, rotation});
    };

    // A used cell without neighbours gives eight pieces: a Full and an OuterCorner in each
    // rotation.
    if (used(cell)) {
        add(!used(front), Full);
        add(!used(front) && !used(front + toRight) && used(cell + toRight), GapRight);
        add(!used(front) && !used(front + toLeft) && used(cell + toLeft), GapLeft);
        add(!used(back) && !used(back + toLeft) && !used(cell + toLeft), OuterCorner);
    }
    // This corner depends on the neighbours only, so a free cell can have it too.
    add(used(back) && !used(back + toLeft) && used(cell + toLeft), InnerCorner);
}
}

RoomCoordinates RotateBy(RoomCoordinates step, Rotation rotation) {
    // One turn takes (0, 1) to (1, 0), the next to (0, -1).
    for (int turn = 0; turn < QuarterTurns(rotation); ++turn) step = {step.y, -step.x};
    return step;
}

bool IsNeighbour(RoomCoordinates a, RoomCoordinates b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y) <= 1; }

std::vector<BorderSector> BorderBuilder::Create(const OccupationBitMap& cells) {
    std::vector<BorderSector> pieces;
    for (int y = 0; y < cells.SizeY(); ++y)
        for (int x = 0; x < cells.SizeX(); ++x)
            for (int turns = 0; turns < 4; ++turns) AddPieces(cells, {x, y}, static_cast<Rotation>(turns), pieces);
    return pieces;
}

}
