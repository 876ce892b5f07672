/*  One room of the gym: what it is from the start, and what has become of it.  */
#pragma once

#include "engine/objects/Object.h"
#include "game/gym/rooms/RoomData.h"
#include "game/gym/rooms/RoomType.h"

namespace Quillfen::Liftora {

/*  How the scene sets a room up.  */
class IRoomSetupDataInfo {
public:
    virtual ~IRoomSetupDataInfo() = default;
    virtual RoomType GetRoomType() const = 0;
};

class Room : public Object {
public:
    Room(const IRoomSetupDataInfo& info, RoomData data)
        : type_(info.GetRoomType())
        , data_(std::move(data)) {}

    RoomType Type() const { return type_; }
    /*  0 for one that is still locked.  */
    int ExpandLevel() const { return data_.expandLevel; }

private:
    RoomType type_;
    RoomData data_;
};

}
