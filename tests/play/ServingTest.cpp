/*  The heart of the game by touch alone: a guest, a machine, the wait, the pay; the list of guests and "skip all".  */
#include "Allocations.h"
#include "engine/drawing/Camera.h"
#include "engine/navigation/Obstacle.h"
#include "engine/pointer/Collider.h"
#include "game/features/visitors/ISkipAllFeature.h"
#include "game/features/visitors/VisitorQuestsManager.h"
#include "play/Guests.h"
#include "play/Pieces.h"
#include "play/PlayTest.h"
#include "play/Riches.h"
#include "play/Trainers.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Plays the round of serving a guest: wait for him, select him, send him to a machine, let him
// train and collect the pay. Other tests look at what may cross it, such as a piece put down on a
// guest, a double tap, or a trainer and the player wanting the same machine. Most actions go
// through touch, while direct calls set up situations that would take long or depend on chance.
// `EnterBusyClub` is for tests that need several guests at rest.
class ServingTest : public PlayTest {
protected:
    /*  Until the club is full and nobody is on his way in.  */
    void EnterBusyClub(int level) {
        play.EnterAt(level);
        // Asks for at least four idle guests and none at the door, so that later steps do not meet
        // someone halfway in. It gives up after 120 seconds.
        play.WaitUntil(
            "a full club",
            [&] {
                return GuestsOf(play, PersonState::Idle).size() >= 4 && GuestsOf(play, PersonState::Entering).empty();
            },
            120);
    }
    static int CoinsFor(const PersonVisitor& guest) {
        return guest.VisitorQuest()->Reward().GetCoins()->baseReward.amount;
    }
};

TEST_F(ServingTest, ANewPlayerServesGuestsUntilHeReachesTheNextLevel) {
    play.Enter();
    for (int served = 0; play.Level() == 1; ++served) {
        // Keeps a game in which the level no longer rises from looping for ever.
        ASSERT_LT(served, 10);
        const auto picture = [&](std::string_view name) {
            if (served == 0) play.Picture(name);
        };
        PersonVisitor& guest = WaitForGuest(play);
        // Worked out before he is served, while his quest still tells the reward.
        const int expected = CoinsOf(play) + CoinsFor(guest);
        play.Wait(1);
        picture("has-come");
        TapGuest(play, guest);
        EXPECT_THAT(play.Read("Guest/personName"), guest.Name());
        play.Wait(0.5);
        picture("selected");

        TapToTrain(play, guest);
        EXPECT_FALSE(play.Sees("Guest/personName"));
        picture("sent");
        WaitForState(play, guest, PersonState::Workout);
        play.Wait(2);
        picture("trains");
        WaitForState(play, guest, PersonState::ExerciseComplete, 31);
        play.Wait(2);
        picture("done");

        TapGuest(play, guest);
        EXPECT_EQ(guest.State(), PersonState::Leaving);
        play.Wait(0.5);
        picture("paid");
        // The coins need not arrive with the tap, and there may be more than his reward, so the
        // test waits for a lower bound.
        play.WaitUntil("the coins", [&] { return CoinsOf(play) >= expected; });
        play.Wait(2);
    }
}

TEST_F(ServingTest, AGuestsBubbleMakesWayForHerMachineAndBackUndoesTheChoicesOneByOne) {
    play.Enter();
    PersonVisitor& guest = WaitForGuest(play);
    const Equipment& piece = *Handle(PieceFor(play, guest));
    const Vector3 machine = ActorOf(play, piece).Look().GetObject().GetBelow<Collider>()->Bounds().Middle();
    const Vector3 toEye = Camera::Main()->GetTransform().Position() - machine;
    constexpr float bubbleHeight = 3;
    // Puts her where her bubble hides the machine: the point on the line from machine to camera at
    // height 3, dropped to the floor. With the machine's middle at height 1 and `toEye` (0, 8, -8)
    // the factor is 2 / 8, so she stands 2 nearer to the camera in z.
    guest.GetActor()->TeleportTo((machine + toEye * (bubbleHeight - machine.y) / toEye.y) * Vector3(1, 0, 1));
    play.Wait(0.6);
    // Makes sure that the machine is really covered. Otherwise the tap below would prove nothing.
    ASSERT_FALSE(Spot(machine).TryReach());

    TapGuest(play, guest);
    play.Wait(0.5);
    play.Picture("made-way");
    play.Tap(machine);
    EXPECT_EQ(PiecesOf(play).SelectedEquipmentId(), piece.Id());

    play.PressBack();
    // The first press takes back only the machine, the second the guest, without any message
    // coming up.
    EXPECT_TRUE(guest.IsSelected() && !PiecesOf(play).HasSelection());
    play.PressBack();
    EXPECT_FALSE(guest.IsSelected() || play.IsMessageUp());
}

