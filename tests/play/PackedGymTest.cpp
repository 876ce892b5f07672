/*  The player may place pieces as closely as he likes: they close nobody in or out.  */
#include "engine/navigation/Navigation.h"
#include "engine/objects/Layers.h"
#include "game/gym/equipment/EquipmentManagerBase.h"
#include "game/gym/rooms/RoomConductor.h"
#include "play/Club.h"
#include "play/Guests.h"
#include "play/Pieces.h"
#include "play/PlayTest.h"
#include "play/Trainers.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Crowds the gym with pieces and checks that guests still get in, train and leave. CloseCorner
// fences off the corner at the origin, and IsShutIn asks the navigation mesh whether that fence
// really holds. The tests that use the fence assert this before they send anybody through it,
// since a gap would let them pass for nothing.
class PackedGymTest : public PlayTest {
protected:
    static constexpr int rockGarden = 118, gardenCells = 3;

    void SetUp() override { play.EnterAt(1); }
    /*  Gardens round the corner of the room, so many cells away from it.  */
    void CloseCorner(int cells) {
        auto& pieces = dynamic_cast<EquipmentManagerBase&>(PiecesOf(play));
        // Both rows run on past the corner, so that they meet there. With cells = 5, along takes
        // 0, 3 and 6, which puts gardens at 5:0, 5:3, 5:6 and at 0:5, 3:5, 6:5.
        for (int along = 0; along < cells + gardenCells; along += gardenCells) {
            pieces.CreateEquipment(rockGarden, {{cells, along}});
            pieces.CreateEquipment(rockGarden, {{along, cells}});
        }
        play.Wait(1);
    }
    static bool IsShutIn(const Vector3& place) {
        constexpr Vector3 hall{7.5f, 0, 1};
        // The mesh takes a mask, so the area's number becomes a bit. A way that needs any other
        // area does not count.
        return !Navigation::Current().GetMesh().Joins(place, hall, 1u << Layers::FindArea("Room"));
    }
};

TEST_F(PackedGymTest, AGuestReachesAMachineThatIsWalledInAndComesOutAgain) {
    PersonVisitor& guest = WaitForGuest(play);
    // Once he is gone the reference must not be touched; the handle turns empty instead, and the
    // last wait looks for that.
    const Handle<PersonVisitor> leaver = &guest;
    const Equipment& piece = *Handle(PieceFor(play, guest));
    EquipmentActor& machine = ActorOf(play, piece);
    machine.SetPlacement({{1, 1}, machine.GetPlacementInRoom().heading});
    CloseCorner(5);
    ASSERT_TRUE(IsShutIn(machine.Position()));
    guest.GetActor()->TeleportTo({4.5f, 0, 4.5f});

    SendToTrain(play, guest);
    play.Wait(3);
    play.Picture("in");
    WaitForState(play, guest, PersonState::ExerciseComplete, 40);
    TapGuest(play, guest);
    EXPECT_EQ(guest.State(), PersonState::Leaving);
    play.Wait(3);
    play.Picture("out");
    play.WaitUntil("him to be gone", [&] { return !leaver; }, 60);
}

TEST_F(PackedGymTest, WhoFindsTheLobbyFullDoesNotStayOnThePavement) {
    constexpr int lobbyCells = 14; // from the front wall
    auto& pieces = dynamic_cast<EquipmentManagerBase&>(PiecesOf(play));
    const PlacementGrid& grid = ClubView(play).GetRoomConductor().grid;
    // Each cell is checked before its palm is created, so cells that the grid refuses stay free.
    for (int x = 0; x < grid.Size().x; ++x)
        for (int y = 0; y < lobbyCells; ++y)
            if (grid.Check({.area = {{x, y}, RoomCoordinates::One}}, /*alsoCheckConstraints=*/true).IsValid())
                pieces.CreateEquipment(Kinds::palm, {{x, y}});
    play.Wait(1);
    // Depth is counted from the front wall, so a z above 0 means that he stands indoors.
    for (int guests = 0; guests < 4; ++guests)
        EXPECT_GT(WelcomeGuest(play, Kinds::treadmill).GetActor()->Position().z, 0);
    play.Picture("full");
}

/*  How far he stands from both outer walls. Right beside them the pavement is nearer than the hall.  */
class ShutInTest : public PackedGymTest, public WithParamInterface<float> {};
INSTANTIATE_TEST_SUITE_P(At, ShutInTest, Values(0.8f, 0.4f));

TEST_P(ShutInTest, AGuestGetsOut) {
    PersonVisitor& guest = WaitForGuest(play);
    const Handle<PersonVisitor> leaver = &guest;
    play.Gym().Get<IPersonManager>().SelectCharacterRequest(guest.Id()); // so that he does not stroll
    guest.GetActor()->StopMovement();
    guest.GetActor()->TeleportTo({GetParam(), 0, GetParam()});
    CloseCorner(4);
    ASSERT_TRUE(IsShutIn(guest.GetActor()->Position()));
    ASSERT_TRUE(guest.KickRequest());
    play.WaitUntil("him to be gone", [&] { return !leaver; }, 60);
}

}

}
