/*  Trainers are hired, given guests, levelled up and renamed; and they go on while the player is away.  */
#include "play/Trainers.h"
#include "engine/interface/widgets/Field.h"
#include "game/core/config/DataTables.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/tutorials/ICutScenesDirector.h"
#include "game/features/tutorials/IScenarioRunner.h"
#include "game/gym/camera/GlobalViewData.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/persons/CharacterEvents.h"
#include "game/gym/persons/CharactersBalanceData.h"
#include "game/gym/persons/body/CharacterBodyController.h"
#include "game/gym/world/animation/WaypointsWalker.h"
#include "game/ui/dialogs/ConfirmWnd.h"
#include "game/ui/hud/FeatureHudButtons.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Pieces.h"
#include "play/PlayTest.h"
#include "play/Pupil.h"
#include "play/Riches.h"
#include "play/Videos.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Plays whole scenes with trainers through the real windows: hiring, giving guests away, levelling
// up, renaming, and the time that passes while the game is closed. Enter sets the level and the
// purse from which the later sums are reckoned, and OpenList needs the HUD that Enter brings up. A
// restart builds the gym and its people again, so the tests find trainers and guests anew through
// OnlyTrainer, GuestById or a kept id instead of holding on to references. The fixtures for
// absence build on this one and share its ids.
class TrainersTest : public PlayTest {
protected:
    // The sums expected below start here: a first trainer costs 400, so 1000 coins become 600, and
    // what is spent in gems comes off the 50.
    void Enter() {
        play.EnterAt(9);
        SetMoney(play, Coins(1000));
        SetMoney(play, RavUrora(50));
    }
    // The half second after the first entry shows lets the window settle before a picture or a
    // tap.
    void OpenList() {
        play.Tap(GUIRoot::View<TrainersHudButton>().GetObject());
        play.WaitToSee("item_0");
        play.Wait(0.5);
    }
    PersonTrainer& OnlyTrainer() { return *TrainersOf(play).at(0); }
    // Counts for the first wish only, which is enough for guests welcomed with a single kind of
    // machine. The search by id makes it work after a restart too.
    int Wishes(int id) { return GuestById(play, id).VisitorQuest()->Objectives()[0]->IterationsDone(); }
};

TEST_F(TrainersTest, ATrainerIsHiredLeadsAGuestThroughHisWishesAndLearnsFromIt) {
    Enter();
    OpenList();
    play.Picture("nobody-yet");
    const SceneObject& passingCar = World::FindFirst<WaypointsWalker>()->GetObject();
    play.Tap("item_0/btnHire");
    // Four looks, 2.6 seconds apart, cover the first 10.4 seconds of the arrival; the other car
    // has to be out of the scene at each of them.
    for (const char* const moment : {"car", "parked", "greeting", "applause"}) {
        play.Wait(2.6);
        play.Picture(moment);
        EXPECT_FALSE(passingCar.IsActiveInScene()) << "it would drive through hers";
    }
    play.WaitToRead("idTrainerRenameRequest", 20);
    play.Wait(0.5);
    play.Picture("has-come");
    play.Tap("idOk");
    play.WaitToSee("Name/Field");
    play.Wait(0.5);
    // Leaves the name field without typing, so the name she came with must stand.
    play.PressBack();
    PersonTrainer& trainer = OnlyTrainer();
    EXPECT_EQ(CoinsOf(play), 600);
    EXPECT_EQ(play.Read("Trainer/personName"), "Rosa");

    // Being active again would not show that the car drives on, so its place is compared with
    // where it stood.
    const Vector3 stoodAt = passingCar.transform.Position();
    play.WaitUntil("the traffic", [&] { return passingCar.transform.Position() != stoodAt; });

    // A head start, so that the two exercises of a single guest are enough for the next level.
    trainer.AddExp(59);
    PersonVisitor& guest = WelcomeGuest(play, Kinds::treadmill, 2);
    const int id = guest.Id();
    TapGuest(play, guest);
    play.Tap("Guest/btnAssignTrainer");
    play.WaitToSee("item_0/btnAssign");
    play.Wait(0.5);
    play.Picture("assign");
    play.Tap("item_0/btnAssign");
    play.Wait(1);
    play.Picture("client");
    EXPECT_TRUE(play.Sees("Guest/workingWithTrainer"));

    // Assigning turns the guest into a trainer's client, so the person is looked up again by the
    // id that was noted before the tap.
    PersonVisitor& client = GuestById(play, id);
    WaitForState(play, client, PersonState::Workout);
    play.Wait(4);
    play.Picture("cheering");
    play.WaitUntil("both exercises", [&] { return client.VisitorQuest()->Completed(); }, 200);
    play.Wait(2);
    TapGuest(play, client);
    play.Wait(2);
    play.Picture("earned-a-level");
    EXPECT_TRUE(trainer.HasFreeSlot());
    // The experience is there, but the level itself waits for the tap on her icon: still 1 here, 2
    // after it.
    EXPECT_EQ(trainer.Level(), 1);

    const Spot levelUp(Handle(trainer.GetActor())->GetOverheadUIIcon()->GetObject());
    // TryReach fails while another icon covers this one, and a tap would then hit the wrong thing.
    play.WaitUntil("the icons to make way for each other", [&] { return bool(levelUp.TryReach()); });
    play.Tap(levelUp);
    play.Wait(1);
    play.Picture("level-up");
    EXPECT_EQ(trainer.Level(), 2);
    play.Restart();
    // Asks the trainer of the new gym, so the level must have been saved and its bonus worked out
    // again.
    EXPECT_EQ(OnlyTrainer().CoinsBonus(), 5);
}

