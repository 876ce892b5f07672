/*  What lessons are made of: the manager's choice, single steps, chains and cut scenes.  */
#include "engine/drawing/Camera.h"
#include "engine/files/Preferences.h"
#include "engine/pointer/Picking.h"
#include "engine/statemachine/StateMachine.h"
#include "game/features/tutorials/CutScene.h"
#include "game/features/tutorials/IScenarioRunner.h"
#include "game/features/tutorials/LogicTutorial.h"
#include "game/features/tutorials/TutorSequenceBase.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/features/tutorials/view/LessonArrow.h"
#include "game/features/tutorials/view/PresentationTutorial.h"
#include "game/features/tutorials/view/TutorialMsgView.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/world/TutorialPointer.h"
#include "game/player/economy/view/BuyWithResourcesView.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/ui/views/ScreenBox.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Guests.h"
#include "play/Pieces.h"
#include "play/Pupil.h"
#include "play/Riches.h"

#include <fstream>

namespace Quillfen::Liftora {
namespace {
using namespace testing;

// Tries the parts of lessons one at a time, in a real gym. Some tests replace lesson files by very
// short ones before they enter and then watch which lesson the manager runs and saves. Others
// enter first and run single actions in a small state machine, or call the mentor's overlay and
// arrow directly, and look at what can be seen, tapped or moved. The chains are tried through a
// chain of the test's own that writes down what happens to it.
class LessonPartsTest : public Test {
protected:
    /*  Puts a lesson that lasts a second in the place of that one.  */
    void Shorten(const std::string& lesson, const std::string& settings, const std::string& action = "UnblockSavesStep",
                 const std::string& next = "End") {
        // The settings are a piece of JSON with the fields alone, without braces or a comma at the
        // end. The action runs at once, and a second later the machine goes on to the next state,
        // of which "End" completes the lesson. A wrong action or state makes a faulty file. This
        // has to happen before the gym is entered.
        play.Install("content/machines/Scenarios/Tutorials/General/" + lesson + "TutorialSequence.json",
                     R"({"class": ")" + lesson + R"(TutorialSequence", )" + settings + R"(, "start": "Wait", "states": {
                         "Wait": {"do": [[")" +
                         action + R"("]], "after": [1, ")" + next + R"("]},
                         "End": {"do": [["CompleteTutorialStep"]]}}})");
        play.LeaveOpen(lesson);
    }
    /*  A machine that does these actions, and stands in "Done" when they are finished or have sent "Go".  */
    StateMachine& Run(const std::string& actions) {
        // Every call makes an object of its own, so two machines can run side by side. The actions
        // are a list in JSON without its brackets.
        auto& machine = World::Create("Lesson").Add<StateMachine>();
        machine.Run("Lesson", Json::Parse(R"({"start": "Do", "on": {"Go": "Done"}, "states": {"Done": {},
                                              "Do": {"then": "Done", "do": [)" +
                                          actions + "]}}}"));
        return machine;
    }

    Playthrough play;
};

// --------------------------------------------------------------------------------------------------------- the manager

TEST_F(LessonPartsTest, TheHighestPriorityComesFirstAndTheRestAfterIt) {
    Shorten("Equip", R"("Mode": "All")");
    Shorten("FourthLevelExercises", R"("Mode": "MainGame", "priority": 101)");
    // This one is meant for another mode, so it must not run here.
    Shorten("Decor", R"("Mode": "DemoLevel")");
    play.EnterAt(4);
    play.Wait(3);
    // The lesson with priority 101 comes first although it was installed second, and the one
    // without a priority follows.
    EXPECT_EQ(play.DeviceSave()["TutorialSave"]["finishedTutorials"].Write(),
              Json::Parse(R"(["FourthLevelExercisesTutorial", "TutorBuyEquipQuest"])").Write());
    // The newest entry is on top, so the end of the lesson stands before its beginning.
    EXPECT_THAT(
        Preferences::Shared().Text("_tutorial_history"),
        ContainsRegex("^5[0-9]{18} rem: EquipTutorialSequence \\(\\)\r\n5[0-9]{18} add: Equip[A-Za-z]+ \\(Equip"));
    // A lesson that does not belong to this mode cannot be forced to start either.
    EXPECT_THROW(play.Gym().Get<Signals::ForceTutorialStart>().Dispatch("TutorBuyDecorQuest"), std::invalid_argument);

    // Finished lessons stay finished, so no step runs after the restart.
    play.Restart();
    play.Wait(0.5);
    EXPECT_EQ(Pupil::Step(), "");
}

TEST_F(LessonPartsTest, ALessonThatDoesNotBlockLetsAnotherOneStart) {
    Shorten("Equip", R"("Mode": "All", "priority": 101, "isBlocking": false)");
    Shorten("FourthLevelExercises", R"("Mode": "All")");
    play.EnterAt(4);
    play.WaitUntil("a lesson", [] { return !Pupil::Step().empty(); });
    ILogicTutorial& lessons = play.Gym().Get<ILogicTutorial>();
    EXPECT_FALSE(lessons.IsAnyBlockingTutorialRunning());
    play.Wait(0.5);
    // Asks for the second lesson half a second into the first. Another 0.7 seconds later the first
    // is over at 1.2, but the second is only at 0.7 and still keeps anything from being saved.
    // After 0.7 more both are done and saved together.
    lessons.StartNeededSequences();
    EXPECT_TRUE(play.App().Get<ITutorialStateProvider>().IsAnyBlockingTutorialRunning());
    play.Wait(0.7);
    EXPECT_EQ(play.DeviceSave()["TutorialSave"]["finishedTutorials"].Size(), 0u) << "the second one still stops saving";
    play.Wait(0.7);
    EXPECT_EQ(play.DeviceSave()["TutorialSave"]["finishedTutorials"].Size(), 2u);
}

TEST_F(LessonPartsTest, AFaultyFileIsOneLineInTheLogAndTheDoorOpensWithoutIt) {
    // The first round has an unknown action, the second an unknown next state. In both the guest
    // has to come, and the single error must name the lesson and the faulty word.
    for (const auto& [action, next] : {std::pair("Juggle", "End"), std::pair("UnblockSavesStep", "Juggle")}) {
        play.errors.clear();
        Shorten("Initial", R"("Mode": "All")", action, next);
        play.Enter();
        WaitForGuest(play);
        EXPECT_THAT(play.errors, ElementsAre(AllOf(HasSubstr("InitialTutorialSequence"), HasSubstr("Juggle"))));
    }
}

// --------------------------------------------------------------------------------------------------------------- steps

TEST_F(LessonPartsTest, EveryActionOfTheTableHasItsStepWithAllItsParameters) {
    play.Enter();
    std::ifstream table("content/machines/actions.csv");
    std::string row;
    // The first row holds the headings of the table.
    std::getline(table, row);
    while (std::getline(table, row) && row != "# career") {
        if (row.starts_with('#')) continue;
        const std::string name = row.substr(0, row.find(','));
        const ClassType* const type = Classes::Find(name);
        ASSERT_TRUE(type) << name;
        std::vector<std::string> listed, known;
        // The second column lists the parameters with spaces between them, and what follows a
        // colon is dropped: from "Step,X:float Z,..." come X and Z. The comparison with the
        // members of the class works in both directions, so a missing parameter fails as well as
        // one that is not listed.
        std::istringstream words(row.substr(name.size() + 1, row.find(',', name.size() + 1) - name.size() - 1));
        for (std::string word; words >> word;) listed.push_back(word.substr(0, word.find(':')));
        type->Sample()->EachMember<ParameterMember>([&](ParameterMember& each) { known.emplace_back(each.Name()); });
        EXPECT_THAT(known, UnorderedElementsAreArray(listed)) << name;
    }
}

TEST_F(LessonPartsTest, MoneyIsToppedUpAndNotHandedOut) {
    play.Enter();
    // The amount is a goal: 30 is raised to 100, while 100 and 150 stay as they are.
    for (const auto& [before, after] : {std::pair(30, 100), std::pair(100, 100), std::pair(150, 150)}) {
        SetMoney(play, Coins(before));
        Run(R"(["AddCurrencyStep", {"Currency": "Coins", "Amount": 100, "IsGoalAmount": true}])");
        EXPECT_EQ(CoinsOf(play), after);
    }
}

TEST_F(LessonPartsTest, AMoveThatTheCameraRefusesDoesNotHoldTheLesson) {
    play.Enter();
    const StateMachine& first = Run(R"(["MoveCameraToPointStep", {"X": 9, "Z": 2, "Zoom": 0.9, "FinishEvent": "Go"}])");
    // The first move is still under way, so the camera refuses this one. Its step has to finish at
    // once all the same, or a lesson would wait for an event that never comes.
    EXPECT_EQ(Run(R"(["MoveCameraToPointStep", {"X": 0, "Z": 0, "FinishEvent": "Go"}])").StateName(), "Done");
    play.WaitUntil("the camera", [&] { return first.StateName() == "Done"; });
    play.Wait(0.2);
    // The camera has gone to the first goal, so the refused move has not diverted it.
    EXPECT_LT(glm::distance(CameraController::Instance()->LookAtPoint(), Vector3(9, 0, 2)), 0.1f);
    EXPECT_NEAR(CameraController::Instance()->CurrentZoomValue(), 0.9f, 0.01f);

    Run(R"(["QuicMoveCameraStep", {"X": 3, "Z": 4}])");
    play.Frames(3);
    EXPECT_LT(glm::distance(CameraController::Instance()->LookAtPoint(), Vector3(3, 0, 4)), 0.1f);
}

TEST_F(LessonPartsTest, AnArrowShowsTheWayBackToWhatThePlayerHasLookedAwayFrom) {
    play.EnterAt(3);
    const SceneObject& site = *World::FindWithTag("SportHallSite").at(0);
    Handle(World::FindFirst<PresentationTutorial>())
        ->ShowArrow(site, site.Get<TutorialPointer>(), /*screenPositionShift=*/{0, 82, 0}, /*rotationEuler=*/{});
    // First the site itself in the middle of the screen, then 20 units away on each side. The
    // factor puts the point on the ground.
    for (const Vector3 away : {Vector3(0), {-20, 0, 0}, {20, 0, 0}, {0, 0, -20}, {0, 0, 20}}) {
        CameraController::Instance()->CenterCameraOn((site.transform.Position() + away) * Vector3(1, 0, 1));
        play.Wait(2);
        play.Picture("arrow");
        const auto& arrow = *Handle(World::FindFirst<LessonArrow>());
        // There is a pixel beyond the screen just when the site is out of view. Otherwise the
        // arrow's goal is the site's own place on the screen.
        EXPECT_EQ(arrow.PixelBeyondScreen().has_value(), away != Vector3(0));
        const Vector2 goal =
            arrow.PixelBeyondScreen().value_or(Vector2(Camera::Main()->ToScreen(site.transform.Position())));
        // Unturned, the icon points down: 0 - 90 gives the direction (0, -1). Turned by 90 degrees
        // it points to the right.
        const float turn = arrow.GetObject().DeepChild("Icon")->transform.LocalAngles().z - 90;
        const Vector2 pointed(std::cos(turn * degree), std::sin(turn * degree));
        // A product above 0.99 means that the arrow is less than about 8 degrees off.
        EXPECT_GT(glm::dot(pointed, glm::normalize(goal - ScreenBoxOf(arrow.GetObject()).Middle())), 0.99f);
    }
}

TEST_F(LessonPartsTest, TheMentorIsSilentWhileAWindowHidesWhatSheSpeaksOf) {
    play.EnterAt(3);
    SceneObject& shop = play.Get("Hud/Shop");
    Handle(World::FindFirst<PresentationTutorial>())
        ->ShowArrow(shop, &shop, /*positionOffset=*/{0, 104, 0}, /*rotationEuler=*/{});
    GUIRoot::View<TutorialMsgView>().ShowTextHint("Open the shop", /*anchoredAtLeftSide=*/true);
    play.Wait(1);
    EXPECT_TRUE(play.Sees("messagePanelLeft"));
    const auto seesArrow = [] {
        return Handle(World::FindFirst<LessonArrow>())->GetObject().DeepChild("Icon")->IsActiveInScene();
    };
    // Bubble and arrow have to vanish together while the window is open, and both have to come
    // back when it closes.
    const auto expectSilence = [&](const std::function<void()>& open, const std::function<void()>& close) {
        open();
        play.Wait(1);
        play.Picture("window");
        EXPECT_FALSE(play.Sees("messagePanelLeft") || seesArrow());
        close();
        play.Wait(1);
        EXPECT_TRUE(play.Sees("messagePanelLeft") && seesArrow());
    };
    const auto goBack = [&] { play.PressBack(); };
    expectSilence([&] { play.Tap("Hud/Settings"); }, goBack);
    expectSilence([] { GUIRoot::View<BuyWithResourcesView>().Show(true); }, goBack);
    // The experience brings the window of the next level, which is closed by its own button
    // instead of the back key.
    expectSilence([&] { play.Gym().Get<IPlayerProfileManager>().AddExperience(25); },
                  [&] { play.Tap("LevelUp/Collect"); });
}

TEST_F(LessonPartsTest, TheMentorMakesWayForThePieceThatIsPlaced) {
    play.EnterAt(3);
    const EquipmentActor& piece = *PickInShop(play, Kinds::treadmill);
    GUIRoot::View<TutorialMsgView>().ShowTextHint("Drag it to a good spot", /*anchoredAtLeftSide=*/true);
    play.Wait(2);
    const Vector2 hint = ScreenBoxOf(play.Get("messagePanelLeft")).Middle();
    // Drags the floor by the distance from the piece to the bubble, so that the camera's move
    // brings the piece under the place where the mentor speaks.
    play.Drag(Spot(Vector3(9, 0, 2)), hint + Spot(Vector3(9, 0, 2)).Pixel() - Spot(piece).Pixel()); // the camera
    play.Wait(2);
    play.Picture("placing");
    const Area buttons = ScreenBoxOf(play.Get("PlacementIcon(Clone)")),
               bubble = ScreenBoxOf(play.Get("messagePanelLeft"));
    // The old place of the bubble is now under the buttons, which proves that the bubble had to
    // move for the next check to hold.
    EXPECT_TRUE(buttons.Contains(hint));
    EXPECT_FALSE(bubble.Overlaps(buttons));
}

TEST_F(LessonPartsTest, TheMentorLeavesTheListOfGuestsFree) {
    play.EnterAt(4);
    WaitForFullHouse(play); // the list is as long as it needs to be
    GUIRoot::View<TutorialMsgView>().ShowTextHint("There is a new machine in the shop", /*anchoredAtLeftSide=*/true);
    play.Wait(1);
    EXPECT_TRUE(play.Sees("messagePanelLeft"));
    play.Tap("Hud/Guests");
    play.Wait(1);
    play.Picture("list");
    EXPECT_FALSE(play.Sees("messagePanelLeft"));
    EXPECT_TRUE(play.Sees("messagePanelRight"));
}

TEST_F(LessonPartsTest, AnInvisibleShadeTakesTapsAndGoesWithItsTarget) {
    play.EnterAt(3);
    auto& overlay = GUIRoot::View<TutorialMsgView>();
    overlay.ShowBlockRect(/*isShadowVisible=*/false);
    play.Frames(2);
    // The shade cannot be seen but still lies over the button.
    EXPECT_FALSE(Spot(play.Get("Hud/Shop")).TryReach());

    overlay.ShowRectAt(play.Get("Hud/Shop"), Vector2(0), /*isShadowVisible=*/false);
    play.Frames(2);
    EXPECT_TRUE(Spot(play.Get("Hud/Shop")).TryReach());
    EXPECT_FALSE(Spot(Vector3(5, 0, 5)).TryReach());

    // Without its target the hole has no place, and a shade that stayed would lock the player out.
    // So it has to go as well.
    play.Get("Hud/Shop").Destroy();
    play.Frames(2);
    EXPECT_TRUE(Spot(Vector3(5, 0, 5)).TryReach());
}

TEST_F(LessonPartsTest, TheBadgeOfWhatTheShadeShowsLiesOverItAndOfNothingElse) {
    play.EnterAt(3);
    SceneObject& badge = *play.Get("Hud/Shop").Child("New");
    badge.SetActive(true);
    play.Frames(2);
    // A point two pixels inside the corner of the badge, where the badge sticks out over the
    // button's edge. There the first hit tells whether badge or shade is on top.
    const Vector2 corner = ScreenBoxOf(badge).most - Vector2(2); // beyond the button
    const auto isOnTop = [&] { return Picking::All(corner).front().object->IsBelow(badge); };
    auto& overlay = GUIRoot::View<TutorialMsgView>();
    overlay.ShowRectAt(play.Get("Hud/Shop"), Vector2(0), /*isShadowVisible=*/true);
    play.Frames(2);
    EXPECT_TRUE(isOnTop());
    overlay.ShowBlockRect(/*isShadowVisible=*/true);
    play.Frames(2);
    EXPECT_FALSE(isOnTop());
}

TEST_F(LessonPartsTest, InTheHoleOfTheShadeOnlyWhatItShowsTakesTaps) {
    play.EnterAt(3);
    EquipmentActor& treadmill = ActorOf(play, PieceOf(play, Kinds::treadmill));
    const EquipmentActor& rack = ActorOf(play, PieceOf(play, Kinds::bench));
    auto& overlay = GUIRoot::View<TutorialMsgView>();
    const auto answers = [&](const EquipmentActor& actor) {
        const std::vector<PointerHit> hits = Picking::All(Spot(actor).Pixel());
        return !hits.empty() && hits.front().object->IsBelow(actor.GetObject());
    };
    // The hole is far larger than the treadmill, so the rack lies in it too, yet must not answer.
    overlay.ShowRectAround(treadmill.GetObject(), Vector2(2000), Vector2(0), /*isShadowVisible=*/true);
    play.Frames(2);
    EXPECT_TRUE(answers(treadmill));
    EXPECT_FALSE(answers(rack));
    IGameCamera::Instance()->SetMainCamera(false); // as a cut scene does
    // The shade is taken away while the gym's camera is off. What it had blocked has to be free
    // again when the camera is back.
    overlay.HideRect();
    IGameCamera::Instance()->SetMainCamera(true);
    EXPECT_TRUE(answers(rack));
}

TEST_F(LessonPartsTest, TheMentorsOtherWindowsSayTheirTexts) {
    play.Enter();
    Run(R"(["ShowZidaModalHintStep", {"HeaderLocId": "expandHeader", "MessageLocId": "Tutorial.Expand.Intro", "ShowOkButton": true}])");
    play.WaitToRead("Tutorial.Expand.Intro");
    play.Wait(0.5);
    play.Picture("note");
    play.Tap("idOk");

    // The second action waits for a change of gym that does not happen here, so the bubble stays
    // until "Go" leaves the state and takes it down.
    StateMachine& machine =
        Run(R"(["ShowZidaHintStep", {"MessageLocId": "Tutorial.Equip.Place", "RightAlignment": true}],
                                   ["WaitForGymSwitchStep"])");
    play.WaitToRead("Tutorial.Equip.Place");
    play.Wait(0.5);
    play.Picture("bubble");
    machine.Send("Go");
    EXPECT_FALSE(GUIRoot::Windows().TopWindow());
    EXPECT_THAT(play.errors, IsEmpty());
}

// -------------------------------------------------------------------------------------------------------------- chains

struct TestChain : TutorSequenceBase {
    using Build = std::function<void(TutorStepLogic& first)>;
    // These are static because the chain is created from its registered class by its id, so the
    // test has no object to hand them to.
    static inline Build build;
    static inline std::string told;
    static inline Event<int> rung;
    static std::function<void()> Tell(const char* word) {
        return [word] { told += word; };
    }

