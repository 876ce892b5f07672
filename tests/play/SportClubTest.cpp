/*  The sport club by touch: its athletes and their training, the quest board, and the agency.  */
#include "engine/interface/binding/Cell.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/features/sport/SportEvents.h"
#include "game/features/sport/lanequests/LaneQuestGenerator.h"
#include "game/features/sport/lanequests/SportLaneQuestPresenter.h"
#include "game/features/sport/lanequests/SportLaneQuestWindow.h"
#include "game/features/visitors/ISkipAllFeature.h"
#include "game/features/visitors/VisitorQuestLogic.h"
#include "game/gym/persons/CostumeChanger.h"
#include "game/gym/rooms/RoomConductor.h"
#include "game/player/profile/ProfileSignals.h"
#include "game/ui/overhead/OverheadUIIcon.h"
#include "game/ui/overhead/OverheadUIManager.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/WindowTypes.h"
#include "play/Athletes.h"
#include "play/Guests.h"
#include "play/Monkey.h"
#include "play/Neighbours.h"
#include "play/PlayTest.h"
#include "play/Pupil.h"
#include "play/SportMoves.h"
#include "play/TaskTally.h"

#include <gmock/gmock.h>

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Plays the sport club from its first hall to the agency, with real taps where the way through the
// windows matters and direct calls where only a starting state is needed. EnterTheHallAt comes
// first in most tests and leaves a known purse, 0 coins and 100 gems, from which the expected
// amounts are reckoned. A TaskTally is set up after it, before the deeds it is to count, and
// checked at the end. Restarts with a time span let hours or days pass, so that timers and the
// save are tested together.
class SportClubTest : public PlayTest {
protected:
    // The money is set last, so that nothing paid or earned on the way in shows in the sums of a
    // test.
    void EnterTheHallAt(int level) {
        play.EnterAt(level);
        OpenSportHall(play);
        SetMoney(play, Coins(0));
        SetMoney(play, RavUrora(100));
    }
    int Count(int grade) { return BenchOf(play).CountAvailable(Grade(grade)); }
    static WindowType OpenWindow() { return GUIRoot::Windows().GetCurrentType(); }
    // The point is found once, before the first tap, because that tap may take the button away.
    // The second tap then meets whatever lies there a moment later, as it does with a hasty
    // finger. The wait beforehand lets the window come to rest, so the point is the final one.
    void DoubleTap(std::string_view path) {
        play.WaitToSee(path);
        play.Wait(0.7);
        const Vector2 button = Spot(play.Get(path)).Reach();
        play.Tap(button);
        play.Wait(0.1);
        play.Tap(button);
        play.Wait(0.1);
    }
    // The wish to stay is set before his quest is skipped, since it must be in place when the
    // quest ends. The camera is then moved to him, so that the caller can tap him at once.
    PersonVisitor& GuestWhoWantsToStay() {
        PersonVisitor& guest = WaitForGuest(play);
        guest.VisitorQuest()->SetShouldBecomeSportsman(true);
        guest.SkipAll();
        LookAtPoint(play, guest.GetActor()->Position());
        return guest;
    }
    // Asked of the board at each call, because a restart or a finished series puts another one in
    // its place.
    const LaneQuestLogic& Series() { return BoardOf(play).CurrentLaneQuest(); }
    // Moves the board straight into a running series with quests made for the player's level. This
    // spares the test the first cup and the wait that follows it.
    void BeginSeries() {
        BoardOf(play).QuestManager().SwitchQuestState(
            LaneQuestState::ProgressAccumulation, LaneQuestGenerator::GenerateCooldownPersistentData({}, play.Level()));
    }
    // The sign over a zone is found by its name in the overhead layer: for "SportAgency" that is
    // "Global View [SportAgency]".
    static SceneObject& SignOf(const char* zone) {
        return *Handle(OverheadUIManager::Instance()->GetObject().Child(Format("Global View [{0}]", zone)));
    }
    // Zooms out in several pinches until the view is the map, then centres it on the sign, which
    // must be on the screen to be tapped.
    void ShowOnMap(const char* zone) {
        for (int pinch = 0; pinch < 4; ++pinch) play.Pinch(0.3f);
        play.Wait(1);
        LookAtPoint(play, SignOf(zone).Get<OverheadUIIcon>()->WorldPosition());
        play.Picture("map");
    }
    /*  Presses the offer's or the pop-up's button, and waits for the window that follows.  */
    void Confirm(std::string_view path) {
        play.Tap(path);
        play.Wait(0.7);
    }
};

TEST_F(SportClubTest, TheShopsBrushIsTakenToTheClub) {
    EnterTheHallAt(20);
    // Another window is shown before the shop, so the way to the brush is tried with more than the
    // shop alone to be put away.
    GUIRoot::Instance()->ShowWindow(WindowTypes::DailyQuests());
    play.Wait(1);
    GUIRoot::Instance()->ShowWindow(WindowTypes::XShop());
    play.Tap("Shop.Customize");
    play.Wait(3);
    play.Picture("painting");
    EXPECT_EQ(OpenWindow(), WindowTypes::GymCustomize());
}