/*  The others wait for a machine that is broken, or that the club never had.  */
TEST_F(TrainersTest, ADayAwayServesEveryClientForWhomThereIsAMachine) {
    play.PutSave(Json::ReadFile("content/Saves/savegame_demo.json"));
    play.Enter();
    const LogicTrainers& trainers = play.Gym().Get<LogicTrainers>();
    while (trainers.TrainersCount() < trainers.MaxTrainersCount()) AddTrainer(play);
    IClubVisitors& visitors = play.Gym().Get<IClubVisitors>();
    // Each trainer is brought as far up as the experience allows before the slots are filled,
    // since a higher level can take more clients.
    for (PersonTrainer* const trainer : TrainersOf(play)) {
        trainer->AddExp(1'000'000);
        while (trainer->CanLevelUp()) trainer->LevelUp();
        while (trainer->HasFreeSlot()) {
            // These guests get no wishes from the test, so some may want a machine that is broken
            // or absent. That is the case which the check after the restart has to tell from a
            // neglected client.
            PersonVisitor& guest = *visitors.CreateClubVisitor(EntranceMode::ImmediateEntranceFast).Result();
            WaitForState(play, guest, PersonState::Idle);
            trainer->AssignClient(guest);
        }
    }
    play.Restart(TimeSpan::FromDays(1));

    int served = 0;
    for (const auto& [id, person] : play.Gym().Get<IPersonManager>().Persons()) {
        const auto* const client = dynamic_cast<PersonTrainerClient*>(person.get());
        if (!client) continue;
        served += client->VisitorQuest()->Completed();
        // A wish may stay open only if no machine in the club is both usable and fit for it. One
        // such machine is a failure, and the message names the client and the piece.
        for (const auto& wish : client->VisitorQuest()->Objectives())
            for (const auto& [piece, machine] : PiecesOf(play).Equipments())
                EXPECT_FALSE(!wish->Completed() && machine->IsUsable() && wish->CanUseEquipment(*machine))
                    << id << " could train on " << piece;
    }
    // Without this the loop above would also pass with no clients at all, or with none served.
    EXPECT_GE(served, 10);
}

