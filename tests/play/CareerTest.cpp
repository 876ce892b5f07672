/*  A talent trains, follows programs and races; whatever comes in between, nothing is
    paid twice and nothing is lost.  */
#include "engine/files/Preferences.h"
#include "engine/interface/Screen.h"
#include "game/core/config/DataTables.h"
#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/features/career/personas/Pedestrians.h"
#include "game/features/career/personas/PersonaSaves.h"
#include "game/features/career/race/MiniGameView.h"
#include "game/features/tutorials/view/TutorialMsgView.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/player/profile/ExpLevel.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/skip/SkipSettings.h"
#include "game/ui/views/ScreenBox.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Athletes.h"
#include "play/Club.h"
#include "play/Goals.h"
#include "play/Guests.h"
#include "play/JournalLines.h"
#include "play/Monkey.h"
#include "play/Pieces.h"
#include "play/PlayTest.h"
#include "play/Pupil.h"
#include "play/Riches.h"
#include "play/Talents.h"
#include "play/Trainers.h"
#include "play/Videos.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// The helpers fetch the talent, his machine and his view anew on each call. A restart loads
// another gym, so a reference taken before it must not be used afterwards.
class CareerTest : public PlayTest {
protected:
    // The 50 of the premium currency are what the tests count down from: 47 gems left means that 3
    // were spent.
    void Enter(int level = 18) {
        play.EnterAt(level);
        SetMoney(play, RavUrora(50));
    }
    // Goes by way of the talent's own page, so that going back leads through the same windows.
    // Each one needs its moment to open before the next tap.
    void OpenProgram() {
        TapTalent(play);
        for (const std::string_view step : {"Careerist.Details", "Careerist.Program"}) {
            play.Tap(step);
            play.Wait(0.6);
        }
    }
    int Points(ExerciseType stat) { return TalentOf(play).GetStat(stat).leveledValue.Value(); }
    int Energy() { return TalentOf(play).Energy().Value(); }
    int Experience() { return TalentOf(play).Exp().Experience(); }
    // A guest on the machine does not count: the occupant must carry the id that the tests' talent
    // has.
    bool IsOn(int kind) { return PieceOf(play, kind).OccupantCharacterId() == Constants::NewPersonaId; }
    void WaitUntilOn(int kind) {
        play.WaitUntil("the talent on his machine", [&] { return IsOn(kind); }, 60);
        play.Wait(1);
    }
    // The icon above his head appears when something of his has ended. A tap on him then takes it
    // away, and only after that can he be sent somewhere again.
    void WaitForIcon(double seconds = 5) {
        play.WaitUntil("his icon", [&] { return TalentView(play).GetOverheadUIIcon(); }, seconds);
        play.Wait(0.5);
    }
    // He has to be selected first, because the list that a machine opens is made for whoever is
    // selected. The first exercise in it is taken.
    void SendTo(int kind) {
        TapTalent(play);
        play.Tap(ActorOf(play, PieceOf(play, kind)).GameObject());
        play.Wait(0.5);
        play.Picture("exercises");
        play.Tap("ExerciseSelector/Exercise1");
    }
    // Bypasses the windows and the cost in energy. With an earlier start the program is already
    // under way: 9.5 minutes ago leaves half a minute of a first exercise that takes ten.
    void StartProgramOn(const std::vector<int>& kinds, TimeSpan ago = {}) {
        const auto program = MakeShared<TrainingSequence>(play.Gym().Get<IDateTime>());
        for (size_t place = 0; place < kinds.size(); ++place)
            program->FillSlot(GymExerciseTrainingSlot(*DataTables::Instance().GetEstateType(kinds[place])->exercises[0],
                                                      play.App().Get<CareerConfig>()),
                              place);
        TalentOf(play).StartTrainingSequence(program, play.Now() - ago);
    }
    /*  A talent who wins the first event.  */
    void AddChampion(int level = 1) {
        Careerist& talent = AddTalent(play, level);
        for (const CareeristStat& stat : talent.Stats())
            talent.GetStat(stat.type).leveledValue.SetValue(stat.leveledValue.Limits().at(4));
    }
    /*  Starts it behind the screen, and for nothing.  */
    void StartRace(std::string_view eventId, float form, bool autoPlay) {
        // One value of form serves for all four stats. The race goes through the signal, so no
        // energy is spent and no map is opened.
        const auto event = play.Gym().Get<ICareerEventProvider>().FindEvent(eventId);
        using enum ExerciseType;
        play.Gym().Get<Signals::StartMiniGame>().Dispatch(
            {&TalentOf(play),
             event,
             event->config.miniGame,
             event->config.miniGameLevel,
             autoPlay,
             /*showTutorial=*/false,
             {{Cardio, form}, {Torso, form}, {Arms, form}, {Legs, form}}});
        WaitForStartLine(play);
    }
    void WaitForResult(double seconds = 10) {
        play.WaitToRead("MiniGameResult.Header", seconds);
        play.Wait(0.6);
    }
    /*  Collects by the back key, whatever the place.  */
    void Collect() {
        // The condition itself presses the key, once each time it is asked, until no window is
        // left. In a gym without windows it ends at once, so it may be called whether or not there
        // is something to collect.
        play.WaitUntil(
            "the gym",
            [&] {
                if (!GUIRoot::Windows().TopWindow()) return true;
                play.PressBack();
                play.Wait(0.7);
                return false;
            },
            20);
    }
    // What a race must undo, however it ended: no track is left, the flags for the game and the
    // camera are cleared, and taps reach both the HUD and the machines again.
    void ExpectGymAsItWas() {
        EXPECT_FALSE(World::FindFirst<Race>());
        EXPECT_FALSE(play.GetGame().isInMiniGame);
        EXPECT_FALSE(IGameCamera::Instance()->states.manualInputForbidden);
        EXPECT_TRUE(Spot(GUIRoot::View<EventMapHudButton>()).TryReach());
        EXPECT_TRUE(Spot(ActorOf(play, PieceOf(play, Kinds::treadmill)).GameObject()).TryReach());
    }
};

