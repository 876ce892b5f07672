#include "game/gym/grid/BorderBuilder.h"

namespace Quillfen::Liftora {

namespace {
RoomCoordinates Rotated(RoomCoordinates step, int quarters) {
    while (quarters-- > 0) step = {step.y, -step.x};
    return step;
}

void AddPieces(const OccupationBitMap& cells, RoomCoordinates cell, int rotation, std::vector<BorderSector>& into) {
    using enum BorderSector::Type;
    const RoomCoordinates front = cell + Rotated({0, 1}, rotation), back = cell + Rotated({0, -1}, rotation);
    const RoomCoordinates toLeft = Rotated({-1, 0}, rotation), toRight = Rotated({1, 0}, rotation);
    const auto used = [&cells](RoomCoordinates at) { return cells.IsOccupied(at); };
    const auto add = [&](bool isThere, BorderSector::Type type) {
        if (isThere) into.push_back({type, cell, rotation});
    };

    if (used(cell)) {
        add(!used(front), Full);
        add(!used(front) && !used(front + toRight) && used(cell + toRight), GapRight);
        add(!used(front) && !used(front + toLeft) && used(cell + toLeft), GapLeft);
        add(!used(back) && !used(back + toLeft) && !used(cell + toLeft), OuterCorner);
    }
    add(used(back) && !used(back + toLeft) && used(cell + toLeft), InnerCorner);
}
}

std::vector<BorderSector> BorderBuilder::Create(const OccupationBitMap& cells) {
    std::vector<BorderSector> pieces;
    for (int y = 0; y < cells.SizeY(); ++y)
        for (int x = 0; x < cells.SizeX(); ++x)
            for (int rotation = 0; rotation < 4; ++rotation) AddPieces(cells, {x, y}, rotation, pieces);
    return pieces;
}

}
