/*
 * Builds one room for each type of a fixed list as soon as injection is done, and owns them from
 * then on. Others reach them through handles or references, which do not keep a room alive.
 */
#include "game/gym/rooms/RoomsStandIns.h"

namespace Quillfen::Liftora {

namespace {
struct RoomSetup : IRoomSetupDataInfo {
    explicit RoomSetup(RoomType type)
        : type(type) {}
    RoomType GetRoomType() const override { return type; }
    RoomType type;
};
}

// The rooms are made here and not in a constructor, because the factory is itself injected. Empty
// data makes each of them a new room.
void LogicRoomManagerBase::OnInjected() {
    for (const RoomType type : {RoomType::Club, RoomType::City, RoomType::SportClub, RoomType::JuiceBar})
        rooms_.push_back(roomFactory->CreateRoom(RoomSetup(type), {}));
}

std::vector<Handle<Room>> LogicRoomManagerBase::AllRooms() const {
    std::vector<Handle<Room>> all;
    for (const Owned<Room>& room : rooms_) all.emplace_back(room.get());
    return all;
}

// A type outside the list above, for instance JuiceCafe, ends in GoneError and not in a null
// result.
Room& LogicRoomManagerBase::Get(RoomType type) const {
    const auto found = std::ranges::find(rooms_, type, &Room::Type);
    if (found == rooms_.end()) throw GoneError(NameOf(type));
    return **found;
}

}