TEST_F(CareerTest, AnExerciseTakesTheMachineFromGuestsAndGivesItsPointsOnceOverRestarts) {
    Enter();
    AddTalent(play);
    GiveDailyQuests(play, {{DailyQuestType::Equipment, Kinds::treadmill, 9}});
    PersonVisitor& guest = WelcomeGuest(play, Kinds::treadmill);
    SendTo(Kinds::treadmill);
    EXPECT_EQ(Energy(), 19);
    // The guest loses his claim as soon as the talent is sent, not when the talent arrives.
    EXPECT_FALSE(PieceFor(play, guest));
    WaitUntilOn(Kinds::treadmill);
    play.Restart();
    EXPECT_TRUE(IsOn(Kinds::treadmill));

    WaitForIcon(120);
    play.Picture("done");
    // The level has risen before he is tapped: the points are given at the end of the exercise,
    // and the tap merely takes the icon away.
    EXPECT_EQ(TalentOf(play).GetStat(ExerciseType::Cardio).Level(), 2);
    EXPECT_TRUE(PieceOf(play, Kinds::treadmill).IsUsable());
    EXPECT_EQ(DailyQuestsOf(play).Quests().front()->IterationsDone(), 1);
    EXPECT_THAT(TakeJournal(play), Contains(AllOf(HasSubstr("sportsmanlevelup"), HasSubstr("statlevel=2"))));
    const int points = Points(ExerciseType::Cardio);
    // The clock goes back by a day. The exercise must stay finished, and collecting it must
    // neither add points nor touch the energy.
    play.Restart(TimeSpan::FromDays(-1));
    WaitForIcon();
    TapTalent(play);
    play.Picture("card");
    EXPECT_EQ(Points(ExerciseType::Cardio), points);
    EXPECT_EQ(Energy(), 19);
    EXPECT_FALSE(TalentView(play).GetOverheadUIIcon());
}

TEST_F(CareerTest, AnExerciseTellsATalentItsEnergyAndTheOneStatThatHeGets) {
    Enter();
    AddTalent(play);
    PersonVisitor& guest = WelcomeGuest(play, Kinds::treadmill);
    const auto tapMachine = [this] {
        play.Tap(ActorOf(play, PieceOf(play, Kinds::treadmill)).GameObject());
        play.Wait(0.5);
        play.Picture("exercises");
    };
    TapTalent(play);
    tapMachine();
    EXPECT_EQ(play.Read("Exercise1/EnergyCost"), "1");
    EXPECT_FALSE(play.Sees("Exercise1/StatsGrid/Stat2"));
    TapGuest(play, guest);
    tapMachine();
    EXPECT_TRUE(play.Sees("Exercise1/Duration"));
    EXPECT_FALSE(play.Sees("Exercise1/EnergyCost"));
    // The same machine offers a guest more than one stat and shows him a duration instead of a
    // cost.
    EXPECT_TRUE(play.Sees("Exercise1/StatsGrid/Stat2"));
}

TEST_F(CareerTest, SomebodyElsesNextExerciseLeavesTheChoiceOpen) {
    Enter();
    AddTalent(play);
    PersonVisitor& guest = WelcomeGuest(play, Kinds::bench);
    SendToTrain(play, guest);
    WaitForState(play, guest, PersonState::Workout);
    // Long enough that his exercise does not end by itself before it is switched below.
    guest.ChangeExerciseDuration(TimeSpan::FromMinutes(10));
    TapGuest(play, WelcomeGuest(play, Kinds::treadmill)); // whose turn the talent takes
    TapTalent(play);
    play.Tap(ActorOf(play, PieceOf(play, Kinds::treadmill)).GameObject());
    play.Wait(0.5);
    // This happens while the talent's list is open. The list must survive a change that concerns
    // another person, so that the tap below still finds its exercise.
    EXPECT_TRUE(guest.SwitchExercise(*guest.WorkoutExercise(), std::nullopt));
    play.Wait(0.2);
    play.Tap("ExerciseSelector/Exercise1");
    WaitUntilOn(Kinds::treadmill);
}

TEST_F(CareerTest, AProgramIsPutTogetherByDraggingAndRunsOverARestartAndANight) {
    Enter();
    Careerist& talent = AddTalent(play, 2);
    // Leaves him a single point, so that the program has to ask for energy.
    EXPECT_TRUE(talent.Energy().TrySpend(Energy() - 1));
    TapTalent(play);
    play.Tap("Careerist.Details");
    play.Wait(0.6);
    play.Picture("page");
    EXPECT_EQ(play.Read("Talent/Experience"), "0/28");
    play.Tap("Careerist.Program");
    play.Wait(0.6);
    DragIntoProgram(play, 0, 0);
    DragIntoProgram(play, 0, 1); // there is no second treadmill
    DragIntoProgram(play, 1, 2);
    play.Picture("editor");
    play.Tap("CustomTraining.Start");
    play.WaitToRead("msgRestoreEnergyHeader");
    play.Wait(0.6);
    play.Picture("energy");
    play.Tap("Buttons/Buy");
    WaitUntilOn(Kinds::treadmill);
    EXPECT_EQ(GemsOf(play), 47) << "three points";
    // He had one point and bought three, and the program takes all four.
    EXPECT_EQ(Energy(), 0);
    // A copy, because the talent it comes from belongs to a gym that the restarts below replace.
    const ExerciseEffects effects = talent.GetCurrentTrainingEffects();
    ASSERT_EQ(effects.Size(), 2u);

    // After twelve minutes the first exercise is over and the second is running, so he is on
    // another machine than the treadmill.
    play.Restart(TimeSpan::FromMinutes(12));
    EXPECT_FALSE(IsOn(Kinds::treadmill));
    EXPECT_TRUE(TalentView(play).IsOffTheFloor());
    TapTalent(play);
    play.Picture("at-work");
    play.Tap("Careerist.Details");
    play.Wait(0.6);
    play.Picture("running");

    play.Restart(TimeSpan::FromHours(9));
    WaitForIcon();
    const int before = play.Gym().Get<ILogicPlayerProfile>().Experience();
    TapTalent(play);
    // The second tap must not pay again: the player gets 120 once.
    TapTalent(play);
    play.Wait(3);
    EXPECT_EQ(play.Gym().Get<ILogicPlayerProfile>().Experience() - before, 120);
    EXPECT_EQ(TalentOf(play).GetStat(ExerciseType::Cardio).Level(), 2);
    for (const auto& [stat, points] : effects)
        if (stat != ExerciseType::Cardio) EXPECT_EQ(Points(stat), points);
}

