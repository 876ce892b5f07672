/*  Pieces, by touch: buying, placing, repairing, upgrading, moving and selling them, and helping a friend with his.  */
#include "engine/drawing/Camera.h"
#include "engine/pointer/Picking.h"
#include "engine/pointer/PointerInput.h"
#include "game/core/config/DataTables.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/equipment/EquipmentSignals.h"
#include "game/gym/equipment/view/EquipmentLook.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/shop/catalog/SportItems.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"
#include "play/Club.h"
#include "play/NoNewGuests.h"
#include "play/Pieces.h"
#include "play/PlayTest.h"
#include "play/Riches.h"
#include "play/Services.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;
using enum EquipmentState;

// Plays the handling of pieces the way a player does, with taps, holds, drags and pinches on what
// the camera shows, and compares the pieces, the money and the HUD with what should follow.
// EnterAt() comes first in nearly all tests and fixes the level and the money from which later
// sums are reckoned. The helpers turn a piece or a cell into a point on the screen, and they wait
// where the interface needs time to answer. ExpectNothingIsEdited() then checks that an edit has
// left nothing behind.
class EquipmentTest : public PlayTest {
protected:
    void EnterAt(int level) {
        // The save and the binding have to be in place before Enter(), while the money can only be
        // set in a running gym. NoNewGuests stands in for the visitors, so that none of them takes
        // a machine that a test is about to use.
        play.PutSave(Playthrough::SaveOf({.level = level}));
        play.InGym(Use<IClubVisitors, NoNewGuests>());
        play.Enter();
        SetMoney(play, Coins(5000));
        SetMoney(play, RavUrora(100));
        play.Wait(0.5);
    }

    /*  The middle of an actor's footprint if it stood on that cell.  */
    static Vector3 Centre(const EquipmentActor& actor, RoomCoordinates cell) {
        // Uses the footprint as the actor is turned now, so the result holds for its present
        // heading only.
        return actor.GetRoomConductor()->coordsMapper().AlignPositionFromRoomCooordinates(cell, actor.OrientedSize());
    }
    /*  Moves the finger, which is down on the piece, as far as the piece must go to reach the cell.  */
    void CarryTo(const EquipmentActor& actor, RoomCoordinates cell) {
        // Finds the point of the floor, at height 0, under the finger: from a height of 10 with a
        // direction of -0.5 in y, the ray gets there after 20 lengths.
        const Ray ray = Camera::Main()->RayThrough(PointerInput::Current().Position());
        const Vector3 floor = ray.At(-ray.from.y / ray.direction.y);
        // The finger moves by the way that the piece has to go, not to the cell itself, so it does
        // not matter where on the piece it was put down. On an axis without movement the sign is 0
        // and nothing is added.
        const Vector3 way = Centre(actor, cell) - actor.Position();
        // A piece follows once the finger is a whole cell away, so the finger goes a little farther.
        play.MoveFinger(Vector2(Camera::Main()->ToScreen(floor + way + glm::sign(way) * 0.02f)));
    }
    void DragTo(const EquipmentActor& actor, RoomCoordinates cell) {
        play.PutFinger(actor.Look().MainModel());
        CarryTo(actor, cell);
        play.LiftFinger();
    }
    void Tap(const Equipment& piece) {
        play.Tap(ActorOf(play, piece).Look());
        // A tap that follows sooner can count as part of a double tap and have no effect, so the
        // pause makes the next one a tap of its own.
        play.Wait(0.6);
    }
    void TapIconOf(const Equipment& piece) {
        play.Wait(0.5);
        play.Tap(*Handle(ActorOf(play, piece).GetOverheadUIIcon()));
        play.Wait(0.6);
    }
    void Edit(const Equipment& piece) {
        play.Hold(ActorOf(play, piece).Look());
        // A failed ASSERT leaves only this helper, and the test itself goes on.
        ASSERT_EQ(PiecesOf(play).EditingEquipmentId(), piece.Id());
    }
    void Press(std::string_view button) { play.Tap(Format("PlacementIcon(Clone)/{0}", button)); }
    // The end of an edit shows in four places: the manager, the buttons over the piece, the mode
    // of the HUD and the grid on the floor. It holds for the club only, since another room has
    // another HUD mode.
    void ExpectNothingIsEdited() {
        play.Wait(0.1);
        EXPECT_FALSE(PiecesOf(play).IsInEditMode());
        EXPECT_FALSE(play.Sees("PlacementIcon(Clone)"));
        EXPECT_EQ(GUIRoot::Hud().Mode(), HUDMode::Club);
        EXPECT_FALSE(ActorOf(play, PieceOf(play, Kinds::door)).GetRoomConductor()->GridActive());
    }
};

