/*  What anybody may hear of the rooms.  */
#pragma once

#include "engine/container/StaticEvent.h"
#include "game/gym/rooms/RoomType.h"

namespace Quillfen::Liftora {

class Room;

/*  Sent after every unlock, expansion and skip.  */
class RoomSizeUpdatedEvent : public StaticEvent<RoomSizeUpdatedEvent, Room&> {};
/*  The active room is the one that the player looks into. This one carries its name.  */
class RoomActivatedEvent : public StaticEvent<RoomActivatedEvent, std::string_view> {};
class RoomDeactivatedEvent : public StaticEvent<RoomDeactivatedEvent, RoomType> {};

}
