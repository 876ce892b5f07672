/*  Stand-ins for the rooms, see docs/stand-ins.md. There are the four, as they begin; nothing shows or saves them.  */
#pragma once

#include "engine/container/Inject.h"
#include "game/gym/rooms/IRoomManager.h"
#include "game/gym/rooms/RoomFactory.h"

namespace Quillfen::Liftora {

class ClubRoom : public Room {
    using Room::Room;
};
class CityRoom : public Room {
    using Room::Room;
};
class SportClubRoom : public Room {
    using Room::Room;
};
class JuiceBarRoom : public Room {
    using Room::Room;
};

class LogicRoomManagerBase : public Object, public IRoomManager {
public:
    std::vector<Handle<Room>> AllRooms() const override;
    Room& Get(RoomType type) const override;
    Handle<IRoomView> GetView(RoomType) const override { return nullptr; }

private:
    void OnInjected() override;

    Inject<IRoomFactory> roomFactory{this};
    std::vector<Owned<Room>> rooms_;
};
class LogicRoomManagerGame : public LogicRoomManagerBase {};
class LogicRoomManagerDemo : public LogicRoomManagerBase {};

class RoomCapacity : public Object {
public:
    int GetStyleCapacity(RoomType) const { return 0; }
};

}
