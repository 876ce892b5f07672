/*
 * Follows the signals for state, pause and reload, and decides on each return from the background
 * whether the gym is loaded anew. Only a started game reloads, and only after a pause longer than
 * the configured limit.
 */
#include "game/core/state/Game.h"

#include "engine/records/Enumeration.h"
#include "engine/time/Clock.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/state/ApplicationSignals.h"
#include "platform/reports/CrashMetadata.h"

namespace Quillfen::Liftora {

void Game::OnInjected() {
    switchGameState->AddListener(this, &Game::OnGameStateChanged);
    applicationPaused->AddListener(this, &Game::OnApplicationPaused);
    reloadGym->AddListener(this, &Game::OnReloadGym);
    reloadGameCompletely->AddListener(this, &Game::OnReloadGym);
}

void Game::OnGameStateChanged(GameState state) {
    if (state == state_) return;
    state_ = state;
    CrashMetadata::Set("GameState", NameOf(state));
    if (!HasStarted()) return;
    ++gameStateGameCount_;
    // Paused at 100, started at 160 and resumed at 170, the game counts a pause of 10 seconds.
    if (isGamePaused_) pauseStartTime_ = Clock::Current().RealTime(); // loading does not count as pause
}

void Game::SwitchGameMode(GameMode mode) {
    // IsInDemoMode still sees the old mode here, so the reason must be worked out before mode_
    // changes.
    loadReason_ = mode == GameMode::DemoLevel ? LoadReason::Friend
                  : IsInDemoMode()            ? LoadReason::AfterFriend
                                              : LoadReason::General;
    mode_ = mode;
    CrashMetadata::Set("GameMode", NameOf(mode_));
    CrashMetadata::Set("LR", NameOf(loadReason_));
}

void Game::ForceUnpause() {
    // The flag makes OnApplicationPaused return before its reload check. The system's own unpause
    // event, coming later, then only logs a warning.
    const bool before = std::exchange(noReloadAfterPause, true);
    OnApplicationPaused(false);
    noReloadAfterPause = before;
}

void Game::OnApplicationPaused(bool pause) {
    const double now = Clock::Current().RealTime();
    if (pause == isGamePaused_) {
        Debug::LogWarning(pause ? "Pause event received while already in pause!"
                                : "Unpause event received while already in pause!");
        return;
    }
    isGamePaused_ = pause;
    if (pause) {
        pauseStartTime_ = now;
        return;
    }
    if (!HasStarted() || noReloadAfterPause) return;
    if (now - pauseStartTime_ <= DataTables::Instance().balanceData.gameCore.reloadGamePauseTime.Seconds()) return;
    if (!beforeReloadTask) return reloadGym->Dispatch();
    // The task is taken out before it runs, so it serves one reload and a new one can be set
    // meanwhile. The reload waits until the task calls back.
    const auto task = std::exchange(beforeReloadTask, {});
    coroutineProvider->StartCoroutine(task([game = Handle<Game>(this)] { game->reloadGym->Dispatch(); }));
}

}
