/*  The rooms, as other features see them.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/gym/rooms/RoomType.h"

#include <vector>

namespace Quillfen::Liftora {

class Room;

class IRoomView {
public:
    virtual ~IRoomView() = default;
    /*  All of it has been built.  */
    virtual bool IsReady() const = 0;
};

class IRoomManager {
public:
    virtual ~IRoomManager() = default;

    virtual std::vector<Handle<Room>> AllRooms() const = 0;
    /*  Throws for a room that the gym does not have.  */
    virtual Room& Get(RoomType type) const = 0;
    /*  None for one that is not shown.  */
    virtual Handle<IRoomView> GetView(RoomType type) const = 0;
};

}
