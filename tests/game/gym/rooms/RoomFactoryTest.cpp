/*
 * Asks a RoomFactory for a type of room before and after a creator for it is registered: first it
 * throws and names the type, then it hands the setup data to the creator.
 */
#include "game/gym/rooms/RoomFactory.h"

#include "game/gym/rooms/Room.h"

namespace Quillfen::Liftora {

namespace {

TEST(RoomFactoryTest, AnAddonBringsItsOwnRoom) {
    RoomFactory factory;
    RoomSetupData cafe;
    cafe.roomType = RoomType::JuiceCafe;
    EXPECT_THAT([&] { factory.CreateRoom(cafe, {}); },
                testing::ThrowsMessage<std::invalid_argument>(testing::StrEq("Can not create room of type JuiceCafe")));
    factory.Register(RoomType::JuiceCafe,
                     [](IRoomSetupDataInfo& info, std::optional<RoomData> data) { return Make<Room>(info, data); });
    // Without RoomData the room starts at expand level 0.
    EXPECT_EQ(factory.CreateRoom(cafe, {})->ExpandLevel(), 0);
}

}

}
