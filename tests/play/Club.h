/*  The club of a playthrough, behind the screen.  */
#pragma once

#include "game/gym/building/BlockGridRoomView.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/Room.h"
#include "play/Playthrough.h"

namespace Quillfen::Liftora {

/* Reaches through the running gym's room manager to a room or to the club's view. */
inline Room& RoomOf(Playthrough& play, RoomType type) { return play.Gym().Get<IRoomManager>().Get(type); }
/* The cast throws std::bad_cast if the club's view is of another class. */
inline BlockGridRoomView& ClubView(Playthrough& play) {
    return dynamic_cast<BlockGridRoomView&>(*play.Gym().Get<IRoomManager>().GetView(RoomType::Club));
}

}