TEST_F(EquipmentTest, AMachineIsBoughtPlacedAndItsDeliverySkipped) {
    EnterAt(3);
    play.Picture("gym");
    const Handle preview = PickInShop(play, Kinds::legExtension);
    play.Wait(1);
    play.Picture("preview");
    // The corner of the bench is a place that is surely taken, so the confirmation must be refused
    // and the preview must stay.
    DragTo(*preview, PieceOf(play, Kinds::bench).GetPlacementInRoom().position);
    play.Wait(0.4);
    play.Picture("on-the-bench");
    Press("Confirm");
    EXPECT_TRUE(preview) << "not on another piece";

    DragTo(*preview, {8, 7});
    EXPECT_EQ(preview->GetPlacementInRoom().heading, 2) << "its front to the player";
    Press("Rotate");
    const PlacementInRoom chosen = preview->GetPlacementInRoom();
    // One turn adds one to the heading, from 2 to 3.
    EXPECT_EQ(chosen.heading, 3);
    // Placing and turning are free; the price is taken by the confirmation.
    EXPECT_EQ(CoinsOf(play), 5000);
    Press("Confirm");
    Equipment& machine = PieceOf(play, Kinds::legExtension);
    // The preview is replaced by a real piece, which has to take over its cell and heading.
    EXPECT_FALSE(preview);
    EXPECT_EQ(machine.GetPlacementInRoom(), chosen);
    EXPECT_EQ(machine.State(), Assembling);
    EXPECT_EQ(CoinsOf(play), 5000 - machine.GetEstateType().multiPrice[0].AmountOf(CurrencyType::Coins));
    ExpectNothingIsEdited();

    play.Wait(1);
    play.Picture("delivery");
    play.Wait(machine.TimeLeft() - 20.4f); // the last moment before it is free
    // Read before the tap, because afterwards there is no delivery left that has a price.
    const int skipPrice = machine.SkipCost().value().ToRavUrora();
    play.Tap(play.Get("Hud/SkipBtn"));
    play.Wait(1);
    EXPECT_EQ(machine.State(), Idle);
    EXPECT_EQ(GemsOf(play), 100 - skipPrice);
    Tap(machine);
    play.Picture("selected");
    EXPECT_TRUE(play.Reads("leg_extension"));
}

TEST_F(EquipmentTest, ANewPieceShowsItsFrontToThePlayerFromWhereverHeLooks) {
    EnterAt(3);
    for (const float yaw : {45.0f, 80.0f, 170.0f, -100.0f}) {
        CameraController::Instance()->Animate({.rotation = yaw});
        play.Wait(1.5);
        const Handle piece = PickInShop(play, Kinds::legExtension);
        // The forward direction of a piece points out of its back, so it must point the same way
        // as the camera looks. Headings are quarter turns and can miss the camera by up to 45
        // degrees, which gives 0.7, and the downward tilt of the camera lowers that further; hence
        // the limit of 0.4.
        const Vector3 back = piece->GetTransform().Forward(), ahead = Camera::Main()->GetTransform().Forward();
        EXPECT_GT(glm::dot(back, ahead), 0.4f) << yaw;
        play.Wait(0.5);
        // The preview has to go before the camera turns, or the next round would begin in the
        // middle of a purchase.
        Press("Cancel_left");
        play.Wait(0.5);
    }
}

