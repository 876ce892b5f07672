/*  How the scene sets a room up: its size, how it grows, and how its queue fills.  */
#pragma once

#include "game/gym/grid/RoomCoordinates.h"
#include "game/gym/rooms/RoomType.h"

namespace Quillfen::Liftora {

/*  A room does not grow at all, grows part by part, or grows block by block.  */
enum class RoomExpandMode { Fixed, Linear, BlockGrid };

struct RoomSetupData {
    std::string name; /* that of its type */
    RoomType roomType = RoomType::Club;
    RoomExpandMode roomExpandMode = RoomExpandMode::Fixed;
    int expandStepOrBlockSize = 1;
    int maxSizeX = 60, maxSizeY = 60; /* blocks in a block grid, else cells */
    int initialSizeX = 16, initialSizeY = 16;
    int floorTilesCount = 5; /* along the side of a block */

    /*  Up to so many persons are sent into the room and into its queue without being asked for.  */
    int autoFillUpRoomLimit = 0, autoFillUpQueueLimit = 0;
    int queueRunThreshold = 1; /* people run to the spots before this one */
    float queueSpawnChancePerFreeSlotPerMinute = 1;
    int adaptiveSpawnRateStartLevel = 1; /* below it free spots fill at once */
    float delayQueueStart = 0;
    bool noSpawnWhenTutorialRunning = false;
    static void Describe(RecordType& record);

    bool IsBlockGrid() const { return roomExpandMode == RoomExpandMode::BlockGrid; }
    bool IsAutoFilled() const { return autoFillUpRoomLimit > 0 || autoFillUpQueueLimit > 0; }
    int BlockSize() const { return IsBlockGrid() ? expandStepOrBlockSize : 0; }
    /*  A block grid is one cell smaller than its blocks.  */
    RoomCoordinates InitialSizeInCells() const { return InCells({initialSizeX, initialSizeY}); }
    RoomCoordinates MaxSizeInCells() const { return InCells({maxSizeX, maxSizeY}); }
    /*  Nothing shipped uses it yet.  */
    RoomCoordinates InitialSizeInBlocks() const { return InBlocks({initialSizeX, initialSizeY}); }
    RoomCoordinates MaxSizeInBlocks() const { return InBlocks({maxSizeX, maxSizeY}); }

private:
    RoomCoordinates InCells(RoomCoordinates blocks) const;
    RoomCoordinates InBlocks(RoomCoordinates blocks) const;
};

using IRoomSetupDataInfo = const RoomSetupData;

}
