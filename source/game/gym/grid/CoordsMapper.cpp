/*
 * Finds the cells under a footprint and the middle of a footprint, working in cells and converting
 * from or to metres.
 */
#include "game/gym/grid/CoordsMapper.h"

#include "engine/records/RecordType.h"
#include "engine/values/Rounding.h"

namespace Quillfen::Liftora {

namespace {
Vector3 OnFloor(RoomCoordinates cells) { return {cells.x, 0, cells.y}; }
}

void CoordsMapper::Describe(RecordType& record) { record.Field("cellSize", &CoordsMapper::cellSize); }

// With cells of 0.1 and a footprint 2 wide, x 0.57 becomes 5.7, less half the footprint 4.7, and
// so cell 4; the rounded variant gives 5.
RoomCoordinates CoordsMapper::AlignPositionToRoomCoordinates(const Vector3& point, RoomCoordinates orientedSize,
                                                             const Vector3& shift) const {
    const Vector3 corner = ConvertPositionToLogic(point) - OnFloor(orientedSize) / 2.0f - shift;
    return {RoundDown(corner.x), RoundDown(corner.z)};
}

RoomCoordinates CoordsMapper::AlignPositionToRoomCoordinatesRounded(const Vector3& point, RoomCoordinates orientedSize,
                                                                    const Vector3& shift) const {
    const Vector3 corner = ConvertPositionToLogic(point) - OnFloor(orientedSize) / 2.0f - shift;
    return {RoundHalfEven(corner.x), RoundHalfEven(corner.z)};
}

// Half the footprint and the shift are added here, where the other two take them off: cell 4 with
// width 2 has its middle at 0.5.
Vector3 CoordsMapper::AlignPositionFromRoomCooordinates(RoomCoordinates cell, RoomCoordinates orientedSize,
                                                        const Vector3& shift) const {
    return ConvertPositionFromLogic(OnFloor(cell) + OnFloor(orientedSize) / 2.0f + shift);
}

}
