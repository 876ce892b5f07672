/*  The terrace of the juice bar. It takes as many guests as it has stools.  */
#pragma once

#include "game/gym/rooms/Room.h"

namespace Quillfen::Liftora {

class ILogicJuiceBar;

class JuiceBarRoom : public Room {
public:
    using Room::Room;

    bool NeedsPerson() const override;
    bool NeedsPersonAutoFillUp() const override;
    void Spawn(EntranceMode mode) override;
    /*  Never more people wait than there are stools.  */
    int GetCurrentQueueMaxPlaces(bool autoFillLimit, int potentialPlaces) const override;

private:
    Inject<ILogicJuiceBar> logicJuiceBar{this};
};

}
