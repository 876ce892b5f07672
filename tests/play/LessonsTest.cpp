/*  The lessons, as good and bad pupils live through them.  */
#include "engine/interface/Screen.h"
#include "engine/interface/widgets/Control.h"
#include "game/core/saves/SaveSignals.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/features/tutorials/TutorialStateProvider.h"
#include "game/features/tutorials/view/LessonArrow.h"
#include "game/gym/building/UnblockableCell.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/hud/HudButtons.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/PlayerActivity.h"
#include "play/Athletes.h"
#include "play/Chores.h"
#include "play/Club.h"
#include "play/Neighbours.h"
#include "play/NoNewGuests.h"
#include "play/Pieces.h"
#include "play/PlayTest.h"
#include "play/Regular.h"
#include "play/Riches.h"
#include "play/Services.h"
#include "play/Trainers.h"

#include <set>

namespace Quillfen::Liftora {
namespace {
using namespace testing;

// ------------------------------------------------------------------------------------------------------ the good pupil

void VisitTheMentor(Playthrough& play) {
    play.LeaveOpen("ZidaGym");
    play.EnterAt(5);
    // The flag is raised while he is still in his own gym, before the trip. WaitForNextGym then
    // returns in the mentor's gym, so whatever a test looks up after this helper belongs to the
    // mentor.
    play.App().Get<TutorialSharedState>().zidaGymTutorialNeeded = true;
    play.GoToZida();
    play.WaitForNextGym();
}

// The name becomes the last part of the test's name, so it has to be unique and made of letters
// and digits.
struct Seat {
    const char* name;
    ScreenFacts screen;
    const char* language = nullptr; /* none: as "./test --lang" says */
};

class GoodPupilTest : public PlayTest, public WithParamInterface<Seat> {
protected:
    // The constructor runs before the body of each test, so screen and language are settled before
    // anything enters the game.
    GoodPupilTest() {
        play.SetScreen(GetParam().screen);
        if (GetParam().language) play.SetLanguage(GetParam().language);
    }
};

TEST_P(GoodPupilTest, HeHasCoinsWithinAMinuteAndKnowsTheGameByLevelFive) {
    play.AsPupil();
    play.Enter();
    const DateTime begin = play.Now();
    Regular regular(play);
    Pupil& pupil = regular.AsPupil();
    // The coins are noted once, and the loop ends at the first change of the purse, up or down. It
    // makes one move every 0.2 seconds and fails after a minute of game time, naming the step he
    // was stuck on.
    for (const int coins = CoinsOf(play); CoinsOf(play) == coins; play.Wait(0.2)) {
        ASSERT_LT((play.Now() - begin).Seconds(), 60) << Pupil::Step();
        pupil.Follow();
    }
    // From here a regular player takes over from the bare pupil, with twelve minutes of game time
    // to reach level five.
    regular.PlayToLevel(5, TimeSpan::FromMinutes(12));
    play.Tap("idCollect");
    pupil.FollowUpTo("Expand/Room"); // by way of the mentor's gym
    pupil.FinishLesson();

    // Each of these follows only on the tap that the step before it has shown.
    EXPECT_THAT(pupil.seen, IsSupersetOf({"Initial/TakeCoins", "Initial/SecondWish", "SecondVisitor/OpenDoor",
                                          "Equip/Place", "SkipDelivery/Skip", "ThirdLevelExercises/Read",
                                          "FourthLevelExercises/Read", "Friends/Visit", "ZidaGym/Mend"}));
    // A pupil who does as he is shown must not come across this step.
    EXPECT_THAT(pupil.seen, Not(Contains("Initial/Alone")));
    // The lesson has bought one block and no more: the club stands one above the level it begins
    // with.
    EXPECT_EQ(RoomOf(play, RoomType::Club).ExpandLevel(), Room::GetInitialExpandLevel("Club") + 1);
    // A finished lesson has to be remembered in the save, so after a restart no step may come up.
    play.Restart();
    play.Wait(1);
    EXPECT_EQ(Pupil::Step(), "");
}

// The lesson hangs on his purse. Two minutes without a coin must bring no step, and with 200 coins
// he is taught and ends up owning a palm.
TEST_P(GoodPupilTest, HeBuysDecorInAQuietMomentOnceHeCanPayForIt) {
    play.LeaveOpen("Decor");
    play.EnterAt(5);
    SetMoney(play, Coins(0));
    play.Wait(120);
    EXPECT_EQ(Pupil::Step(), "");
    Give(play, Coins(200));
    play.Wait(5);
    Pupil pupil(play);
    pupil.FinishLesson();
    EXPECT_THAT(pupil.seen, Contains("Decor/Guests"));
    EXPECT_TRUE(PiecesOf(play).FindEquipment({.estateTypeID = Kinds::palm}));
}

TEST_P(GoodPupilTest, HeTakesTheFirstGiftOfTheGrowthFund) {
    play.LeaveOpen("GrowthFund");
    play.EnterAt(6);
    // This lesson is called for by its id, as the level alone is not relied on to start it.
    play.Gym().Get<Signals::ForceTutorialStart>().Dispatch("TutorSequenceGrowthFund");
    Pupil pupil(play);
    pupil.FollowUpTo("GrowthFund/Take");
    pupil.Follow();
    // The gift may be coins or gems, so both are added up. The sum is taken before the tap, and
    // whichever of the two grows ends the wait.
    const int money = CoinsOf(play) + GemsOf(play);
    play.Tap(*play.Get("Track/Columns").Children()[0]->Child("Regular"));
    play.WaitUntil("the gift", [&] { return CoinsOf(play) + GemsOf(play) > money; });
    pupil.FinishLesson();
}

TEST_P(GoodPupilTest, HeMendsTheMentorsTreadmillAndGoesHome) {
    VisitTheMentor(play);
    // Looked up after the trip, so this is the mentor's treadmill and not one of his own.
    const Handle treadmill = &PieceOf(play, Kinds::treadmill);
    Pupil pupil(play);
    pupil.FollowUpTo("ZidaGym/Thanks");
    // The step comes up a moment before the treadmill is mended, which happens in the following
    // frame. Without these frames the check would still find it broken.
    play.Frames(2);
    EXPECT_FALSE(treadmill->IsBroken());
    EXPECT_FALSE(ActorOf(play, *treadmill).GetOverheadUIIcon());
    pupil.FinishLesson();
    play.WaitForGym();
    EXPECT_TRUE(play.GetGame().IsInMainMode());
}

// Two places are on offer at level 15. Each lesson ends in an offer, which must stay free of hints
// while he reads it, and closing the offer clears the way for the next lesson.
TEST_P(GoodPupilTest, HeIsLedToEachNewPlaceOfTheEstate) {
    for (const char* const lesson : {"UnlockJuiceBar", "UnlockSportClub", "SportAgency"}) play.LeaveOpen(lesson);
    play.EnterAt(15);
    Pupil pupil(play);
    for (const char* const offer : {"unlockJuiceBarAvailableMessage", "unlockSportClubAvailableMessage"}) {
        pupil.FinishLesson();
        play.WaitToRead(offer);
        play.Wait(2);
        play.Picture("offer");
        EXPECT_EQ(pupil.Hint(), "") << "the next place can wait";
        play.PressBack();
    }

    // The hall is opened directly instead of through its offer. The restart then lets the lesson
    // about the agency find it open from the beginning.
    OpenSportHall(play);
    play.Restart();
    pupil.FinishLesson();
    EXPECT_THAT(pupil.seen, Contains("SportAgency/Buy"));
}

// Each test above runs once for each seat, so one run has the wide screen and the other a phone
// with text from right to left.
INSTANTIATE_TEST_SUITE_P(Lessons, GoodPupilTest,
                         Values(Seat{"Desktop", Playthrough::desktop}, Seat{"PhoneInArabic", Playthrough::phone, "ar"}),
                         [](const auto& seat) { return seat.param.name; });

// ------------------------------------------------------------------------------------------------------ the bad pupils

constexpr int asEarned = std::numeric_limits<int>::max();

// One row serves three suites, and each reads only part of it. BadPupilTest uses all of it,
// MissedLessonTest the name, level and preparation, and BusyGymTest the level, files and
// preparation.
struct Lesson {
    // A label for the test's name. In MissedLessonTest it is also the lesson to leave open and the
    // beginning of its step names, so there it cannot be chosen freely.
    const char* name;
    int level;
    std::vector<std::string> files = {};
    // The most that the lesson may add to his purse, checked by SitThrough. With asEarned, the
    // largest int, the check cannot fail, for lessons in which he also earns money by playing.
    int coinsGiven = 0;
    int gemsGiven = 0;
    // Called by SitThrough once the gym is there and the purse has been noted, so what it sets off
    // counts against the limits above.
    void (*begin)(Playthrough&) = nullptr;   /* for one that does not begin with the game */
    // Called by PoorSave before the money is taken away, so its results are in the save and its
    // money is not.
    void (*prepare)(Playthrough&) = nullptr; /* what he has done the day before */
};

// Something done once at each step the pupil meets, in place of what the step asks for.
struct Mischief {
    const char* name;
    void (*commit)(Playthrough&);
    // If set, SitThrough ignores a move that fails and tries again later, and it leaves out the
    // limits on coins, gems and sportsmen.
    bool losesHisWay = false; /* the arrows need not lead him any more, and he may find money on the way */
};

// Steps that end in "/Lesson" share one name while the hints change. Adding the hint makes each
// sentence a step of its own, so each gets spoiled: "X/Lesson" with the hint "A" becomes "X/Lesson
// A".
std::string StepOf(Playthrough& play) {
    const std::string step = Pupil::Step();
    return step.ends_with("/Lesson") ? step + " " + Pupil(play).Hint() : step;
}

// Returns only when the lesson has moved on by itself, to another step or to none. A step that
// would wait for him for ever fails here after 61 seconds.
void DoNothing(Playthrough& play) {
    const std::string step = StepOf(play);
    // No change is asked for here. The step counts as spoiled after the wait, so in the next round
    // the pupil simply follows it.
    if (step == "Initial/Welcome") return play.Wait(100); // the greeting waits for him, and has a button
    play.WaitUntil("the time limit of " + step, [&] { return StepOf(play) != step; }, 61);
}

void TapEverythingElse(Playthrough& play) {
    // The list is complete before the first tap, because a tap may destroy things or make new
    // ones. Handles are kept instead of pointers so that each can be tested again when its turn
    // comes.
    std::vector<Handle<SceneObject>> things;
    for (const Collider* each : World::FindAll<Collider>()) things.emplace_back(&each->GetObject());
    for (const Control* each : World::FindAll<Control>()) things.emplace_back(&each->GetObject());
    // A thing is tapped only if it still exists, is active and has a pixel that can be reached at
    // that moment. What appears during the tapping is not in the list and is left alone.
    for (const Handle<SceneObject>& thing : things)
        if (const auto pixel = thing && thing->IsActiveInScene() ? Spot(*thing).TryReach() : std::nullopt) {
            play.Tap(*pixel);
            // A few frames let the game answer, so that the next thing is judged by the screen as
            // this tap has left it.
            play.Frames(5);
        }
}

void PressBack(Playthrough& play) {
    for (int times = 0; times < 3; ++times) play.PressBack();
    // With nothing left to close, going back ends in the question whether to quit. It has to be
    // answered with no, or it would stand in the way of the rest of the lesson.
    if (play.Reads("QuitGameHeader")) play.Tap("idNo"); // the lesson does not hold him
}

void TurnTheCamera(Playthrough& play) {
    // The drag is given in parts of the screen, so it fits any size: on one 1000 wide it goes from
    // 200 to 800.
    const Vector2 size = Screen::Current().Size();
    play.Pinch(0.5f, 120, 0.2);
    play.Drag(size * Vector2(0.2f, 0.6f), size * Vector2(0.8f, 0.5f), 0.2);
}

void PauseLong(Playthrough& play) {
    // Two hours, after which the game builds the gym anew. Anything held from the old gym must be
    // looked up again by the caller.
    play.Pause(7200);
    play.WaitForNextGym();
}

/*  Returns the save of somebody who has spent all his money.  */
Json PoorSave(const Lesson& lesson) {
    // This playthrough lives only as long as the function. The tests get nothing from it but the
    // save.
    Playthrough play;
    play.InGym(Use<IClubVisitors, NoNewGuests>());
    play.EnterAt(lesson.level);
    // Preparation comes first, as it may cost or bring money. Only afterwards is the purse
    // emptied, so each run begins with nothing.
    if (lesson.prepare) lesson.prepare(play);
    SetMoney(play, Coins(0));
    SetMoney(play, RavUrora(0));
    // He quits before the save is read, so that it holds the preparation and the empty purse.
    play.Quit();
    Json save = play.DeviceSave();
    // The whole list of finished lessons is replaced by one made-up entry. ExpectHimFree looks for
    // it at the first place, to see that the lesson has kept what was there before.
    save.Set("TutorialSave", Json::Parse(R"({"finishedTutorials": ["AnEarlierOne"]})"));
    return save;
}

class BadPupilTest : public TestWithParam<std::tuple<Lesson, Mischief>> {
protected:
    // What he has now plus what he has spent, so that spending does not hide a gift. With 50 coins
    // of which he spends 30 it stays at 20 + 30 = 50, and only income raises it. A missing account
    // counts as nothing.
    static int EverHad(Playthrough& play, CurrencyType type) {
        const Account* const account = play.Gym().Get<IWallet>().GetAccount(type);
        return account ? account->amount + account->spent : 0;
    }