TEST_F(EquipmentTest, AtTheEdgeOfTheScreenNoButtonLiesOverThePieceThatIsPlaced) {
    EnterAt(3);
    const Handle piece = PickInShop(play, Kinds::legExtension);
    play.Wait(1);
    CameraController& camera = *CameraController::Instance();
    camera.Animate({.position = piece->Position(), .zoom = 0.9f});
    play.Wait(2);
    const Area screen = Screen::Current().SafeArea();
    // Shares of the safe area at which the piece is to appear: near one side, near the other, and
    // beyond the end of the height.
    for (const Vector2 shares : {Vector2(0.04f, 0.5f), {0.96f, 0.5f}, {0.5f, 1.15f}}) {
        // The way in pixels from the wanted spot to the piece. Centring the camera on the ground
        // that far from the middle moves the piece by the same way in the other direction. On a
        // screen 1000 wide, with the piece at 500 and 40 wanted, the way is 460, and the ground at
        // 960 comes to the middle.
        const Vector2 way =
            Vector2(Camera::Main()->ToScreen(piece->Position())) - screen.least - shares * screen.Size();
        camera.CenterCameraOn(*camera.GroundAt(screen.Middle() + way));
        play.Wait(2);
        play.Picture("edge");
        // An element of the interface at this pixel would take the touch and keep the piece from
        // being dragged.
        EXPECT_THAT(Picking::Elements(Spot(piece->Look().MainModel()).Pixel()), IsEmpty());
    }
}

TEST_F(EquipmentTest, TheBubbleOfADeliveryCountsTheTickets) {
    EnterAt(8);
    PickInShop(play, Kinds::legExtension);
    play.Wait(0.6);
    Press("Confirm");
    // The bubble is already up when the number changes, so it must follow the balance and not just
    // read it once.
    for (const int tickets : {2, 5}) { // bought in the meantime
        SetMoney(play, SkipIts(tickets));
        play.Wait(0.6);
        EXPECT_EQ(play.Read("EquipmentSkipIcon(Clone)"), std::to_string(tickets));
    }
    play.Picture("tickets");
}

TEST_F(EquipmentTest, APurchaseThatIsGivenUpCostsNothing) {
    // In the last case one coin cannot pay the price, so confirming asks for gems instead. The
    // back key then has to give up the purchase as a whole and not leave the preview standing.
    const struct {
        const char* how;
        int coins;
        std::function<void()> giveUp;
    } cases[] = {
        {"its button", 5000, [&] { Press("Cancel_left"); }},
        {"the back key", 5000, [&] { play.PressBack(); }},
        {"no gems for the coins that he lacks", 1, [&] { Press("Confirm"), play.Wait(0.6), play.PressBack(); }},
    };
    EnterAt(3);
    const size_t pieces = PiecesOf(play).Equipments().Size();
    for (const auto& each : cases) {
        SCOPED_TRACE(each.how);
        // Sets the coins anew for each case, so that the check below can compare with exactly this
        // number.
        SetMoney(play, Coins(each.coins));
        const Handle preview = PickInShop(play, Kinds::treadmill);
        play.Wait(1);
        each.giveUp();
        play.Wait(0.5);
        EXPECT_FALSE(preview);
        EXPECT_EQ(PiecesOf(play).Equipments().Size(), pieces);
        EXPECT_EQ(CoinsOf(play), each.coins);
        // Above all for the last case: the offer to pay with gems was declined, so none may be
        // missing.
        EXPECT_EQ(GemsOf(play), 100);
        ExpectNothingIsEdited();
    }
}

