/*  The rooms on screen: the club's building, buying a block, and opening the sport club.  */
#include "engine/drawing/Camera.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/drawing/people/Humanoid.h"
#include "engine/objects/Layers.h"
#include "engine/objects/World.h"
#include "engine/pointer/Collider.h"
#include "game/gym/building/UnblockableCell.h"
#include "game/gym/building/WallSector.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/player/storage/StorageEvents.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"
#include "play/Athletes.h"
#include "play/Bar.h"
#include "play/Club.h"
#include "play/Pieces.h"
#include "play/Riches.h"
#include "play/Services.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {
using namespace testing;

// gtest builds a new fixture for each test, so no test sees the playthrough of another. A test has
// to enter the game before it uses the other helpers. Most of them wait in game time after an
// action, so that the camera and the windows have settled when the test looks.
class RoomsTest : public Test {
protected:
    void EnterAtLevel(int level) {
        play.EnterAt(level);
        play.Wait(0.5);
    }
    // Null means that the block has no sign. Some tests check just that, but AskFor follows the
    // pointer unasked, so it may be called only for a block with a sign.
    static UnblockableCell* SignOn(RoomCoordinates block) {
        for (UnblockableCell* const sign : World::FindAll<UnblockableCell>())
            if (sign->BlockCoords() == block) return sign;
        return nullptr;
    }
    void LookAt(const Vector3& point) {
        CameraController::Instance()->CenterCameraOn(point);
        // Which room is active depends on where the camera has arrived, so tests that read it
        // right after this call rely on the wait.
        play.Wait(1.5);
    }
    void TurnRound() {
        CameraController& camera = *CameraController::Instance();
        // Half a turn from wherever the camera stands; two calls bring back the first view.
        camera.Animate({.rotation = camera.RotationAngle() + 180});
        play.Wait(1.5);
    }
    /*  Taps the sign, and waits until the offer stands.  */
    void AskFor(RoomCoordinates block) {
        LookAt(SignOn(block)->GetTransform().Position());
        play.Tap(*SignOn(block));
        play.Wait(1.2);
    }
    const OverheadUIIcon& IconOver(RoomType room) {
        // Icons hang over other things as well. For those the cast gives null, which does not
        // match the view of the room.
        const IRoomView* const view = play.Gym().Get<IRoomManager>().GetView(room).Get();
        for (const OverheadUIIcon* const icon : World::FindAll<OverheadUIIcon>())
            if (dynamic_cast<IRoomView*>(icon->Owner()) == view) return *icon;
        throw std::runtime_error("the room shows no icon");
    }
    bool CanStandOn(RoomCoordinates cell) {
        // Takes a cell, not a block. Blocks are ten cells wide, so cell 25:15 belongs to block
        // 2:1.
        return ClubView(play).GetRoomConductor().grid.CheckUnlockedCellsMap(cell, {1, 1});
    }
    std::vector<std::string> Walls() {
        std::vector<std::string> walls;
        for (const Handle<WallSector>& wall : ClubView(play).WallsBuilder().Sectors())
            walls.push_back(wall->Id().ToString());
        return walls;
    }
    static bool HasWindow(const ModelInstance* wall) {
        // A window that has been taken out of its wall is still part of the recipe, and is only
        // named among the hidden parts.
        return wall->recipe() == "wall_full" && !std::ranges::count(wall->hide(), "Window");
    }

    /*  A club that is no square, with somebody whom its corner hides.  */
    void EnterBehindACorner() {
        EnterAtLevel(15);
        SetMoney(play, Coins(5000));
        for (const auto kind : {CommodityType::Brick, CommodityType::Cement}) Give(play, kind, 2);
        // Buys through the room itself, without camera or offer. A failed ASSERT leaves this
        // helper but not the test that called it.
        ASSERT_TRUE(RoomOf(play, RoomType::Club).TryExpandRequest(RoomCoordinates(2, 1).ToInt()));
        somebody = &World::Create("Somebody");
        somebody->layer = Layers::Find("People");
        somebody->Add<Humanoid>();
        // The figure stands in the new block, close to the corner where it joins the old club.
        somebody->transform.SetPosition({10.7f, 0, 5.7f});
    }

