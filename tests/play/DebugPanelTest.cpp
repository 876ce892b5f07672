/*  The testers' panel, used by touch.  */
#include "engine/BuildKind.h"
#include "engine/pointer/Keyboard.h"
#include "game/core/state/DebugSettings.h"
#include "game/features/dailyquests/DailyQuestManager.h"
#include "game/features/sport/lanequests/SportLaneQuestLogic.h"
#include "game/ui/input/Selector.h"
#include "play/Pieces.h"
#include "play/PlayTest.h"
#include "play/Riches.h"
#include "play/Talents.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Opens the testers' panel with a key, works its tabs by touch and checks the effect in the game's
// own state. PressC both opens and closes the panel, and Turn needs it open. The build is marked
// as a debug one by a member, which is constructed before a test body enters the game. Some
// switches are static and outlive the playthrough, so the destructor puts them back for the tests
// that follow.
class DebugPanelTest : public PlayTest {
protected:
    ~DebugPanelTest() override {
        DebugHacks::visitorCanUseAnyEquipment = LocalDebugData::NoSaveMode = false;
        DebugHacks::notificationDenominators.Clear();
    }
    void PressC() {
        // Press and release fall into different frames, so the game gets a frame in which the key
        // is down.
        Keyboard::Current().Press(engine::Key{'c'});
        play.Frames(1);
        Keyboard::Current().Release(engine::Key{'c'});
        play.Frames(2);
    }
    void Turn(const char* tab) {
        play.Tap(Format("Head/Tabs/{0}", tab));
        play.Frames(2);
        play.Picture(tab);
    }

    const engine::BuildKind testers{/*isDebug=*/true};
};

TEST_F(DebugPanelTest, ItsCheatsAndSwitchesAct) {
    play.EnterAt(18);
    PressC();
    play.Picture("Cheats");

    // The save may bring money of its own; clearing it first makes the 1000 below exact.
    play.Tap("Cheats/ClearMoney");
    play.Tap("Cheats/AddMoney");
    EXPECT_EQ(CoinsOf(play), 1000);
    EXPECT_EQ(GemsOf(play), 0);
    play.Tap("Cheats/GainLevel");
    EXPECT_EQ(play.Level(), 19);
    // Dismisses what the new level brought up, before the panel is tapped again.
    play.Tap("idCollect");
    play.Wait(1);

    const CommodityType thing = play.Gym().Get<IStorage>().Storables().begin()->first;
    const int before = play.Gym().Get<IStorage>().CountTotal();
    play.Tap("Cheats/Number/Plus");
    EXPECT_EQ(play.Gym().Get<IStorage>().CountTotal(), before + 1) << thing.Id();
    play.Tap("Cheats/DailyQuests");
    // Each quest is moved on by 50 or to its goal, whichever is less: a goal of 20 needs 20, one
    // of 200 needs 50. Backpack quests are exempt.
    for (const Handle<DailyQuest>& quest : play.Gym().Get<DailyQuestManager>().Quests())
        EXPECT_TRUE(quest->IsBackPack() || quest->IterationsDone() >= std::min(50, quest->IterationsGoal()));
    play.Tap("Cheats/TimeScale/Plus");
    EXPECT_EQ(Clock::Current().Scale(), 2);
    // Back to normal speed, so that the timer checked below does not run twice as fast.
    play.Tap("Cheats/TimeScale/Minus");

    const auto& board = play.Gym().Get<SportLaneQuestLogic>();
    TimerFloat almostOver(3600);
    // Begins below a minute, which shows that the cheat sets the time left and does not merely cut
    // it down: 30 becomes about 60. The tolerance covers the frames in between.
    almostOver.SetSecondsToFinish(30);
    board.QuestManager().RestoreData({.questState = LaneQuestState::WaitForNewQuests, .questStateTimer = almostOver});
    play.Tap("Cheats/LastMinute");
    EXPECT_NEAR(board.CurrentLaneQuest().CurrentStateTimer().SecondsToFinish(), 60, 1);

    Turn("Switches");
    play.Tap("Switches/AnyMachine");
    EXPECT_TRUE(DebugHacks::visitorCanUseAnyEquipment);
    Turn("Notices");
    play.Tap("Notices/DailyQuest/Slider");
    EXPECT_GT(DebugHacks::notificationDenominators.Get("DailyQuest", 1), 1);
    // The slider of one notice must leave the others at their default.
    EXPECT_EQ(play.Read("Notices/DailyActive/Value"), "×1");
    play.Tap("Notices/Reset");
    play.Frames(1);
    EXPECT_EQ(play.Read("Notices/DailyQuest/Value"), "×1");
    Turn("Camera");
    Turn("Talents");
    play.Tap("Talents/Add");
    // The Legs buttons act on the selected person, so the new talent has to be selected before
    // they are tapped.
    play.Gym().Get<Selector>().Select(TalentOf(play).Person());
    play.Tap("Talents/Legs/Plus");
    play.Tap("Talents/Legs/Plus");
    EXPECT_EQ(TalentOf(play).GetStat(ExerciseType::Legs).Level(), 2);
    PressC();
    EXPECT_FALSE(play.Sees("Talents/Legs"));
}

TEST_F(DebugPanelTest, TheSecondPressErasesThePlayer) {
    play.EnterAt(18);
    PressC();
    Turn("Switches");
    // The first press must leave the game running; the second ends it, and the next start is a new
    // player at level 1.
    play.Tap("Switches/DeleteSave");
    EXPECT_TRUE(play.IsRunning());
    play.Tap("Switches/DeleteSave");
    play.WaitForEnd();
    play.Enter();
    EXPECT_EQ(play.Level(), 1);
}

TEST_F(DebugPanelTest, TheBenchmarkReportsEachHalfSecond) {
    play.EnterAt(18);
    PressC();
    play.Tap("Cheats/Benchmark");
    play.WaitUntil("the report", [&] { return play.Logged("Fps benchmark report") > 0; }, 20);
    // Both rows must stand one after the other in a single log entry, at a steady 60 frames a
    // second.
    EXPECT_EQ(play.Logged("\r\n0.5, 60.0\r\n1.0, 60.0\r\n"), 1);
}

}

}