TEST_F(CareerTest, NoEnergyComesBackInTheTimeInWhichHeTrains) {
    Enter();
    AddTalent(play, 2);
    EXPECT_TRUE(TalentOf(play).Energy().TrySpend(10));
    const int left = Energy();
    StartProgramOn({Kinds::treadmill, Kinds::bench});
    const DateTime end = TalentOf(play).GetTrainingSequence()->EndTime();
    const int span = TalentOf(play).Energy().RestoreSpan();
    // Two loads of one and a half spans each make three spans, which would be worth three points
    // if training time counted. Twice, because each load works out the energy anew.
    for (int load = 0; load < 2; ++load) {
        play.Restart(TimeSpan::FromSeconds(1.5 * span));
        EXPECT_EQ(Energy(), left);
    }
    // Goes to two and a half spans after the end of the program: two whole spans give two points
    // and the half gives none yet.
    play.Restart(end - play.Now() + TimeSpan::FromSeconds(2.5 * span));
    EXPECT_EQ(Energy(), left + 2);
}

TEST_F(CareerTest, AMachineTappedWhileItsListSpringsBackTellsWhatItTakes) {
    Enter();
    AddTalent(play, 2);
    SetMoney(play, Coins(5000));
    BuyPiece(play, Kinds::legExtension); // a list of three does not scroll
    OpenProgram();
    const Vector2 card = Spot(*World::FindAll<TrainingExerciseDraggable>().at(0)).Reach();
    play.PutFinger(card);
    play.MoveFinger(card - Vector2(0, 60), 0.2); // beyond its beginning
    play.LiftFinger();
    // Just two frames, so that the list is still on its way back when the card is tapped.
    play.Frames(2);
    play.Tap(card);
    play.Wait(0.5);
    play.Picture("details");
    EXPECT_TRUE(play.Sees("Exercise/Details"));
    PointerInput::Current().MoveMouse(card);
    // Scrolling the list has to close the details that the tap has opened.
    PointerInput::Current().TurnWheel(-1);
    play.Wait(0.5);
    EXPECT_FALSE(play.Sees("Exercise/Details"));
}

TEST_F(CareerTest, WhoLacksGemsForEnergyIsBackAtHisTalentAfterwards) {
    Enter();
    SetMoney(play, RavUrora(0));
    Careerist& talent = AddTalent(play, 2);
    EXPECT_TRUE(talent.Energy().TrySpend(Energy()));
    // One answer turns the purchase down, the other goes to the bank. Both must lead back to the
    // talent's window with his program untouched.
    for (const std::string_view answer : {"idCancel", "idAdd"}) {
        OpenProgram();
        DragIntoProgram(play, 0, 0);
        for (const std::string_view step :
             {std::string_view("CustomTraining.Start"), std::string_view("Buttons/Buy"), answer}) {
            play.Tap(step);
            play.Wait(1);
        }
        if (answer == "idAdd") play.PressBack(); // from the bank
        play.Wait(1);
        EXPECT_EQ(GUIRoot::Windows().GetCurrentType(), WindowTypes::CareeristWindowType());
        play.Tap("CustomTraining.Start"); // the program is still there
        play.Wait(1);
        // The question comes again, which shows that the program was neither lost nor started
        // without energy.
        EXPECT_TRUE(play.Sees("Buttons/Buy"));
        for (int windows = 3; windows > 0; --windows) { // the question, the program, the talent
            play.PressBack();
            play.Wait(0.5);
        }
        EXPECT_FALSE(GUIRoot::Windows().IsAnyUp());
    }
}

TEST_F(CareerTest, ASkippedProgramStaysSkippedAndSoDoesAnExercise) {
    Enter();
    AddTalent(play, 2);
    StartProgramOn({Kinds::treadmill, Kinds::bench});
    WaitUntilOn(Kinds::treadmill);
    TapTalent(play);
    play.Tap("Skip/SkipBtn");
    play.Wait(0.2);
    EXPECT_EQ(GemsOf(play), 47);
    EXPECT_THAT(TakeJournal(play), Contains(AllOf(HasSubstr("sportprogramskip"), HasSubstr("cost=3"))));
    // Three seconds are far too few for the program to have ended by itself, so a completed one
    // shows that the skip was saved.
    play.Restart(TimeSpan::FromSeconds(3));
    WaitForIcon();
    EXPECT_TRUE(TalentOf(play).GetTrainingSequence()->IsCompleted());

    // Takes the finished program off him first; only then can he be sent to a single exercise.
    TapTalent(play);
    SendTo(Kinds::treadmill);
    WaitUntilOn(Kinds::treadmill);
    TapTalent(play);
    const Spot himself = TalentView(play).GetObject();
    const Spot hisMachine = ActorOf(play, PieceOf(play, Kinds::treadmill)).GameObject();
    // His skip button must come back by either way: by tapping him or the machine that he is on.
    for (const Spot& spot : {himself, hisMachine}) {
        play.PressBack();
        play.Wait(0.5);
        EXPECT_FALSE(play.Sees("Skip/SkipBtn"));
        play.Tap(spot);
        play.Wait(0.5);
        EXPECT_TRUE(play.Sees("Skip/SkipBtn"));
    }
    play.Tap("Skip/SkipBtn");
    // A single exercise costs one gem to skip, where the program of two took three.
    EXPECT_EQ(GemsOf(play), 46);
    play.Restart(TimeSpan::FromSeconds(3));
    EXPECT_TRUE(TalentOf(play).IsAvailable());
}