TEST_F(SportClubTest, TheLessonLeadsFromTheNewHallToTheFirstCup) {
    play.LeaveOpen("SportClub");
    EnterTheHallAt(13);
    Pupil pupil(play);
    // Runs until the board no longer holds the lesson's quest. The limit turns a lesson that does
    // not move on into a failure instead of an endless loop.
    for (int moves = 0; BoardOf(play).IsTutorialQuest(); ++moves) {
        ASSERT_LT(moves, 14) << "he is stuck";
        play.Picture("step");
        // Drops the selected machine at the step of the free skip, as a second tap would. The
        // lesson must bring the button back, or the pupil has nothing to follow.
        if (pupil.Hint() == Loc::Get("sportClubTutorialBoostForFree")) { // the second half of a double tap
            play.Gym().Get<IEquipmentManager>().DeselectEquipment();
            play.WaitToSee("SkipBtn");
            play.Wait(0.5);
        }
        pupil.Follow();
        play.Wait(3);
    }
    play.Tap("SportLaneQuest/BtnClose");
    play.Wait(3);
    EXPECT_EQ(Pupil::Step(), "");
    // He began with 100 gems and the first cup pays 5, so 105 means that nothing in the lesson was
    // charged.
    EXPECT_EQ(GemsOf(play), 105) << "machine, water and skip are free";

    play.Restart();
    EXPECT_EQ(Pupil::Step(), "");
    EXPECT_EQ(BenchOf(play).CountRatio(), "4/8");
    EXPECT_TRUE(PieceOf(play, Kinds::roadTrainer).IsUsable());
}

TEST_F(SportClubTest, AGuestStaysOnAndChangesInTheHall) {
    EnterTheHallAt(13);
    // Only the id is kept. A tap turns the guest into an athlete, another object, who is found on
    // the bench under the same id.
    const int id = GuestWhoWantsToStay().Id();
    TapGuest(play, GuestById(play, id));
    const Handle athlete = BenchOf(play).GetMember(id);
    ASSERT_TRUE(athlete);
    play.Wait(4);
    LookAtPoint(play, athlete->GetActor()->Position());
    play.Picture("runs-over");
    WaitForState(play, *athlete, PersonState::Idle);
    LookAtPoint(play, athlete->GetActor()->Position());
    TapGuest(play, *athlete);
    play.Wait(0.5);
    play.Picture("selected");

    // Dresses a copy of him for grade 0 and compares. The two are equal only if he already wears
    // those clothes; any piece of his old ones would make a difference.
    PersonAppearance dressed = athlete->Appearance();
    LogicSportsmen::UpdateSportsmanAppearance(dressed, Grade(0));
    EXPECT_EQ(athlete->Appearance(), dressed);
    EXPECT_EQ(play.Read("Athlete/txtName"), athlete->Name());
    // The two are the beginner who comes with the hall and this guest.
    EXPECT_EQ(play.Read("sportsmenCout"), "2/8");
    play.PressBack();
    EXPECT_FALSE(athlete->IsSelected());
}

TEST_F(SportClubTest, AFullBenchSaysSoAndGrowsOnce) {
    EnterTheHallAt(13);
    // The bench grows from 8 places to 10 with one purchase, and the tally expects the 2 places
    // added, not the one payment.
    const TaskTally tally(play, {{RankAchievementType::ExpandSportbench, 2}});
    // With the beginner of the hall that makes 8 of 8, so the guest finds no place.
    AddAthletes(play, Grade(1), 7);
    TapGuest(play, GuestWhoWantsToStay());
    play.WaitToRead("confirmBenchFull");
    play.Wait(0.5);
    play.Picture("full");
    play.Tap("idUpgrade");
    play.WaitToRead("benchExpandIncreaseCap");
    play.Wait(0.5);
    play.Picture("offer");
    // Read before the purchase, because the cost belongs to the next enlargement and may differ
    // once this one is made.
    const int price = BenchOf(play).GetExpandCost().ToItemPrice().ToRavUrora();
    DoubleTap("btnBuy");
    EXPECT_EQ(GemsOf(play), 100 - price);

    play.Restart();
    EXPECT_EQ(BenchOf(play).CountRatio(), "8/10");
    // Fills the two new places, 10 of 10. The guest from before the restart is still waiting, and
    // now he must be offered the way out.
    AddAthletes(play, Grade(0), 2);
    PersonVisitor& guest = *GuestsOf(play, PersonState::ExerciseComplete).at(0);
    TapGuest(play, guest);
    play.WaitToRead("idKick");
    play.Wait(0.5);
    play.PressBack(); // who only closes the question sends nobody home
    play.Wait(0.5);
    EXPECT_EQ(guest.State(), PersonState::ExerciseComplete);
    TapGuest(play, guest);
    play.Tap("idKick");
    EXPECT_EQ(guest.State(), PersonState::Leaving);
    tally.Check();
}