TEST_F(ServingTest, AWishOnAGuestsCardLeadsToItsMachine) {
    play.Enter();
    PersonVisitor& guest = WaitForGuest(play);
    TapGuest(play, guest);
    play.Wait(0.5);
    play.Tap("Guest/Task1");
    play.Wait(0.5);
    play.Picture("machine");
    const Handle chosen = PiecesOf(play).FindEquipmentById(PiecesOf(play).SelectedEquipmentId());
    ASSERT_TRUE(chosen);
    // Which machine is chosen is left open. It only has to suit her, and she has to stay selected.
    EXPECT_TRUE(guest.CanUseEquipment(*chosen) && guest.IsSelected());
    EXPECT_TRUE(play.Sees("ExerciseSelector/Exercise1"));
}

TEST_F(ServingTest, NoTrainerSendsAnybodyToAMachineWithWhichThePlayerIsBusy) {
    play.EnterAt(10);
    PersonVisitor& guest = WaitForGuest(play);
    Equipment& machine = *Handle(PieceFor(play, guest));
    const auto isSent = [&] {
        return guest.TryToUseEquipment(machine, ExerciseFor(guest, machine), ExerciseInitiator::Trainer);
    };
    ASSERT_TRUE(PiecesOf(play).EditEquipmentRequest(machine.Id())); // he moves or sells it
    EXPECT_FALSE(isSent());
    play.PressBack();
    ASSERT_TRUE(PiecesOf(play).SelectEquipmentRequest(machine.Id())); // he looks at its panel
    EXPECT_FALSE(isSent());
    play.PressBack();
    // The same request now succeeds, which shows that the two refusals came from the player's
    // being busy and not from an unsuitable guest or machine.
    EXPECT_TRUE(isSent());
}

TEST_F(ServingTest, AGuestWhoGoesLeavesThePanelOpenThatThePlayerHasJustOpened) {
    play.EnterAt(10);
    PersonVisitor& guest = WaitForGuest(play);
    Equipment& machine = *Handle(PieceFor(play, guest));
    TapGuest(play, guest);
    ASSERT_TRUE(guest.IsSelected());
    // Must come before the machine is selected, so that the repair panel is what opens.
    WearOut(machine);
    PiecesOf(play).SelectEquipmentRequest(machine.Id());
    play.Wait(0.5);
    ASSERT_TRUE(guest.IsSelected() && play.Reads("RepairPanel.Buy"));
    // Measured after the panel has had time to slide in, so that any later difference comes from
    // the guest's going.
    const Vector2 panel = Spot(play.Get("Panels/Repair")).Pixel();
    play.Gym().Get<IPersonManager>().DeselectCharacterIfSelectedRequest(guest.Id());
    play.Wait(0.5);
    EXPECT_EQ(Spot(play.Get("Panels/Repair")).Pixel(), panel) << "it slips away from under his finger";
    EXPECT_TRUE(play.Reads("RepairPanel.Buy"));
}

