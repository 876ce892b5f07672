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

/*  The player has tapped what has no use for taps: the street, the lawn, a wall. Pieces and people are no longer selected
    then; whoever has let him select something else ends that. Not told while a lesson holds him.  */
class TappedBesideInteractionEvent : public IInteractionEvent {};

}
