/*
 * Keeps four maps of one size, for floor, walls, doorways and locked cells, and decides from them
 * where pieces may stand. Add runs Check and marks what the piece takes. Its result has to go back
 * to Remove, since the grid keeps no list of pieces. The two searches walk a spiral of cells
 * around a start and mark nothing themselves.
 */
#include "game/gym/grid/PlacementGrid.h"

#include "game/gym/grid/Spiral2DIterator.h"

#include <limits>

namespace Quillfen::Liftora {

namespace {
bool IsFree(const OccupationBitMap& map, const CellArea& area) {
    return map.IsAllFree(area.position.x, area.position.y, area.size.x, area.size.y);
}
void Mark(OccupationBitMap& map, const CellArea& area, bool isTaken) {
    map.Set(area.position.x, area.position.y, area.size.x, area.size.y, isTaken);
}

/*  Offsets from the start that reach every cell of the room.  */
Spiral2DIterator SpiralOver(RoomCoordinates roomSize, RoomCoordinates start) {
    // For a room 10 wide and a start at 3 this gives 2 * 7 + 1 = 15, enough for the farther side.
    return {2 * std::max(roomSize.x - start.x, start.x) + 1, 2 * std::max(roomSize.y - start.y, start.y) + 1};
}
}

// The other maps copy the floor map, so it has to stay declared before them.
PlacementGrid::PlacementGrid(RoomCoordinates maxSize)
    : size_(maxSize)
    , floor_(maxSize.x, maxSize.y)
    , walls_(floor_)
    , doorways_(floor_)
    , locked_(floor_) {}

// The maps keep their full size and their marks; only the bounds for searches and constrained
// checks move.
void PlacementGrid::SetSize(RoomCoordinates size) {
    size_ = size.ClampToContraints({}, {floor_.SizeX(), floor_.SizeY()});
}

PlacementResult PlacementGrid::Add(const PieceFootprint& piece) {
    PlacementResult result = Check(piece, /*alsoCheckConstraints=*/false);
    if (!result.IsValid()) return result;
    if (piece.occupiesFloorSpace) result.floor = piece.area;
    if (piece.wall) result.wall = *piece.wall;
    Mark(floor_, result.floor, true);
    Mark(walls_, result.wall, true);
    if (piece.isDoorway) Mark(doorways_, result.floor, true);
    return result;
}

void PlacementGrid::Remove(PlacementResult& result) {
    Mark(floor_, result.floor, false);
    Mark(walls_, result.wall, false);
    // Cleared for every piece: floor cells belong to one piece at a time, so a doorway mark here
    // can only be its own.
    Mark(doorways_, result.floor, false);
    // An emptied result releases nothing if it is passed in again, when another piece may hold the
    // cells.
    result = {};
}

PlacementResult PlacementGrid::Check(const PieceFootprint& piece, bool alsoCheckConstraints, int margin) const {
    const CellArea& area = piece.area;
    const bool isOutside =
        alsoCheckConstraints && (!area.position.IsInConstraints(area.size, size_) || !IsFree(locked_, area));
    // The margin widens the floor test alone. Doorways are tested even for pieces that take no
    // floor space.
    const bool isInTheWay = (piece.occupiesFloorSpace && !IsFree(floor_, area.Grown(margin))) ||
                            (piece.wall && !IsFree(walls_, *piece.wall)) || !IsFree(doorways_, area);
    if (isOutside || isInTheWay) return {OccupationState::Invalid};
    if (piece.occupiesFloorSpace)
        return {piece.wall ? OccupationState::OccupiesFloorAndWall : OccupationState::OccupiesFloor};
    return {piece.wall ? OccupationState::OccupiesWall : OccupationState::NoOccupation};
}

bool PlacementGrid::CheckUnlockedCellsMap(RoomCoordinates origin, RoomCoordinates orientedSize) const {
    return IsFree(locked_, {origin, orientedSize});
}

bool PlacementGrid::IsSectorLocked(RoomCoordinates origin, RoomCoordinates orientedSize) const {
    return locked_.IsAllOccupied(origin.x, origin.y, orientedSize.x, orientedSize.y);
}

void PlacementGrid::ChangeSectorAvailability(RoomCoordinates origin, RoomCoordinates size, bool isLocked) {
    Mark(locked_, {origin, size}, isLocked);
}

RoomCoordinates PlacementGrid::StartOf(const FindPlacementOptions& options) const {
    return options.startingSearchPosition.value_or(RoomCoordinates::Zero)
        .ClampToContraints(RoomCoordinates::One, size_);
}

PlacementInRoom PlacementGrid::FindFreeSpace(RoomCoordinates size, const FindPlacementOptions& options,
                                             int margin) const {
    if (!size.IsValidSize()) return PlacementInRoom::Invalid;
    const int heading = options.noRotate ? options.initialHeading % 4 : 0;
    const RoomCoordinates start = StartOf(options), footprint = size.GetOrientedSize(heading);
    PlacementInRoom best = PlacementInRoom::Invalid;
    float bestDistance = std::numeric_limits<float>::max();
    for (const RoomCoordinates offset : SpiralOver(size_, start)) {
        const RoomCoordinates cell = start + offset;
        // With noObjectsCollisions the piece is passed as taking no floor space, so the floor map
        // and the margin drop out, but doorways still block it.
        if (!Check({{cell, footprint}, !options.noObjectsCollisions}, /*alsoCheckConstraints=*/true, margin).IsValid())
            continue;
        const float distance = RoomCoordinates::Distance(start, cell);
        // A spiral does not visit cells strictly by distance, so the first fit is not final. If
        // fits come at distances 3, 2, 2 and 4, the second 2 is kept and the 4 ends the search.
        if (distance > bestDistance) break;
        best = {cell, heading};
        bestDistance = distance;
    }
    return best;
}

PlacementInRoom PlacementGrid::FindFreeSpaceOnWall(RoomCoordinates size, RoomCoordinates wallSize,
                                                   RoomCoordinates wallSizeWithMargin,
                                                   const FindPlacementOptions& options, bool occupiesFloorSpace) const {
    if (!size.IsValidSize()) return PlacementInRoom::Invalid;
    // The strip begins half the extra width before the piece: widths of 4 and 7 give (7 - 4) / 2 =
    // 1, which leaves 2 on the other side.
    const RoomCoordinates start = StartOf(options), margin{(wallSizeWithMargin.x - wallSize.x) / 2, 0};
    const auto fits = [&](PlacementInRoom placement) {
        const auto [cell, heading] = placement;
        const RoomCoordinates footprint = size.GetOrientedSize(heading);
        // The heading is tested first because a negative initialHeading can leave a negative
        // remainder, which must not index walls.
        if (heading < 0 || !options.walls[heading] || !cell.IsInConstraints(footprint, size_) ||
            !BacksOntoWall(placement, size, wallSize))
            return false;
        const CellArea wall{cell - margin.StepAtWall(heading), wallSizeWithMargin.GetOrientedSize(heading)};
        return IsFree(options.windows, wall) &&
               (options.noObjectsCollisions ||
                Check({{cell, footprint}, occupiesFloorSpace, wall}, /*alsoCheckConstraints=*/false).IsValid());
    };
    // The place in the spiral counts before the heading: each cell is tried with all four, from 3
    // in the order 3, 0, 1, 2.
    for (const RoomCoordinates offset : SpiralOver(size_, start))
        for (int turns = 0; turns < 4; ++turns)
            if (const PlacementInRoom placement{start + offset, (options.initialHeading + turns) % 4}; fits(placement))
                return placement;
    return PlacementInRoom::Invalid;
}

bool PlacementGrid::BacksOntoWall(PlacementInRoom placement, RoomCoordinates size, RoomCoordinates wallSize) const {
    const int heading = placement.heading;
    const bool isFarSide = heading >= 2;
    // On the far sides the back is at the high end: a piece 2 deep at y 5 with heading 2 and a
    // strip 1 deep has its strip at y 6 and the cells behind at y 7.
    const RoomCoordinates strip =
        placement.position + RoomCoordinates{0, isFarSide ? size.y - wallSize.y : 0}.StepAtWall(heading);
    const RoomCoordinates behind = strip + RoomCoordinates{0, isFarSide ? 1 : -1}.StepAtWall(heading);
    return CheckUnlockedCellsMap(strip, wallSize.GetOrientedSize(heading)) &&
           (!behind.IsInConstraints(size_) ||
            IsSectorLocked(behind, RoomCoordinates{wallSize.x, 1}.GetOrientedSize(heading)));
}

}
