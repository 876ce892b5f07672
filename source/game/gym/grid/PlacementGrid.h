/*  Which cells of a room are taken by pieces, on the floor and along the walls, and which are still locked; and the
    search for the nearest free place.

        PlacementResult taken = grid.Add(footprint);
        if (!taken.IsValid()) …
        grid.Remove(taken);  */
#pragma once

#include "game/gym/grid/OccupationBitMap.h"
#include "game/gym/grid/PlacementInRoom.h"

#include <array>
#include <optional>

namespace Quillfen::Liftora {

struct CellArea {
    RoomCoordinates position, size;
    CellArea Grown(int margin) const {
        return {position - RoomCoordinates::One * margin, size + RoomCoordinates::One * (2 * margin)};
    }
};

/*  What a piece covers as it stands.  */
struct PieceFootprint {
    CellArea area;
    bool occupiesFloorSpace = true;
    std::optional<CellArea> wall = {}; /* the strip behind a wall piece, with its margin */
    bool isDoorway = false;            /* nothing may share its cells, not even what takes no floor space */
};

enum class OccupationState { NoOccupation, Invalid, OccupiesFloor, OccupiesWall, OccupiesFloorAndWall };

/*  Remembers the areas that were taken, so that exactly those are released.  */
struct PlacementResult {
    OccupationState state = OccupationState::NoOccupation;
    CellArea floor = {}, wall = {};

    bool IsValid() const { return state != OccupationState::Invalid; }
    bool HasOccupation() const { return state >= OccupationState::OccupiesFloor; } /* Nothing shipped uses it yet. */
    bool operator==(const PlacementResult& other) const { return state == other.state; }
};

struct FindPlacementOptions {
    std::optional<RoomCoordinates> startingSearchPosition = {};
    int initialHeading = 0; /* tried first on walls; on the floor it holds only with noRotate */
    bool noRotate = false;
    bool noObjectsCollisions = false;                  /* other pieces are no obstacle */
    std::array<bool, 4> walls{true, true, true, true}; /* by heading: where a wall piece may hang */
    OccupationBitMap windows = {};                     /* cells along a wall that a wall piece leaves free */
};

class PlacementGrid {
public:
    PlacementGrid() = default;
    explicit PlacementGrid(RoomCoordinates maxSize);

    /*  The usable part. Never more than the grid has.  */
    RoomCoordinates Size() const { return size_; }
    void SetSize(RoomCoordinates size);

    /*  Looks at other pieces only, not at the room's bounds. An invalid result has taken nothing.  */
    [[nodiscard]] PlacementResult Add(const PieceFootprint& piece);
    void Remove(PlacementResult& result);
    /*  With constraints, the piece must also lie on unlocked cells inside the room.  */
    PlacementResult Check(const PieceFootprint& piece, bool alsoCheckConstraints, int margin = 0) const;

    /*  Whether none, and whether all of the cells are locked.  */
    bool CheckUnlockedCellsMap(RoomCoordinates origin, RoomCoordinates orientedSize) const;
    bool IsSectorLocked(RoomCoordinates origin, RoomCoordinates orientedSize) const;
    void ChangeSectorAvailability(RoomCoordinates origin, RoomCoordinates size, bool isLocked);
    void ResetUnlockedCellsMap() { locked_.Reset(false); } /* Nothing shipped uses it yet. */

    /*  Both search in a spiral around the start, and give PlacementInRoom::Invalid if nothing fits.  */
    PlacementInRoom FindFreeSpace(RoomCoordinates size, const FindPlacementOptions& options, int margin) const;
    /*  A wall piece backs onto the room's edge or onto locked cells: with heading 0 towards low y, 1 low x, 2 high y,
        3 high x.  */
    PlacementInRoom FindFreeSpaceOnWall(RoomCoordinates size, RoomCoordinates wallSize,
                                        RoomCoordinates wallSizeWithMargin, const FindPlacementOptions& options,
                                        bool occupiesFloorSpace) const;

private:
    RoomCoordinates StartOf(const FindPlacementOptions& options) const;
    bool BacksOntoWall(PlacementInRoom placement, RoomCoordinates size, RoomCoordinates wallSize) const;

    RoomCoordinates size_;
    OccupationBitMap floor_, walls_, doorways_, locked_;
};

}