TEST_F(EquipmentTest, AMachineBreaksAndIsRepairedUpgradedMovedAndSold) {
    EnterAt(15);
    Give(play, Platinum(1));
    Give(play, CommodityType::Wrench, 1);
    // Counted after the gift, since there may have been some before.
    const int wrenches = AmountOf(play, CommodityType::Wrench);
    const Handle preview = PickInShop(play, Kinds::legExtension);
    play.Wait(1);
    DragTo(*preview, {8, 7});
    Press("Confirm");
    // The hour lets the delivery run out while the game is closed. The pieces are made anew by the
    // restart, which is why the machine is looked up only afterwards.
    play.Restart(TimeSpan::FromHours(1));
    Handle machine = &PieceOf(play, Kinds::legExtension);
    play.Wait(0.5);
    play.Picture("delivered");
    TapIconOf(*machine);

    int uses = 0;
    // Wear has a random part, so the number of uses is checked as a range.
    for (; machine->IsUsable(); ++uses) {
        machine->StartPendingExercise(Constants::NewPersonaId, 1, *machine->GetEstateType().exercises[2]);
        machine->EndExercise();
    }
    EXPECT_THAT(uses, AllOf(Ge(20), Le(40)));
    TapIconOf(*machine);
    play.Picture("broken");
    play.Wait(0.4);
    const int gems = GemsOf(play);
    // Kept as a point on the screen and not as the button, so that the later taps land on the same
    // spot even when something else has appeared there.
    const Vector2 repair = Spot(play.Get("Repair/Repair")).Reach();
    // The first tap starts the repair and uses one wrench. The four that follow within a second
    // must neither use another nor skip the repair for gems.
    for (int tap = 0; tap < 5; ++tap) {
        play.Tap(repair);
        play.Wait(0.2);
    }
    EXPECT_EQ(AmountOf(play, CommodityType::Wrench), wrenches - 1);
    EXPECT_EQ(GemsOf(play), gems) << "an impatient hand must not pay for the end of the repair";
    play.Wait(0.6);
    play.Picture("repairing");
    // After the pause the button does work: the guard against hasty taps must not block a skip
    // that is meant.
    play.Tap("Hud/SkipBtn");
    play.Wait(0.5);
    EXPECT_EQ(machine->State(), Idle);
    EXPECT_GE(machine->Health(), 60);

    // Read before the upgrade, because afterwards "next" would describe the level after it.
    const EquipmentUpgradeInfo upgrade = *PiecesOf(play).GetEquipmentUpgradeInfo(machine->Id()).next;
    int coins = CoinsOf(play) - upgrade.costAmount;
    Tap(*machine);
    play.Picture("exercises");
    play.Tap("idUpgrade");
    play.Wait(0.6);
    play.Picture("upgrade");
    play.TapAlias("UpgradeButtonAvailable");
    play.Wait(0.3);
    play.Picture("upgraded");
    EXPECT_EQ(machine->UpgradeLevel(), 1);
    EXPECT_EQ(CoinsOf(play), coins);

    // One finger holds the machine until it can be moved, and carries it off.
    play.Wait(3);
    // The finger stays down from the long press to the drag. After one second in all the machine
    // can be moved, without being touched a second time.
    play.PutFinger(ActorOf(play, *machine).Look());
    play.Wait(0.6);
    play.Picture("holding");
    play.Wait(0.4);
    CarryTo(ActorOf(play, *machine), {4, 7});
    play.LiftFinger();
    play.Wait(0.4);
    play.Picture("moved");
    Press("Confirm");
    ExpectNothingIsEdited();
    // Taken as a copy, because the machine itself does not outlive the kill.
    const EquipmentData before = machine->Data();
    EXPECT_EQ(before.placementInRoom.position, (RoomCoordinates{4, 7}));

    play.Frames(2);
    play.Kill();
    play.Enter();
    // The old handle belongs to the gym that was killed, so the machine has to be found again
    // before its place, health and level are compared.
    machine = &PieceOf(play, Kinds::legExtension);
    EXPECT_EQ(machine->GetPlacementInRoom(), before.placementInRoom);
    EXPECT_EQ(machine->Health(), before.health);
    EXPECT_EQ(machine->UpgradeLevel(), 1);

    // A sale returns a quarter of the price and a quarter of what the upgrade cost: 200 and 100
    // would bring 50 + 25.
    coins += machine->GetEstateType().multiPrice[0].AmountOf(CurrencyType::Coins) / 4 + upgrade.costAmount / 4;
    play.Wait(0.5);
    Edit(*machine);
    Press("Sell");
    play.Wait(1.5);
    play.Picture("sell");
    play.TapAlias("btnConfirm");
    EXPECT_FALSE(machine);
    ExpectNothingIsEdited();
    // The money is compared only after a new start, so the sale must have reached the save and
    // must not be paid a second time.
    play.Restart();
    play.Wait(3);
    EXPECT_EQ(CoinsOf(play), coins);
    EXPECT_EQ(PiecesOf(play).GetEquipmentsCount({.estateTypeID = Kinds::legExtension}), 0);
}