    std::string ID() const override { return "TestChain"; }
    // The first step holds the shade and the camera and is then completed by the case. In the
    // notes f means that it has finished, + and - that the second step has subscribed and
    // unsubscribed, and 2 that it has acted. The steps have to be there before the base class
    // starts them.
    void Start() override {
        build(AddStep().ShowBlockRect(Shade::Visible).LockCameraForStep().DoAtFinish(Tell("f")));
        AddStep().Subscribe(Tell("+"), Tell("-")).Do(Tell("2"));
        TutorSequenceBase::Start();
    }
};

TEST_F(LessonPartsTest, AChainEndsAndFreesThePlayerWhateverItsStepDoes) {
    using Step = TutorStepLogic;
    const auto tell = TestChain::Tell;
    // Static, so that the lambdas of the cases can use them without a capture.
    static const auto yes = [] { return true; };
    static const auto no = [] { return false; };
    // The notes show how a chain went. In "1f+2-" both steps acted. In "f+-" the second step was
    // given up, but its subscription was still undone. Of two delays or two conditions the later
    // one counts, so 3 and then 0.5 last half a second. In the case of the event, the step ends by
    // the ringing in its own action, and the x after it is not written.
    const struct {
        const char* name;
        TestChain::Build build;
        double seconds;
        const char* told;
        int errors = 0;
    } cases[] = {
        {"nothing to wait for", [&](Step& step) { step.Do(tell("1")); }, 0, "1f+2-"},
        {"the last delay", [](Step& step) { step.Delay(3).Delay(0.5f); }, 0.5, "f+2-"},
        {"a wait", [](Step& step) { step.Wait(2); }, 2, "f+2-"},
        {"the last condition", [](Step& step) { step.Until(no).Until(yes); }, 0, "f+2-"},
        {"an event", [&](Step& step) { step.Until(TestChain::rung).Do([] { TestChain::rung(1); }).Do(tell("x")); }, 0,
         "f+2-"},
        {"a break", [&](Step& step) { step.BreakAtStartIf(yes, false).Do(tell("x")); }, 0, "f+2-"},
        {"a break of all", [](Step& step) { step.BreakAtStartIf(yes, true); }, 0, "f+-"},
        {"an error", [](Step& step) { step.Do([] { throw std::runtime_error("oh no"); }).Until(no); }, 0, "f+-", 1},
        {"a wait in vain", [](Step& step) { step.Until(no).GiveUpAfter(4); }, 4, "f+-"},
    };
    Register<TestChain>("Tests.TestChain");
    play.Enter();
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        TestChain::build = each.build;
        TestChain::told.clear();
        // The errors are counted for each case by itself.
        play.log.clear();
        const DateTime begin = play.Now();
        const StateMachine& machine = Run(R"(["PerformLegacySequenceStep", {"SequenceId": "TestChain"}])");
        EXPECT_EQ(TestChain::told, "") << "a step never acts in the frame of its start";
        play.WaitUntil("the chain's end", [&] { return machine.StateName() == "Done"; });
        EXPECT_NEAR((play.Now() - begin).Seconds(), each.seconds, 0.3);
        EXPECT_EQ(TestChain::told, each.told);
        EXPECT_EQ(play.Logged("oh no"), each.errors);
        // However the chain has ended, the shade must be gone and the camera must obey the player
        // again.
        EXPECT_FALSE(GUIRoot::View<TutorialMsgView>().IsRectShowing());
        EXPECT_FALSE(IGameCamera::Instance()->states.manualInputForbidden);
    }
}

