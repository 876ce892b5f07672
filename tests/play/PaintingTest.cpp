/*  Painting the club's floor and walls, and the style window.  */
#include "engine/drawing/ModelInstance.h"
#include "engine/interface/Canvas.h"
#include "engine/objects/World.h"
#include "game/gym/building/UnblockableCell.h"
#include "game/gym/building/WallSector.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/rooms/ClubRoom.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/shop/customize/InteriorDraggable.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/input/Selector.h"
#include "game/ui/lists/PooledScrollRect.h"
#include "game/ui/overhead/OverheadUIManager.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Club.h"
#include "play/Guests.h"
#include "play/Riches.h"
#include "play/Talents.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {
namespace {
using namespace testing;

// Drives the style window with taps and sweeps, then reads the paint back from the floor tiles and
// wall sectors themselves. Most tests go the same way: Open the window, Sweep a card over the
// room, which shows the paint at once and asks for the money, and Answer. TilesWith and WallsWith
// then tell what is painted, often after a new start to see what was saved.
class PaintingTest : public Test {
protected:
    // The tests count on both numbers: coins are compared with 1000, and level 15 is one short of
    // the level that is reached while a question is open.
    PaintingTest() {
        play.EnterAt(15);
        SetMoney(play, Coins(1000));
    }
    void Open(WindowType window) {
        GUIRoot::Instance()->ShowWindow(window);
        play.Wait(1.5);
    }
    /*  The card of the paint at that place of the strip; null while no slot shows it.  */
    static TypedDraggable* Card(int place) {
        for (const DraggableItemWrapper* const slot : World::FindAll<DraggableItemWrapper>())
            if (slot->realNumber == place) return &slot->Draggable();
        return nullptr;
    }
    // The place is an index into the shop's list, and the tests pass the same number to Card, so
    // the strip has to keep the shop's order. A place past the end throws.
    template <class Kind> Kind& Paint(size_t place) {
        return *play.Gym().Get<ShoppingProvider>().GetDefaultShop().GetItems<Kind>().at(place);
    }
    /*  Pulls a paint up out of the strip, and over these points.  */
    void Sweep(int place, std::initializer_list<Vector3> points) {
        // The card must be in a slot at this moment, as a null from Card would be dereferenced
        // here.
        const Vector2 start = Spot(*Card(place)).Reach();
        play.PutFinger(start);
        // The finger goes up first because a sideways one scrolls the strip instead of taking the
        // paint.
        play.MoveFinger(start + Vector2(0, 60), 0.2);
        for (const Vector3& point : points) play.MoveFinger(Spot(point).Pixel(), 0.05);
        play.Picture("sweeping");
        play.LiftFinger();
        play.Wait(0.6);
    }
    void Answer(std::string_view path) {
        play.Tap(path);
        play.Wait(0.6);
    }

    FloorBuilder& Floor() { return dynamic_cast<FloorBuilder&>(ClubView(play).FloorPainter()); }
    Vector3 Middle(RoomCoordinates tile) { return Floor().RoomCoordinatesToWorldPosition(tile); }
    // Scans x first and y within it, so the result is in numerical order and can be compared as a
    // list. Paint 2 is looked for as "floor_02"; tiles beyond 19 are not seen.
    std::vector<std::string> TilesWith(int paint) {
        std::vector<std::string> tiles;
        for (int x = 0; x < 20; ++x)
            for (int y = 0; y < 20; ++y)
                if (Floor().GetTileSprite({x, y}) == Format("floor_{0:D2}", paint))
                    tiles.push_back(Format("{0}:{1}", x, y));
        return tiles;
    }
    // Gives -1 when no model has the recipe.
    static float HeightOf(std::string_view recipe) {
        for (const ModelInstance* const model : World::FindAll<ModelInstance>())
            if (model->recipe() == recipe) return model->GetTransform().Position().y;
        return -1;
    }
    // Lists the walls in the builder's own order. Tests compare whole lists from before and after
    // a restart, so that order has to come out the same again.
    std::vector<std::string> WallsWith(int paint) {
        std::vector<std::string> walls;
        for (const Handle<WallSector>& wall : ClubView(play).WallsBuilder().Sectors())
            if (wall->Texture() == Format("wall_{0:D2}", paint))
                walls.push_back(Format("{0} #{1}", wall->Id().ToString(), wall->Id().number));
        return walls;
    }