TEST_F(SportClubTest, SkipAllLeavesThoseForWhomTheBenchHasNoPlace) {
    EnterTheHallAt(13);
    SetMoney(play, RavUrora(500));
    AddAthletes(play, Grade(1), 6); // one place is left
    WaitForFullHouse(play);
    const std::vector<Handle<PersonVisitor>> guests = GuestsOf(play, PersonState::Idle);
    ASSERT_GE(guests.size(), 4);
    // The first three want to stay, the others do not. Two of the three, 1 and 2, are then
    // finished, so they stand waiting for the single free place while guest 0 still has his quest.
    for (size_t at = 0; at < guests.size(); ++at) guests[at]->VisitorQuest()->SetShouldBecomeSportsman(at < 3);
    for (const size_t done : {1, 2}) guests[done]->SkipAll();
    // Noted now, since he leaves the guests when he joins the bench.
    const int joins = guests[1]->Id();

    ISkipAllFeature& skipAll = play.Gym().Get<ISkipAllFeature>();
    const std::vector<int> skipped = skipAll.VisitorsToSkip();
    // All but the first three can be skipped. Guests 1 and 2 have nothing left to skip, and guest
    // 0 would finish without a place to go to.
    EXPECT_THAT(skipped, AllOf(SizeIs(guests.size() - 3), Not(Contains(guests[0]->Id()))));
    skipAll.SkipAll(skipped, skipAll.SkipCostForAllVisitors()->value);
    // Guest 1 takes the last place and guest 2 goes on waiting. Guest 0 is untouched, and guest 3,
    // who did not want to stay, goes home.
    EXPECT_TRUE(BenchOf(play).GetMember(joins));
    EXPECT_EQ(guests[0]->State(), PersonState::Idle);
    EXPECT_EQ(guests[2]->State(), PersonState::ExerciseComplete);
    EXPECT_EQ(guests[3]->State(), PersonState::Leaving);
    play.Wait(1);
    EXPECT_EQ(OpenWindow(), WindowTypes::NoWindow());
}

TEST_F(SportClubTest, TheListOfTheBenchGoesThroughItsAthletes) {
    EnterTheHallAt(15);
    // Two athletes of grade 1 and one of each grade from 2 to 12, thirteen in all. The pair is
    // needed to see the list change between athletes of one row.
    for (int grade = 1; grade <= 12; ++grade) AddAthletes(play, Grade(grade), grade == 1 ? 2 : 1);
    play.Wait(3);
    play.Tap("Places/Athletes");
    play.Wait(0.6);
    play.Picture("list");
    std::vector<int> selected;
    for (int tap = 0; tap < 3; ++tap) {
        play.Tap(play.Get("Rows/item_1"));
        play.Wait(1.1);
        selected.push_back(play.Gym().Get<IPersonManager>().SelectedCharacterId());
    }
    play.Picture("chosen");
    const auto cyclists = BenchOf(play).GetSportsmen({Grade(1)});
    // Two athletes share the row, so the third tap has to come round to the first of them.
    EXPECT_THAT(selected, ElementsAre(cyclists[0]->Id(), cyclists[1]->Id(), cyclists[0]->Id()));
    play.Tap("Foot/Longer");
    play.WaitToRead("benchExpandIncreaseCap");
    // The offer lay over the list; closing it must lead back there and not out to the gym.
    play.PressBack();
    play.Wait(0.5);
    EXPECT_EQ(OpenWindow(), WindowTypes::SportsmansList());
    Confirm("Foot/btnSell");
    EXPECT_EQ(OpenWindow(), WindowTypes::SportsmenAgency());
    play.Picture("agency");
}

