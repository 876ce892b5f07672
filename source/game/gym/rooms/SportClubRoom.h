/*  The halls of the sport club. Each one that opens brings a free sportsman.  */
#pragma once

#include "game/gym/rooms/Room.h"

namespace Quillfen::Liftora {

class ISportClub;

class SportClubRoom : public Room {
public:
    using Room::Room;
    void OnRoomSizeUpdated() override;

private:
    Inject<ISportClub> logicSportsmen{this};
    Inject<IAnalytics> analytics{this};
};

}
