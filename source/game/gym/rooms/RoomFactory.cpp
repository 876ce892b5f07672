/*
 * Turns a room type into a room of the matching class by looking up a construction function in a
 * map. The constructor fills the map with the built-in types, Register adds or replaces entries,
 * and CreateRoom calls what it finds. The room comes back owned by the caller and not yet
 * injected.
 */
#include "game/gym/rooms/RoomFactory.h"

#include "engine/values/Format.h"
#include "game/gym/rooms/ClubRoom.h"
#include "game/gym/rooms/JuiceBarRoom.h"
#include "game/gym/rooms/SportClubRoom.h"

namespace Quillfen::Liftora {

namespace {
// One instance per class gives plain functions of the same signature, which is what lets them
// share the map as Constructor pointers.
template <class T> Owned<Room> Construct(IRoomSetupDataInfo& info, std::optional<RoomData> data) {
    return Make<T>(info, std::move(data));
}
}

// A type without an entry here, such as JuiceCafe, can be created only after a Register call for
// it.
RoomFactory::RoomFactory()
    : map_{{RoomType::Club, &Construct<ClubRoom>},
           {RoomType::City, &Construct<CityRoom>},
           {RoomType::SportClub, &Construct<SportClubRoom>},
           {RoomType::JuiceBar, &Construct<JuiceBarRoom>}} {}

Owned<Room> RoomFactory::CreateRoom(IRoomSetupDataInfo& info, std::optional<RoomData> data) const {
    // The null default covers a missing type, and a type registered with a null function ends in
    // the same exception.
    const Constructor construct = map_.Get(info.roomType, nullptr);
    if (!construct) throw std::invalid_argument(Format("Can not create room of type {0}", NameOf(info.roomType)));
    return construct(info, std::move(data));
}

}