TEST_F(SportClubTest, ASupplyIsFetchedFromTheShopAndTheTrainingOutlastsTheGame) {
    EnterTheHallAt(13);
    const TaskTally tally(play, {{RankAchievementType::BuySportResource, 1},
                                 {RankAchievementType::TrainSportsmen, 1},
                                 {RankAchievementType::BuyEquip, 1, Kinds::roadTrainer}});
    // Just the price of one bottle, so the water can be bought once and the purse is then empty.
    SetMoney(play, Coins(45));
    TapMachine(play, PieceOf(play, Kinds::roadTrainer));
    EXPECT_EQ(OpenWindow(), WindowTypes::XShop()) << "its place is still empty";
    GUIRoot::HideWindows();
    TapMachine(play, SetUpSportMachine(play, Kinds::roadTrainer));
    play.Picture("exercises");
    Confirm("First/buyButton");
    play.Picture("no-water");
    Confirm("ConfirmWithBucks/btnShop");
    // Takes the first card whose button exists and can be reached on the screen. Cards that are
    // scrolled out of view are passed over, and the loop ends after one purchase.
    for (const Cell* const cell : World::FindAll<Cell>())
        if (const SceneObject* const buy = cell->GetObject().Child("Foot/Buy"); buy && Spot(*buy).TryReach()) {
            play.Tap(*buy);
            break;
        }
    play.Tap("XShop/Coins");
    play.Wait(1);
    play.PressBack(); // from the bank
    play.Wait(1);
    play.Tap("XShop/BtnClose");
    // The training window must have come back after the shop and the bank. The double tap may
    // start one training only, which uses up the one bottle.
    DoubleTap("First/buyButton");
    EXPECT_EQ(AmountOf(play, CommodityType::BottleOfWater), 0);
    WaitForState(play, *BenchOf(play).GetSportsman({}), PersonState::Workout);
    play.Wait(2);
    TapMachine(play, PieceOf(play, Kinds::roadTrainer));
    play.Picture("training");

    play.Restart(TimeSpan::FromMinutes(30));
    EXPECT_THAT(BenchOf(play).GetSportsmenTypes(/*includeTraining=*/true), ElementsAre(FieldsAre(true, Grade(1), 1)));
    // The handler is registered with an owner, so the counter is an Object of its own, held by
    // this test and not by a gym that a restart replaces.
    struct Counter : Object {
        int grades = 0;
    };
    const Owned<Counter> counter = Make<Counter>();
    SportsmanTypeChangedEvent::Event.Add(counter.get(), [&](PersonSportsman&, SportsmanType) { ++counter->grades; });
    // Two days are more than the training needs, so it ends while the game is closed. The second
    // restart follows at once, to see that the new grade is not given out again.
    play.Restart(TimeSpan::FromDays(2));
    play.Restart();
    const PersonSportsman& athlete = *BenchOf(play).GetSportsman({});
    LookAtPoint(play, athlete.GetActor()->Position());
    play.Picture("done");
    // The point is kept for both taps, since the tick is gone after the first. The second tap then
    // falls on what stands behind him and must open nothing.
    const Vector2 tick = Spot(*athlete.GetActor()->GetOverheadUIIcon()).Reach();
    for (int tap = 0; tap < 2; ++tap) {
        play.Tap(tick);
        play.Wait(0.3);
    }
    EXPECT_EQ(OpenWindow(), WindowTypes::NoWindow());
    EXPECT_FALSE(play.Sees("First/buyButton")) << "the second tap was not for the machine behind him";
    EXPECT_EQ(athlete.State(), PersonState::Idle);
    EXPECT_EQ(Count(1), 1);
    EXPECT_EQ(counter->grades, 1);
    tally.Check();
}

TEST_F(SportClubTest, AMissingAthleteIsBoughtOnTheSpotAndTrains) {
    EnterTheHallAt(15);
    // The supply is given beforehand, so the athlete is the only thing that is missing.
    Give(play, CommodityType::CyclingHelmet, 1);
    const Equipment& machine = SetUpSportMachine(play, Kinds::roadTrainer);
    TapMachine(play, machine);
    Confirm("Second/buyButton");
    play.Picture("offer");
    play.PressBack();
    play.Wait(0.7);
    ASSERT_EQ(OpenWindow(), WindowTypes::SportsmanTraining()) << "the window comes back";
    Confirm("Second/buyButton");
    DoubleTap("ConfirmWithBucks/btnConfirm");
    play.Wait(0.5);
    // The athlete costs 8 gems. The double tap on the confirmation must not pay for a second one.
    EXPECT_EQ(GemsOf(play), 100 - 8);
    EXPECT_EQ(AmountOf(play, CommodityType::CyclingHelmet), 0);
    EXPECT_TRUE(BenchOf(play).GetSportsman({Grade(1)})->IsTraining());
    EXPECT_EQ(OpenWindow(), WindowTypes::NoWindow());
}

TEST_F(SportClubTest, AMachineThatIsTappedWaitsForTheWindowThatIsJustComing) {
    EnterTheHallAt(15);
    const Equipment& machine = SetUpSportMachine(play, Kinds::roadTrainer);
    play.Gym().Get<Signals::WindowRequestSignal>().Dispatch(WindowTypes::HQ());
    // No wait stands between the request for a window and the selection of the machine. The
    // machine's window must neither cover the other nor be lost: it comes when the other is
    // closed.
    PiecesOf(play).SelectEquipmentRequest(machine.Id());
    play.Wait(1);
    EXPECT_EQ(GUIRoot::Windows().GetCurrentType(), WindowTypes::HQ());
    play.PressBack();
    play.Wait(1);
    EXPECT_EQ(GUIRoot::Windows().GetCurrentType(), WindowTypes::SportsmanTraining());
}