    /*  He is good up to a step that he has not spoiled yet. False if he has met none.  */
    bool SitThrough(const Json& save) {
        // Each run has a fresh game on the same save. Only the set of spoiled steps goes from one
        // run to the next, which is how a later run gets past the steps already tried.
        Playthrough play;
        play.InGym(Use<IClubVisitors, NoNewGuests>());
        for (const std::string& file : lesson.files) play.LeaveOpen(file);
        play.PutSave(save);
        play.Start();
        play.WaitUntil("the game", [&] { return play.GetGame().HasStarted(); });
        // Noted as soon as the game has started, before the gym is waited for, so that a gift at
        // the very beginning of the lesson counts as well.
        const int coins = EverHad(play, CurrencyType::Coins), gems = EverHad(play, CurrencyType::RavUrora);
        play.WaitForGym();
        if (lesson.begin) lesson.begin(play);

        // Compared with the size at the end, to tell whether this run has met a new step.
        const size_t spoiledBefore = spoiled.size();
        Pupil pupil(play);
        std::string told = "spoiled:";
        // Each round waits first and looks afterwards, so even a lesson that needs a moment to
        // begin is seen. The run ends only when there is no step, he is at home and no window is
        // up.
        for (const DateTime begin = play.Now();
             play.Wait(0.3), !Pupil::Step().empty() || IsAway(play) || PlayerActivity::IsAnyWindowUp();) {
            // The time allowed grows by two hours for each spoiled step, because PauseLong uses
            // that much: three steps give 600 + 21600 = 22200 seconds. The throw is outside the
            // try below, so it ends the run even for one who has lost his way.
            if (play.Logged("add: ") > 40 || (play.Now() - begin).Seconds() > 600 + 7200.0 * double(spoiled.size()))
                throw std::runtime_error("the lesson does not end, " + told);
            // A lesson waits until he is home from a friend's gym, and has closed what he was left in.
            if (Pupil::Step().empty() || Pupil::Step().ends_with("/Wait")) {
                // The order matters: first the way home, then the button of a new level, and only
                // if neither is there the back key.
                if (!GoHome(play, /*isInLesson=*/false) && !TapIfInReach(play, play.Find("LevelUp/Collect")))
                    play.PressBack(); // which a new level ignores
                play.Wait(1);
                continue;
            }
            // True only the first time a step is met. Afterwards the round starts over, as the
            // mischief may have changed the step, and if it comes up again the pupil follows it
            // properly.
            if (spoiled.insert(StepOf(play)).second) {
                told += " " + StepOf(play);
                mischief.commit(play);
                continue;
            }
            try {
                pupil.Follow();
            } catch (const std::runtime_error& error) {
                // For one who has lost his way a failed move is no failure of the test, and the
                // next round tries again until the limit above. For the others the error goes on,
                // with the list of steps spoiled so far.
                if (!mischief.losesHisWay) throw std::runtime_error(error.what() + (", " + told));
            }
        }

        SCOPED_TRACE(told);
        ExpectHimFree(play);
        if (!mischief.losesHisWay) {
            // Only the gain since the start of this run counts. For "Expand" that is at most 230
            // coins and 6 gems, however often he is brought back to a step that gives them.
            EXPECT_LE(EverHad(play, CurrencyType::Coins) - coins, lesson.coinsGiven);
            EXPECT_LE(BenchOf(play).GetSportsmen().size(), 5u) << "one comes with the hall, and four with its lesson";
            EXPECT_LE(EverHad(play, CurrencyType::RavUrora) - gems, lesson.gemsGiven);
        }
        // False when every step met had been spoiled before, which ends the loop in the test.
        return spoiled.size() > spoiledBefore;
    }

