/*  The rules of pieces in a running gym: what a save brings back, what a damaged one cannot do, and the grid.  */
#include "engine/pointer/Picking.h"
#include "engine/values/Random.h"
#include "game/gym/equipment/IEquipmentSubscription.h"
#include "game/gym/equipment/view/EquipmentLook.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/skip/ISkipStrategy.h"
#include "game/player/skip/SkipSettings.h"
#include "game/services/server/ServerApi.h"
#include "game/ui/overhead/EquipmentPlacementIcon.h"
#include "play/Pieces.h"
#include "play/Riches.h"
#include "play/Services.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;
using enum EquipmentState;

/*  A leg extension, unless the further members say otherwise.  */
Json SavedPiece(int id, RoomCoordinates cell, std::string_view members = "{}") {
    Json piece = Json::Map({{"id", id},
                            {"estateType", Kinds::legExtension},
                            {"placement", WriteJson(PlacementInRoom{cell, 2})},
                            {"roomName", "Club"}});
    // The further members are set last, so one that has the name of a basic member, such as
    // "estateType" or "placement", replaces it.
    const Json further = Json::Parse(members);
    for (const auto& [name, value] : further.Members()) piece.Set(name, value);
    return piece;
}

// Has to be called before the gym is entered. The list takes the place of the whole equipment
// section, so a test knows which pieces the save holds.
void PutPieces(Playthrough& play, Json::Items pieces) {
    Json save = Playthrough::SaveOf({.level = 15});
    save.Set("Equipment", Json::Map({{"equipmentData", Json::List(std::move(pieces))}}));
    play.PutSave(save);
}

/*  No two pieces share a cell, not even a rug lies in the door, all stand on open floor, and the grid
    has marked exactly their cells.  */
void ExpectGridAndPiecesAgree(Playthrough& play) {
    const PlacementGrid& grid = ActorOf(play, PieceOf(play, Kinds::door)).GetRoomConductor()->grid;
    const EquipmentActor& door = ActorOf(play, PieceOf(play, Kinds::door));
    std::set<int> taken;
    for (const auto& [id, piece] : PiecesOf(play).Equipments()) {
        const EquipmentActor& actor = ActorOf(play, *piece);
        // Pieces in other rooms use other grids, and an inactive piece, such as the screen before
        // its level, holds no cells yet.
        if (piece->RoomName() != RoomType::Club || !actor.GetObject().IsActive()) continue;
        const RoomCoordinates corner = piece->GetPlacementInRoom().position, size = actor.OrientedSize();
        // The place is kept twice, in the piece's data and in its actor. A failed ASSERT leaves
        // only this function, so a caller that must stop has to check for it.
        ASSERT_EQ(actor.GetPlacementInRoom().position, corner) << id;
        ASSERT_TRUE(corner.IsInConstraints(size, grid.Size()) && grid.CheckUnlockedCellsMap(corner, size)) << id;
        // Tests two rectangles for overlap, axis by axis. With a door 2 wide at 10 and a piece 3
        // wide, the bound is 2 + 3 - 1 = 4: a piece at 8 gives 0 and one at 11 gives 3, and both
        // overlap; 7 gives -1 and 12 gives 4, and neither does. Only the door itself may overlap
        // the door.
        const RoomCoordinates fromDoor = corner + size - RoomCoordinates::One - door.GetPlacementInRoom().position;
        ASSERT_EQ(fromDoor.IsInConstraints(door.OrientedSize() + size - RoomCoordinates::One), &actor == &door) << id;
        // Walks the footprint row by row: in one of 3 by 2, cell 4 is x 1, y 1. The set refuses a
        // cell that another piece has entered before. Pieces that take no floor space are left
        // out, since others may stand on them.
        for (int cell = 0; actor.OccupiesFloorSpace() && cell < size.GetSquare(); ++cell)
            ASSERT_TRUE(taken.insert((corner + RoomCoordinates{cell % size.x, cell / size.x}).ToInt()).second) << id;
    }
    for (int x = 0; x < grid.Size().x; ++x)
        for (int y = 0; y < grid.Size().y; ++y) {
            // Constraints are left out of the question, so that the answer depends on the marks of
            // pieces and can be compared over the whole grid.
            const bool isFree = grid.Check({{{x, y}, {1, 1}}}, /*alsoCheckConstraints=*/false).IsValid();
            // Free and taken must exclude each other. This finds a piece whose cells were not
            // marked as well as a mark left behind by a piece that has gone.
            ASSERT_NE(isFree, taken.contains(RoomCoordinates{x, y}.ToInt())) << x << ":" << y;
        }
}