TEST_F(TrainersTest, ATrainerTakesAnyNameButABlankOne) {
    Enter();
    RaiseTo(AddTrainer(play), 3);
    OpenList();
    play.Tap("item_0/btnInfo");
    play.WaitToSee("Name/Field");
    play.Wait(0.5);
    // What is typed and what must come of it. The rows build on each other: a blank entry leaves
    // the name that was there, hence Rosa twice, and the long one is cut after 14 characters,
    // "Wilhelmina Wol". The last row is the name that the restart must bring back.
    const std::pair<std::string, std::string> names[] = {
        {"", "Rosa"}, {"   ", "Rosa"}, {"Wilhelmina Wolkenstein the Third", "Wilhelmina Wol"}, {"ليلى", "ليلى"}};
    for (const auto& [typed, taken] : names) {
        play.Tap(play.Get("Name/Field"));
        // The field opens with the present name in it, so it is emptied first; otherwise the new
        // text would be added to the old.
        auto& field = *Handle(engine::Field::Edited());
        while (!field.GetText().empty()) field.Backspace();
        play.Type(typed);
        field.Return();
        play.Frames(2);
        play.Picture("named");
        EXPECT_EQ(OnlyTrainer().Name(), taken);
        EXPECT_EQ(field.GetText(), taken);
    }
    play.Restart();
    EXPECT_EQ(OnlyTrainer().Name(), "ليلى");
}

TEST_F(TrainersTest, MissingCoinsAreOfferedForGemsAndSavingGoesOnEitherWay) {
    Enter();
    // A hundred short of the price of 400, so the tap on hire brings up an offer instead of a
    // trainer.
    SetMoney(play, Coins(300));
    OpenList();
    play.Tap("item_0/btnHire");
    play.Wait(1);
    play.Picture("offer");
    play.PressBack();
    play.Wait(0.5);
    // One coin more than before the offer: finding 301 after the restart shows that saving was not
    // left blocked by the window that was turned down.
    Give(play, Coins(1));
    play.Restart();
    EXPECT_EQ(CoinsOf(play), 301);
    EXPECT_THAT(TrainersOf(play), IsEmpty());

    OpenList();
    play.Tap("item_0/btnHire");
    play.Tap("ConfirmWithBucks/btnConfirm");
    play.Wait(1);
    EXPECT_FALSE(play.Sees("item_0")) << "the list lies over the trainer's arrival";
    play.WaitToRead("idTrainerRenameRequest", 30);
    play.Restart();
    EXPECT_EQ(CoinsOf(play), 0);
    // With 301 coins only 99 are missing. All coins go, and just those 99 are changed into gems.
    EXPECT_EQ(GemsOf(play), 50 - Coins(99).ToRavUrora());
    EXPECT_THAT(TrainersOf(play), SizeIs(1));
}

TEST_F(TrainersTest, WhoCannotPayForATrainerStillHasAGuestToGiveAway) {
    play.EnterAt(20);
    SetMoney(play, Coins(0));
    AddTrainer(play);
    TapGuest(play, WelcomeGuest(play, Kinds::treadmill));
    play.Tap("Guest/btnAssignTrainer");
    play.WaitToSee("item_0/btnAssign");
    play.Wait(0.5);
    // A second trainer cannot be paid for, so an offer takes the place of the list. Going back
    // from it must return to the list with the guest still waiting to be assigned, which the next
    // tap relies on.
    play.Tap("item_1/btnHire");
    play.Wait(1);
    EXPECT_FALSE(play.Sees("item_0"));
    play.PressBack();
    play.WaitToSee("item_0/btnAssign");
    play.Wait(0.5);
    play.Tap("item_0/btnAssign");
    play.Wait(1);
    EXPECT_TRUE(play.Sees("Guest/workingWithTrainer"));
}

TEST_F(TrainersTest, TheListTellsWhyATrainerCannotHelpOrBeHired) {
    constexpr int yogaMat = 10; // for trainers from level 2
    play.EnterAt(20);
    AddTrainer(play);
    TapGuest(play, WelcomeGuest(play, yogaMat));
    play.Tap("Guest/btnNotTrainerWithSkill");
    play.WaitToSee("item_0/btnSkillTooLow");
    play.Wait(0.5);
    play.Picture("reasons");
    // The 2 is the level that the mat asks for, while the trainer here is still at level 1.
    EXPECT_EQ(play.Read("item_0/btnSkillTooLow"), Loc::Get("Trainers.SkillTooLow", 2));
    // One trainer is there already, so the second entry is the next for hire and only the third
    // has to wait its turn.
    EXPECT_FALSE(play.Sees("item_1/notNext"));
    EXPECT_TRUE(play.Sees("item_2/notNext"));
}