TEST_F(SportClubTest, AthletesAreSentToEveryPartThatIsBuiltAndToNoOther) {
    EnterTheHallAt(49);
    const RoomConductor& hall = *ActorOf(play, PieceOf(play, Kinds::roadTrainer)).GetRoomConductor();
    constexpr float part = 6; // metres
    // Checks with one part, then two, then three, and opens the next part after each check. The
    // third round leaves the loop before a fourth is opened.
    for (int parts = 1;; ++parts) {
        float farthest = 0;
        for (int draw = 0; draw < 200; ++draw)
            farthest = std::max(farthest, hall.GenerateRandomLocalPointInsideZone("sportsman_idle")->position.x);
        // Rounding up gives the number of the part that the farthest point lies in: 11.5 / 6 is
        // 1.9, so part 2. It fails when a point lies beyond the built parts, and also when 200
        // draws never reach the last of them.
        EXPECT_EQ(std::ceil(farthest / part), parts);
        if (parts == 3) break;
        OpenSportHall(play);
    }
}

TEST_F(SportClubTest, EveryHallBringsABeginnerAndAthletesReachEveryMachine) {
    EnterTheHallAt(49);
    // Set up after the first hall is open, so it expects the two that follow, while the beginners
    // below are counted for all three.
    const TaskTally tally(play, {{RankAchievementType::OpenSportRoom, 2}});
    OpenSportHall(play);
    OpenSportHall(play);
    tally.Check();
    EXPECT_EQ(Count(0), 3);
    std::vector<Handle<PersonSportsman>> training;
    for (const SportExercise& exercise : DataTables::Instance().sportExercises) {
        // One exercise of the lowest tier is enough to bring an athlete to a machine.
        if (exercise.exerciseTier > 0) continue;
        Equipment& machine = SetUpSportMachine(play, exercise.equipmentId);
        AddAthletes(play, exercise.trainFrom, 1);
        // The athlete just added stands last on the bench. He has the grade that the exercise
        // starts from, so he is fit for this machine.
        PersonSportsman& athlete = *BenchOf(play).GetSportsmen().back();
        ASSERT_TRUE(athlete.TryToUseEquipment(machine, *machine.GetEstateType().exercises[0], exercise));
        training.emplace_back(&athlete);
    }
    // All are sent off before anyone is waited for, so they have to find their ways through the
    // halls at the same time.
    for (const auto& athlete : training) WaitForState(play, *athlete, PersonState::Workout, 30);
    play.Wait(2);
    for (const float x : {28.f, 38.f}) {
        LookAtPoint(play, {x, 0, 9});
        play.Picture("halls");
    }
    // The state alone does not tell where he is, so the distance shows that he trains at his own
    // machine and not somewhere on the way.
    for (const auto& athlete : training)
        EXPECT_LT(
            glm::distance(athlete->GetActor()->Position(), ActorOf(play, *athlete->WorkoutEquipment()).Position()), 2)
            << athlete->WorkoutEquipment()->GetEstateType().locNameId;
}

TEST_F(SportClubTest, AWholeSeriesIsHandedInAndEachQuestPaysOnce) {
    EnterTheHallAt(18);
    // Four in all: the first cup, which stands alone, and the three quests of the series after it.
    const TaskTally tally(play, {{RankAchievementType::CompleteLaneQuest, 4}});
    AddAthletes(play, Grade(1), 2);
    LookAtPoint(play, World::Find("QuestBoard")->transform.Position());
    play.Picture("board");
    TapPlace(play, "SportLaneQuestBoard");
    DoubleTap("SportLaneQuest/Send");
    play.Wait(3);
    play.Picture("cooldown");
    // The first cup pays 250 coins and 5 gems and takes one of the two athletes. The double tap
    // must do this once.
    EXPECT_EQ(CoinsOf(play), 250);
    EXPECT_EQ(GemsOf(play), 105) << "the second tap has not met the button that skips";
    EXPECT_EQ(Count(1), 1);

    play.Tap("SportLaneQuest/Skip");
    play.Wait(1.6);
    ASSERT_EQ(Series().QuestsCount(), 3);
    play.Picture("series");
    int prizes = 0;
    // The prizes are added up while the three quests are still open, to be compared with the purse
    // at the end.
    for (const auto& quest : Series().GetQuestList()) prizes += quest->GetRewards().front().count;

    // The first with athletes who are bought on the spot.
    SetMoney(play, RavUrora(500));
    // Takes away the athlete who was left over, so that the first quest lacks people. Its price is
    // reckoned before sending, as the shortage is gone afterwards.
    BenchOf(play).RemoveSportsmen(Grade(1), 1, {});
    const int price = LogicSportsmen::GetSportsmanCost(Series().GetQuest(0)->GetSporsmenShortage()).value;
    Confirm("SportLaneQuest/Send");
    play.Picture("missing");
    // The offer closes first and shows the quests again; the second press closes those. Neither
    // may send anything off.
    for (const WindowType& next : std::vector<WindowType>{WindowTypes::SportLaneQuest(), WindowTypes::NoWindow()}) {
        play.PressBack();
        play.Wait(1);
        EXPECT_EQ(OpenWindow(), next);
    }
    TapPlace(play, "SportLaneQuestBoard");
    // The bank is opened over the quests and closed again. They must come back by themselves, or
    // the next button cannot be found.
    GUIRoot::Instance()->ShowBank(CurrencyType::Coins, "HUD");
    play.Wait(1);
    play.PressBack();
    play.Wait(1);
    Confirm("SportLaneQuest/Send");
    Confirm("ConfirmWithBucks/btnConfirm");
    play.Picture("sent");
    EXPECT_EQ(GemsOf(play), 500 - price);

    play.Restart(TimeSpan::FromDays(2));
    // One of three quests is done and the two days have not ended the series.
    EXPECT_FLOAT_EQ(BoardOf(play).Progress(), 1.f / 3);
    for (const auto& [grade, count] : Series().GetQuest(1)->GetSporsmenShortage()) AddAthletes(play, grade, count);
    LookAtPoint(play, World::Find("QuestBoard")->transform.Position());
    play.Picture("planks");
    TapPlace(play, "SportLaneQuestBoard");
    for (const int index : {1, 2}) {
        // The shortage holds only what is still missing, so for quest 1, which was supplied before
        // the picture, this adds nobody.
        for (const auto& [grade, count] : Series().GetQuest(index)->GetSporsmenShortage())
            AddAthletes(play, grade, count);
        play.Tap(Format("Names/item_{0}", index));
        DoubleTap("SportLaneQuest/Send");
    }
    // Short enough to catch the bonus, which must be gone after the longer wait below.
    play.Wait(0.4);
    play.Picture("bonus");
    EXPECT_EQ(play.Read("Wait/Bonus"), "+3");
    // The bonus of three shows in the timer as three hours, 10,800 seconds, for the whole wait.
    EXPECT_EQ(Series().CurrentStateTimer().SecondsTotal(), 3 * 3600);
    play.Wait(4);
    // The 250 of the first cup and the three prizes, each once in spite of the double taps.
    EXPECT_EQ(CoinsOf(play), 250 + prizes);
    EXPECT_FALSE(play.Sees("Wait/Bonus"));
    tally.Check();
}