TEST(EquipmentRulesTest, ANewGymHasItsDoorAndThreeMachinesOnceAndForAll) {
    Playthrough play;
    play.Enter();
    const size_t all = PiecesOf(play).Equipments().Size();
    // The second start reads the save of the first, and must not hand out the starting pieces
    // again.
    play.Restart();
    EXPECT_EQ(PiecesOf(play).Equipments().Size(), all);
    for (const int kind : {Kinds::door, Kinds::treadmill, Kinds::bench, Kinds::dumbbells})
        EXPECT_EQ(PiecesOf(play).GetEquipmentsCount({.estateTypeID = kind}), 1) << kind;
    ExpectGridAndPiecesAgree(play);
}

TEST(EquipmentRulesTest, WhatStandsInANewGymCanBePutBackWhereItWasPickedUp) {
    Playthrough play;
    play.Enter();
    for (const int kind : {Kinds::treadmill, Kinds::bench, Kinds::dumbbells}) {
        const Equipment& piece = PieceOf(play, kind);
        // The piece is not moved, so its own cells must not count as occupied while it is edited.
        // From the second round on, the request comes while the former piece is still being
        // edited, and must be granted all the same.
        ASSERT_TRUE(PiecesOf(play).EditEquipmentRequest(piece.Id()));
        EXPECT_TRUE(ActorOf(play, piece).IsPlacementValid()) << kind;
    }
}

TEST(EquipmentRulesTest, APieceThatLiesOnAnotherCanBeDraggedOffAgain) {
    Playthrough play;
    play.PutSave(Playthrough::SaveOf({.level = 5}));
    play.Enter();
    EquipmentActor& bench = ActorOf(play, PieceOf(play, Kinds::bench));
    EquipmentActor& treadmill = ActorOf(play, PieceOf(play, Kinds::treadmill));
    ASSERT_TRUE(PiecesOf(play).EditEquipmentRequest(treadmill.Id()));
    const PlacementInRoom onBench = bench.GetPlacementInRoom();
    // Set directly, since it is the way off the bench that is tested, not the way onto it.
    treadmill.SetPlacement(onBench);
    play.Wait(1);

    std::optional<Vector2> both; // where the bench is in front
    const Vector2 middle = Spot(bench).Pixel();
    // Tries every fourth pixel in a square of 120 around the bench until the bench is hit first
    // and the treadmill right behind it. At such a pixel the drag must still move the treadmill,
    // because that is the piece being edited.
    for (Vector2 pixel = middle - Vector2(60); !both && pixel.y < middle.y + 60; pixel.y += 4)
        for (pixel.x = middle.x - 60; !both && pixel.x < middle.x + 60; pixel.x += 4) {
            const std::vector<PointerHit> hits = Picking::All(pixel);
            if (hits.size() > 1 && hits[0].object->IsBelow(bench.GetObject()) &&
                hits[1].object->IsBelow(treadmill.GetObject()))
                both = pixel;
        }
    ASSERT_TRUE(both);
    play.Drag(*both, *both + Vector2(200, 0));
    EXPECT_NE(treadmill.GetPlacementInRoom(), onBench);
}