TEST_F(TrainersTest, NobodyIsForHireBeforeGuestsCanBeGivenAway) {
    play.EnterAt(6);
    play.Gym().Get<Signals::WindowRequestSignal>().Dispatch(WindowTypes::Trainers()); // as the headquarters do
    play.WaitToRead("Trainers.Locked");
    play.Wait(0.5);
    play.Picture("locked");
    EXPECT_FALSE(play.Sees("btnHire"));
}

TEST_F(TrainersTest, AGameThatEndsDuringTheArrivalKeepsEitherTheMoneyOrTheTrainer) {
    // How long the arrival has run, whether the game is killed or closed in order, and how many
    // trainers must be there afterwards. After 3 seconds there is neither trainer nor payment, so
    // all 1000 coins remain; after 9 seconds there are both, so 600. The row with a trainer has to
    // come last, because all rows share one playthrough and the others expect a full purse and
    // nobody hired.
    const struct {
        double seconds;
        bool isKilled;
        size_t trainers;
    } cases[] = {{3, true, 0}, {3, false, 0}, {9, true, 1}};
    Enter();
    // Brings the level and the money into the save first, as the first row kills the game and goes
    // on from what is on the device.
    play.Restart();
    for (const auto& [seconds, isKilled, trainers] : cases) {
        OpenList();
        play.Tap("item_0/btnHire");
        play.Wait(seconds);
        if (isKilled) play.Kill();
        play.Restart();
        EXPECT_THAT(TrainersOf(play), SizeIs(trainers));
        EXPECT_EQ(CoinsOf(play), trainers ? 600 : 1000);
    }
    // Her arrival was killed midway, yet after loading she must come to rest like any other
    // trainer.
    WaitForState(play, OnlyTrainer(), PersonState::Idle);
}

TEST_F(TrainersTest, AnArrivalThatIsCutShortStillBringsHimIn) {
    Enter();
    OpenList();
    play.Tap("item_0/btnHire");
    // The scene is stopped only once the trainer exists; the test is about the way in, not about
    // the hiring.
    play.WaitUntil("him to be made", [this] { return !TrainersOf(play).empty(); }, 15);
    play.Gym().Get<IScenarioRunner>().Stop(ICutScenesDirector::NewTrainer);
    WaitForState(play, OnlyTrainer(), PersonState::Idle);
}

TEST_F(TrainersTest, WhoHiresHimOnTheMapSeesHimArrive) {
    Enter();
    IGameCamera::Instance()->Animate({.zoom = 0.0f});
    play.Wait(1);
    // An assertion, not an expectation: if zooming out did not lead to the map, the last check
    // would pass without proving anything.
    ASSERT_TRUE(play.Gym().Get<GlobalViewData>().IsGlobalViewEnabled());
    GUIRoot::Instance()->ShowWindow(WindowTypes::Trainers());
    play.Tap("item_0/btnHire");
    play.WaitUntil("him to be made", [this] { return !TrainersOf(play).empty(); }, 15);
    EXPECT_FALSE(play.Gym().Get<GlobalViewData>().IsGlobalViewEnabled());
}

TEST_F(TrainersTest, NeitherALongPauseNorTheBackKeySpoilsTheArrival) {
    Enter();
    play.Restart();
    OpenList();
    play.Tap("item_0/btnHire");
    // The same moment at which a killed game keeps the money and has no trainer. A pause must end
    // otherwise, with the trainer there and 600 coins left.
    play.Wait(3);
    play.PressBack();
    play.Pause(7200);
    play.WaitForNextGym();
    EXPECT_THAT(TrainersOf(play), SizeIs(1));
    EXPECT_EQ(CoinsOf(play), 600);
    EXPECT_EQ(play.Logged("Closing time?"), 0);
}