TEST_F(SportClubTest, ASeriesThatRanOutFailsAndTheNextWaitsForThePlayer) {
    EnterTheHallAt(13);
    BeginSeries();
    play.Restart(TimeSpan::FromDays(5)); // longer than the series and the wait for the next one
    EXPECT_TRUE(Series().IsCooldown() && Series().IsLastProgressAccumulationFailed());
    TapPlace(play, "SportLaneQuestBoard");
    play.Picture("failed");
    EXPECT_TRUE(play.Reads("laneQuestFailedInTime"));

    // After another five days the board is still waiting. Without this a series could start and
    // fail unseen while he is away.
    play.Restart(TimeSpan::FromDays(5));
    EXPECT_TRUE(Series().IsCooldown());
    TapPlace(play, "SportLaneQuestBoard");
    // The full two days, 172,800 seconds, are still ahead although five have passed: the time away
    // was not taken off the wait. Five seconds are allowed for the steps between.
    EXPECT_NEAR(Series().CurrentStateTimer().SecondsToFinish(), 2 * 86400, 5);
}

TEST_F(SportClubTest, AFullStorageHoldsAClaimBackBeforeAnythingIsTaken) {
    EnterTheHallAt(13);
    AddAthletes(play, Grade(1), 1);
    // Fills the storage to exactly its last place, so any reward would be too much. The athlete is
    // there, so only the storage can stop the claim.
    Give(play, CommodityType::Brick, play.Gym().Get<IStorage>().CapacityAvailable());
    TapPlace(play, "SportLaneQuestBoard");
    Confirm("SportLaneQuest/Send");
    EXPECT_TRUE(play.Reads("confirmStorageFullHeader"));
    EXPECT_EQ(Count(1), 1);
    EXPECT_TRUE(BoardOf(play).IsTutorialQuest());
}

TEST_F(SportClubTest, WhateverAQuestLacksHeComesBackToThatQuest) {
    EnterTheHallAt(16);
    BeginSeries();
    TapPlace(play, "SportLaneQuestBoard");
    play.Tap("Names/item_1");
    // Tries to send, puts the message away and checks that the quests are back with the same one
    // chosen. The window is looked up anew each time, as the earlier one may have been replaced.
    const auto trySending = [this](const char* lack) {
        Confirm("SportLaneQuest/Send");
        EXPECT_TRUE(play.Reads(lack));
        play.PressBack();
        play.Wait(1);
        ASSERT_EQ(OpenWindow(), WindowTypes::SportLaneQuest());
        const auto& board = *World::FindFirst<SportLaneQuestPresenter>()->OpenedWindow();
        EXPECT_EQ(board.ViewModel().SelectedQuestIndex(), 1) << lack;
    };
    trySending("laneQuestNotEnoughSportsmans");
    // The first lack is made good before the second is set up, because the message about athletes
    // would otherwise come first. The quest is not chosen again: it has to be still selected.
    for (const auto& [grade, count] : Series().GetQuest(1)->GetSporsmenShortage()) AddAthletes(play, grade, count);
    Give(play, CommodityType::Brick, play.Gym().Get<IStorage>().CapacityAvailable());
    trySending("confirmStorageFullHeader");
}