// ---------------------------------------------------------------------------------------------------------- cut scenes

TEST_F(LessonPartsTest, ACutSceneHasTheScreenUntilItHandsTheCameraBack) {
    play.EnterAt(3);
    const Camera* const gymCamera = Camera::Main();
    // The pixel is found while the HUD is still there, to be tried again during the film, when
    // nothing may answer at it.
    const Vector2 shop = Spot(play.Get("Hud/Shop")).Reach();
    const StateMachine& machine = Run(R"(["PlayCutSceneStep", {"SceneId": "Car"}])");
    play.Wait(4.5);
    play.Picture("car");
    EXPECT_NE(Camera::Main(), gymCamera);
    EXPECT_THAT(Picking::All(shop), IsEmpty());

    World::FindFirst<CutScene>()->PauseScene();
    play.Wait(5);
    // A paused film lets the lesson go on but keeps its camera, so the lesson can do something
    // else before it continues the scene.
    EXPECT_EQ(machine.StateName(), "Done");
    EXPECT_NE(Camera::Main(), gymCamera);

    const StateMachine& rest = Run(R"(["ContinueCutSceneStep", {"SceneId": "Car"}])");
    play.Wait(3);
    play.Picture("back");
    EXPECT_EQ(Camera::Main(), gymCamera);
    EXPECT_LT(CameraController::Instance()->LookAtPoint().z, 0) << "it looks at the street, as the film did";
    // The gym's camera is back before the step is done, so the end is waited for separately.
    play.WaitUntil("the end", [&] { return rest.StateName() == "Done"; }, 8);
    EXPECT_FALSE(play.Gym().Get<IScenarioRunner>().IsAnyScenarioRunning());
    EXPECT_THAT(Picking::Elements(shop), Not(IsEmpty()));
    EXPECT_THAT(play.errors, IsEmpty());
}

}
}