TEST_F(TrainersTest, TheLessonLeadsToTheListWhereOneCanBeHiredAtOnce) {
    play.LeaveOpen("Trainers");
    Enter();
    // Does what the lesson asks, step by step, until it has come to the hiring; from there the
    // test plays on by itself.
    Pupil(play).FollowUpTo("Trainers/Hire");
    play.Wait(1);
    play.Picture("lesson");
    play.Tap("item_0/btnHire");
    play.WaitToRead("idTrainerRenameRequest", 30);
    play.Tap("idCancel");
    EXPECT_EQ(Pupil::Step(), "");
    // Goes through the HUD once more, which fails if the lesson still holds back taps after it has
    // ended.
    OpenList();
}

TEST_F(TrainersTest, ATrainerWithoutAMachineLeadsToTheShopAndGoesOnOnceThereIsOne) {
    Enter();
    PersonTrainer& trainer = AddTrainer(play);
    // The club has no leg extension, so the trainer finds nothing for this guest and shows it.
    trainer.AssignClient(WelcomeGuest(play, Kinds::legExtension));
    WaitForState(play, trainer, PersonState::Refused);
    IGameCamera::Instance()->CenterCameraOn(trainer.GetActor()->Position()); // her icon may lie under the HUD
    play.Wait(1.2);
    play.Picture("refused");
    const SceneObject& icon = Handle(trainer.GetActor()->GetOverheadUIIcon())->GetObject();
    // The spot is made anew on each try, since the icon moves with her and the bubbles around it
    // change.
    play.WaitUntil("the guests' bubbles to step aside", [&] { return bool(Spot(icon).TryReach()); }, 60);
    play.Tap(Spot(icon));
    play.Tap("idOk");
    play.WaitUntil("the shop", [] { return GUIRoot::Instance()->GetCurrentType() == WindowTypes::XShop(); });
    play.PressBack();
    GUIRoot::HideWindows();

    PickInShop(play, Kinds::legExtension);
    play.Tap("PlacementIcon(Clone)/Confirm");
    // The time away is not enough by itself: until the assembly is confirmed the machine cannot be
    // used, and she must still refuse after loading. The confirmation below is what sets her
    // going.
    play.Restart(TimeSpan::FromMinutes(5));
    WaitForState(play, OnlyTrainer(), PersonState::Refused);
    PiecesOf(play).ConfirmAssemblyCompleteRequest(PieceOf(play, Kinds::legExtension).Id());
    WaitForGuest(play, PersonState::Workout);
}

TEST_F(TrainersTest, AClientWhoseMachineIsMissingDoesNotHoldUpTheOther) {
    Enter();
    PersonTrainer& trainer = AddTrainer(play);
    // At level 4 she can take two clients at once, which this test needs.
    RaiseTo(trainer, 4);
    std::vector wishes{VisitorFactory::PrepareQuestData(Kinds::treadmill, 1),
                       VisitorFactory::PrepareQuestData(Kinds::bench, 1)};
    wishes[0].exercise = wishes[0].exercise->equipment->exercises.at(2); // it takes five minutes
    const PersonVisitor& other = *trainer.AssignClient(WelcomeGuest(play, wishes));
    trainer.AssignClient(WelcomeGuest(play, Kinds::legExtension));
    WaitForState(play, trainer, PersonState::Refused);
    // Five minutes for the treadmill are 300 seconds; the rest of the 500 is for the bench, the
    // walks, and the turns in which she listens to the other client.
    play.WaitUntil("both exercises", [&] { return other.VisitorQuest()->Completed(); }, 500);
}

