/*
 * Lets guests in by comparing the juice bar's client counts with its maximum, and caps the queue
 * by the same maximum.
 */
#include "game/gym/rooms/JuiceBarRoom.h"

#include "game/features/juicebar/ILogicJuiceBar.h"

namespace Quillfen::Liftora {

bool JuiceBarRoom::NeedsPerson() const {
    return logicJuiceBar->GetEnteredClientsCount() < logicJuiceBar->GetMaxClientsCount();
}

bool JuiceBarRoom::NeedsPersonAutoFillUp() const {
    const int limit = SetupData().autoFillUpRoomLimit;
    // A limit of 0 turns this off. With a limit of 3 and a maximum of 5, two current clients let
    // another come and three do not.
    return limit > 0 && logicJuiceBar->GetCurrentClientsCount() < std::min(limit, logicJuiceBar->GetMaxClientsCount());
}

void JuiceBarRoom::Spawn(EntranceMode mode) { logicJuiceBar->Spawn(mode); }

int JuiceBarRoom::GetCurrentQueueMaxPlaces(bool autoFillLimit, int potentialPlaces) const {
    const int limit = autoFillLimit ? SetupData().autoFillUpQueueLimit : potentialPlaces;
    return std::max(0, std::min({limit, potentialPlaces, logicJuiceBar->GetMaxClientsCount()}));
}

}