TEST_F(SportClubTest, TheAgencySellsOneAthleteAndPaysOnce) {
    EnterTheHallAt(15);
    const TaskTally tally(play, {{RankAchievementType::SellSportsmen, 1}});
    AddAthletes(play, Grade(2), 2);
    play.Wait(3);
    TapPlace(play, "SportAgency");
    play.Tap("Bench/item_1");
    play.Picture("placed");
    // Selling must take one athlete off the bench, though the finger comes down twice.
    DoubleTap("Slots/item_0/btnSell");
    DoubleTap("Slots/item_2/btnUnlock");
    play.Picture("on-sale");
    EXPECT_EQ(Count(2), 1);
    // The new place costs 20 gems, so 100 becomes 80; a second charge would show here.
    EXPECT_EQ(GemsOf(play), 80);
    SetMoney(play, RavUrora(0));
    Confirm("Slots/item_3/btnUnlock");
    EXPECT_EQ(OpenWindow(), WindowTypes::PopUp());
    play.PressBack();
    play.Wait(1);

    // The other athlete is placed in a slot but not sold. The restart must send him back to the
    // bench, while the sale beside him goes on.
    play.Tap("Bench/item_1");
    play.Restart(TimeSpan::FromMinutes(10));
    EXPECT_TRUE(AgencyOf(play).SlotsSell()[0].timer);
    EXPECT_EQ(Count(2), 1) << "who was only placed stays";
    // The clock is put back by a day. The running sale must neither be lost nor count as finished.
    play.Restart(TimeSpan::FromDays(-1));
    EXPECT_TRUE(AgencyOf(play).SlotsSell()[0].timer) << "the sale goes on with the clock set back";
    // Two days forward from there lie past the end of the sale, so the sign on the map can lead to
    // the payment.
    play.Restart(TimeSpan::FromDays(2));
    ShowOnMap("SportAgency");
    play.Tap(SignOf("SportAgency"));
    play.Wait(0.7);
    play.Picture("signed");
    DoubleTap("Slots/item_0/btnClaim");
    play.Wait(3);
    // The purse was empty on entering, so 600 is one payment and a second would make it 1,200.
    EXPECT_EQ(CoinsOf(play), 600);
    tally.Check();
}