TEST_F(ServingTest, AGuestStepsOutOfAPieceThatIsPutDownOnHer) {
    EnterBusyClub(3);
    const PersonVisitor& guest = WaitForGuest(play);
    EquipmentActor& bench = ActorOf(play, PieceOf(play, Kinds::bench));
    const PlacementInRoom place = bench.GetPlacementInRoom();
    const Vector3 middle = bench.Position();
    play.Gym().Get<IPersonManager>().SelectCharacterRequest(guest.Id()); // so that she does not stroll
    // Clears the bench's own place first, so that she can be set in the middle of it before the
    // bench returns.
    bench.SetPlacement({{1, 1}, place.heading});
    play.Wait(0.3);
    // A walk still under way could carry her off again after the jump.
    guest.GetActor()->StopMovement();
    guest.GetActor()->TeleportTo(middle);
    ASSERT_LT(glm::distance(guest.GetActor()->Position(), middle), 0.1f);

    bench.SetPlacement(place);
    play.Wait(0.6);
    EXPECT_GT(glm::distance(guest.GetActor()->Position(), middle), 0.5f);
}

TEST_F(ServingTest, AWalkerStepsOutOfALargePieceThatIsPutDownOnHim) {
    EnterBusyClub(3);
    PersonVisitor& guest = WaitForGuest(play);
    EquipmentActor& bench = ActorOf(play, PieceOf(play, Kinds::bench));
    ASSERT_TRUE(guest.KickRequest());
    play.Wait(2);
    const Vector3 before = guest.GetActor()->Position();
    // Sets the bench on him without going through a placement and makes its obstacle 4 by 4, so he
    // is caught in the middle of his walk.
    bench.GetTransform().SetPosition(before);
    bench.GetObject().Get<Obstacle>()->obstacle.Set({Vector2(4, 4)});
    Vector3 last = before;
    for (int frame = 0; frame < 360; ++frame) {
        play.Frames(1);
        if (frame % 20 == 0) play.Picture("out");
        const Vector3 now = guest.GetActor()->Position();
        // He has to walk out and not jump. At less than 0.12 a frame, the distance of 2 asked for
        // at the end takes him at least 17 of the 360 frames.
        EXPECT_LT(glm::distance(now, last), 0.12f) << "in frame " << frame;
        last = now;
    }
    EXPECT_GT(glm::distance(last, before), 2);
}

TEST_F(ServingTest, ARunningExerciseIsSkippedOnceHoweverOftenItIsTapped) {
    EnterBusyClub(8);
    SetMoney(play, RavUrora(100));
    const auto guests = GuestsOf(play, PersonState::Idle);
    PersonVisitor& guest = **std::ranges::find_if(guests, [&](const auto& each) { return PieceFor(play, *each); });
    SendToTrain(play, guest);
    WaitForState(play, guest, PersonState::Workout);
    // Far longer than the 2.5 seconds allowed below, so only the skip can end the exercise.
    guest.ChangeExerciseDuration(TimeSpan::FromHours(1));
    play.Wait(3);

    TapGuest(play, guest);
    play.WaitToRead("idDoingExercise");
    play.Wait(0.2); // he may pay as soon as he sees the price
    play.Picture("skip");
    const int price = guest.SkipCost()->AmountOf(CurrencyType::RavUrora);
    // Kept as a pixel, so that the second tap lands on the same spot even if the button is gone by
    // then.
    const Vector2 button = Spot(play.Get("Skip/SkipBtn")).Reach();
    play.Tap(button);
    play.Tap(button);
    WaitForState(play, guest, PersonState::ExerciseComplete, 2.5);
    // Exactly one price is missing, so the second tap has cost nothing.
    EXPECT_EQ(GemsOf(play), 100 - price);
}