TEST_F(EquipmentTest, TheGreyedSellButtonTellsWhyAndComesAliveWhenTheGuestIsDone) {
    EnterAt(3);
    // The bench belongs to the gym from the start and cannot be sold. The button still answers,
    // with a text that goes away by itself.
    Edit(PieceOf(play, Kinds::bench));
    Press("Sell");
    play.Wait(0.2);
    play.Picture("not-for-sale");
    EXPECT_TRUE(play.Reads("EquipmentPlacementNotForSale"));
    play.Wait(4);
    EXPECT_FALSE(play.Reads("EquipmentPlacementNotForSale"));
    play.PressBack();

    BuyPiece(play, Kinds::legExtension);
    Equipment& machine = PieceOf(play, Kinds::legExtension);
    // A machine in use may be edited but not sold, and the reason given differs from that of the
    // bench.
    machine.StartPendingExercise(Constants::NewPersonaId, 1, *machine.GetEstateType().exercises[0]);
    Edit(machine);
    Press("Sell");
    play.Wait(0.2);
    EXPECT_TRUE(play.Reads("EquipmentPlacementInUse"));
    machine.EndExercise();
    // The edit was not restarted, so the button has to notice by itself that the guest is done.
    Press("Sell");
    play.Wait(0.6);
    EXPECT_TRUE(play.Reads("ConfirmSellEquipmentHeader"));
}

TEST_F(EquipmentTest, AMoveThatIsGivenUpOrEndsOnAnotherPieceIsUndone) {
    EnterAt(3);
    const Equipment &bench = PieceOf(play, Kinds::bench), &dumbbells = PieceOf(play, Kinds::dumbbells);
    const PlacementInRoom home = bench.GetPlacementInRoom();
    // The position of the actor is kept as well, because the data of a piece could be right while
    // its model still stands elsewhere.
    const Vector3 stood = ActorOf(play, bench).Position();
    Edit(bench);
    DragTo(ActorOf(play, bench), {6, 7});
    play.PressBack();
    ExpectNothingIsEdited();
    EXPECT_EQ(ActorOf(play, bench).Position(), stood);

    Edit(bench);
    DragTo(ActorOf(play, bench), PieceOf(play, Kinds::treadmill).GetPlacementInRoom().position);
    // Tapping another piece moves the edit over to it. The bench lies on the treadmill at this
    // moment, so its move cannot be kept and it goes back home.
    Tap(dumbbells);
    EXPECT_EQ(PiecesOf(play).EditingEquipmentId(), dumbbells.Id());
    EXPECT_EQ(bench.GetPlacementInRoom(), home);
    EXPECT_EQ(ActorOf(play, bench).Position(), stood);
}

TEST_F(EquipmentTest, TheExercisesOfAMachineGoWhenSomebodyElseTakesIt) {
    EnterAt(3);
    Equipment& bench = PieceOf(play, Kinds::bench);
    Tap(bench);
    EXPECT_TRUE(play.Sees("ExerciseSelector/Exercise1"));
    // Reserves the bench for somebody else while its exercises are shown. The panel must close, as
    // they can no longer be chosen.
    bench.SchedulePendingExercise(/*ignoreState=*/false);
    play.Wait(0.6);
    EXPECT_FALSE(play.Sees("ExerciseSelector/Exercise1"));
}

