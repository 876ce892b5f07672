/*  Where the game stands: still loading or played, whose gym is shown, and whether the program is in the background.
    When it comes back from there after a long time, the gym is loaded anew.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/records/Enumeration.h"
#include "engine/time/Routine.h"
#include "game/Common.h"

#include <functional>

namespace Quillfen::Liftora {

class ICoroutineProvider;
namespace Signals {
class ApplicationPausedSignal;
class ReloadGameCompletely;
class ReloadGym;
class SwitchGameState;
}

enum class GameState { Startup, Loading, Game, Reloading };
enum class GameMode { MainGame = 1, DemoLevel = 2 };
inline void Describe(Enumeration& names, GameMode) { names.MarkAsFlags(); }
enum class LoadReason { General, Friend, AfterFriend };

class Game : public Object {
public:
    GameState State() const { return state_; }
    bool HasStarted() const { return state_ == GameState::Game; }
    /*  How often a gym has started since the program did.  */
    int GameStateGameCount() const { return gameStateGameCount_; }

    /*  A friend's gym is shown in demo mode, where nothing can be changed but what is broken.  */
    GameMode Mode() const { return mode_; }
    bool IsInMainMode() const { return mode_ == GameMode::MainGame; }
    bool IsInDemoMode() const { return mode_ == GameMode::DemoLevel; }
    void SwitchGameMode(GameMode mode);
    LoadReason GetLoadReason() const { return loadReason_; }

    /*  Nothing may be written any more, until the program ends.  */
    bool IsReadOnly() const { return isReadOnly_; }
    void SwitchToReadOnly() { isReadOnly_ = true; }

    bool IsGamePaused() const { return isGamePaused_; }
    /*  Ends a pause as if it had been short.  */
    void ForceUnpause();
    bool noReloadAfterPause = false; /* while an ad is shown, for example */
    /*  Runs once in place of the reload after a long pause, and calls `reload` when it is ready.  */
    std::function<Routine(std::function<void()> reload)> beforeReloadTask;

    bool isFirstSession = false; /* of a new player */
    bool isInMiniGame = false;

private:
    void OnInjected() override;
    void OnGameStateChanged(GameState state);
    void OnReloadGym() { loadReason_ = LoadReason::General; }
    void OnApplicationPaused(bool pause);

    Inject<Signals::SwitchGameState> switchGameState{this};
    Inject<Signals::ReloadGym> reloadGym{this};
    Inject<Signals::ReloadGameCompletely> reloadGameCompletely{this};
    Inject<Signals::ApplicationPausedSignal> applicationPaused{this};
    Inject<ICoroutineProvider> coroutineProvider{this, "Global"};

    GameState state_ = GameState::Startup;
    GameMode mode_ = GameMode::MainGame;
    LoadReason loadReason_ = LoadReason::General;
    int gameStateGameCount_ = 0;
    bool isReadOnly_ = false;
    bool isGamePaused_ = false;
    double pauseStartTime_ = 0; /* by the clock that runs on in the background */
};

}