TEST_F(CareerTest, AProgramWhoseMachineIsSoldStillEndsAndPays) {
    Enter();
    AddTalent(play, 2);
    SetMoney(play, Coins(5000));
    BuyPiece(play, Kinds::legExtension);
    // Half a minute is left on the treadmill, so the other machine is sold before his turn on it.
    StartProgramOn({Kinds::treadmill, Kinds::legExtension}, TimeSpan::FromMinutes(9.5));
    WaitUntilOn(Kinds::treadmill);
    EXPECT_TRUE(PiecesOf(play).EditEquipmentRequest(PieceOf(play, Kinds::legExtension).Id()));
    PiecesOf(play).SellEditedEquipment();
    EXPECT_FALSE(PiecesOf(play).FindEquipment({.estateTypeID = Kinds::legExtension}));
    // He is off the floor while he is on a machine. When the turn of the missing one comes he has
    // to get down and wait out its time standing.
    play.WaitUntil("his turn on it", [&] { return !TalentView(play).IsOffTheFloor(); }, 40);
    // Loading the gym in the middle of that turn must not fail over the missing machine or put him
    // on another.
    play.Restart(TimeSpan::FromMinutes(9));
    EXPECT_FALSE(TalentView(play).IsOffTheFloor());
    WaitForIcon(90);
    TapTalent(play);
    EXPECT_TRUE(TalentOf(play).IsAvailable());
}

TEST_F(CareerTest, WhoIsSentElsewhereOnHisWayToAMachineRunsStraightThere) {
    Enter();
    AddTalent(play, 2);
    // One second is left of ten minutes, which is less than he needs to reach the machine.
    StartProgramOn({Kinds::treadmill}, TimeSpan::FromMinutes(10) - TimeSpan::FromSeconds(1));
    play.WaitUntil("the end of his program", [this] { return TalentOf(play).GetTrainingSequence()->IsCompleted(); });
    EXPECT_FALSE(IsOn(Kinds::treadmill));
    SendTo(Kinds::bench);
    Vector3 last;
    // Notes where he stands each time it is asked. Once he is off the floor the value is no longer
    // changed, so it ends up as his last place on foot.
    const auto getsOn = [&] {
        if (!TalentView(play).IsOffTheFloor()) last = TalentView(play).Position();
        return IsOn(Kinds::bench);
    };
    play.WaitUntil("the talent on his machine", getsOn, 60);
    // A last place far from the bench would mean that he was moved onto it and did not walk there.
    EXPECT_LT(glm::distance(last, ActorOf(play, PieceOf(play, Kinds::bench)).GameObject().transform.Position()), 2);
}

TEST_F(CareerTest, AFriendsTalentTrainsOnAndTakesNoTaps) {
    Enter();
    AddTalent(play, 2);
    StartProgramOn({Kinds::treadmill});
    play.Quit();
    // Installs the player's own save as the friend's, so that the friend's talent has the same
    // running program.
    play.Install("content/Saves/savegame_demo.json", play.DeviceSave().Write());
    play.Enter();
    TalentOf(play).Energy().FullRestore();
    play.Gym().Get<Signals::WindowRequestSignal>().Dispatch(WindowTypes::FriendsList());
    // Counted before the visit, so that only a report caused by the visit makes a difference.
    const int reports = play.Logged("SportsmanProgramStart");
    play.Tap("Friends.Visit");
    play.WaitForNextGym();
    WaitUntilOn(Kinds::treadmill);
    TapTalent(play);
    EXPECT_FALSE(play.Sees("Talent/Close") || play.Sees("Skip/SkipBtn"));
    EXPECT_EQ(play.Logged("SportsmanProgramStart"), reports) << "it is not his own";
    // Longer than the ten minutes of his program, so an icon would show by now if the friend's
    // talent had one to give.
    play.Wait(11 * 60);
    EXPECT_FALSE(TalentView(play).GetOverheadUIIcon());
    play.Gym().Get<Signals::RestoreLiftora>().Dispatch();
    play.WaitForNextGym();
    EXPECT_TRUE(TalentOf(play).GetTrainingSequence()->IsCompleted());
}

TEST_F(CareerTest, APasserByWalksDownTheStreetAndIsGone) {
    Enter();
    const IPersonaManager& personas = play.Gym().Get<IPersonaManager>();
    play.Gym().Get<PersonaSpawner>().SpawnPersonaOfType<DumbHead>(ZoneSpawnOptions("passerby_spawn"));
    play.Frames(60);
    play.Picture("street");
    EXPECT_EQ(personas.Roles().size(), 1u);
    // He takes no part in the save: the factory makes no record for him, though he is among the
    // personas.
    EXPECT_FALSE(play.Gym().Get<PersonaSaveDataFactory>().Create(*personas.Roles().front()));
    play.WaitUntil("his end", [&] { return personas.Roles().empty(); }, 90);
}

