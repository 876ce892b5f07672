/*  The saved state of rooms: how far they have grown, and how their blocks are painted.  */
#pragma once

#include "engine/records/Unread.h"
#include "engine/values/Collections.h"
#include "game/core/util/TimerFloat.h"
#include "game/gym/grid/RoomCoordinates.h"
#include "game/gym/rooms/RoomType.h"

#include <optional>
#include <vector>

namespace Quillfen::Liftora {

struct RoomBlockSave {
    RoomCoordinates coordinates;
    std::vector<int> floorTiles;
    int defaultWall = 0;
    Map<int, int> walls;
    static void Describe(RecordType& record);
};

struct RoomData {
    RoomCoordinates currentSize; /* in cells */
    std::vector<RoomBlockSave> blocks;
    int expandLevel = 0;
    std::optional<TimerFloat> expandUnlockTimer; /* while it grows */
    static void Describe(RecordType& record);
};

struct RoomsSaveModel {
    static constexpr std::string_view SaveComponent = "Rooms";
    Map<RoomType, RoomData> rooms;
    Unread unread;
    static void Describe(RecordType& record);
};

/*  A part of a room with paint on its floor and walls.  */
class RoomBlock {
public:
    /*  The size is counted in floor tiles. A floor that does not have as many becomes the default one, as in a new
        block: RoomBlock({.coordinates = {1, 0}}, size)  */
    RoomBlock(const RoomBlockSave& save, RoomCoordinates sizeInCells);

    RoomCoordinates Coordinates() const { return save_.coordinates; }
    /*  The id of a paint; throws for a tile that is not in the block.  */
    int FloorAt(RoomCoordinates tile) const { return save_.floorTiles.at(IndexOf(tile)); }
    void PaintFloor(RoomCoordinates tile, int toId) { save_.floorTiles.at(IndexOf(tile)) = toId; }
    /*  Walls go by the number of their sector.  */
    int WallAt(int sector) const { return save_.walls.Get(sector, save_.defaultWall); }
    bool IsWallPainted(int sector) const { return save_.walls.Has(sector); }
    void PaintWall(int sector, int toId) { save_.walls.Set(sector, toId); }
    const RoomBlockSave& Serialize() const { return save_; }

private:
    size_t IndexOf(RoomCoordinates tile) const;

    RoomCoordinates sizeInCells_;
    RoomBlockSave save_;
};

}