TEST_F(TrainersTest, AMachineThatComesFreeWhileSheListensToAnotherClientIsNotOverlooked) {
    Enter();
    PersonTrainer& trainer = AddTrainer(play);
    RaiseTo(trainer, 4);
    // Keeps the treadmill busy for the whole test, until SkipAll sets it free at the chosen
    // moment.
    PersonVisitor& bystander = WelcomeGuest(play, Kinds::treadmill, /*times=*/1, /*tier=*/3); // it takes five minutes
    PersonVisitor &hopeless = WelcomeGuest(play, Kinds::legExtension), &patient = WelcomeGuest(play, Kinds::treadmill);
    SendToTrain(play, bystander);
    WaitForState(play, bystander, PersonState::Workout);
    const PersonTrainerClient& first = *trainer.AssignClient(hopeless);
    const PersonTrainerClient& second = *trainer.AssignClient(patient);
    // The order matters. First she turns to the client who waits for the treadmill and finds it
    // taken, then to the one whose machine does not exist. Only then is the treadmill freed, so
    // she is busy with the wrong client when it happens.
    for (const PersonTrainerClient* const client : {&second, &first})
        play.WaitUntil("their turns", [&] { return trainer.CurrentTrainingClient() == client; }, 60);
    bystander.SkipAll();
    WaitForState(play, second, PersonState::Workout);
}

TEST_F(TrainersTest, AMachineThatLacksAnUpgradeIsShownAndTheUpgradeWakesHer) {
    Enter();
    PersonTrainer& trainer = AddTrainer(play);
    VisitorQuestObjectiveData wish = VisitorFactory::PrepareQuestData(Kinds::treadmill, 1);
    // The treadmill stands in the club but is not upgraded, so the wish fails for its level and
    // not for want of a machine.
    wish.equipmentUpgradeLevel = 1;
    const PersonTrainerClient& client = *trainer.AssignClient(WelcomeGuest(play, {wish}));
    WaitForState(play, trainer, PersonState::Refused);
    IGameCamera::Instance()->CenterCameraOn(trainer.GetActor()->Position());
    play.Wait(1.2);
    const SceneObject& icon = Handle(trainer.GetActor()->GetOverheadUIIcon())->GetObject();
    play.WaitUntil("the guests' bubbles to step aside", [&] { return bool(Spot(icon).TryReach()); }, 60);
    play.Tap(Spot(icon));
    Equipment& treadmill = PieceOf(play, Kinds::treadmill);
    // The tap must lead to the machine that lacks the upgrade, not to the shop as it does when
    // there is none.
    EXPECT_EQ(PiecesOf(play).SelectedEquipmentId(), treadmill.Id());
    treadmill.Upgrade();
    play.PressBack(); // no trainer takes a machine whose panel is open
    WaitForState(play, client, PersonState::Workout);
}

/*  Where others find no way past her they push her aside.  */
TEST_F(TrainersTest, ATrainerWhoIsPushedAsideDoesNotCheerTheAirAndComesBack) {
    using Body = CharacterBodyController;
    Enter();
    PersonTrainer& trainer = AddTrainer(play);
    trainer.AssignClient(WelcomeGuest(play, Kinds::treadmill, 1, /*tier=*/3));
    ICharacterActor& actor = *Handle(trainer.GetActor());
    const Body& body = *Handle(actor.GameObject().Get<Body>());
    // Both are asked for, because the gesture alone could belong to something other than cheering
    // a guest at work.
    play.WaitUntil(
        "her to cheer",
        [&] { return !GuestsOf(play, PersonState::Workout).empty() && body.IsAnimation(Body::AnimCategorySocial); },
        60);
    play.Wait(0.5);
    const Vector3 place = actor.Position();
    play.Picture("cheers");

    // This is about 0.85 away on the floor, well beyond the 0.3 within which she must stand at the
    // end, so she has to walk back to pass.
    actor.TeleportTo(place + Vector3(0.6f, 0, 0.6f));
    play.Wait(0.5);
    play.Picture("pushed");
    EXPECT_FALSE(body.IsAnimation(Body::AnimCategorySocial));
    play.WaitUntil("her to cheer again", [&] { return body.IsAnimation(Body::AnimCategorySocial); }, 10);
    play.Picture("back");
    EXPECT_LT(glm::distance(actor.Position(), place), 0.3f);
}

