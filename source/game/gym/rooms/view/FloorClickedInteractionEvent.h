#pragma once

#include "game/gym/navigation/Destination.h"
#include "game/ui/input/InteractionHub.h"

namespace Quillfen::Liftora {

/*  The player has tapped the floor of the active room.  */
class FloorClickedInteractionEvent : public IInteractionEvent {
public:
    FloorClickedInteractionEvent(RoomType view, RoomCoordinates cell, const PointerData* eventData = nullptr)
        : view(view)
        , destination(cell)
        , eventData(eventData) {}

    RoomType view;
    CoordinatesDestination destination;
    const PointerData* eventData; /* valid while the event is handled */
};

}
