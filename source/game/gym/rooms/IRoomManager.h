/*  The rooms, as other features and their presenter see them. At most one is active: the one that the player looks
    into.  */
#pragma once

#include "engine/objects/Event.h"
#include "game/gym/rooms/IQueueMember.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/gym/rooms/RoomSetupData.h"

#include <memory>
#include <vector>

namespace Quillfen::Liftora {

class ISkipSettings;
class Room;

class IRoomManager {
public:
    virtual ~IRoomManager() = default;

    virtual std::vector<Handle<Room>> AllRooms() const = 0;
    /*  A room that the gym does not have is one that does not exist, see NullRoom.  */
    virtual Room& Get(RoomType type) const = 0;
    /*  None for one that is not shown.  */
    virtual Handle<IRoomView> GetView(RoomType type) const = 0;
    virtual std::shared_ptr<const ISkipSettings> UnlockOrExpandSkipSettings() const = 0;

    /*  Null while none is.  */
    virtual Room* ActiveRoom() const = 0;
    /*  A locked room never becomes active. While activation is not allowed, the active one stays; after that,
        the room opens in which the player has ended up.  */
    virtual void ActivateRoom(RoomType type) = 0;
    virtual void DeactivateRoomRequest(RoomType type) = 0;
    virtual void AllowRoomsActivation(bool allow) = 0;
    /*  Moves the camera there.  */
    virtual void TryTransitTo(RoomType type) = 0;

    // Queues. Rooms go by their names here, as people know them.
    virtual void StartQueuesFilling() = 0;
    /*  -1 for somebody who does not wait.  */
    virtual int GetQueueIndex(const IQueueMember& member) const = 0;
    virtual int GetNumberOfPersonsInQueue(std::string_view roomName) const = 0;
    virtual int GetRoomCurrentQueueMaxPlaces(std::string_view roomName, bool autoFillLimit) const = 0;
    /*  None if the queue does not offer that place.  */
    virtual std::optional<QueueSpot> GetPersonQueueCandidateZoneName(const IQueueMember& member, int queueIndex) = 0;

    Event<RoomType> onRoomActivatedEvent, onRoomDeactivatedEvent;
    Event<RoomType> onRoomUnlockComplete; /* also of a block, and after a skip */
    Event<> onRoomsExpandAvailabilityUpdatedEvent;
};

/*  What the rooms' logic asks of their presenter.  */
class IPresentationClub {
public:
    virtual ~IPresentationClub() = default;

    virtual std::vector<RoomSetupData> RoomsSetupDataInfo() const = 0;
    virtual IRoomView* GetRoomOfType(RoomType type) const = 0;
    virtual void SetSize(const Room& room, bool animate) = 0;
    virtual void UpdateStyle() = 0;
};

}