TEST_F(SportClubTest, TheAgencysOffersAreBoughtOnceAndDrawnAnewAfterFourHours) {
    EnterTheHallAt(15);
    const TaskTally tally(play, {{RankAchievementType::BuySportsmen, 2}});
    // A copy, because the agency's own list changes with each purchase and the checks below need
    // the offers as they were.
    const std::vector<SportAgencyBuySlot> offers = AgencyOf(play).SlotsBuy();
    // Enough for the first offer and 10 coins over. The second purchase is then short by its price
    // less those 10, and that shortage is what the gems have to cover.
    SetMoney(play, Coins(offers.at(0).cost.value + 10));
    TapPlace(play, "SportAgency");
    play.Tap("SportsmenAgency.TabBuy");
    DoubleTap("Buy/item_0/btnBuy");
    play.Picture("offers");
    EXPECT_EQ(CoinsOf(play), 10);
    const PersonSportsman& signedUp = *BenchOf(play).GetSportsmen().back();
    EXPECT_EQ(signedUp.Name(), offers[0].name);
    // Puts the offered face on a copy of the new athlete. If the copy stays equal to him, he has
    // come with the face that was shown in the offer.
    PersonAppearance asOffered = signedUp.Appearance();
    CostumeChanger::GiveFaceOf(asOffered, LogicSportAgency::FaceOf(offers[0], 0));
    EXPECT_EQ(signedUp.Appearance(), asOffered);

    Confirm("Buy/item_1/btnBuy");
    Confirm("ConfirmWithBucks/btnConfirm");
    EXPECT_EQ(GemsOf(play), 100 - Coins(offers[1].cost.value - 10).ToRavUrora());
    EXPECT_EQ(BenchOf(play).CountRatio(), "3/8");

    // Three and five make eight, a full bench. The money is plentiful, so only the bench can
    // refuse, and it must do so before any coins go.
    AddAthletes(play, Grade(0), 5);
    SetMoney(play, Coins(10'000));
    Confirm("Buy/item_2/btnBuy");
    EXPECT_TRUE(play.Reads("confirmBenchFull"));
    EXPECT_EQ(CoinsOf(play), 10'000);
    Confirm("idCancel");
    EXPECT_TRUE(play.Sees("Buy/item_2/btnBuy")) << "he is back at the offers";
    play.PressBack();
    play.Wait(0.7);
    EXPECT_EQ(OpenWindow(), WindowTypes::NoWindow());

    // Three hours are not yet enough, and the sold offer is still marked. One more hour makes
    // four, and the list is new.
    play.Restart(TimeSpan::FromHours(3));
    EXPECT_TRUE(AgencyOf(play).SlotsBuy()[0].isSold);
    play.Restart(TimeSpan::FromHours(1));
    EXPECT_THAT(AgencyOf(play).SlotsBuy(), Each(Field(&SportAgencyBuySlot::isSold, false)));
    tally.Check();
}

TEST_F(SportClubTest, TheRegularBuildsItAndUsesIt) {
    play.EnterAt(15);
    SetMoney(play, Coins(3500));
    SetMoney(play, RavUrora(20));
    for (int visit = 0; visit < 4; ++visit) {
        // The machine's assembly is confirmed directly on the third visit, which leaves the moves
        // below free for what follows it.
        if (visit == 2) PiecesOf(play).ConfirmAssemblyCompleteRequest(PieceOf(play, Kinds::roadTrainer).Id());
        // Adds nobody on the third visit and one on the fourth, as the remainder is 0 for 2 and 1
        // for 3.
        if (visit > 1) AddAthletes(play, Grade(0), visit % 2); // the guests who stay
        // Each move tells whether there was something to do, and the visit ends when there was
        // not. Windows left open are closed after a move, so the next starts from the gym.
        for (int moves = 0; CareForSportClub(play); ++moves) {
            ASSERT_LT(moves, 12) << "he is stuck";
            while (GUIRoot::Windows().TopWindow()) play.PressBack(), play.Wait(0.3);
        }
        play.Restart(TimeSpan::FromHours(3));
    }
    EXPECT_FALSE(BoardOf(play).IsTutorialQuest()) << "he has trained an athlete and sent him to the first cup";
}

TEST_F(SportClubTest, TheMonkeyBreaksNothingInIt) {
    EnterTheHallAt(16);
    SetUpSportMachine(play, Kinds::roadTrainer);
    Give(play, Coins(20'000));
    for (int grade = 0; grade < 3; ++grade) AddAthletes(play, Grade(grade), 2);
    const WindowType windows[] = {WindowTypes::SportsmansList(), WindowTypes::SportLaneQuest(),
                                  WindowTypes::SportsmenAgency()};
    for (uint64_t round = 0; round < (std::getenv("LONG_TESTS") ? 120 : 8); ++round) {
        while (GoHome(play, /*isInLesson=*/false)) play.Wait(1); // he may have gone visiting
        GUIRoot::HideWindows();
        LookAtPoint(play, {27, 0, 8});
        // The remainder runs through 0 to 3: the first three open a window of the club, the fourth
        // selects the machine. Eight rounds therefore start at each of them twice.
        if (round % 4 < std::size(windows))
            GUIRoot::Instance()->ShowWindow(windows[round % 4]);
        else
            PiecesOf(play).SelectEquipmentRequest(PieceOf(play, Kinds::roadTrainer).Id());
        Monkey(play, round).Play(TimeSpan::FromSeconds(12));
    }
    play.warnings.clear(); // he strays into windows that are not the club's
}

TEST_F(SportClubTest, BoardAndAgencySayWhatIsMissing) {
    play.EnterAt(13);
    const auto expectToRead = [&](const char* place, const char* key) {
        TapPlace(play, place);
        play.Picture(key);
        EXPECT_TRUE(play.Reads(key)) << key;
        play.PressBack();
    };
    expectToRead("SportLaneQuestBoard", "laneQuestLockedMessage");
    expectToRead("SportAgency", "sportAgencyUnlockMsg");
    // The hall is opened between the checks, so the agency's answer must change: first it speaks
    // of the hall, now of the level, which is still below the 15 at which other tests use it.
    OpenSportHall(play);
    expectToRead("SportAgency", "sportAgencyUnlockLVL");
}

TEST_F(SportClubTest, AFriendsClubHasItsAthletesAndOpensNothing) {
    play.EnterAt(15);
    play.GoToZida();
    play.WaitForNextGym();
    // Taken after the change of gym, so this is the hall of the friend's club and not the player's
    // own.
    const Handle<IRoomView> hall = play.Gym().Get<IRoomManager>().GetView(RoomType::SportClub);
    for (int pinch = 0; pinch < 4; ++pinch) play.Pinch(0.3f);
    play.Wait(1);
    play.Tap(Spot(hall->HomeFocusPosition()));
    play.Wait(2);
    EXPECT_TRUE(hall->IsActivated());
    LookAtPoint(play, {31, 0, 9});
    play.Picture("hall");
    EXPECT_EQ(BenchOf(play).ActualSportsmenCount(), 3);
    TapMachine(play, PieceOf(play, Kinds::roadTrainer));
    TapPlace(play, "SportLaneQuestBoard");
    TapPlace(play, "SportAgency");
    // One check serves for the three taps before it: a window opened by any of them would still be
    // standing, as nothing closes it.
    EXPECT_EQ(OpenWindow(), WindowTypes::NoWindow());
}

}

}