TEST(EquipmentRulesTest, TheScreenTakesNoFloorBeforeItComesAndThenFindsRoom) {
    constexpr int screen = 162;
    Playthrough play;
    play.Enter();
    const PlacementInRoom slot = PieceOf(play, screen).GetPlacementInRoom();
    EquipmentActor& bench = ActorOf(play, PieceOf(play, Kinds::bench));
    // The bench is put on the slot of the screen, pushed back as far as needed for its whole size
    // to fit into 19 by 19 cells.
    bench.SetPlacement({slot.position.ClampToContraints(bench.Size(), {19, 19}), 2});
    EXPECT_TRUE(bench.IsPlacementValid());

    while (play.Level() < 7) play.Gym().Get<IPlayerProfileManager>().AddExperience(20);
    play.Wait(1);
    EXPECT_TRUE(ActorOf(play, PieceOf(play, screen)).GetObject().IsActive());
    // The bench holds the slot now, so the screen has to settle elsewhere, and the grid must show
    // it at the new place.
    EXPECT_NE(PieceOf(play, screen).GetPlacementInRoom(), slot);
    ExpectGridAndPiecesAgree(play);
}

TEST(EquipmentRulesTest, NothingIsPutDownOnTheScreenThatHasComeMeanwhile) {
    constexpr int screen = 162;
    Playthrough play;
    play.Enter();
    const Handle palm = PickInShop(play, Kinds::palm);
    // The place is valid at this moment, because the screen takes no cells before its level is
    // reached. The check must therefore be made again when the purchase is confirmed.
    palm->SetPlacement(PieceOf(play, screen).GetPlacementInRoom());
    EXPECT_TRUE(palm->IsPlacementValid());
    while (play.Level() < 7) play.Gym().Get<IPlayerProfileManager>().AddExperience(20);
    play.Wait(1);
    play.Tap("PlacementIcon(Clone)/Confirm");
    // The handle becomes empty when the preview is removed, as happens after a purchase. That it
    // still holds shows that the confirmation was refused.
    EXPECT_TRUE(palm) << "it waits for another place";
}

TEST(EquipmentRulesTest, WhoGivesUpAMoveToWhereTheScreenHasComeFindsThePieceBesideIt) {
    Playthrough play;
    play.Enter();
    const Equipment& bench = PieceOf(play, Kinds::bench);
    EquipmentActor& actor = ActorOf(play, bench);
    const RoomCoordinates slot = PieceOf(play, 162).GetPlacementInRoom().position;
    actor.SetPlacement({slot.ClampToContraints(actor.Size(), {19, 19}), 2});
    // The edit starts with the bench on the slot, so this is the place to which giving up would
    // return it. The screen comes while the edit is going on.
    ASSERT_TRUE(PiecesOf(play).EditEquipmentRequest(bench.Id()));
    while (play.Level() < 7) play.Gym().Get<IPlayerProfileManager>().AddExperience(20);
    play.Wait(0.5);
    play.PressBack();
    // Going back blindly could put the bench into the screen; it has to end on free cells.
    EXPECT_TRUE(actor.IsPlacementValid());
    ExpectGridAndPiecesAgree(play);
}

TEST(EquipmentRulesTest, EveryStateComesBackAfterAnyTimeAway) {
    // What is saved, what is expected when no time has passed or the clock was set back, and what
    // is expected after a day or more. Only Assembling and Repairing depend on the time.
    const struct {
        EquipmentState saved, soon, later;
    } states[] = {
        {Idle, Idle, Idle},
        {Assembling, Assembling, AssemblyComplete},
        {AssemblyComplete, AssemblyComplete, AssemblyComplete},
        {Broken, Broken, Broken},
        {Repairing, Repairing, Idle},
        {BrokenHelpRequested, BrokenHelpRequested, BrokenHelpRequested},
        {BrokenHelpReceived, BrokenHelpReceived, BrokenHelpReceived},
        {WorkPending, Idle, Idle}, // their users are not in the save
        {Working, Idle, Idle},
        {ShopMode, Idle, Idle},
        {Waiting, Idle, Idle},
        {Locked, Locked, Locked},
    };
    for (const double days : {0., 1., 365., -1.}) {
        SCOPED_TRACE(days);
        Playthrough play;
        Json::Items pieces;
        for (int id = 0; id < std::ssize(states); ++id) {
            // Five to a row, 3 cells apart, with rows 4 cells apart, so that no piece has to make
            // way: id 7 stands at 7, 6.
            Json& piece = pieces.emplace_back(SavedPiece(id, {1 + id % 5 * 3, 2 + id / 5 * 4}, R"({"health": 7})"));
            piece.Set("state", NameOf(states[id].saved));
            // Only the two timed states get an end, one hour after the start. It lies ahead at 0
            // and -1 days and has passed at 1 and 365.
            if (states[id].soon != states[id].later)
                piece.Set("assemblyEndTime", (Playthrough::today + TimeSpan::FromHours(1)).Text());
        }
        PutPieces(play, pieces);
        play.Enter();
        play.Restart(TimeSpan::FromDays(days));
        for (int id = 0; id < std::ssize(states); ++id) {
            const Equipment& piece = *PiecesOf(play).FindEquipmentById(id);
            EXPECT_EQ(piece.State(), days > 0 ? states[id].later : states[id].soon) << id;
            // Every piece was saved with a health of 7, and only a repair that has ended may raise
            // it. A delivery that has ended must not.
            EXPECT_EQ(piece.Health() >= 60, days > 0 && states[id].saved == Repairing) << id;
            // With the clock a day back the saved end is 25 hours away. The time left must still
            // not exceed the full duration.
            EXPECT_LE(piece.TimeLeft(), piece.TotalTime()) << id;
            EXPECT_EQ(ActorOf(play, piece).Look().MainModel().IsEnabled(), !piece.IsInDelivery()) << id;
        }
        if (days == 0) play.Wait(0.5), play.Picture("states");
        EXPECT_THAT(play.errors, IsEmpty());
    }
}

