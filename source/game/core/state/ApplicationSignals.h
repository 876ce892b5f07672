/*  How the program starts, loads a gym, reloads and ends, and what happens to it as a whole.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <functional>
#include <memory>
#include <string>

namespace Quillfen::Liftora {

class LogicComponent;
class Player;
enum class GameState;

/*  What the loading screen tells.  */
enum class LoadingStep {
    Error,
    Connecting,
    Connected,
    DownloadingFriend,
    Downloading,
    Loading,
    Downloaded,
    LoadingScene,
    Launching,
    BuildingRooms,
};

/*  A message to support that opens in the player's mail program.  */
struct SupportRequest {
    std::string topic, message;
    bool includeProfileId = true;
    bool includeApplicationVersion = true;
    std::function<void()> action = {}; /* when the message has been handed over, or the player has given up */

    static SupportRequest SaveLoadingFailed() {
        return {"Save parsing error", "My game stopped at loading stage, please help me as soon as possible"};
    }
};

struct SetGameObjectActiveStateByTagRequest {
    bool activationState = true;
    std::string tag;
};

}

namespace Quillfen::Liftora::Signals {

// The start.
class AppStarted : public Signal<> {};
class UsualStartupSequence : public Signal<> {};
class InitialStartUpSequence : public Signal<> {};
class PerformingLoadingStep : public Signal<LoadingStep> {};
class RemoveSplash : public Signal<> {};
class SetGameObjectActiveStateByTag : public Signal<SetGameObjectActiveStateByTagRequest> {};

// The gym.
class GameSceneLoaded : public Signal<> {};
class LogicComponentStartedSignal : public Signal<Handle<LogicComponent>> {};
class SwitchGameState : public Signal<GameState> {};
/*  Everything is loaded and runs. True: from the first save of a new player.  */
class GameStarted : public Signal<bool> {};
/*  The gym ends. Whoever listens to something that outlives it stops now.  */
class GameModeContextRemoved : public Signal<> {};

// Roads to another gym, or anew to the same.
class ReloadGameCompletely : public Signal<> {};
class ReloadGym : public Signal<> {};
class SwitchToAnotherGym : public Signal<std::shared_ptr<Player>> {};
class RestoreLiftora : public Signal<> {};

// The program.
/*  True when the game goes to the background, false when it comes back.  */
class ApplicationPausedSignal : public Signal<bool> {};
class ApplicationFocusSignal : public Signal<bool> {};
/*  True after an error that the game cannot get over.  */
class QuitFromApp : public Signal<bool> {};
class ResetAccount : public Signal<bool> {};
class ContactSupportRequest : public Signal<SupportRequest> {};

// Time.
/*  How many days have passed.  */
class NewDayStarted : public Signal<int> {};
class TimerElapsed : public Signal<> {};
/*  True turns the check of the device's clock off.  */
class DisableTimeAntiCheat : public Signal<bool> {};

}