TEST_F(EquipmentTest, AfterAnExerciseWithItsPanelOpenTheFirstTapUsesTheMachineOrRepairsIt) {
    EnterAt(15);
    Equipment& machine = PieceOf(play, Kinds::bench);
    // Selects the machine between the start and the end of the exercise, so that its panel is open
    // while it is in use and is still there when it becomes free.
    const auto train = [&] {
        machine.StartPendingExercise(Constants::NewPersonaId, 1, *machine.GetEstateType().exercises[0]);
        PiecesOf(play).SelectEquipmentRequest(machine.Id());
        machine.EndExercise();
    };
    train();
    // The leftover panel must not swallow this tap, which has to bring up the exercises at once.
    Tap(machine);
    EXPECT_TRUE(play.Sees("ExerciseSelector/Exercise1"));
    while (machine.IsUsable()) train();
    play.Wait(0.5);
    TapIconOf(machine);
    EXPECT_TRUE(play.Reads("RepairPanel.Buy"));
}

TEST_F(EquipmentTest, AnIconStaysUnderTheFingerThatHasPressedIt) {
    EnterAt(3);
    Equipment& machine = PieceOf(play, Kinds::bench);
    WearOut(machine);
    play.Wait(0.5);
    play.PutFinger(*Handle(ActorOf(play, machine).GetOverheadUIIcon()));
    // The camera moves away while the finger rests, and an icon that followed its machine would
    // slide out from under it. Lifting the finger at the old spot still has to count as a press.
    IGameCamera::Instance()->CenterCameraOn(ActorOf(play, PieceOf(play, Kinds::door)).Position());
    play.Wait(0.3);
    play.LiftFinger();
    play.Wait(0.5);
    EXPECT_TRUE(play.Reads("RepairPanel.Buy"));
}

TEST_F(EquipmentTest, ADoubleTapOnAMachineLeavesItsExercisesOpen) {
    EnterAt(3);
    const Spot bench = ActorOf(play, PieceOf(play, Kinds::bench)).Look();
    play.Tap(bench);
    // A second tap after 0.2 seconds belongs to the first and leaves the panel open. The next
    // comes 0.9 seconds later, counts on its own and closes it.
    for (const auto& [pause, isOpen] : {std::pair(0.2, true), {0.6, false}}) {
        play.Wait(pause);
        play.Tap(bench);
        play.Wait(0.3);
        EXPECT_EQ(play.Sees("ExerciseSelector/Exercise1"), isOpen);
    }
}

TEST_F(EquipmentTest, AWindowThatComesUpEndsALongPress) {
    EnterAt(3);
    play.PutFinger(ActorOf(play, PieceOf(play, Kinds::bench)).Look());
    // Half of the second that a long press takes, so the window comes before the piece is picked
    // up.
    play.Wait(0.5);
    play.Gym().Get<Signals::WindowRequestSignal>().Dispatch(WindowTypes::StorageWt());
    play.Wait(1);
    play.LiftFinger();
    ExpectNothingIsEdited();
    // A press that is broken off must hand the camera back to the player.
    EXPECT_FALSE(IGameCamera::Instance()->states.manualInputForbidden);
}

TEST_F(EquipmentTest, ALongPressBesideTheListOfGuestsPutsItAway) {
    EnterAt(3);
    play.Tap("Hud/Guests");
    play.Wait(0.6);
    // The long press has to reach the bench although the list is open, and must close the list
    // without a separate tap.
    Edit(PieceOf(play, Kinds::bench));
    play.Wait(0.6);
    EXPECT_FALSE(GUIRoot::Windows().IsAnyUp());
    Press("Confirm");
    ExpectNothingIsEdited();
}

TEST_F(EquipmentTest, NeitherTheMapNorABuildingComesInTheWayOfAMove) {
    EnterAt(3);
    Edit(PieceOf(play, Kinds::bench));
    // The same four pinches lead to the map when nothing is edited. During an edit the mode must
    // not change.
    for (int pinch = 0; pinch < 4; ++pinch) play.Pinch(0.3f);
    EXPECT_EQ(GUIRoot::Hud().Mode(), HUDMode::Editing);
    IGameCamera::Instance()->CenterCameraOn({-2, 0, 5});
    play.Wait(1);
    play.Tap(*Handle(World::Find("City/Places/Hq")));
    play.Wait(0.1);
    // The tap on the building opens nothing; instead the button swells for a moment, so it is
    // measured shortly after the tap.
    EXPECT_GT(play.Get("PlacementIcon(Clone)/Confirm").transform.LocalScale().x, 1) << "it says what comes first";
    play.Wait(0.4);
    EXPECT_FALSE(GUIRoot::Windows().IsAnyUp());
    play.PressBack();
    ExpectNothingIsEdited();
}

