/*  Converts between a room's cells and points of its own space: x runs along x, y along z. Halves round to even.  */
#pragma once

#include "game/gym/grid/RoomCoordinates.h"

namespace Quillfen::Liftora {

struct CoordsMapper {
    static constexpr float defaultCellSize = 0.1f;
    float cellSize = defaultCellSize; /* metres */
    static void Describe(RecordType& record);

    /*  These two convert from cells to metres and back; the height stays.  */
    Vector3 ConvertPositionFromLogic(const Vector3& cells) const { return cells * Vector3(cellSize, 1, cellSize); }
    Vector3 ConvertPositionToLogic(const Vector3& point) const {
        return point * Vector3(1 / cellSize, 1, 1 / cellSize);
    }

    /*  The cell that holds the point, and the one whose corner is nearest.  */
    RoomCoordinates ConvertPositionToRoomCoordinates(const Vector3& point) const { /* Nothing shipped uses it yet. */
        return AlignPositionToRoomCoordinates(point, {});
    }
    RoomCoordinates ConvertPositionToRoomCoordinatesRounded(const Vector3& point) const {
        return AlignPositionToRoomCoordinatesRounded(point, {});
    }
    /*  The first cell of a footprint whose middle is at the point. The shift is in cells.  */
    RoomCoordinates AlignPositionToRoomCoordinates(const Vector3& point, RoomCoordinates orientedSize,
                                                   const Vector3& shift = Vector3(0)) const;
    RoomCoordinates AlignPositionToRoomCoordinatesRounded(const Vector3& point, RoomCoordinates orientedSize,
                                                          const Vector3& shift = Vector3(0)) const;

    /*  The corner of a cell, and the middle of a footprint that begins at it.  */
    Vector3 ConvertPositionFromRoomCooordinates(RoomCoordinates cell) const {
        return AlignPositionFromRoomCooordinates(cell, {});
    }
    Vector3 AlignPositionFromRoomCooordinates(RoomCoordinates cell, RoomCoordinates orientedSize,
                                              const Vector3& shift = Vector3(0)) const;
};

}
