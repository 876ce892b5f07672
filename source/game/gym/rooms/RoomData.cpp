/*
 * Maps the saved state of rooms to named record fields, and gives a painted block its working
 * form. A RoomBlock copies its save, makes sure that the floor list has one entry for each tile,
 * and from then on reads and paints that copy, which Serialize hands out again. Floor access goes
 * through IndexOf, so the row order used there is also the order of the saved list.
 */
#include "game/gym/rooms/RoomData.h"

#include "engine/records/RecordType.h"
#include "game/core/framework/Debug.h"
#include "game/gym/grid/PlacementInRoom.h"

#include <limits>

namespace Quillfen::Liftora {

void RoomBlockSave::Describe(RecordType& record) {
    record.Field("coordinates", &RoomBlockSave::coordinates);
    record.Field("floorTiles", &RoomBlockSave::floorTiles);
    record.Field("defaultWall", &RoomBlockSave::defaultWall);
    record.Field("walls", &RoomBlockSave::walls);
}

void RoomData::Describe(RecordType& record) {
    record.Field("currentSize", &RoomData::currentSize);
    record.Field("blocks", &RoomData::blocks);
    record.Field("expandLevel", &RoomData::expandLevel);
    record.Field("expandUnlockTimer", &RoomData::expandUnlockTimer);
}

// The map is stored under "roomsData" although the member is called rooms; a changed string would
// no longer match what is stored under the old one.
void RoomsSaveModel::Describe(RecordType& record) {
    record.Field("roomsData", &RoomsSaveModel::rooms);
    record.Keep(&RoomsSaveModel::unread);
}

RoomBlock::RoomBlock(const RoomBlockSave& save, RoomCoordinates sizeInCells)
    : sizeInCells_(sizeInCells)
    , save_(save) {
    const auto tiles = static_cast<size_t>(sizeInCells.x * sizeInCells.y);
    // An empty list is the normal case of a new block and is filled without a warning. A list of
    // the wrong length is dropped whole, because its indices would point at other tiles: with 5 x
    // 5 tiles it must hold 25 entries.
    const bool fits = save_.floorTiles.size() == tiles;
    if (!fits && !save_.floorTiles.empty())
        Debug::LogWarning("[Rooms] A floor of {0} tiles does not fit its block, it is laid anew",
                          save_.floorTiles.size());
    if (!fits) save_.floorTiles.assign(tiles, 0);
}

size_t RoomBlock::IndexOf(RoomCoordinates tile) const {
    // Both sides are checked, since a too large x would otherwise land in the next row. In a block
    // 5 tiles wide, tile {2, 1} gives 5 * 1 + 2 = 7. A tile outside gives the largest size_t, at
    // which the callers' at() throws.
    const bool isInside = tile.IsValid() && tile.x < sizeInCells_.x && tile.y < sizeInCells_.y;
    return isInside ? static_cast<size_t>(sizeInCells_.x * tile.y + tile.x) : std::numeric_limits<size_t>::max();
}

}