TEST_F(EquipmentTest, WhileAPieceIsMovedBoxesStayClosedAndAnotherFingerTakesNothingAway) {
    EnterAt(3);
    PickInShop(play, Kinds::legExtension);
    play.Wait(0.6);
    Press("Confirm");
    const Equipment& delivered = PieceOf(play, Kinds::legExtension);
    // Waits until the delivery has run out by itself, so a closed box stands in the gym.
    play.Wait(delivered.TimeLeft() + 0.5);
    const Equipment& bench = PieceOf(play, Kinds::bench);
    Edit(bench);
    Tap(delivered);
    EXPECT_EQ(delivered.State(), AssemblyComplete);
    EXPECT_EQ(PiecesOf(play).EditingEquipmentId(), bench.Id());

    constexpr int64_t otherFinger = 7;
    const EquipmentActor& actor = ActorOf(play, bench);
    play.PutFinger(actor.Look().MainModel());
    // The second finger comes down while the first holds the piece, and it is lifted before the
    // first. Neither may end the drag or pull the piece elsewhere.
    PointerInput::Current().Touch(otherFinger, {200, 200});
    play.Wait(0.2);
    CarryTo(actor, {6, 7});
    PointerInput::Current().LiftTouch(otherFinger);
    play.LiftFinger();
    EXPECT_EQ(actor.GetPlacementInRoom().position, (RoomCoordinates{6, 7}));
}

TEST_F(EquipmentTest, FromTheMapTheCameraComesDownToAPieceThatIsBought) {
    EnterAt(3);
    for (int pinch = 0; pinch < 4; ++pinch) play.Pinch(0.3f);
    // Without a HUD mode the player is on the map, which is the starting point that the test
    // needs.
    ASSERT_EQ(GUIRoot::Hud().Mode(), HUDMode::None);
    ASSERT_TRUE(PickInShop(play, Kinds::treadmill));
    // Shortly after the choice the camera must still be on its way. Only at the end of its flight
    // does the HUD change to editing.
    play.Frames(5);
    EXPECT_EQ(GUIRoot::Hud().Mode(), HUDMode::None) << "it does not jump";
    play.Wait(1.5);
    play.Picture("from-the-map");
    EXPECT_EQ(GUIRoot::Hud().Mode(), HUDMode::Editing);
    Press("Cancel_left");
    ExpectNothingIsEdited();
}

TEST_F(EquipmentTest, APurchaseEndsTheMoveOfAnotherPiece) {
    EnterAt(3);
    const Equipment& bench = PieceOf(play, Kinds::bench);
    Edit(bench);
    DragTo(ActorOf(play, bench), {6, 7});
    const PlacementInRoom chosen = ActorOf(play, bench).GetPlacementInRoom();
    ASSERT_TRUE(PickInShop(play, Kinds::treadmill)) << "the shop can lie over the gym meanwhile";
    // Unlike a move that is given up, this one is kept: the place was free, so the purchase
    // settles it before its own edit begins.
    EXPECT_EQ(bench.GetPlacementInRoom(), chosen);
    play.Wait(1);
    Press("Cancel_left");
    ExpectNothingIsEdited();
}

