/*  Makes the logic of a room, of the class that its type asks for. Add-ons may bring further types.  */
#pragma once

#include "game/gym/rooms/Room.h"

namespace Quillfen::Liftora {

class IRoomFactory {
public:
    using Constructor = Owned<Room> (*)(IRoomSetupDataInfo& info, std::optional<RoomData> data);

    virtual ~IRoomFactory() = default;

    /*  The caller injects it. Without saved data the room is a new one. Throws for a
        type that nobody has registered.  */
    virtual Owned<Room> CreateRoom(IRoomSetupDataInfo& info, std::optional<RoomData> data) const = 0;
    /*  Takes the place of an earlier one.  */
    virtual void Register(RoomType type, Constructor constructor) = 0;
};

class RoomFactory : public Object, public IRoomFactory {
public:
    RoomFactory();
    Owned<Room> CreateRoom(IRoomSetupDataInfo& info, std::optional<RoomData> data) const override;
    void Register(RoomType type, Constructor constructor) override { map_.Set(type, constructor); }

private:
    Map<RoomType, Constructor> map_;
};

}