/*  A trainer waits with the exercise for that. Here the two places, which are whole cells, round to three apart.  */
TEST_F(TrainersTest, AFollowerWhoHasCaughtUpStands) {
    Enter();
    PersonTrainer& leader = AddTrainer(play);
    play.Gym().Get<IPersonManager>().SelectCharacterRequest(leader.Id()); // so that she does not stroll
    leader.GetActor()->TeleportTo({4.24f, 0, 3.5f});
    PersonVisitor& guest = WelcomeGuest(play, Kinds::treadmill);
    guest.GetActor()->TeleportTo({7, 0, 3.5f});
    guest.Follow(leader.Id(), Person::MovementBalance().idleDefaultFollow);
    // Time to catch up. Walks are counted only after this, so the way to the leader does not spoil
    // the count of 0.
    play.Wait(5);

    Object listener;
    int walks = 0;
    // The event tells of everybody who walks; the comparison adds 1 for this guest and 0 for
    // others.
    MoveCharacterEvent::Event.Add(&listener, [&](Person& person, auto&&...) { walks += &person == &guest; });
    play.Wait(1);
    EXPECT_EQ(walks, 0);
    EXPECT_LT(glm::distance(guest.GetActor()->Position(), leader.GetActor()->Position()), 1.5f);
}

TEST_F(TrainersTest, ZidaTrainsHerClientsAndTakesNoOrders) {
    Enter();
    play.GoToZida();
    play.WaitForNextGym();
    play.Wait(20);
    play.Picture("zida");
    // In a friend's gym the trainer must be at work with a client, though the player may not
    // select her.
    EXPECT_NE(OnlyTrainer().CurrentTrainingClient(), nullptr);
    EXPECT_FALSE(play.Gym().Get<IPersonManager>().SelectCharacterRequest(OnlyTrainer().Id()));
}

/*  Two clients of a trainer of level 4 want the one treadmill three times each.  */
class TrainersAwayTest : public TrainersTest {
protected:
    static constexpr int sprint = 3; /* the tier; it takes five minutes */

    // Sets up both guests, hands them over and restarts with the given time gone by. The ids are
    // noted before the restart, in the order of assignment, so ids[0] is the client whose turn
    // comes first.
    void Leave(TimeSpan away) {
        Enter();
        PersonTrainer& trainer = AddTrainer(play);
        RaiseTo(trainer, 4);
        PersonVisitor* const guests[] = {&WelcomeGuest(play, Kinds::treadmill, 3, sprint),
                                         &WelcomeGuest(play, Kinds::treadmill, 3, sprint)};
        for (PersonVisitor* const guest : guests) ids.push_back(trainer.AssignClient(*guest)->Id());
        play.Restart(away);
    }
    std::vector<int> ids;
};

TEST_F(TrainersAwayTest, ClientsTakeTurnsOnTheMachineAndTheLastOneIsStillOnIt) {
    // By that reckoning the first turn ends after 305 to 322 seconds and the second after 610 to
    // 644, so at 360 the second client is in the middle of hers. At 17 minutes, or 1020 seconds,
    // three turns are over, the third by 966 at the latest, and the fourth is not: 2 for the first
    // client and 1 for the second.
    Leave(TimeSpan::FromMinutes(6)); // each turn begins 5 to 22 seconds after the machine is free
    EXPECT_EQ(Wishes(ids[0]), 1);
    EXPECT_EQ(Wishes(ids[1]), 0);
    EXPECT_EQ(GuestById(play, ids[1]).State(), PersonState::Workout);

    play.Restart(TimeSpan::FromMinutes(11));
    EXPECT_EQ(Wishes(ids[0]), 2);
    EXPECT_EQ(Wishes(ids[1]), 1);
}

TEST_F(TrainersAwayTest, ATapOnAMachineDoesNotTakeAwayWhatTheyHaveEarned) {
    Leave(TimeSpan::FromHours(8));
    IEquipmentInfo& piece = *PiecesOf(play).Equipments().begin()->second;
    // The machine is tapped just while the window with the earnings is opening, when its panel
    // could take the window's place.
    play.WaitUntil("the request", [] { return GUIRoot::Windows().IsOpening(); });
    PiecesOf(play).SelectEquipmentRequest(piece.Id());
    play.WaitToRead("IdleTrainer.Header");
}