    // First nothing of the lesson may be left on the screen, over the camera or over the shop and
    // the machines. Then a save is asked for, since a lesson that ends badly could leave saving
    // switched off.
    void ExpectHimFree(Playthrough& play) const {
        EXPECT_FALSE(GUIRoot::Hud().customDefaultView);
        EXPECT_FALSE(GUIRoot::Hud().Get<ShopHudButton>().IsSuspended());
        EXPECT_FALSE(play.Sees("rectRoot") || play.Sees("messagePanelLeft") || play.Sees("messagePanelRight"));
        EXPECT_FALSE(World::FindFirst<LessonArrow>());
        EXPECT_FALSE(IGameCamera::Instance()->states.manualInputForbidden);
        EXPECT_TRUE(PiecesOf(play).canEditEquip);

        const std::string before = play.DeviceSave()["header"].Write();
        play.Wait(1.1);
        // The save is asked for on this frame, and two frames are given for it to be written
        // before it is read back.
        play.Gym().Get<Signals::SaveRequested>().Dispatch(SaveType::OnThisFrame);
        play.Frames(2);
        const Json save = play.DeviceSave();
        EXPECT_NE(save["header"].Write(), before) << "saving is on";
        EXPECT_EQ(save["TutorialSave"]["finishedTutorials"][0].Text(), "AnEarlierOne");
        EXPECT_GE(play.Level(), lesson.level);
        EXPECT_THAT(play.errors, IsEmpty());
    }