TEST_F(CareerTest, TheMapLeadsThroughTheCrowdToATalentWhoIsNotReadyYet) {
    Enter();
    AddTalent(play);
    WaitForFullHouse(play);
    // Moves the view away from him first, so that being led to him is more than finding him
    // already in sight.
    IGameCamera::Instance()->CenterCameraOn({20, 0, 20});
    play.Wait(1.5);
    play.Tap(GUIRoot::View<EventMapHudButton>().GetObject());
    play.Tap("Pins/ParkRun");
    play.Wait(0.6);
    play.Picture("too-weak");
    play.Tap("DailyQuests.Show");
    play.Wait(1.5);
    play.Picture("there-he-is");
    EXPECT_TRUE(play.Sees("Talent/Close")) << "he is selected";
    // Measured from the middle of the safe area, in pixels.
    EXPECT_LT(glm::distance(Spot(TalentView(play)).Pixel(), Screen::Current().SafeArea().Middle()), 150);
}

TEST_F(CareerTest, ARaceIsEnteredOnTheMapRunByTappingAndPaidOnce) {
    Enter();
    AddChampion();
    play.Tap(GUIRoot::View<EventMapHudButton>().GetObject());
    play.Wait(0.7);
    play.Picture("map");
    play.Tap("Pins/WorldFinal");
    play.Wait(0.6);
    play.Picture("locked");
    EXPECT_TRUE(play.Reads("EventMap.Locked"));
    play.Tap("Pins/ParkRun");
    play.Wait(0.6);
    play.Picture("details");
    // The place is kept, not the button, so that the second tap falls on the same spot even if the
    // button has gone by then.
    const Spot start = Spot(play.Get("Details/Start")).Reach();
    play.Tap(start);
    play.Tap(start);
    WaitForStartLine(play);
    // 20 less the 4 that the race costs: the double tap must not charge him twice.
    EXPECT_EQ(Energy(), 16);
    EXPECT_EQ(World::FindAll<BotOverheadIndicator>().size(), 3u) << "offline they have the default picture";
    play.Picture("start");
    RunRace(play, 60);
    play.Pause(5);
    play.Picture("on-the-way");
    RunRace(play);
    play.Wait(1.4);
    play.Picture("won");
    WaitForResult();
    play.Picture("result");

    play.Restart();
    WaitForResult();
    // The result comes back after the restart and nothing has been paid yet; the payment waits
    // until it is collected.
    EXPECT_EQ(Experience(), 0);
    const int coins = CoinsOf(play);
    const Spot backpack = Spot(play.Get("Prize/Backpack")).Reach();
    play.Tap(backpack);
    play.Tap(backpack);
    play.Wait(3.5);
    play.Picture("backpack");
    Collect();
    play.Wait(3);
    EXPECT_GT(CoinsOf(play), coins);
    ExpectGymAsItWas();
    // No orderly end this time, so the payment can only be there again if collecting it has saved
    // it.
    play.Kill();
    play.Enter();
    play.Wait(1);
    EXPECT_FALSE(play.Reads("MiniGameResult.Header"));
    EXPECT_EQ(Experience(), 8);
}

TEST_F(CareerTest, AnInterruptedRacePaysNothingAndCostsItsEnergyOnce) {
    Enter();
    AddChampion();
    const std::function<void()> interruptions[] = {
        [&] { play.Restart(); },
        [&] {
            play.Kill();
            play.Enter();
        },
        [&] {
            // One second more than the game allows a pause to last, so coming back loads the gym
            // anew.
            play.Pause(DataTables::Instance().balanceData.gameCore.reloadGamePauseTime.Seconds() + 1);
            play.WaitForNextGym();
        },
        [&] {
            play.App().Get<Signals::ReloadGym>().Dispatch();
            play.WaitForNextGym();
        }};
    for (const auto& interrupt : interruptions) {
        // Each pass starts from full energy, so that the expectation below does not depend on the
        // passes before it.
        TalentOf(play).Energy().FullRestore();
        EnterEvent(play, "ParkRun");
        const DateTime entered = play.Now();
        WaitForStartLine(play);
        RunRace(play, 5);
        interrupt();
        play.Wait(1);
        // A video may be showing after the interruption. It has to go before anything in the gym
        // can be reached.
        if (IsVideoUp(play)) play.PressBack();
        play.WaitUntil("the end of a break", [&] { return !IsVideoUp(play); }, 10);
        play.Wait(0.5);
        const int rested = static_cast<int>((play.Now() - entered).Seconds()) / TalentOf(play).Energy().RestoreSpan();
        // Whole spans since he entered give points back, up to 20: after two and a half spans he
        // has 18. If the race were charged again he would have fewer.
        EXPECT_EQ(Energy(), std::min(16 + rested, 20));
        EXPECT_EQ(Experience(), 0);
        ExpectGymAsItWas();
    }
}