TEST_F(EquipmentTest, TheCameraGoesToASportMachineWhichIsBoughtWhereItStands) {
    EnterAt(13);
    // The hall is unlocked and its waiting time skipped for money, more than EnterAt() provides.
    Give(play, Coins(100'000));
    Give(play, RavUrora(1000));
    ASSERT_TRUE(RoomOf(play, RoomType::SportClub).TryUnlockRequest());
    ASSERT_EQ(RoomOf(play, RoomType::SportClub).TrySkipAsync().Result(), SkipResult::Skipped);
    play.Restart();
    IGameCamera::Instance()->Animate({.zoom = 0}); // the shop can be reached from the map, too
    play.Wait(1);
    const Equipment& machine = PieceOf(play, Kinds::roadTrainer);
    // Sends the signal for the shop's own entry, found by the id that it shares with the machine.
    for (auto* item : play.Gym().Get<ShoppingProvider>().GetDefaultShop().GetItems<SportEquipShopItem>())
        if (item->Id() == Kinds::roadTrainer) play.Gym().Get<Signals::TryToBuySportEquipSignal>().Dispatch(item);
    play.Wait(1.5);
    play.Picture("locked");
    // The machine must appear in the middle of the screen, at most a fiftieth of its size away.
    EXPECT_LT(glm::distance(Vector2(Camera::Main()->ToShares(ActorOf(play, machine).Position())), Vector2(0.5f)),
              0.02f);
    // Only looking at it must not buy it; the state may change with the confirmation.
    EXPECT_EQ(machine.State(), Locked);
    EXPECT_EQ(GUIRoot::Hud().Mode(), HUDMode::Editing);
    Press("Confirm");
    EXPECT_EQ(GUIRoot::Hud().Mode(), HUDMode::SportClub);
    EXPECT_TRUE(machine.IsInDelivery());
    EXPECT_FALSE(PiecesOf(play).IsInEditMode());
}

TEST_F(EquipmentTest, NoRoofLiesOverWhatIsBoughtInTheHallNextDoor) {
    play.TakeSave("tests/saves/level-40.save"); // its free ground is near the hall
    play.Enter();
    IGameCamera::Instance()->Animate({.position = Vector3(23.5f, 0, 9)}, /*forceInterrupt=*/true);
    play.Wait(1);
    // Over the hall the club is not active. This has to hold first, or the last check would prove
    // nothing.
    ASSERT_FALSE(ClubView(play).IsActivated());
    ASSERT_TRUE(PickInShop(play, Kinds::palm));
    play.Wait(1);
    EXPECT_TRUE(ClubView(play).IsActivated());
}

TEST_F(EquipmentTest, AFriendsBrokenMachineIsRepairedTapByTapAndOnce) {
    EnterAt(8);
    play.GoToZida();
    play.WaitForNextGym();
    const Json saved = (*Resources::Load<Json>("Saves/savegame_demo"))["Equipment"]["equipmentData"];
    // Compares the friend's gym with the save it is built from: no piece may be moved on loading,
    // and none may stand on an invalid place.
    for (const Json& record : saved.Elements()) {
        const EquipmentActor& actor = ActorOf(play, *Handle(PiecesOf(play).FindEquipmentById(record["id"].Whole())));
        EXPECT_TRUE(actor.IsPlacementValid());
        EXPECT_EQ(WriteJson(actor.GetPlacementInRoom()), record["placement"]);
    }
    // In a friend's gym the door cannot be selected.
    EXPECT_FALSE(PiecesOf(play).SelectEquipmentRequest(PieceOf(play, Kinds::door).Id()));

    struct Listener : Object {
        int helps = 0;
    } server;
    // Counts the help that is reported, since further taps on a repaired machine must not report
    // it again.
    play.Gym().Get<Signals::FixHelpProvided>().AddListener(&server, [&server](int) { ++server.helps; });
    const Equipment& broken = *PiecesOf(play).FindEquipment({.states = {BrokenHelpRequested}});
    PiecesOf(play).SelectEquipmentRequest(broken.Id());
    play.Wait(1.5);
    play.Picture("friend");
    // The repair takes several taps, and 18 are more than enough, so some of them come after its
    // end.
    for (int tap = 0; tap < 18; ++tap) play.Tap(*ActorOf(play, broken).GetOverheadUIIcon());
    EXPECT_EQ(server.helps, 1);
    EXPECT_FALSE(play.Reads("FriendRepair.Hint"));
}

}

}