    // References are enough, as the parameter outlives the test that reads it.
    const Lesson& lesson = std::get<Lesson>(GetParam());
    const Mischief& mischief = std::get<Mischief>(GetParam());
    // Each test gets a new fixture, so the set begins empty for each pair of lesson and mischief
    // and is shared only by the runs within one test.
    std::set<std::string> spoiled;
};

// Without LONG_TESTS the lesson is sat through once. With it, runs go on until one meets no new
// step or something has failed. They all start from the one save made here.
TEST_P(BadPupilTest, HisLessonEndsWhicheverStepHeSpoils) {
    const Json save = PoorSave(lesson);
    // Where his mischief cuts the lesson short, only a long run sits through it again for the steps that are left.
    while (SitThrough(save) && std::getenv("LONG_TESTS") && !HasFailure()) {}
    // If no lesson had begun, every other check would hold for nothing. At least one step must
    // have been spoiled.
    EXPECT_THAT(spoiled, Not(IsEmpty()));
}

void AskForDecor(Playthrough& play) { play.Gym().Get<Signals::ForceTutorialStart>().Dispatch("TutorBuyDecorQuest"); }
void AskForGrowthFund(Playthrough& play) {
    play.Gym().Get<Signals::ForceTutorialStart>().Dispatch("TutorSequenceGrowthFund");
}
// Leaves the bar ordered but not built. FinishJuiceBar completes it in the next playthrough, so
// the lesson begins with the bar becoming ready.
void OrderJuiceBar(Playthrough& play) {
    // A failed ASSERT_TRUE leaves only the lambda. The test is marked as failed, but the
    // preparation goes on.
    OnTheHouse(play, [&] { ASSERT_TRUE(RoomOf(play, RoomType::JuiceBar).TryUnlockRequest()); });
}
void FinishJuiceBar(Playthrough& play) {
    RoomOf(play, RoomType::JuiceBar).TrySkipAsync(FreeSkipSettings::Instance()).Detach();
}

// The numbers are limits on coins and then gems, and the functions after them are begin and then
// prepare. A row without numbers must give him nothing at all.
const Lesson lessons[] = {
    {"Initial", 1, {"Initial"}, asEarned},
    {"SecondVisitor", 2, {"SecondVisitor"}},
    {"FirstPurchase", 3, {"Equip", "SkipDelivery", "ThirdLevel"}, 130, 1},
    {"FourthLevel", 4, {"FourthLevel"}},
    {"Friends", 5, {"Friends", "ZidaGym"}},
    {"Expand", 5, {"Expand"}, 230, 6},
    {"DailyQuest", 6, {"DailyQuest"}},
    {"GrowthFund", 6, {"GrowthFund"}, asEarned, asEarned, AskForGrowthFund},
    {"Decor", 8, {"Decor"}, 0, 0, AskForDecor},
    {"Trainers", 9, {"Trainers"}},
    {"Wheel", 12, {"WheelOfFortune"}, asEarned, asEarned},
    {"NewPlaces", 15, {"UnlockJuiceBar", "UnlockSportClub"}},
    {"JuiceBar", 10, {"JuiceBar"}, asEarned, 0, FinishJuiceBar, OrderJuiceBar},
    {"SportClub", 15, {"SportClub", "SportAgency"}, asEarned, 5, nullptr, OpenSportHall},
};
// Only the two that can move the view or open something else are marked as losing the way. The
// others must leave the lesson fit to be followed at once.
const Mischief mischiefs[] = {
    {"DoesNothing", DoNothing}, {"TapsEverythingElse", TapEverythingElse, true},
    {"PressesBack", PressBack}, {"TurnsTheCamera", TurnTheCamera, true},
    {"PausesLong", PauseLong},  {"Quits", [](Playthrough& play) { play.Restart(); }},
};
// Every lesson meets every mischief, 14 times 6, which makes 84 tests with names such as
// "ExpandPressesBack".
INSTANTIATE_TEST_SUITE_P(Lessons, BadPupilTest, Combine(ValuesIn(lessons), ValuesIn(mischiefs)), [](const auto& each) {
    return std::string(std::get<Lesson>(each.param).name) + std::get<Mischief>(each.param).name;
});

// --------------------------------------------------------------------------------------- who lets a lesson pass

class MissedLessonTest : public TestWithParam<Lesson> {};

// Nobody follows the lesson here. It must end by itself within 300 seconds without counting as
// finished, so that the next start brings it back.
TEST_P(MissedLessonTest, ItComesAgainAtTheNextStartAndHoldsNothingBackMeanwhile) {
    // The beginning of the step name is enough: "FourthLevel" also matches
    // "FourthLevelExercises/Read".
    const auto isOn = [] { return Pupil::Step().starts_with(GetParam().name); };
    const Json save = PoorSave(GetParam());
    Playthrough play;
    play.InGym(Use<IClubVisitors, NoNewGuests>());
    play.LeaveOpen(GetParam().name);
    play.PutSave(save);
    play.Start();
    play.WaitUntil("the lesson", isOn, 20);
    play.Wait(1.5);
    // Only some lessons open this window, so it is closed if it is there and otherwise not missed.
    if (play.Sees("FullZidaWindow/BtnClose")) play.Tap("FullZidaWindow/BtnClose");
    play.WaitUntil("its end", [] { return Pupil::Step().empty(); }, 300);
    play.Wait(1);
    EXPECT_FALSE(play.Gym().Get<ILogicTutorial>().IsAnyTutorialNeeded()) << "breaks would wait for it";
    play.Restart();
    play.WaitUntil("the lesson again", isOn, 20);
}

// Each name must be both a lesson that can be left open and the beginning of its steps, so joined
// names such as "NewPlaces" from the table above do not fit here.
const Lesson missedLessons[] = {{"Initial", 1},
                                {"Equip", 3},
                                {"FourthLevel", 4},
                                {"Friends", 5},
                                {"Expand", 5},
                                {"DailyQuest", 6},
                                {"Trainers", 9},
                                {"UnlockJuiceBar", 10},
                                {"WheelOfFortune", 12},
                                {"UnlockSportClub", 13},
                                {.name = "SportClub", .level = 15, .prepare = OpenSportHall},
                                {.name = "SportAgency", .level = 15, .prepare = OpenSportHall},
                                {"CareeristTraining", 18}};
INSTANTIATE_TEST_SUITE_P(Lessons, MissedLessonTest, ValuesIn(missedLessons),
                         [](const auto& lesson) { return std::string(lesson.param.name); });

// --------------------------------------------------------------------------------------------------- in a busy gym

class BusyGymTest : public PlayTest, public WithParamInterface<Lesson> {
protected:
    /*  All who can train do, alone or with a trainer, and one machine of each kind is broken or taken.  */
    void FillGym() {
        WaitForFullHouse(play);
        // A guest for whom no piece is found is left idle, as there is nothing to send him to.
        for (const Handle<PersonVisitor>& guest : GuestsOf(play, PersonState::Idle))
            if (PieceFor(play, *guest)) SendToTrain(play, *guest);
        // A kind that the gym does not have is skipped. A piece that is not usable is already in
        // the state wanted, so only a usable one gets a guest of its own.
        for (const int kind : {Kinds::treadmill, Kinds::legExtension})
            if (Equipment* const piece = PiecesOf(play).FindEquipment({.estateTypeID = kind}))
                if (piece->IsUsable()) SendToTrain(play, WelcomeGuest(play, kind));
    }
};

TEST_P(BusyGymTest, ThePupilLearnsAllTheSame) {
    play.EnterAt(GetParam().level);
    Give(play, Coins(1000));
    if (GetParam().prepare) GetParam().prepare(play);
    // The gym is filled before the lessons are left open, and the restart brings them on. So they
    // meet the crowd from their first step and do not start while it is being arranged.
    FillGym();
    for (const std::string& file : GetParam().files) play.LeaveOpen(file);
    play.Restart();
    // One round for each file, in whatever order the lessons come. The test does not look at which
    // one has begun.
    for (size_t lessons = 0; lessons < GetParam().files.size(); ++lessons) {
        play.WaitUntil("a lesson", [] { return !Pupil::Step().empty(); }, 120);
        Pupil(play).FinishLesson();
        play.Wait(1.5);
        // The next lesson waits while a window is open, so everything this one has opened is
        // closed first.
        while (GUIRoot::Windows().TopWindow()) { // to which it has led him
            play.PressBack();
            play.Wait(1);
        }
    }
    // Equal numbers mean that each lesson left open has been entered as finished and nothing else
    // has.
    EXPECT_EQ(play.DeviceSave()["TutorialSave"]["finishedTutorials"].Size(), GetParam().files.size());
}

void BuyLegExtension(Playthrough& play) {
    BuyPiece(play, Kinds::legExtension);
    OnTheHouse(play, [&] { PieceOf(play, Kinds::legExtension).TrySkipAsync(FreeSkipSettings::Instance()).Detach(); });
    // The skipping is detached, so nothing else waits for it to be done.
    play.Wait(1);
}

// "ThirdLevel" appears twice: once alone, with a machine bought beforehand, and once after the
// lessons in which the pupil buys it himself.
const Lesson busyLessons[] = {{"NewMachine", 3, {"ThirdLevel"}, 0, 0, nullptr, BuyLegExtension},
                              {"FirstPurchase", 3, {"Equip", "SkipDelivery", "ThirdLevel"}},
                              {"Shop", 4, {"FourthLevel"}},
                              {"Expand", 5, {"Expand"}},
                              {"DailyQuest", 6, {"DailyQuest"}},
                              {"Trainers", 9, {"Trainers"}},
                              {"Wheel", 12, {"WheelOfFortune"}},
                              {"NewPlaces", 15, {"UnlockJuiceBar", "UnlockSportClub"}},
                              {"SportClub", 15, {"SportClub", "SportAgency"}, 0, 0, nullptr, OpenSportHall},
                              {"Talent", 18, {"CareeristTraining"}}};
INSTANTIATE_TEST_SUITE_P(Lessons, BusyGymTest, ValuesIn(busyLessons),
                         [](const auto& lesson) { return std::string(lesson.param.name); });

// ------------------------------------------------------------------------------------------------ interrupted lessons

TEST(InterruptedLessonTest, OnlyTheFirstLegExtensionHasTheLessonsPriceAndOnlyDuringTheLesson) {
    Playthrough play;
    play.LeaveOpen("SkipDelivery");
    play.EnterAt(5);
    Give(play, Coins(10'000));
    // Two settings are held to be the same if skipping an hour costs the same under both: the
    // piece's own and the common one for assembly.
    const auto hasUsualPrice = [&](const Equipment& piece) {
        constexpr float hour = 3600;
        return piece.SkipSettings()->CalculateCostForTime(hour) ==
               PiecesOf(play).AssemblySkipSettings()->CalculateCostForTime(hour);
    };
    const auto order = [&] {
        PickInShop(play, Kinds::legExtension);
        play.Tap("PlacementIcon(Clone)/Confirm");
        play.Frames(2);
    };
    order();
    const Equipment& first = PieceOf(play, Kinds::legExtension);
    EXPECT_FALSE(hasUsualPrice(first));
    // He is led up to the tap and then does not make it, so the lesson runs out. The very same
    // piece must then go back to the usual price.
    Pupil(play).FollowUpTo("SkipDelivery/Tap");
    play.WaitUntil("the lesson's end", [] { return Pupil::Step().empty(); }, 40);
    EXPECT_TRUE(hasUsualPrice(first));
    order();
    // Going through all pieces still in assembly spares the test from finding out which is the
    // second one. The first may be among them and has to pass as well.
    for (const auto& [id, piece] : PiecesOf(play).Equipments())
        if (piece->State() == EquipmentState::Assembling) EXPECT_TRUE(hasUsualPrice(*piece));
}

TEST(InterruptedLessonTest, WhoeverHasFinishedOneUnderItsOtherNameHasFinishedIt) {
    // The ids are compared with what stands in saves, so they must be kept letter for letter, the
    // odd spelling of the first included.
    for (const char* const id : {"TutorSquenceExpand", "TutorSequenceExpandDynamicBank"}) {
        Playthrough play;
        play.EnterAt(5);
        play.Quit();
        Json save = play.DeviceSave();
        // The doubled braces come out of Format as single ones, so the first round yields
        // {"finishedTutorials": ["TutorSquenceExpand"]}.
        save.Set("TutorialSave", Json::Parse(Format(R"({{"finishedTutorials": ["{0}"]}})", id)));
        play.PutSave(save);
        play.LeaveOpen("Expand");
        play.Restart();
        play.Wait(1);
        EXPECT_EQ(Pupil::Step(), "") << id;
    }
}

TEST(InterruptedLessonTest, TheNewMachineIsShownOnceItIsOutOfItsBoxes) {
    Playthrough play;
    play.InGym(Use<IClubVisitors, NoNewGuests>());
    for (const char* const lesson : {"Equip", "SkipDelivery", "ThirdLevel"}) play.LeaveOpen(lesson);
    play.EnterAt(3);
    Pupil(play).FollowUpTo("Equip/Place");
    // He lets the time for placing run out, so the first lesson is over before he buys the machine
    // on his own.
    DoNothing(play);
    play.PressBack(); // he buys it later
    play.Wait(3);
    PickInShop(play, Kinds::legExtension);
    play.Tap("PlacementIcon(Clone)/Confirm");
    Pupil(play).FollowUpTo("SkipDelivery/Tap");
    Equipment& machine = PieceOf(play, Kinds::legExtension);
    // The tap is not made, so the assembly takes its full time. Complete is not yet unpacked: the
    // machine stays in its boxes until it is confirmed below, and until then no step may come.
    play.WaitUntil("the fitters", [&] { return machine.State() == EquipmentState::AssemblyComplete; }, 90);
    EXPECT_EQ(Pupil::Step(), "");
    while (play.Level() < 4) play.Gym().Get<IPlayerProfileManager>().AddExperience(20);
    play.WaitToSee("LevelUp/Collect");
    play.Tap("LevelUp/Collect");
    play.Wait(1);
    // Level four has been reached in the meantime, and the lesson of the third level must still
    // come once the boxes are gone.
    PiecesOf(play).ConfirmAssemblyCompleteRequest(machine.Id());
    Pupil(play).FollowUpTo("ThirdLevelExercises/Read");
}

TEST(InterruptedLessonTest, WhoeverHasALegExtensionIsNotTaughtToBuyOne) {
    Playthrough play;
    play.LeaveOpen("Equip");
    // He enters one level below the lesson, so that he owns the machine before the lesson falls
    // due.
    play.EnterAt(2);
    Give(play, Coins(1000));
    BuyPiece(play, Kinds::legExtension);
    while (play.Level() < 3) play.Gym().Get<IPlayerProfileManager>().AddExperience(5);
    play.WaitToSee("LevelUp/Collect");
    play.Tap("LevelUp/Collect");
    play.Wait(2);
    EXPECT_EQ(Pupil::Step(), "");

    PiecesOf(play).EditEquipmentRequest(PieceOf(play, Kinds::legExtension).Id());
    // This takes no id: it sells the piece that the line before has put into his hand, so the two
    // belong together.
    PiecesOf(play).SellEditedEquipment();
    play.Restart();
    EXPECT_EQ(Pupil::Step(), "") << "nor when he has sold it";
}

TEST(InterruptedLessonTest, WhoeverLooksIntoTheBankWhilePlacingTheFirstMachineIsLedToItAgain) {
    Playthrough play;
    play.InGym(Use<IClubVisitors, NoNewGuests>());
    for (const char* const lesson : {"Equip", "SkipDelivery"}) play.LeaveOpen(lesson);
    play.EnterAt(3);
    Pupil pupil(play);
    pupil.FollowUpTo("Equip/Place");
    play.Tap("Hud/Gems/Bank");
    play.Wait(1);
    // The bank lies on top and has to be closed first. Only then can the shop behind it be
    // reached.
    for (const char* const window : {"DynamicBankWindow", "XShop"}) { // which comes back behind the bank
        play.Tap(Format("{0}/BtnClose", window));
        play.Wait(1);
    }
    pupil.FollowUpTo("SkipDelivery/Tap");
}

TEST(InterruptedLessonTest, UnlessHeBuysItFromTheShopBehindTheBank) {
    Playthrough play;
    play.InGym(Use<IClubVisitors, NoNewGuests>());
    // Only this lesson is left open, so an empty step at the end means that it is over and not
    // that the next one is late.
    play.LeaveOpen("Equip");
    play.EnterAt(3);
    Pupil(play).FollowUpTo("Equip/Place");
    play.Tap("Hud/Gems/Bank");
    play.Wait(1);
    play.Tap("DynamicBankWindow/BtnClose");
    play.Wait(1);
    play.Tap(FootOf(Kinds::legExtension, "Buy"));
    play.Wait(1);
    play.Tap("PlacementIcon(Clone)/Confirm");
    play.Wait(2);
    EXPECT_EQ(Pupil::Step(), "");
}

TEST(InterruptedLessonTest, TheFirstMachineStaysWhoeverTookHisTimeToPlaceItAndThenQuits) {
    Playthrough play;
    play.InGym(Use<IClubVisitors, NoNewGuests>());
    for (const char* const lesson : {"Equip", "SkipDelivery"}) play.LeaveOpen(lesson);
    play.EnterAt(3);
    Pupil(play).FollowUpTo("Equip/Place");
    DoNothing(play);
    // The piece is still in his hand after the time has run out, and confirming it must count as a
    // purchase that brings on the next lesson.
    play.Tap("PlacementIcon(Clone)/Confirm");
    Pupil(play).FollowUpTo("SkipDelivery/Tap");
    const int coins = CoinsOf(play);
    play.Restart();
    EXPECT_TRUE(PiecesOf(play).FindEquipment({.estateTypeID = Kinds::legExtension}));
    // The same sum after the restart shows that the machine was neither paid for twice nor given
    // back.
    EXPECT_EQ(CoinsOf(play), coins);

    Give(play, Coins(1000));
    // The lesson was cut off by the restart, and a second machine of the same kind must not revive
    // it.
    BuyPiece(play, Kinds::legExtension);
    play.Wait(1);
    EXPECT_EQ(Pupil::Step(), "") << "it would point at the first one";
}

TEST(InterruptedLessonTest, WhoeverHasBuiltAllThatHisLevelAllowsIsShownTheNextBlockOnceItIsForSale) {
    Playthrough play;
    play.EnterAt(5);
    // He already has the block that the lesson would show, so at level five it has nothing to
    // point at and must keep silent. At level seven there is something for sale again.
    OnTheHouse(play,
               [&] { ASSERT_TRUE(RoomOf(play, RoomType::Club).TryExpandRequest(RoomCoordinates(2, 1).ToInt())); });
    play.LeaveOpen("Expand");
    play.Restart();
    play.Wait(1);
    EXPECT_EQ(Pupil::Step(), "");
    while (play.Level() < 7) play.Gym().Get<IPlayerProfileManager>().AddExperience(20);
    play.WaitToSee("LevelUp/Collect");
    play.Tap("LevelUp/Collect");
    Pupil(play).FinishLesson();
    EXPECT_EQ(RoomOf(play, RoomType::Club).ExpandLevel(), 7);
}

TEST(InterruptedLessonTest, WhoeverHasAMirrorIsShownABlockBehindABareWallAndHearsNoEchoUntilItIsBuilt) {
    Playthrough play;
    play.LeaveOpen("Expand");
    play.EnterAt(15);
    Give(play, Coins(10'000));
    BuyPiece(play, Kinds::mirror);
    const UnblockableCell& first = *World::FindFirst<UnblockableCell>();
    ActorOf(play, PieceOf(play, Kinds::mirror)).SetPlacement({{4, 19}, 2});
    // Makes sure that the mirror really hangs on the wall in front of the first block. Otherwise
    // the rest would pass without trying a blocked wall.
    ASSERT_THAT(ClubView(play).GetExpandBlockingWallEquipment(first.BlockCoords()), SizeIs(1));
    Pupil(play).FollowUpTo("Expand/Build");
    // The gems are taken away only now, at the last step, so that the purchase fails and the hint
    // has to stay away from what then opens.
    SetMoney(play, RavUrora(0));
    play.Wait(1);
    play.Tap("BuyWithResourcesView/btnBuy");
    play.Wait(1);
    play.Picture("too-few-gems");
    EXPECT_EQ(Pupil(play).Hint(), "");
}

// The step must stay empty at three moments: while the new trainer is on his way, after he has
// been named, and while a machine is being placed.
TEST(InterruptedLessonTest, TheNextOneWaitsUntilTheNewTrainerHasComeAndHasHisName) {
    Playthrough play;
    for (const char* const lesson : {"Trainers", "Wheel"}) play.LeaveOpen(lesson);
    play.EnterAt(12);
    Give(play, Coins(1000));
    Pupil(play).FollowUpTo("Trainers/Hire");
    play.Tap("item_0/btnHire");
    play.Wait(2);
    EXPECT_EQ(Pupil::Step(), "");
    play.WaitToRead("idTrainerRenameRequest", 20);
    play.Tap("idOk");
    play.Wait(2);
    EXPECT_EQ(Pupil::Step(), "");
    play.PressBack();
    PickInShop(play, Kinds::treadmill);
    play.Wait(2);
    EXPECT_EQ(Pupil::Step(), "") << "nor does it disturb him with a machine in his hand";
    play.Tap("PlacementIcon(Clone)/Confirm");
    Pupil(play).FinishLesson();
}

TEST(InterruptedLessonTest, WhoeverGoesShoppingDuringTheFirstSentencePlacesHisMachineInPeace) {
    const struct {
        const char* lesson;
        int level;
    } cases[] = {{"Expand", 5}, {"UnlockJuiceBar", 10}, {"UnlockSportClub", 13}};
    // Each case has a playthrough of its own, so neither purchases nor lessons carry over to the
    // next.
    for (const auto& [lesson, level] : cases) {
        SCOPED_TRACE(lesson);
        Playthrough play;
        play.LeaveOpen(lesson);
        play.EnterAt(level);
        Give(play, Coins(100'000));
        play.WaitUntil("the first sentence", [&] { return !Pupil(play).Hint().empty(); });
        play.Tap("Hud/Shop");
        play.Tap("shopTabEquipment");
        // Six seconds in the shop and six more with the machine in hand give the lesson time to
        // speak up, which it must not do.
        play.Wait(6);
        play.Tap("Foot/Buy");
        play.Wait(6);
        play.Picture(lesson);
        EXPECT_EQ(Pupil(play).Hint(), "");
        play.Tap("PlacementIcon(Clone)/Confirm");
        play.Wait(0.5);
        // Counted after the confirmation, with the new machine included, so the same number after
        // the restart proves that it was saved in the middle of a lesson.
        const size_t pieces = PiecesOf(play).Equipments().Size();
        play.Restart();
        EXPECT_EQ(PiecesOf(play).Equipments().Size(), pieces) << "it is saved";
        Pupil(play).FinishLesson();
    }
}

TEST(InterruptedLessonTest, WhoeverTapsTheMentorsTreadmillLateMendsItAllTheSame) {
    Playthrough play;
    VisitTheMentor(play);
    Equipment& treadmill = PieceOf(play, Kinds::treadmill);
    // He has let the time for mending pass and is already offered the way home. A tap on the
    // treadmill must still mend it and leave only going home.
    play.WaitUntil("the way home", [] { return Pupil::Step() == "ZidaGym/MendOrGoHome"; }, 60);
    play.Tap(ActorOf(play, treadmill));
    Pupil(play).FollowUpTo("ZidaGym/GoHome");
    EXPECT_FALSE(treadmill.IsBroken());
}

TEST(InterruptedLessonTest, WhoeverTapsTheMentorsTreadmillUntilItRunsIsNotAskedToTapOn) {
    Playthrough play;
    VisitTheMentor(play);
    const Equipment& treadmill = PieceOf(play, Kinds::treadmill);
    Pupil(play).FollowUpTo("ZidaGym/Mend");
    play.WaitUntil("the mentor's thanks", [] { return Pupil::Step() == "ZidaGym/Thanks"; }, 20);
    // The test needs the single frame in which he is already thanked and the treadmill is still
    // broken. If that gap were missed, the request below would try nothing.
    ASSERT_TRUE(treadmill.IsBroken()) << "the lesson mends it in the next frame";
    // The request goes straight to the pieces instead of through a tap on the screen, so that it
    // falls into this very frame.
    PiecesOf(play).SelectEquipmentRequest(treadmill.Id());
    play.Wait(1);
    EXPECT_FALSE(treadmill.IsBroken());
    EXPECT_FALSE(play.Reads("FriendRepair.Hint"));
}

TEST(InterruptedLessonTest, TheFirstCupIsNotOfferedAgainAndTheBeginnersStillCome) {
    Playthrough play;
    play.InGym(Use<IClubVisitors, NoNewGuests>());
    play.LeaveOpen("SportClub");
    play.EnterAt(13);
    OpenSportHall(play);
    Pupil pupil(play);
    bool hasPaused = false;
    // The loop runs for as long as the board holds the lesson's quest. It fails at the 150th move,
    // so a lesson that goes round in circles cannot hold up the test.
    for (int moves = 0; BoardOf(play).IsTutorialQuest(); play.Wait(0.5)) {
        ASSERT_LT(++moves, 150);
        pupil.Follow();
        // The pause comes once, the first time a sportsman has his workout before him.
        if (hasPaused || !BenchOf(play).GetSportsman({.states = {PersonState::WorkoutPending}})) continue;
        hasPaused = true; // with an hour of training before him
        // Forty minutes of that hour, so the training is still under way when he comes back.
        play.Pause(2400);
        play.WaitForNextGym();
    }
    // Without this the test could pass with no pause at all, if no sportsman had ever been found
    // waiting.
    EXPECT_TRUE(hasPaused);
    // Two more hours away, this time after the lesson's quest is over. Neither the quest nor a
    // step may return, and the four beginners must be there.
    PauseLong(play);
    play.Wait(2);
    EXPECT_EQ(Pupil::Step(), "");
    EXPECT_FALSE(BoardOf(play).IsTutorialQuest());
    EXPECT_THAT(BenchOf(play).GetSportsmen(), SizeIs(4));
}

}
}