TEST_F(CareerTest, WhereverTheProgramEndsARaceThatBeganCostsOnceAndOnlyAFinishedOnePaysOnce) {
    Enter();
    AddChampion(3); // far from the next level, which would fill his energy
    // The finish has been crossed, but this says nothing about whether the result has been stored.
    const auto isOver = [] { return World::FindFirst<Race>()->Heat()->Talent().finishSeconds.has_value(); };
    // A name for the failure message, the steps that lead to the moment, and the experience that
    // must be paid afterwards: 8 once the way back has begun, and 0 before.
    const std::tuple<const char*, std::function<void()>, int> moments[] = {
        {"while it loads", [&] { play.Frames(10); }, 0},
        {"once it has loaded", [&] { play.Frames(20); }, 0},
        {"on the line", [&] { WaitForStartLine(play); }, 0},
        {"at the count",
         [&] {
             WaitForStartLine(play);
             RunRace(play, -1);
         },
         0},
        {"on the line of the finish",
         [&] {
             WaitForStartLine(play);
             RunRace(play);
             EXPECT_TRUE(isOver());
         },
         0},
        {"on the way back",
         [&] {
             WaitForStartLine(play);
             RunRace(play);
             play.WaitUntil("the way back", [&] { return play.IsLoadingScreenUp(); });
         },
         8},
        {"with the backpack open",
         [&] {
             WaitForStartLine(play);
             RunRace(play);
             WaitForResult();
             play.Tap("Prize/Backpack");
             play.Wait(3);
         },
         8}};
    // Each moment is tried with a sudden end and with an orderly one, as saving on the way out
    // could hide that something was not stored in time.
    for (const auto& [moment, reach, paid] : moments)
        for (const bool isKilled : {true, false}) {
            TalentOf(play).Energy().FullRestore();
            const int before = Experience(), full = Energy(), coins = CoinsOf(play);
            EnterEvent(play, "ParkRun");
            const DateTime entered = play.Now();
            reach();
            isKilled ? play.Enter() : play.Restart();
            play.Wait(1);
            // Takes the result if one has been stored. If there is none, this does nothing and the
            // checks below must find nothing paid.
            Collect();
            play.Wait(1);
            const int rested =
                static_cast<int>((play.Now() - entered).Seconds()) / TalentOf(play).Energy().RestoreSpan();
            EXPECT_EQ(Experience() - before, paid) << moment << isKilled;
            EXPECT_EQ(CoinsOf(play) > coins, paid > 0) << moment << isKilled;
            // Ten frames after entering, the race has not begun yet and costs nothing. From the
            // next moment on it costs 4, finished or not.
            const int cost = std::string_view(moment) == "while it loads" ? 0 : 4;
            // With 20 at the start, a cost of 4 and one span of rest this is 17. It never exceeds
            // the full energy.
            EXPECT_EQ(Energy(), std::min(full - cost + rested, full)) << moment << isKilled;
            ExpectGymAsItWas();
        }
}

TEST_F(CareerTest, AGymThatIsLoadedAnewWhileTheTrackComesOrGoesIsAsItWas) {
    Enter();
    AddChampion(3);
    const auto reload = [&](int frames) {
        play.Frames(frames);
        play.App().Get<Signals::ReloadGym>().Dispatch();
        play.WaitForNextGym();
        play.Wait(1);
    };
    // Spread over the loading of the track, from the very frame on which the event is entered to
    // well into it.
    for (const int frames : {0, 8, 16, 24}) {
        const int energy = Energy();
        EnterEvent(play, "ParkRun");
        EXPECT_TRUE(play.IsLoadingScreenUp());
        reload(frames);
        // Up to eight frames the race must not have taken its energy. For the later two reloads
        // the energy is left unchecked.
        if (frames <= 8) EXPECT_EQ(Energy(), energy) << "no race began";
        ExpectGymAsItWas();
    }
    const int before = Experience();
    EnterEvent(play, "ParkRun");
    WaitForStartLine(play);
    RunRace(play);
    // The race is over here and its result stored, so a reload during the way back must not cost
    // him the 8 points.
    play.WaitUntil("the way back", [&] { return play.IsLoadingScreenUp(); });
    reload(8);
    Collect();
    EXPECT_EQ(Experience(), before + 8);
    ExpectGymAsItWas();
}

TEST_F(CareerTest, AMissingTrackLeadsBackAndGivesTheEnergyBack) {
    Enter();
    AddChampion();
    CareerEventConfig& row = play.App().Get<CareerConfig>().events.items.front();
    // First the level is missing and then, with the level still wrong, the mini game as well. The
    // names are replaced in the loaded configuration, so the event itself can still be entered.
    for (std::string* name : {&row.miniGameLevel, &row.miniGame}) {
        *name = "nowhere";
        EnterEvent(play, "ParkRun");
        play.Wait(3);
        EXPECT_EQ(Energy(), 20);
        ExpectGymAsItWas();
        // Takes the errors out of the list, so that the second pass finds only its own.
        EXPECT_THAT(std::exchange(play.errors, {}), Contains(HasSubstr("nowhere")));
    }
}

TEST_F(CareerTest, ADamagedResultIsThrownAwayAndAnEditedOnePaysNoMoreThanItsPlace) {
    Enter();
    AddTalent(play);
    // A place of 0 or a lack of names makes the record worthless. In the third record the 900
    // points do not count: the fourth place is worth 1. The experience adds up from pass to pass,
    // so the record that pays has to come last.
    for (const auto& [stored, paid] : {std::pair{R"({"place":0,"xp":5,"names":["a","b","c"],"EventId":"ParkRun"})", 0},
                                       {R"({"place":2,"xp":5,"names":[],"EventId":"ParkRun"})", 0},
                                       {R"({"place":4,"xp":900,"names":["a","b","c"],"EventId":"ParkRun"})", 1}}) {
        Preferences::Shared().Set(".mvo", stored);
        play.Restart();
        play.Wait(1);
        play.Picture("stored");
        Collect();
        EXPECT_EQ(Experience(), paid) << stored;
        // The record has to go in each case, also when it was refused, or it would turn up again
        // on every start.
        EXPECT_FALSE(Preferences::Shared().Has(".mvo"));
    }

    AddTalent(play);
    Preferences::Shared().Set(".mvo", R"({"id":1,"place":2,"xp":4,"names":["a","b","c"],"EventId":"ParkRun"})");
    play.Restart();
    play.Wait(1);
    Collect();
    // The id in the record picks the talent who is paid. The first keeps the 1 point from above
    // and the second gets the 4.
    EXPECT_EQ(Experience(), 1) << "the other talent has won it";
    EXPECT_EQ(play.Gym().Get<IPersonaManager>().GetAll<Careerist>().at(1)->Exp().Experience(), 4);
}