    Playthrough play;
    static constexpr std::string_view yes = "ModalDialogWindow/Buy", no = "ModalDialogWindow/Cancel";
};

TEST_F(PaintingTest, AFloorIsTriedBoughtOnceAndKept) {
    Open(WindowTypes::XShop());
    play.Tap("Shop.Customize");
    play.Wait(1.5);
    const FloorShopItem& paint = Paint<FloorShopItem>(2);
    const int id = paint.Id(), price = paint.Price()->currencies.at(0).amount;
    play.Tap(Middle({5, 6}));
    play.Picture("floors");

    Sweep(2, {Middle({8, 4}), Middle({7, 4})});
    EXPECT_THAT(TilesWith(id), IsEmpty()) << "the finger has not met the selected tile";
    // This sweep starts on the tile selected by the tap above, so it does paint and ask, unlike
    // the one before.
    Sweep(2, {Middle({5, 6}), Middle({8, 6})});
    play.Picture("asked");
    EXPECT_TRUE(Spot(Middle({8, 6})).TryReach()) << "the question covers what it asks about";
    EXPECT_FALSE(OverheadUIManager::Instance()->GetObject().Get<Canvas>()->Acts()) << "the guests' icons are back";
    Answer(no);
    EXPECT_THAT(TilesWith(id), IsEmpty());
    EXPECT_EQ(CoinsOf(play), 1000);

    // The finger jumps from tile 5 to tile 11 in one move of 0.05 seconds. The tiles between must
    // be filled in, and 10 and 11 must drop out, since the list at the end stops at 9:6.
    Sweep(2, {Middle({5, 6}), Middle({11, 6})}); // quickly, and out through the wall
    Answer(yes);
    play.Tap(Middle({6, 8}));
    // The paint is owned by now, so a tap on its card covers the selected tile 6:8 without a
    // question, and the price is taken off just once.
    play.Tap(*Card(2));
    play.Wait(0.5);
    play.Picture("painted");
    EXPECT_GT(HeightOf(Format("floor_{0:D2}", id)), HeightOf("club_emblem")) << "the emblem hides what was bought";
    EXPECT_EQ(CoinsOf(play), 1000 - price);
    play.PressBack();
    play.Wait(0.5);
    EXPECT_EQ(GUIRoot::Hud().Mode(), HUDMode::Club);

    play.Kill();
    play.Enter();
    EXPECT_THAT(TilesWith(id), ElementsAre("5:6", "6:6", "6:8", "7:6", "8:6", "9:6"));
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(PaintingTest, TwoFingersOpenItOnceAndAfterwardsTheHudIsBack) {
    // Had the second call opened another window, the single press of back below would leave one
    // standing.
    for (int finger = 0; finger < 2; ++finger) GUIRoot::Instance()->ShowWindow(WindowTypes::GymCustomize());
    play.Wait(1.5);
    play.PressBack();
    play.Wait(0.5);
    EXPECT_EQ(GUIRoot::Windows().GetCurrentType(), WindowTypes::NoWindow());
    EXPECT_EQ(GUIRoot::Hud().Mode(), HUDMode::Club);
}

TEST_F(PaintingTest, WallsAreSweptAndKept) {
    Open(WindowTypes::GymCustomize());
    play.Tap("GymCustomize.Walls");
    play.Wait(1.5);
    play.Picture("walls");
    const int id = Paint<WallShopItem>(3).Id();
    play.Tap(Vector3(3.6f, 1, 10));
    // Runs along the back wall, then round the corner onto the side wall, hence the sector turned
    // by 90 degrees. It begins in half #1 of block 0:1, so half #0 of that wall must stay as it
    // was.
    Sweep(3, {{3.6f, 1, 10}, {9.9f, 1, 10}, {10, 1, 8.6f}});
    Answer(yes);
    play.Picture("painted");
    const std::vector<std::string> painted = WallsWith(id);
    EXPECT_THAT(painted, IsSupersetOf({"Full/Absent at 0:1 #1", "GapRight/Absent at 0:1 #0", "Full/Absent at 1:1 #0",
                                       "Full/By90Clockwise at 1:1 #0"}));
    EXPECT_THAT(painted, Not(Contains("Full/Absent at 0:1 #0")));

    play.Restart();
    EXPECT_EQ(WallsWith(id), painted);
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(PaintingTest, ACornerWhereOpenBlocksOnlyTouchKeepsItsPaint) {
    // Adds a block to the saved room by copying its first one to other coordinates. The game has
    // to quit before its save is read and changed, and enters again with the result.
    const auto open = [this](int x, int y) {
        play.Quit();
        Json save = play.DeviceSave();
        Json& blocks = *save.Find("Rooms")->Find("roomsData")->Find("Club")->Find("blocks");
        Json block = blocks[0];
        block.Set("coordinates", WriteJson(RoomCoordinates(x, y)));
        blocks.Add(block);
        play.PutSave(save);
        play.Enter();
    };
    // Block 2:2 meets 1:1 at a single point. The empty places 1:2 and 2:1 each leave an inner
    // corner there, so two sectors get painted.
    open(2, 2);
    constexpr int paint = 3;
    IOuterWallsBuilder& walls = ClubView(play).WallsBuilder();
    for (const Handle<WallSector>& each : walls.Sectors())
        if (each->Id().type == BorderType::InnerCorner)
            walls.Paint(*each, {paint, Format("wall_{0:D2}", paint)}, /*animate=*/false, /*addToStage=*/true);
    // Painting with addToStage collects the changes; they reach the room's data, and so the save,
    // through this commit.
    dynamic_cast<BlockRoom&>(RoomOf(play, RoomType::Club)).CommitWallChanges(walls.Commit());
    const std::vector<std::string> painted = WallsWith(paint);
    EXPECT_THAT(painted, SizeIs(2));
    play.Restart();
    EXPECT_EQ(WallsWith(paint), painted);
    // Block 2:1 fills one of the two empty places, so one corner goes and the other keeps its
    // paint.
    open(2, 1);
    EXPECT_THAT(WallsWith(paint), SizeIs(1)) << "the other corner is gone";
}

TEST_F(PaintingTest, APatternRunsOnOnlyOverItsOwnPaint) {
    IOuterWallsBuilder& walls = ClubView(play).WallsBuilder();
    const auto find = [&walls](BorderType type, int number) -> WallSector& {
        const auto isIt = [&](const Handle<WallSector>& each) {
            const WallSectorId id = each->Id();
            return id.type == type && id.number == number && id.rotation == Rotation::Absent &&
                   id.roomBlock == RoomCoordinates(0, 1);
        };
        // The sector must exist, since the iterator is dereferenced unchecked.
        return **std::ranges::find_if(walls.Sectors(), isIt);
    };
    WallSector &half = find(BorderType::Full, 1), &narrow = find(BorderType::GapRight, 0);
    const auto paint = [&walls](WallSector& sector, std::string recipe) {
        walls.Paint(sector, InteriorPaint(std::move(recipe)), /*animate=*/false, /*addToStage=*/false);
    };
    // This is the model's function, not its result, so each call below asks for the parts hidden
    // at that moment.
    const auto& hidden = half.GetObject().Get<ModelInstance>()->hide;
    EXPECT_THAT(hidden(), ElementsAre("left"));
    paint(narrow, "wall_17");
    // The right part is hidden while the narrow neighbour wears another paint, and shows again
    // once both have wall_17. The left part stays hidden throughout.
    EXPECT_THAT(hidden(), ElementsAre("left", "right"));
    paint(half, "wall_17");
    EXPECT_THAT(hidden(), ElementsAre("left"));
}

TEST_F(PaintingTest, WhatIsNotPaidGoesWithTheWindow) {
    Open(WindowTypes::GymCustomize());
    EXPECT_EQ(Floor().SelectedTile(), RoomCoordinates(5, 5)) << "the tile in the middle of the screen";
    Sweep(2, {Middle(Floor().SelectedTile())});
    // The paint shows before it is paid for; without this check the empty list below would prove
    // nothing.
    ASSERT_THAT(TilesWith(Paint<FloorShopItem>(2).Id()), Not(IsEmpty()));
    GUIRoot::HideWindows();
    play.Wait(0.5);
    EXPECT_THAT(TilesWith(Paint<FloorShopItem>(2).Id()), IsEmpty());
    EXPECT_EQ(CoinsOf(play), 1000);
    EXPECT_THAT(play.errors, IsEmpty());
}

TEST_F(PaintingTest, ASignTakesNoTapMeantForTheWallBehindIt) {
    Open(WindowTypes::GymCustomize());
    const UnblockableCell& sign = *World::FindAll<UnblockableCell>().front();
    IGameCamera::Instance()->Animate({.position = sign.GetTransform().Position()});
    play.Wait(1.5);
    play.Tap(Spot(sign).Pixel());
    play.Wait(0.5);
    EXPECT_EQ(GUIRoot::Hud().Mode(), HUDMode::Customize);
    play.PressBack();
    play.Wait(0.5);
    // The same sign does answer once the window is closed, so the tap before was held back by the
    // window and did not simply miss.
    play.Tap(sign);
    play.WaitToRead("expandHeader");
}

TEST_F(PaintingTest, AWindowThatIsClosedBeforeItIsSeenLeavesTheGymAsItWas) {
    GUIRoot::Instance()->ShowWindow(WindowTypes::GymCustomize());
    // Two frames are far less than the 1.5 seconds that Open waits.
    play.Frames(2);
    GUIRoot::HideWindows();
    play.Wait(0.5);
    EXPECT_EQ(GUIRoot::Hud().Mode(), HUDMode::Club);
    play.Tap(*World::FindAll<UnblockableCell>().front());
    play.WaitToRead("expandHeader");
}

TEST_F(PaintingTest, ANewLevelWaitsUntilThePainterIsDone) {
    Open(WindowTypes::GymCustomize());
    // The question is left open while the level rises. Yes must still reach it, and the reward may
    // appear only after the window is closed.
    Sweep(2, {Middle(Floor().SelectedTile())});
    while (play.Level() < 16) play.Gym().Get<IPlayerProfileManager>().AddExperience(1000);
    play.Wait(1);
    Answer(yes);
    EXPECT_THAT(TilesWith(Paint<FloorShopItem>(2).Id()), Not(IsEmpty()));
    play.PressBack();
    play.WaitToSee("LevelUp/Reward");
}

TEST_F(PaintingTest, ASidewaysFingerScrollsToTheLastPaintWhichSaysItsLevel) {
    Open(WindowTypes::GymCustomize());
    EXPECT_FALSE(Card(19));
    // Points from card 4 towards card 3, so a drag that way brings later cards in, whichever way
    // the strip runs.
    const Vector2 from = Spot(*Card(4)).Reach(), back = glm::normalize(Spot(*Card(3)).Reach() - from);
    for (int swipe = 0; swipe < 4; ++swipe) play.Drag(from, from + back * 450.0f, 0.2);
    play.Wait(1.5);
    ASSERT_TRUE(Card(19));
    play.Tap(*Card(19));
    play.WaitToRead("GymCustomize.Locked");
    play.Picture("scrolled");
}

TEST_F(PaintingTest, TheStyleWindowLeadsToANewBlockWhoeverIsSelected) {
    Persona& talent = AddTalent(play).Person();
    const int guest = WaitForGuest(play).Id();
    for (const bool isTalent : {false, true}) {
        // Guest and talent are selected by different routes, and the window must lead to the new
        // block after either.
        if (isTalent)
            play.Gym().Get<Selector>().Select(talent);
        else
            EXPECT_TRUE(play.Gym().Get<IPersonManager>().SelectCharacterRequest(guest));
        Open(WindowTypes::Style());
        play.Picture("style");
        EXPECT_THAT(play.Read("Style/Floor"), HasSubstr("400"));
        play.Tap("idExpand");
        play.WaitToRead("expandHeader");
        play.PressBack();
        play.Wait(0.5);
    }
}

}
}