TEST_F(ServingTest, AGuestIsChosenInTheListAndSentHomeAndHisPlaceIsBoughtBack) {
    EnterBusyClub(8);
    SetMoney(play, RavUrora(100));
    VisitorQuestsManager& quests = play.Gym().Get<VisitorQuestsManager>();
    // The first row of the manager is "item_1" in the list, so the test knows whom it is about to
    // tap.
    PersonVisitor& guest = GuestById(play, quests.Rows().front()->VisitorId());
    play.Tap("Hud/Guests");
    guest.GetActor()->TeleportTo({1, 0, 1}); // the camera must not leave the club after him
    play.Tap("item_1/Name");
    EXPECT_TRUE(guest.IsSelected());
    play.Wait(2);
    play.Picture("list");

    // His card stays hidden as long as the list is open. Back closes the list but keeps him
    // selected, which the next tap relies on.
    EXPECT_FALSE(play.Sees("Guest/personName"));
    play.PressBack();
    play.Tap("Guest/btnKick");
    play.Wait(0.5);
    play.Picture("send-home");
    play.Tap("idOk");
    EXPECT_EQ(guest.State(), PersonState::Leaving);
    play.Wait(1);
    play.Tap("Hud/Guests");
    play.WaitToRead("VisitorQuests.NextIn");
    play.Wait(0.5);
    play.Picture("waiting");

    // The same first row now stands for the empty place and carries the price of filling it at
    // once.
    const int price = quests.Rows().front()->SkipCost()->AmountOf(CurrencyType::RavUrora);
    play.Tap("item_1/TimeSkipButton");
    play.WaitToSee("item_1/NormalState", 30);
    EXPECT_EQ(GemsOf(play), 100 - price);
}

TEST_F(ServingTest, SkipAllFinishesEverybodyWhateverHeIsDoingAndPaysWhatItPromised) {
    EnterBusyClub(12);
    SetMoney(play, RavUrora(500));
    std::vector<Handle<PersonVisitor>> guests = GuestsOf(play, PersonState::Idle);
    for (int sent = 0; const Handle<PersonVisitor>& guest : guests) {
        // Sends the first two guests for whom there is a machine and leaves the others idle. Only
        // the first is awaited, so one trains, one may still be on his way and the rest have not
        // begun.
        if (sent == 2 || !PieceFor(play, *guest)) continue;
        SendToTrain(play, *guest);
        if (sent++ == 0) WaitForState(play, *guest, PersonState::Workout);
    }
    const ISkipAllFeature& skipAll = play.Gym().Get<ISkipAllFeature>();
    play.Tap("Hud/SkipAll");
    play.Wait(0.5);
    play.Picture("question");
    // Read while the question is open, since these are the sums the player agrees to.
    const int coins = CoinsOf(play) + skipAll.TotalSkipCoinsGain(),
              gems = 500 - skipAll.SkipCostForAllVisitors()->value;
    // Comes after the question was asked, so he is neither in `guests` nor in the price.
    const PersonVisitor& newcomer = WelcomeGuest(play, Kinds::treadmill);
    play.Tap(play.Get("Buttons/btnConfirm"));
    for (const Handle<PersonVisitor>& guest : guests) EXPECT_EQ(guest->State(), PersonState::Leaving);
    EXPECT_NE(newcomer.State(), PersonState::Leaving) << "he came while the player thought it over";
    play.Wait(0.7);
    play.Picture("paid");
    // A handle turns empty when its guest is gone. The coins are compared only then, when all
    // payments have had time to arrive.
    play.WaitUntil(
        "all have gone", [&] { return std::ranges::none_of(guests, [](const auto& guest) { return bool(guest); }); },
        60);
    EXPECT_EQ(CoinsOf(play), coins);
    EXPECT_THAT(GemsOf(play), AllOf(Ge(gems), Lt(500))); // a training that has gone on meanwhile costs less
}

TEST_F(ServingTest, GuestsWhoAreLeftAloneStayInTheRoomAndMostFramesAskForNoMemory) {
    EnterBusyClub(8);
    int quietFrames = 0;
    constexpr int frames = 60 * 60;
    for (int frame = 0; frame < frames; ++frame) {
        const size_t before = CountAllocations();
        play.Frames(1);
        // Adds 1 for a frame during which the count of allocations did not move.
        quietFrames += CountAllocations() == before;
    }
    play.Picture("idle");
    // Of 3600 frames more than 3240 must be quiet, which leaves room for the odd frame in which a
    // guest starts something new.
    EXPECT_GT(quietFrames, frames * 9 / 10);
    for (const Handle<PersonVisitor>& guest : GuestsOf(play, PersonState::Idle))
        EXPECT_TRUE(guest->Position().IsValid());
}

}

}