TEST_F(CareerTest, APrizeIsPaidOnceThoughItsRecordOutlivesAFullDiskOrReturns) {
    Enter();
    AddChampion(3);
    const int before = Experience();
    const auto comeBackWith = [&](const char* record) {
        // The game is ended before the record is written, so that the running one cannot change or
        // remove it.
        play.Quit();
        Preferences::Shared().Set(".mvo", record);
        play.Enter();
        play.Wait(1);
    };
    constexpr const char* record =
        R"({"place": 2, "xp": 4, "names": ["a", "b", "c"], "EventId": "ParkRun", "RaceId": "7"})";
    comeBackWith(record);
    const FilePath obstacle = LocalSaveWorker::SaveFullPath().string() + ".tmp";
    // A directory that is not empty, in the place of the save's temporary file, makes writing the
    // save fail as a full disk would.
    std::filesystem::create_directories(obstacle / "full");
    play.PressBack(); // which collects
    play.Tap("Message/Confirm");
    // The prize was collected but could not be saved, and the kill throws it away. The record must
    // therefore still exist, so that the prize is offered again.
    play.Kill();
    std::filesystem::remove_all(obstacle);
    play.Enter();
    WaitForResult();
    Collect();
    // Collected twice but paid once, as the first payment was lost together with the unsaved game.
    EXPECT_EQ(Experience(), before + 4);
    EXPECT_THAT(std::exchange(play.errors, {}), SizeIs(1));

    // The same record with the same RaceId after a payment that was saved: it must be recognised
    // and thrown away without showing a result.
    comeBackWith(record);
    EXPECT_FALSE(play.Reads("MiniGameResult.Header"));
    EXPECT_FALSE(Preferences::Shared().Has(".mvo"));
}

TEST_F(CareerTest, EveryTrackIsRunWithoutAThumbAndLeavesNothingBehind) {
    Enter();
    AddTalent(play, 9);
    WaitForFullHouse(play);
    // Keeps moving guests from changing the number of objects, which is compared at the end.
    LetGuestsStandStill(play);
    std::vector<size_t> living;
    for (const auto& event : play.Gym().Get<ICareerEventProvider>().AvailableEvents()) {
        StartRace(event->config.id, 0.5f, /*autoPlay=*/true);
        const Handle race = World::FindFirst<Race>();
        for (const float share : {0.26f, 0.97f}) {
            const auto hasCome = [&] {
                // The heat may not be there yet when the condition is first asked, so it is tested
                // before its distance is read.
                return race->Heat() && race->Heat()->Talent().metres > share * race->Heat()->Rules().distance;
            };
            play.WaitUntil("the runners", hasCome, 60);
            play.Picture(event->config.id);
        }
        WaitForResult();
        Collect();
        play.Wait(5);
        living.push_back(World::CountObjects());
    }
    // The first races fill the pools of what flies to the HUD.
    EXPECT_LE(living.back(), living[2] + 20);
}

TEST_F(CareerTest, ANewLevelAndALessonWaitUntilTheRaceIsOverAndPaid) {
    play.LeaveOpen("JuiceBar");
    Enter(10);
    OnTheHouse(play, [&] { ASSERT_TRUE(RoomOf(play, RoomType::JuiceBar).TryUnlockRequest()); });
    AddTalent(play, 9);
    StartRace("ParkRun", 0.5f, /*autoPlay=*/true);
    play.Wait(5);
    auto& player = play.Gym().Get<ILogicPlayerProfile>();
    // Adds just what he lacks to reach the threshold, so that the new level falls due in the
    // middle of the race.
    player.AddExperience(player.ExpLevels().GetPrevExpThreshold(11) - player.Experience());
    RoomOf(play, RoomType::JuiceBar).TrySkipAsync(FreeSkipSettings::Instance()).Detach(); // its builders are done
    play.Wait(5);
    // Both the new level and the finished room would show something in the gym. During the race
    // neither a lesson nor a window may appear.
    EXPECT_TRUE(Pupil::Step().empty() && !GUIRoot::Windows().TopWindow());

    WaitForResult(60);
    // Stops pressing as soon as the new level is announced, since that window is to be closed by
    // its own button. The limit keeps a missing announcement from looping.
    for (int windows = 0; windows < 6 && !play.Reads("LevelUp.Header"); ++windows) {
        play.PressBack(); // the result, and then its prize
        play.Wait(0.7);
    }
    // The lesson also waits for the new level to be collected, not merely for the end of the race.
    EXPECT_THAT(Pupil::Step(), IsEmpty());
    play.Tap("idCollect");
    play.WaitUntil("the lesson", [] { return Pupil::Step() == "JuiceBar/Lesson"; });
}

TEST_F(CareerTest, TheMentorDoesNotSpeakOfTheGymDuringARace) {
    constexpr const char* hint = "Tutorial.UnlockSportClub.Tap";
    play.LeaveOpen("UnlockSportClub");
    Enter();
    AddChampion();
    // The hint has to be on the screen before the race, or its absence during the race would prove
    // nothing.
    play.WaitToRead(hint, 10);
    StartRace("ParkRun", 1, /*autoPlay=*/true);
    play.Picture("start");
    // The lesson itself stays at its step; only its message is hidden, so that it can go on after
    // the race.
    EXPECT_EQ(Pupil::Step(), "UnlockSportClub/Tap");
    EXPECT_FALSE(play.Reads(hint));
    WaitForResult(60);
    Collect();
    EXPECT_TRUE(GUIRoot::View<TutorialMsgView>().IsVisible());
}

TEST_F(CareerTest, TheRegularRacesToANewLevelAndTheMonkeyBreaksNothing) {
    Enter();
    AddChampion();
    // Twenty moves are the limit, so a talent who stops making progress fails the check below
    // instead of playing on without end.
    for (int moves = 0; moves < 20 && TalentOf(play).Level() < 2; ++moves) {
        TendTalent(play);
        Collect();
        play.Wait(2);
    }
    EXPECT_EQ(TalentOf(play).Level(), 2);
    StartRace("ParkRun", 0, /*autoPlay=*/false);
    Monkey(play, 21).Play(TimeSpan::FromMinutes(3));
    play.warnings.clear(); // of purchases that he has declined
}

