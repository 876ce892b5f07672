/*  The gym's main hall. It grows block by block, and its floor and walls can be painted.  */
#pragma once

#include "game/gym/rooms/Room.h"

namespace Quillfen::Liftora {

namespace Signals {
class SaveRequested;
}

class ClubRoom : public Room {
public:
    ClubRoom(IRoomSetupDataInfo& setupData, std::optional<RoomData> data);

    /*  Steps outside its blocks are passed over.  */
    void CommitFloorChanges(std::span<const FloorPaintStep> changes) override;
    void CommitWallChanges(std::span<const WallPaintStep> changes) override;

private:
    Inject<Signals::SaveRequested> saveRequested{this};
};

}