TEST(EquipmentRulesTest, ADamagedSaveLosesNoPiece) {
    Playthrough play;
    // No such kind exists, so no piece can be made of it, yet the record has to be in the save
    // unchanged after two starts.
    const Json unknown = SavedPiece(40, {2, 2}, R"({"estateType": 9999})");
    PutPieces(play, {unknown, SavedPiece(1, {5, 5}), SavedPiece(2, {5, 5}), SavedPiece(2, {1, 5}), // the same id again
                     SavedPiece(4, {13, 0}),                                                       // in the door
                     SavedPiece(3, {13, 0}, R"({"estateType": 107})"),                             // a rug in the door
                     SavedPiece(5, {30, 30}), // in a block that is not bought
                     SavedPiece(6, {2'147'483'647, -3}),
                     SavedPiece(7, {9, 9}, R"({"placement": {"Position": {"x": 9, "y": 9}, "Heading": -7}})"),
                     SavedPiece(8, {9, 2}, R"({"staticEquipmentName": "no_such_slot"})"),
                     SavedPiece(9, {0, 0}, R"({"estateType": 142, "staticEquipmentName": "no_such_door"})"),
                     SavedPiece(10, {0, 0}, R"({"estateType": 101, "staticEquipmentName": "start_bench"})")});
    // The first start sorts out the damage, and the second reads what the first has saved, so the
    // result must be stable.
    for (int start = 0; start < 2; ++start) {
        play.Restart();
        // Ids 1, 2, 2 again, 4, 5, 6, 7 and 8: a doubled id, a taken cell or an impossible place
        // costs nobody a machine.
        EXPECT_EQ(PiecesOf(play).GetEquipmentsCount({.estateTypeID = Kinds::legExtension}), 8);
        // Of the two pieces saved on the same cell, the first keeps it and the second moves.
        EXPECT_EQ(PiecesOf(play).FindEquipmentById(1)->GetPlacementInRoom().position, (RoomCoordinates{5, 5}));
        // A slot name that is not known must not tie the piece down; it becomes an ordinary one
        // that can be sold.
        EXPECT_TRUE(PiecesOf(play).FindEquipmentById(8)->CanSellOrStore());
        EXPECT_EQ(PiecesOf(play).GetEquipmentsCount({.estateTypeID = Kinds::door}), 1);
        EXPECT_TRUE(PieceOf(play, Kinds::bench).IsStatic());
        ExpectGridAndPiecesAgree(play);
    }
    play.Quit();
    EXPECT_THAT(play.DeviceSave()["Equipment"]["equipmentData"].Elements(), Contains(unknown));
}

TEST(EquipmentRulesTest, RandomBuysMovesTurnsAndSalesKeepGridAndPiecesTogether) {
    Playthrough play;
    play.EnterAt(15);
    IEquipmentManager& pieces = PiecesOf(play);
    // A fixed seed, so a failure comes back at the same step. The upper end of Whole() is
    // excluded, as its use as an index shows: Whole(0, 4) gives 0 to 3.
    Random random(13);
    int sales = 0;
    const int steps = std::getenv("LONG_TESTS") ? 10'000 : 1'000;
    for (int step = 0; step < steps; ++step) {
        constexpr int kinds[] = {Kinds::treadmill, Kinds::bench, Kinds::palm, Kinds::mirror, Kinds::rug};
        const auto& all = pieces.Equipments();
        const int id = std::next(all.begin(), random.Whole(0, static_cast<int>(all.Size())))->first;
        SetMoney(play, Coins(5000));
        const bool buys = random.Whole(0, 4) == 0;
        // Some pieces refuse to be edited; the step is then spent without a change.
        if (!buys && !pieces.EditEquipmentRequest(id)) continue;
        const Handle actor = buys ? PickInShop(play, kinds[random.Whole(0, std::size(kinds))])
                                  : &ActorOf(play, *pieces.FindEquipmentById(id));
        if (!actor) continue;

        // The handlers of the buttons are called directly, so a step needs no touch and no frame.
        auto& buttons = *actor->GetOverheadUIIcon()->GetObject().Get<EquipmentPlacementIcon>();
        // From -1 to 21, so that some places lie outside the 19 by 19 cells and must be refused on
        // confirming.
        if (!actor->WallMounted())
            actor->SetPlacement({{random.Whole(-1, 22), random.Whole(-1, 22)}, random.Whole(0, 4)});
        if (random.Whole(0, 2)) buttons.onRotateClick();
        if (!buys && random.Whole(0, 2) == 0) {
            pieces.SellEditedEquipment();
            // Counted only if the piece is really gone, since not every piece can be sold.
            sales += pieces.FindEquipmentById(id) ? 0 : 1;
        }
        if (random.Whole(0, 4)) buttons.onConfirmClick();
        // A confirmation that was refused, or not tried, leaves the edit open. It has to end here,
        // or it would reach into the next step.
        if (pieces.IsInEditMode()) buttons.onCancelClick();
        // The delivery is skipped and the box unpacked at once, so that bought pieces can be
        // picked up in later steps.
        if (Equipment* const bought = pieces.FindEquipment({.states = {Assembling}}))
            bought->TrySkipAsync(FreeSkipSettings::Instance()).Detach();
        if (const Equipment* const box = pieces.FindEquipment({.states = {AssemblyComplete}}))
            pieces.ConfirmAssemblyCompleteRequest(box->Id());
        if (step % 100 != 0) continue;
        play.Frames(1);
        // A failed ASSERT in the helper ends only the helper. This stops the test as well and
        // names the step.
        ASSERT_NO_FATAL_FAILURE(ExpectGridAndPiecesAgree(play)) << step;
    }
    // Guards against a run in which nearly every sale is refused: 1,000 steps must bring more than
    // 20 sales.
    EXPECT_GT(sales, steps / 50);
    EXPECT_THAT(play.errors, Each(StartsWith("Excessive logs"))); // so many edits in so few frames
}

TEST(EquipmentRulesTest, WhatAnswersLateOrComesFromOutsideUndoesNothing) {
    struct SlowServer : ServerApi {
        Task<GenericNetworkStatus> AskForHelpAsync(int) override {
            co_await After(1);
            co_return GenericNetworkStatus::OK;
        }
    };
    // Its answer takes 8 seconds, longer than the 6 that the delivery still needs, so the
    // reduction arrives when there is nothing left to reduce.
    struct SlowVideo : Object, ISkipStrategy {
        SkipMode GetSkipMode(const ISkipSettings&, float) const override { return SkipMode::CostOrFree; }
        std::optional<ItemPrice> GetSkipCost(const ISkipSettings&, float) const override { return {}; }
        Task<SkipResult> TrySkipAsync(SharedSkipSettings, float, std::string) override {
            co_await After(8);
            co_return SkipResult::TimeReduced;
        }
    };
    Playthrough play;
    Json delivery = SavedPiece(1, {5, 2}, R"({"state": "Assembling"})");
    delivery.Set("assemblyEndTime", (Playthrough::today + TimeSpan::FromSeconds(6)).Text());
    PutPieces(play, {SavedPiece(0, {1, 2}, R"({"state": "Broken"})"), delivery});
    play.InApp(Use<IServerApi, SlowServer>());
    play.InGym([](Context& gym) { gym.Bind<ISkipStrategy>().To<SlowVideo>(); });
    play.Enter();
    Give(play, RavUrora(100));
    IEquipmentManager& pieces = PiecesOf(play);
    Equipment &broken = *pieces.FindEquipmentById(0), &delivered = *pieces.FindEquipmentById(1);

    // The server answers after one second, when the repair has already begun. That late answer
    // must not set the state back to a request for help.
    pieces.AskForHelpRequest(0).Detach();
    ASSERT_TRUE(pieces.StartRepairEquipmentRequest(0));
    EXPECT_FALSE(pieces.StartRepairEquipmentRequest(0));
    const Task<SkipResult> skip = delivered.TrySkipAsync();
    // Long enough for both the server's answer and the video, which end after 1 and 8 seconds.
    play.Wait(9);
    EXPECT_EQ(broken.State(), Repairing) << "the repair that he has paid for goes on";
    EXPECT_EQ(skip.Result(), SkipResult::TimeReduced);
    EXPECT_EQ(delivered.AssemblyTotalTime(), 0) << "it had ended during the video";

    Equipment& locked = PieceOf(play, Kinds::roadTrainer);
    // Help from a friend counts for the machine under repair, but must neither open a box that is
    // waiting nor unlock a locked machine.
    for (const Equipment* piece : {&broken, &delivered, &locked}) pieces.OnEquipmentFixedByFriend({piece->Id()});
    EXPECT_EQ(broken.State(), BrokenHelpReceived);
    EXPECT_EQ(delivered.State(), AssemblyComplete);
    EXPECT_EQ(locked.State(), Locked);
}

TEST(EquipmentRulesTest, WhoWaitsForAnExerciseIsCalledWhenItsMachineIsFree) {
    struct Waiter : Object {
        void Take(IEquipmentInfo& piece) { offers.push_back(piece.Id()); }
        std::vector<int> offers;
    } waiter;
    Playthrough play;
    PutPieces(play, {SavedPiece(0, {1, 2}), SavedPiece(1, {5, 2})});
    play.Enter();
    auto& list = play.Gym().Get<IEquipmentSubscription>();
    const auto use = [](Equipment& piece) {
        piece.StartPendingExercise(Constants::NewPersonaId, 1, *piece.GetEstateType().exercises[0]);
        piece.EndExercise();
    };
    Equipment& first = *PiecesOf(play).FindEquipmentById(0);
    // The wish is for the second exercise, while use() performs the first: what counts is that the
    // machine is free, not what was done on it.
    const Exercise& wanted = *first.GetEstateType().exercises[1];
    // Both machines are free, so the preferred id 1 is offered at once. The second subscription,
    // without fireNowIfFree, adds no offer now.
    list.SubscribeToExercise(wanted, {&waiter, &Waiter::Take}, /*fireNowIfFree=*/true, /*preferableId=*/1);
    list.SubscribeToExercise(wanted, {&waiter, &Waiter::Take}, /*fireNowIfFree=*/false);
    // The bench is of another kind, so its release must not produce an offer.
    use(PieceOf(play, Kinds::bench));
    use(first);
    // A reservation that is given up and a finished repair free the machine as well, and each
    // brings one offer of id 0, like the use before them.
    first.SchedulePendingExercise(/*ignoreState=*/true);
    first.CancelPendingExercise();
    first.OnFixedByFriend({});
    first.ConfirmFixing();
    // One call removes the listener although it subscribed twice, so the last use is no longer
    // reported.
    list.UnsubscribeFromExercise(wanted, {&waiter, &Waiter::Take});
    use(first);
    EXPECT_THAT(waiter.offers, ElementsAre(1, 0, 0, 0));
}

}

}
