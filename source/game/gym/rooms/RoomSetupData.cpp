/*
 * Names the set-up fields for the record system and converts sizes that are counted in blocks. The
 * public size getters of the header pass their pair of numbers through InCells or InBlocks, and
 * the expand mode decides what comes out.
 */
#include "game/gym/rooms/RoomSetupData.h"

#include "engine/records/RecordType.h"

namespace Quillfen::Liftora {

// The defaults of the struct stand beside these fields in the header; a new setting needs both its
// member there and a line here to be described.
void RoomSetupData::Describe(RecordType& record) {
    record.Field("name", &RoomSetupData::name);
    record.Field("roomType", &RoomSetupData::roomType);
    record.Field("roomExpandMode", &RoomSetupData::roomExpandMode);
    record.Field("expandStepOrBlockSize", &RoomSetupData::expandStepOrBlockSize);
    record.Field("maxSizeX", &RoomSetupData::maxSizeX);
    record.Field("maxSizeY", &RoomSetupData::maxSizeY);
    record.Field("initialSizeX", &RoomSetupData::initialSizeX);
    record.Field("initialSizeY", &RoomSetupData::initialSizeY);
    record.Field("floorTilesCount", &RoomSetupData::floorTilesCount);
    record.Field("autoFillUpRoomLimit", &RoomSetupData::autoFillUpRoomLimit);
    record.Field("autoFillUpQueueLimit", &RoomSetupData::autoFillUpQueueLimit);
    record.Field("queueRunThreshold", &RoomSetupData::queueRunThreshold);
    record.Field("queueSpawnChancePerFreeSlotPerMinute", &RoomSetupData::queueSpawnChancePerFreeSlotPerMinute);
    record.Field("adaptiveSpawnRateStartLevel", &RoomSetupData::adaptiveSpawnRateStartLevel);
    record.Field("delayQueueStart", &RoomSetupData::delayQueueStart);
    record.Field("noSpawnWhenTutorialRunning", &RoomSetupData::noSpawnWhenTutorialRunning);
}

// In a block grid the blocks are multiplied by their side and one cell is taken off in each
// direction. With a block size of 8, 3 x 2 blocks give 24 - 1 = 23 by 16 - 1 = 15 cells.
RoomCoordinates RoomSetupData::InCells(RoomCoordinates blocks) const {
    return IsBlockGrid() ? blocks * BlockSize() - RoomCoordinates::One : RoomCoordinates{maxSizeX, maxSizeY};
}

RoomCoordinates RoomSetupData::InBlocks(RoomCoordinates blocks) const {
    // Only a block grid has a real count of blocks. A fixed room counts as a single block, {1, 1},
    // and a linear one has none, {0, 0}, whatever pair was passed in.
    if (IsBlockGrid()) return blocks;
    return roomExpandMode == RoomExpandMode::Fixed ? RoomCoordinates::One : RoomCoordinates::Zero;
}

}
