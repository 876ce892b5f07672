/*  A room on screen, and the presenter of all rooms, as the views of people and pieces see them. Zones and cells are
    the matter of a room's RoomConductor.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/gym/grid/PlacementGrid.h"
#include "game/gym/rooms/RoomType.h"
#include "game/gym/world/IActor.h"

#include <functional>

namespace Quillfen::Liftora {

class IEquipmentActor;

enum class ScreenHalf { Left, Right };

class IRoomView {
public:
    virtual ~IRoomView() = default;

    /*  All of it has been built.  */
    virtual bool IsReady() const = 0;
    virtual bool IsActivated() const = 0;
    virtual RoomConductor& GetRoomConductor() const = 0;
    virtual RoomType GetRoomType() const = 0;
    virtual const std::string& RoomName() const = 0;
    /*  The parent of its people and pieces.  */
    virtual SceneObject& RoomObject() const = 0;
    virtual DisplayMode ActorsDisplayMode() const = 0;
    virtual Vector3 HomeFocusPosition() const = 0;

    /*  Moves the camera into the room, and tells whether it got there. A locked room asks to be unlocked instead.  */
    virtual void StartTransitionToRoom(std::function<void(bool)> onComplete = {}) = 0;
    /*  Moves the camera until the place is seen in the middle of that half, beside a panel in the other one. It stops
        at the room's edge, since a camera that leaves the room closes it, and the list in which the player chose.
        False, and no call back, while the camera makes a move that may not be interrupted.  */
    virtual bool ShowAt(const Vector3& place, ScreenHalf half, std::function<void(bool)> onComplete = {}) const = 0;
    virtual PlacementInRoom FindFreeSpaceForEquipment(const IEquipmentActor& actor,
                                                      FindPlacementOptions options) const = 0;
};

/*  It is the neighbour of the other presenters, and is bound in the gym's context from its wake on.  */
class IClubInteractionProvider {
public:
    virtual ~IClubInteractionProvider() = default;

    virtual std::vector<IRoomView*> Rooms() const = 0;
    /*  These three are null where there is no such room.  */
    virtual IRoomView* ActiveRoom() const = 0;
    virtual IRoomView* GetRoom(std::string_view roomName) const = 0;
    virtual IRoomView* GetRoomOfType(RoomType type) const = 0;
    /*  False, also to the callback, for an unknown room.  */
    virtual bool TransitionToRoomRequest(std::string_view roomName, std::function<void(bool)> onComplete = {}) = 0;
    virtual void AllowRoomsActivation(bool allow) = 0;

    /*  These three are sent for the active room only.  */
    Event<PointerData&, RoomType> onFloorPointerClick, onFloorPointerDown, onFloorPointerUp;
    /*  The map deactivates the view of the active room, too, until the player zooms in again.  */
    Event<IRoomView&> onRoomActivatedEvent, onRoomDeactivatedEvent;
    Event<IRoomView&> onRoomResizedEvent;
};

}