// One way to leave the window with the earnings: what to do, how many times the sum must be paid,
// and how many gems it may cost.
struct WayToCollect {
    std::string name;
    std::function<void(Playthrough&)> take;
    int factor, gems;
};
class TrainersRewardTest : public TrainersAwayTest, public WithParamInterface<WayToCollect> {};

TEST_P(TrainersRewardTest, EightHoursAwayArePaidOnce) {
    // That is 1152 for a trainer of level 4. With the 1000 coins from Enter the test ends at 2152
    // for the plain sum and at 3304 for the double one.
    constexpr int earned = 4 * 288; // for each level
    Leave(TimeSpan::FromHours(8));
    // Six turns of five minutes take little more than half an hour, so after eight hours nothing
    // is left to do.
    EXPECT_THAT((std::array{Wishes(ids[0]), Wishes(ids[1])}), Each(3));
    // While this is set the window has to hold back, and it must come by itself once the flag is
    // cleared.
    play.GetGame().isInMiniGame = true; // a race that he has begun at once
    play.Wait(1);
    EXPECT_FALSE(play.Reads("IdleTrainer.Header"));
    play.GetGame().isInMiniGame = false;
    play.WaitToRead("IdleTrainer.Header");
    play.Wait(0.5);
    play.Picture("earned");
    EXPECT_EQ(play.Read("Reward/Coins/Amount"), PrintHelper::FormatCurrencyAmount(earned));

    GetParam().take(play);
    play.Wait(3);
    EXPECT_FALSE(play.Reads("IdleTrainer.Header"));
    // The clock goes back by three hours, and neither that nor the new start may pay for the
    // absence a second time.
    play.Restart(TimeSpan::FromHours(-3));
    EXPECT_EQ(CoinsOf(play), 1000 + GetParam().factor * earned);
    EXPECT_EQ(GemsOf(play), 50 - GetParam().gems);
}

const WayToCollect waysToCollect[] = {
    {"Plain", [](Playthrough& play) { play.Tap("Buttons/Collect"); }, 1, 0},
    {"Closed", [](Playthrough& play) { play.Tap("Panel/BtnClose"); }, 1, 0},
    {"Gems", [](Playthrough& play) { play.Tap("Buttons/Gems"); }, 2, 2},
    {"GemsFromTheBank",
     [](Playthrough& play) {
         // Too few gems lead away from the window, to where gems can be had. On return the
         // earnings must still be waiting, and the second tap pays 2 of the 50 given here.
         SetMoney(play, RavUrora(0));
         play.Tap("Buttons/Gems");
         play.Wait(1);
         EXPECT_FALSE(play.Reads("IdleTrainer.Header"));
         Give(play, RavUrora(50));
         play.PressBack();
         play.WaitToRead("IdleTrainer.Header");
         play.Wait(0.5);
         play.Tap("Buttons/Gems");
     },
     2, 2},
    {"Video",
     [](Playthrough& play) {
         play.WaitToSee("Buttons/Video", 200);
         play.Tap("Buttons/Video");
         WatchVideo(play);
     },
     2, 0},
    {"AMessageInBetween",
     [](Playthrough& play) {
         // Another message comes over the window, and a single step back follows. The plain sum
         // must still arrive, once.
         GUIRoot::View<ConfirmWnd>().OnStorageNotEnough();
         play.Wait(1);
         play.PressBack();
     },
     1, 0},
    {"VideoThatOutlastsTheWindow",
     [](Playthrough& play) {
         play.WaitToSee("Buttons/Video", 200);
         play.Tap("Buttons/Video");
         GUIRoot::HideWindows(); // as a new level does
         WatchVideo(play);
     },
     2, 0},
    {"Killed",
     [](Playthrough& play) {
         // Nothing has been collected when the game dies, yet after the restart the plain sum is
         // there and the window does not come back.
         play.Kill();
         play.Restart();
     },
     1, 0},
};
// The names become part of the test names, so each must be unique and made of letters, digits or
// underscores.
INSTANTIATE_TEST_SUITE_P(, TrainersRewardTest, ValuesIn(waysToCollect), [](const auto& way) { return way.param.name; });

}

}
