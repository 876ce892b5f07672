/*  The gym's main hall. It grows block by block, and its floor and walls can be painted.  */
#pragma once

#include "game/gym/rooms/Room.h"

namespace Quillfen::Liftora {

class IClubVisitors;
class RoomCapacity;
namespace Signals {
class SaveRequested;
}

/*  A room that starts with four blocks.  */
class BlockRoom : public Room {
public:
    BlockRoom(IRoomSetupDataInfo& setupData, std::optional<RoomData> data);

    /*  Steps outside its blocks are passed over.  */
    void CommitFloorChanges(std::span<const FloorPaintStep> changes) override;
    void CommitWallChanges(std::span<const WallPaintStep> changes) override;

private:
    Inject<Signals::SaveRequested> saveRequested{this};
};

class ClubRoom : public BlockRoom {
public:
    using BlockRoom::BlockRoom;

    bool NeedsPerson() const override;
    bool NeedsPersonAutoFillUp() const override;
    void Spawn(EntranceMode mode) override;
    /*  Never more people wait than are inside.  */
    int GetCurrentQueueMaxPlaces(bool autoFillLimit, int potentialPlaces) const override;

private:
    Inject<IClubVisitors> visitors{this};
    Inject<RoomCapacity> roomCapacity{this};
};

}
