#include "game/gym/rooms/RoomsStandIns.h"

namespace Quillfen::Liftora {

namespace {

struct Cafe : IRoomSetupDataInfo {
    RoomType GetRoomType() const override { return RoomType::JuiceCafe; }
};

TEST(RoomFactoryTest, AnAddonBringsItsOwnRoom) {
    RoomFactory factory;
    EXPECT_THAT([&] { factory.CreateRoom(Cafe(), {}); },
                testing::ThrowsMessage<std::invalid_argument>(testing::StrEq("Can not create room of type JuiceCafe")));
    factory.Register(RoomType::JuiceCafe,
                     [](const IRoomSetupDataInfo& info, RoomData data) { return Make<Room>(info, data); });
    EXPECT_EQ(factory.CreateRoom(Cafe(), {.expandLevel = 2})->ExpandLevel(), 2);
}

}

}