    Playthrough play;
    Handle<SceneObject> somebody;
};

TEST_F(RoomsTest, ANewClubIsOpenTowardsTheCamera) {
    EnterAtLevel(1);
    play.Picture("new-club");
    EXPECT_TRUE(ClubView(play).IsActivated());
    for (const Handle<WallSector>& wall : ClubView(play).WallsBuilder().Sectors()) {
        if (wall->Id().type != BorderType::Full) continue;
        const Vector3 at = wall->GetTransform().Position();
        // The comparison works both ways: walls on the two far sides must be seen, and full walls
        // on the near sides must not.
        EXPECT_EQ(wall->IsCurrentlyVisible(), at.x > 9.9f || at.z > 9.9f) << wall->Id().ToString();
    }
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(RoomsTest, ABlockIsBoughtOnceAndStays) {
    EnterAtLevel(15);
    // Read before the purchase, because afterwards the room would name the price of the next
    // block.
    const Cost cost = *RoomOf(play, RoomType::Club).GetExpandCost();
    SetMoney(play, Coins(1000));
    for (const auto kind : {CommodityType::Brick, CommodityType::Cement}) Give(play, kind, 2);
    EXPECT_FALSE(SignOn({2, 2})); // it touches the club at a corner only
    EXPECT_FALSE(CanStandOn({25, 15}));
    play.Picture("signs");

    AskFor({2, 1});
    play.Picture("offer");
    // The pixel is kept because the button may be gone after the first tap. The second tap lands
    // on the same place, and the coins below show that it was not charged again.
    const Vector2 buy = Spot(play.Get("btnBuy")).Reach();
    play.Tap(buy);
    play.Tap(buy);
    play.Wait(0.2);
    play.Picture("building");
    play.Wait(2);
    play.Picture("built");
    EXPECT_EQ(CoinsOf(play), 1000 - cost.value);

    const std::vector<std::string> walls = Walls();
    // The outer wall has moved outwards by one block. The one at 1:1 would now stand in the middle
    // of the floor.
    EXPECT_THAT(walls, AllOf(Contains("Full/By90Clockwise at 2:1"), Not(Contains("Full/By90Clockwise at 1:1"))));
    // The first pass looks at what the purchase has done, the second at what came back from the
    // save.
    for (const char* const when : {"at once", "after a restart"}) {
        EXPECT_THAT(Walls(), UnorderedElementsAreArray(walls)) << when;
        EXPECT_TRUE(CanStandOn({25, 15}) && !CanStandOn({25, 5})) << when;
        // Block 2:2 now shares a side with the club through 2:1, and so does 3:1; the bought block
        // has lost its own sign.
        EXPECT_TRUE(SignOn({2, 2}) && SignOn({3, 1}) && !SignOn({2, 1})) << when;
        EXPECT_EQ(RoomOf(play, RoomType::Club).ExpandLevel(), 6) << when;
        play.Restart();
    }
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(RoomsTest, ABlockIsRefusedBelowItsLevel) {
    EnterAtLevel(4);
    AskFor({2, 0});
    play.Picture("too-early");
    EXPECT_TRUE(play.Reads("Expand.AvailableAtLevel.Message"));
}

TEST_F(RoomsTest, WhatHangsOnTheWallOfANewBlockIsSeenBesideTheMessage) {
    EnterAtLevel(15);
    SetMoney(play, Coins(5000));
    BuyPiece(play, Kinds::mirror);
    const int mirror = PieceOf(play, Kinds::mirror).Id();
    const auto signs = World::FindAll<UnblockableCell>();
    // Where the mirror hangs is left to the game, so the test asks which block it stands in the
    // way of instead of naming one.
    const auto blocked = std::ranges::find_if(signs, [this, mirror](const UnblockableCell* sign) {
        return std::ranges::count(ClubView(play).GetExpandBlockingWallEquipment(sign->BlockCoords()), mirror) > 0;
    });
    // Has to be an ASSERT, since the next line follows the iterator.
    ASSERT_NE(blocked, signs.end());
    AskFor((*blocked)->BlockCoords());
    play.Picture("beside-the-message");
    EXPECT_TRUE(play.Reads("Expand.BlockedByWallEquipment.Message"));
    const Vector3 place = Camera::Main()->ToShares(ActorOf(play, PieceOf(play, Kinds::mirror)).Position());
    // Measured in shares of the screen's width, the mirror must be in view but clear of the
    // message in the middle. At 0.8 it is 0.3 away and passes; at 0.6 it would be behind the
    // message, and at 0.97 almost out of the picture.
    EXPECT_THAT(std::abs(place.x - 0.5f), AllOf(Gt(0.2f), Lt(0.45f)));
}

TEST_F(RoomsTest, AWallTurnsToGlassWhileItHidesSomebodyInTheRoom) {
    EnterBehindACorner();
    const struct {
        Vector3 place;
        bool isHidden;
        const char* where;
    } cases[] = {{{10.7f, 0, 5.7f}, true, "behind the corner"},
                 {{7.5f, 0, 7.5f}, false, "in the middle"},
                 {{7, 0, 11.5f}, false, "behind the gym"}};
    // The same figure is moved on, so the later places also show that a wall which was glass
    // becomes solid again.
    for (const auto& [place, isHidden, where] : cases) {
        somebody->transform.SetPosition(place);
        play.Wait(2);
        play.Picture(where);
        std::vector<std::string> glass;
        for (const ModelInstance* const model : ModelInstance::Shown())
            if (model->GetObject().tag == "RoomWall" && model->look.opacity < 0.5f)
                glass.push_back(model->GetObject().Name());
        EXPECT_EQ(!glass.empty(), isHidden) << where << ": " << PrintToString(glass);
    }
}

TEST_F(RoomsTest, WhatHangsOnGlassIsTappedAgainAfterItsWallHasBeenOpen) {
    EnterBehindACorner();
    BuyPiece(play, Kinds::mirror);
    EquipmentActor& mirror = ActorOf(play, PieceOf(play, Kinds::mirror));
    // Both places have to let the finger through, although only one of them covers the figure.
    for (const int place : {4, 7}) { // beside the line of sight, and in it
        mirror.SetPlacement({{19, place}, 3});
        play.Wait(1);
        EXPECT_FALSE(mirror.Body().Acts()); // who stands behind it is tapped
    }
    // With nobody left to hide, the full turn takes the wall out of view and back. The mirror must
    // take taps again at the end, and not stay as the glass had left it.
    somebody->Destroy();
    TurnRound();
    TurnRound();
    EXPECT_TRUE(mirror.Body().Acts());
}

TEST_F(RoomsTest, WhatHangsOnAWallIsHiddenWithItButNotWhileItIsMoved) {
    EnterAtLevel(15);
    SetMoney(play, Coins(5000));
    BuyPiece(play, Kinds::mirror);
    EquipmentActor& mirror = ActorOf(play, PieceOf(play, Kinds::mirror));
    // Asks the model afresh at each call, so the same check serves before and after every turn.
    const auto isSeen = [&mirror] { return mirror.Look().MainModel().Acts(); };
    EXPECT_TRUE(isSeen()); // the game has proposed a wall that the player sees
    TurnRound();
    EXPECT_FALSE(isSeen());
    // Lifting the mirror for a move shows it even though its wall is still turned away.
    PiecesOf(play).EditEquipmentRequest(mirror.Id());
    EXPECT_TRUE(isSeen());
    play.Wait(0.5);
    play.Tap("PlacementIcon(Clone)/Confirm");
    play.Wait(1);
    EXPECT_TRUE(isSeen()); // what he has just hung up does not vanish before his eyes
    // After two half turns the camera stands as it did when the mirror was hung up. Now it is
    // hidden, so the exception lasts no longer than until the wall is next seen from the other
    // side.
    TurnRound();
    TurnRound();
    EXPECT_FALSE(isSeen());
}

TEST_F(RoomsTest, NewWallPiecesHangBesideWindowsAndTheEntrance) {
    EnterAtLevel(15);
    SetMoney(play, Coins(5000));
    for (int bought = 0; bought < 4; ++bought) {
        // New pieces go to walls that the player sees, so two mirrors are bought in each
        // direction.
        if (bought == 2) TurnRound(); // towards the entrance
        BuyPiece(play, Kinds::mirror);
        play.Picture("hung-up");
    }
    for (const ModelInstance* const wall : ModelInstance::Shown()) {
        if (!HasWindow(wall) && wall->recipe() != "wall_entrance") continue;
        // The opening lies a little way along the wall's own axis, not at its origin, so the point
        // has to be turned with the wall.
        const Vector3 opening = wall->GetTransform().PointToWorld({0, 0, 2.5f});
        for (const auto& [id, piece] : PiecesOf(play).Equipments())
            if (piece->GetEstateType().id == Kinds::mirror)
                EXPECT_GT(glm::distance(ActorOf(play, *piece).Position(), opening), 2) << wall->GetObject().Name();
    }
}

TEST_F(RoomsTest, AWindowIsGoneWhileSomethingHangsInItsPlace) {
    EnterAtLevel(15);
    SetMoney(play, Coins(5000));
    // Counts what is shown at the moment of the call. The test compares differences, because the
    // number of windows depends on the club.
    const auto windows = [] { return std::ranges::count_if(ModelInstance::Shown(), HasWindow); };
    const auto all = windows();
    BuyPiece(play, Kinds::mirror);
    EquipmentActor& mirror = ActorOf(play, PieceOf(play, Kinds::mirror));
    // Two places on the same wall, four cells apart: one leaves the window free and the other
    // covers it.
    const PlacementInRoom beside{{8, 19}, 2}, before{{12, 19}, 2};
    mirror.SetPlacement(before);
    EXPECT_EQ(windows(), all - 1);
    play.Restart();
    // The restart builds the walls anew, so the window must be left out because of the saved
    // mirror and not because of an earlier move.
    EXPECT_EQ(windows(), all - 1);

    // The actor from before the restart is gone, and its reference with it, so the mirror is
    // looked up again.
    EquipmentActor& moved = ActorOf(play, PieceOf(play, Kinds::mirror));
    PiecesOf(play).EditEquipmentRequest(moved.Id());
    moved.SetPlacement(beside);
    EXPECT_EQ(windows(), all);
    moved.SetPlacement(before);
    EXPECT_EQ(windows(), all - 1);
    // Sold while it hangs before the window, so the window has to come back through the sale
    // alone.
    PiecesOf(play).SellEditedEquipment();
    play.Frames(2);
    EXPECT_EQ(windows(), all);
}

TEST_F(RoomsTest, AnOfferThatIsClosedTakesItsPreviewAlong) {
    EnterAtLevel(15);
    AskFor({0, 2});
    // The reference is kept beyond the closing, so the sign itself must outlive its offer.
    const SceneObject& preview = *SignOn({0, 2})->GetObject().Child("Preview");
    EXPECT_TRUE(preview.IsActive());
    play.PressBack();
    play.Wait(0.5);
    EXPECT_FALSE(preview.IsActive());
    // Back has closed the offer and nothing more; the player is still in the club.
    EXPECT_TRUE(ClubView(play).IsActivated());
}

TEST_F(RoomsTest, TheSportClubIsPaidForBuiltWhileThePlayerIsAwayAndEntered) {
    EnterAtLevel(15);
    SetMoney(play, Coins(5000));
    SetMoney(play, RavUrora(500));
    const Vector3 site(27, 0, 9);
    LookAt(site);
    // Looking at the site is enough to leave the club, even with no other room to enter.
    EXPECT_FALSE(ClubView(play).IsActivated());
    play.Picture("site");
    play.Tap(IconOver(RoomType::SportClub));
    play.WaitToRead("unlockSportClubAvailableMessage");
    play.Wait(0.5);
    play.Picture("offer");
    play.Tap(play.Get("Unlock"));
    play.WaitToRead("unlockSportClubWaiting");
    play.PressBack();
    play.Wait(0.5);
    // While the hall is being built, its icon carries a timer.
    EXPECT_TRUE(IconOver(RoomType::SportClub).GetObject().Get<TimerIcon>());
    // The price is taken when the building begins: 5000 less 1200 leaves 3800.
    EXPECT_EQ(CoinsOf(play), 5000 - 1200);

    play.Restart(TimeSpan::FromHours(2));
    // Counted after the restart and compared once he is inside, to show that the finished hall
    // opened without gems.
    const int gems = GemsOf(play);
    LookAt(site);
    play.Tap(IconOver(RoomType::SportClub));
    play.Wait(2);
    play.Picture("hall");
    EXPECT_EQ(play.Gym().Get<IRoomManager>().ActiveRoom(), &RoomOf(play, RoomType::SportClub));
    EXPECT_EQ(GemsOf(play), gems);
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(RoomsTest, AFriendsHallThatIsNotBuiltIsShownToWhoCouldBuildHisOwn) {
    const Vector3 beside(21, 0, 9), site(27, 0, 9);
    // The levels are swapped between the cases, so the outcome can only follow the visitor's own
    // level, not his friend's.
    for (const auto& [ownLevel, friendsLevel, isShown] : {std::tuple(13, 12, true), {12, 13, false}}) {
        // Both cases share one playthrough, and the first has left it running.
        if (play.IsRunning()) play.Quit();
        EnterAtLevel(ownLevel);
        // The friend's save has to be in place before the visit, which loads it.
        UsePlace(SaveOrigin::Friend, Playthrough::SaveOf({.level = friendsLevel}))(play.App());
        play.GoToZida();
        play.WaitForNextGym();
        LookAt(beside);
        play.Tap(site);
        play.Wait(1.5);
        // He starts at x 21, so a camera beyond 27 means that the tap has led him into the hall.
        // Otherwise it stays short of it.
        EXPECT_EQ(CameraController::Instance()->LookAtPoint().x > 27, isShown) << ownLevel;
    }
}

TEST_F(RoomsTest, TheCameraGoesToEachNewHallAlsoOnTheMap) {
    EnterAtLevel(28);
    OpenSportHall(play);
    const float firstHall = CameraController::Instance()->LookAtPoint().x;
    CameraController::Instance()->Animate({.zoom = 0.0f});
    play.Wait(1.5);
    OpenSportHall(play);
    // The second hall must lie clearly further along x; without a move of the camera on the map
    // the difference would be 0.
    EXPECT_GT(CameraController::Instance()->LookAtPoint().x, firstHall + 3);
}

TEST_F(RoomsTest, WhoComesToARoomWhileNoneMayOpenFindsItOpenAfterwards) {
    EnterAtLevel(15);
    OpenSportHall(play);
    IRoomManager& rooms = play.Gym().Get<IRoomManager>();
    const Vector3 hall(27, 0, 9), club(5, 0, 5);
    // Tried in both directions: from the club to the hall, and then back from the hall that the
    // first case has opened.
    for (const auto& [place, type] : {std::pair(hall, RoomType::SportClub), std::pair(club, RoomType::Club)}) {
        const Room* const before = rooms.ActiveRoom();
        rooms.AllowRoomsActivation(false);
        LookAt(place);
        EXPECT_EQ(rooms.ActiveRoom(), before);
        rooms.AllowRoomsActivation(true);
        // There is no wait after the permission, so giving it must open the room where the camera
        // already is.
        EXPECT_EQ(rooms.ActiveRoom(), &RoomOf(play, type));
    }
}

TEST_F(RoomsTest, WhoTurnsBackOnHisWayToTheHallFindsTheClubOpen) {
    EnterAtLevel(15);
    OpenSportHall(play);
    play.Restart();
    const IRoomManager& rooms = play.Gym().Get<IRoomManager>();
    // The order matters: at 22 the hall has opened, and coming back by two units must already be
    // enough to give the club its turn.
    for (const auto& [x, type] : {std::pair(22.0f, RoomType::SportClub), {20.0f, RoomType::Club}}) {
        LookAt({x, 0, 9}); // always within the reach of the club
        EXPECT_EQ(rooms.ActiveRoom(), &RoomOf(play, type)) << x;
    }
}

TEST_F(RoomsTest, TheMachinesOfTheHallAreSeenFromEverySide) {
    EnterAtLevel(15);
    OpenSportHall(play);
    const SceneObject& look = ActorOf(play, PieceOf(play, Kinds::roadTrainer)).Look().GetObject();
    LookAt({27, 0, 9});
    for (const char* const side : {"front", "back"}) {
        // Checked before each turn, so the first look is from the camera's usual side.
        EXPECT_TRUE(look.IsActive()) << side;
        TurnRound();
    }
}

TEST_F(RoomsTest, TheBackKeyLeadsToTheClubFromEverywhereAndAsksToQuitOnlyThere) {
    EnterAtLevel(15);
    SetMoney(play, Coins(5000));
    SetMoney(play, RavUrora(500));
    BuildBar(play);
    OpenSportHall(play);
    const IRoomManager& rooms = play.Gym().Get<IRoomManager>();
    const Vector3 headquarters(-14.5f, 0, 4.4f), roof(-0.5f, 2.4f, 0.5f);
    const struct {
        const char* from;
        Vector3 place;
        float zoom;
    } cases[] = {{"the headquarters", headquarters, 0.6f},
                 {"the juice bar", BarView(play).HomeFocusPosition(), 0.6f},
                 {"the sport club", rooms.GetView(RoomType::SportClub)->HomeFocusPosition(), 0.9f},
                 {"the map", ClubView(play).HomeFocusPosition(), 0}};
    for (const auto& [from, place, zoom] : cases) {
        SCOPED_TRACE(from);
        CameraController::Instance()->Animate({.position = place, .zoom = zoom});
        play.Wait(1.5);
        // If he were still in the club, Back would ask him to quit and the rest would test
        // something else.
        ASSERT_FALSE(ClubView(play).IsActivated());
        play.PressBack();
        play.PressBack(); // he is on his way, and nobody asks him to quit
        play.Wait(1.5);
        EXPECT_TRUE(ClubView(play).IsActivated());
        EXPECT_FALSE(play.IsMessageUp());
    }
    // Back, a tap beside the message, and its No button must all mean the same.
    const std::function<void()> waysToSayNo[] = {[this] { play.PressBack(); }, [this] { play.Tap(Vector2(40, 400)); },
                                                 [this] { play.Tap("idNo"); }};
    for (const auto& sayNo : waysToSayNo) {
        play.PressBack();
        play.WaitToRead("QuitGameHeader");
        sayNo();
        play.Wait(0.5);
        EXPECT_FALSE(play.IsMessageUp());
        // The tap beside the message must not go through it and select a machine.
        EXPECT_FALSE(PiecesOf(play).HasSelection());
    }
    CameraController::Instance()->Animate({.position = headquarters, .zoom = 0.6f});
    play.Wait(1.5);
    play.Tap(roof);
    play.Wait(1.5);
    // A tap on the club's roof from outside leads in, as Back does, and it too selects nothing.
    EXPECT_TRUE(ClubView(play).IsActivated());
    EXPECT_FALSE(PiecesOf(play).HasSelection());
}

TEST_F(RoomsTest, WhoIsLedToTheStorageHasLeftHisRoomAndTheBackKeyLeadsIn) {
    EnterAtLevel(15);
    const IRoomManager& rooms = play.Gym().Get<IRoomManager>();
    // Sent by hand, which spares the test from filling the storage. Without the warning the player
    // is led there at once.
    StorageIsFull::Send(/*showWarningFirst=*/false);
    play.Wait(2);
    EXPECT_TRUE(play.Reads("storageExpandHeader"));
    // No room is active on the way out, unlike in the club, where Back would ask to quit.
    EXPECT_EQ(rooms.ActiveRoom(), nullptr);
    // The first Back is for the open storage window and the second leads into the club. They come
    // without a pause between them.
    play.PressBack();
    play.PressBack();
    play.Wait(1.5);
    EXPECT_EQ(rooms.ActiveRoom(), &RoomOf(play, RoomType::Club));
    EXPECT_FALSE(play.Reads("QuitGameHeader"));
}

TEST_F(RoomsTest, ABuildingSiteSaysWhatItWaitsFor) {
    struct Case {
        int level;
        bool isFirstHallOpen;
        const char* answer;
    };
    // One site and three answers: level 13 is enough for the offer and 12 is not, while at 28 with
    // the first hall open the site names another reason.
    constexpr Case cases[] = {{12, false, "unlockSportClubMessage"},
                              {13, false, "unlockSportClubAvailableMessage"},
                              {28, true, "unlockSportClubRoomInavailableMessage"}};
    const Vector3 thirdSite(39, 0, 9);
    for (const auto& [level, isFirstHallOpen, answer] : cases) {
        if (play.IsRunning()) play.Quit();
        EnterAtLevel(level);
        if (isFirstHallOpen) OpenSportHall(play);
        LookAt(thirdSite);
        play.Tap(thirdSite);
        play.Wait(0.5);
        EXPECT_TRUE(play.Reads(answer)) << level;
    }
}

TEST_F(RoomsTest, OnTheMapTheClubHasItsRoofAndNoListOfGuests) {
    EnterAtLevel(15);
    const auto roofs = [] {
        // Roofs are counted by whether they are active in the scene, so one that is merely
        // switched off does not count.
        return std::ranges::count_if(World::FindWithTag("RoomRoof"), &SceneObject::IsActiveInScene);
    };
    const auto pinch = [this](float factor) { // on a phone one does not lead all the way
        for (int times = 0; times < 4; ++times) play.Pinch(factor);
        play.Wait(1);
    };
    EXPECT_EQ(roofs(), 0);
    GUIRoot::Instance()->ShowWindow(WindowTypes::VisitorQuests());
    play.Wait(0.5);
    pinch(0.3f);
    play.Picture("map");
    // The club has four blocks here, and with the dumbbell that makes five.
    EXPECT_EQ(roofs(), 5) << "one over each block, and the dumbbell on them";
    // A window that was open before the pinch must have closed by itself on the map.
    EXPECT_EQ(GUIRoot::Windows().GetCurrentType(), WindowTypes::NoWindow());
    pinch(3.3f);
    EXPECT_EQ(roofs(), 0);
}

TEST_F(RoomsTest, AFriendsClubHasItsBlocksAndNoSigns) {
    EnterAtLevel(15);
    play.GoToZida();
    play.WaitForNextGym();
    play.Wait(0.5);
    play.Picture("friend");
    EXPECT_EQ(RoomOf(play, RoomType::Club).Blocks().size(), 16u);
    // Sixteen blocks are four each way, so cell 35:35 lies in the block at the far corner, 3:3.
    EXPECT_TRUE(CanStandOn({35, 35}));
    EXPECT_THAT(World::FindAll<UnblockableCell>(), IsEmpty());

    play.Gym().Get<Signals::BackButtonClicked>().Dispatch();
    play.WaitForNextGym();
    // Back at home his own four blocks are there again, so nothing of the friend's club has stayed
    // behind.
    EXPECT_EQ(RoomOf(play, RoomType::Club).Blocks().size(), 4u);
}

}
}
