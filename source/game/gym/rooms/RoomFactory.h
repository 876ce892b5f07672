/*  Makes the logic of a room, of the class that its type asks for. Add-ons may bring further types.  */
#pragma once

#include "game/gym/rooms/Room.h"

namespace Quillfen::Liftora {

class IRoomFactory {
public:
    using Constructor = Owned<Room> (*)(const IRoomSetupDataInfo& info, RoomData data);

    virtual ~IRoomFactory() = default;

    /*  The caller injects and prepares it. Throws for a type that nobody has registered.  */
    virtual Owned<Room> CreateRoom(const IRoomSetupDataInfo& info, RoomData data) const = 0;
    /*  Takes the place of an earlier one.  */
    virtual void Register(RoomType type, Constructor constructor) = 0;
};

class RoomFactory : public Object, public IRoomFactory {
public:
    RoomFactory();
    Owned<Room> CreateRoom(const IRoomSetupDataInfo& info, RoomData data) const override;
    void Register(RoomType type, Constructor constructor) override { map_.Set(type, constructor); }

private:
    Map<RoomType, Constructor> map_;
};

}
