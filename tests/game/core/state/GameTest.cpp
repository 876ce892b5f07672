/*
 * Drives the game with signals and a clock moved by hand, and counts the gym reloads that come
 * back. The fixture dispatches state switches and pauses into the same context on which it listens
 * for ReloadGym. Its constructor sets the limit to 100 seconds, so that pauses of 100 and 100.5
 * seconds fall on either side of it.
 */
#include "game/GamePlay.h"

#include "game/core/config/DataTables.h"
#include "platform/reports/CrashMetadata.h"

namespace Quillfen::Liftora {
namespace {

using namespace Signals;

class GameTest : public GamePlayTest {
protected:
    int reloads = 0;

    GameTest() {
        DataTables::Instance().balanceData.gameCore.reloadGamePauseTime = TimeSpan::FromSeconds(100);
        context.Get<ReloadGym>().AddListener(&game, [this] { ++reloads; });
    }
    void Switch(GameState state) { context.Get<SwitchGameState>().Dispatch(state); }
    void Pause(bool pause) { context.Get<ApplicationPausedSignal>().Dispatch(pause); }
    // Sets the count back to 0 as it hands it out, so successive calls do not add up.
    int ReloadsAfter(double seconds) {
        Pause(true);
        time->Move(seconds);
        Pause(false);
        return std::exchange(reloads, 0);
    }
};

TEST_F(GameTest, LongPausesReloadTheGym) {
    EXPECT_EQ(ReloadsAfter(101), 0); // not started yet
    Switch(GameState::Game);
    EXPECT_EQ(ReloadsAfter(100), 0);
    EXPECT_EQ(ReloadsAfter(100.5), 1);
    game.noReloadAfterPause = true;
    EXPECT_EQ(ReloadsAfter(101), 0);
    game.noReloadAfterPause = false;

    // ForceUnpause ends a pause that is long enough for a reload without causing one.
    Pause(true);
    time->Move(101);
    game.ForceUnpause();
    EXPECT_EQ(reloads, 0);
    EXPECT_FALSE(game.IsGamePaused());
}

// The pause is measured from the switch to Game: 60 + 39 = 99 seconds stay under the limit, while
// 159 seconds from the first Pause would not. The unmatched Pause and Unpause each leave one line
// in the log.
TEST_F(GameTest, PausesCountOnceAndFromTheStart) {
    Pause(true);
    time->Move(60);
    Switch(GameState::Game);
    Switch(GameState::Game);
    EXPECT_EQ(game.GameStateGameCount(), 1);
    time->Move(60);
    Pause(true);
    time->Move(39);
    Pause(false);
    EXPECT_EQ(reloads, 0);
    Pause(false);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("Pause event received while"), HasSubstr("Unpause event received")));
}

TEST_F(GameTest, SomethingMayHaveToEndBeforeTheReload) {
    Switch(GameState::Game);
    game.beforeReloadTask = [](std::function<void()> reload) -> Routine {
        co_await NextFrame();
        reload();
    };
    EXPECT_EQ(ReloadsAfter(101), 0);
    Frames(1);
    EXPECT_EQ(std::exchange(reloads, 0), 1);
    // The task serves a single reload: this time the gym reloads without waiting for a frame.
    EXPECT_EQ(ReloadsAfter(101), 1);
}

TEST_F(GameTest, KnowsWhyTheGymIsLoaded) {
    const std::pair<GameMode, LoadReason> way[] = {{GameMode::MainGame, LoadReason::General},
                                                   {GameMode::DemoLevel, LoadReason::Friend},
                                                   {GameMode::MainGame, LoadReason::AfterFriend}};
    for (const auto& [mode, reason] : way) {
        game.SwitchGameMode(mode);
        EXPECT_EQ(game.GetLoadReason(), reason);
    }
    EXPECT_EQ(CrashMetadata::All()["LR"], "AfterFriend");
    // A plain reload clears the reason that the last change of mode left behind.
    context.Get<ReloadGym>().Dispatch();
    EXPECT_EQ(game.GetLoadReason(), LoadReason::General);
}

}
}
