/*
 * Welcomes a beginner and reports the new level to analytics when a hall opens, but does neither
 * while a wait is still attached to the room.
 */
#include "game/gym/rooms/SportClubRoom.h"

#include "game/features/sport/ISportClub.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

void SportClubRoom::OnRoomSizeUpdated() {
    if (Skippable()) return; // the wait has only become shorter
    logicSportsmen->WelcomeBeginner();
    analytics->SportClubRoomUnlockedEvent(ExpandLevel());
}

}