TEST_F(CareerTest, TheRaceIsTaughtOnceATalentCanEnterIt) {
    play.LeaveOpen("Careerist");
    Enter();
    play.Wait(45); // he lets the training lesson pass
    EXPECT_FALSE(play.Reads("Tutorial.CareerTraining.Select"));
    EXPECT_FALSE(play.Reads("Tutorial.CareerMiniGame.OpenMap"));
    SendTo(Kinds::bench);
    // The restart gives the lesson about the race a fresh chance to begin, and after an exercise
    // on the bench it must not take it.
    play.Restart();
    play.Wait(1);
    EXPECT_EQ(Pupil::Step(), "") << "the bench does not make him a runner";
    WaitForIcon(60);
    TapTalent(play);
    SendTo(Kinds::treadmill);
    WaitForIcon(60);
    TapTalent(play);
    play.WaitToRead("Tutorial.CareerMiniGame.OpenMap");
    play.Tap(GUIRoot::View<EventMapHudButton>().GetObject());
    play.Wait(1);
    // While the lesson runs the window promises 4 points. The same window, left open, has to
    // change to 8 by itself when the lesson ends.
    EXPECT_EQ(play.Read("Details/Experience"), "4");
    play.Wait(60);
    EXPECT_EQ(play.Read("Details/Experience"), "8") << "the lesson has ended meanwhile, and the race pays in full";
}

TEST_F(CareerTest, TheFirstTrainingWaitsForAFreeTreadmillAndLeadsToThatOne) {
    Enter();
    Give(play, Coins(10'000));
    // The only treadmill is worn out, so the lesson must not begin, not even after a restart,
    // until others are bought.
    WearOut(PieceOf(play, Kinds::treadmill));
    play.LeaveOpen("CareeristTraining");
    play.Restart();
    play.Wait(1);
    EXPECT_EQ(Pupil::Step(), "");
    for (int pieces = 0; pieces < 2; ++pieces) BuyPiece(play, Kinds::treadmill);
    Pupil pupil(play);
    for (const char* const step : {"Machine", "Choose"}) {
        pupil.FollowUpTo(Format("CareeristTrainingSequence/{0}", step));
        // At both steps a guest is sent to a treadmill just when the lesson is about one, and the
        // lesson must still reach its end.
        SendToTrain(play, WelcomeGuest(play, Kinds::treadmill)); // he is quicker
    }
    pupil.FinishLesson();
    EXPECT_THAT(pupil.seen, Contains("CareeristTrainingSequence/Energy"));
    // He is not available because the lesson has really set him to work.
    EXPECT_FALSE(TalentOf(play).IsAvailable());
}

TEST_F(CareerTest, TheProgramIsTaughtOnceTheTalentIsFree) {
    play.LeaveOpen("TrainingProgram");
    Enter();
    AddTalent(play, 2);
    SendTo(Kinds::treadmill);
    // Loads the gym while he is training: the lesson would have its occasion here, and must hold
    // back until he is free.
    play.Restart();
    play.Wait(1);
    EXPECT_EQ(Pupil::Step(), "");
    WaitForIcon(120);
    // Collecting the exercise is what sets him free and lets the lesson begin.
    TapTalent(play);
    Pupil(play).FollowUpTo("TrainingProgram/Fill");
}

TEST_F(CareerTest, FourLessonsLeadFromTheTalentsArrivalToHisFirstProgram) {
    for (const char* const lesson : {"NewCareerist", "Careerist", "TrainingProgram"}) play.LeaveOpen(lesson);
    Enter(17);
    Pupil pupil(play);
    play.WaitToRead("CareeristFirstComeHeader");
    play.Wait(0.6);
    play.Picture("arrival");
    play.Tap("idOk");
    WaitForIcon(20);
    TapTalent(play);
    EXPECT_TRUE(play.Reads("CareeristIllWaitHereHeader"));
    play.Tap("idOk");

    constexpr int yogaMat = 10;
    Give(play, Coins(10'000));
    BuyPiece(play, yogaMat);
    const RoomCoordinates treadmill = ActorOf(play, PieceOf(play, Kinds::treadmill)).GetPlacementInRoom().position;
    const RoomCoordinates behindIt = treadmill + RoomCoordinates(3, 3); // where an arrow must not lead him
    // Puts the mat diagonally next to the treadmill, close enough that a pointer aimed carelessly
    // would lead to the wrong piece.
    ActorOf(play, PieceOf(play, yogaMat)).SetPlacement({behindIt, 0});

    auto& profile = play.Gym().Get<ILogicPlayerProfile>();
    // Adds exactly what is missing for level 18, after which the next lesson can begin.
    profile.AddExperience(profile.ExpLevels().ExpByLvl(18) - profile.Experience());
    play.Tap("idCollect");
    pupil.FinishLesson();
    WaitForIcon(60);
    TapTalent(play);
    pupil.FinishLesson();
    EXPECT_THAT(pupil.seen,
                IsSupersetOf({"CareeristTrainingSequence/Energy", "CareeristRun/Run", "CareeristRun/Fame"}));
    // The points depend on the place he reaches: the last one still gives 1, and during the lesson
    // no more than 4 are paid.
    EXPECT_THAT(Experience(), AllOf(Ge(1), Le(4)));

    // Together with the 1 to 4 points of the race he now has 13 to 16, enough for the step that
    // brings up the lesson about programs.
    TalentOf(play).Exp().AddExp(12);
    WaitForIcon();
    TapTalent(play);
    pupil.FollowUpTo("TrainingProgram/Start");
    play.Wait(1);
    // The bubble of the mentor must leave the way back free, even while the lesson points at
    // another button.
    EXPECT_FALSE(ScreenBoxOf(play.Get("messagePanelLeft/Bubble")).Overlaps(ScreenBoxOf(play.Get("Aside/Back"))));
    pupil.FinishLesson();
    EXPECT_TRUE(TalentOf(play).IsPerformingTrainingSequence());
}

}

}
