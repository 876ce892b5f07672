/*  Steps for developers.  */
#pragma once

#include "engine/container/Command.h"
#include "engine/container/MediatedView.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

class DebugSettings;
class Game;
class IRewarder;
class IServerApi;
class ISocialManager;
class LocallySavedData;

/*  Does nothing in a release build.  */
class DebugCommand : public AsyncCommand {
protected:
    virtual Task<> DebugAction() = 0;

private:
    Task<> ExecuteAsync() final;
};

/*  If the debug settings name an account, the game plays its server save and writes nothing.  */
class CheckDebugSettingsCommand : public DebugCommand {
    Inject<DebugSettings> debugSettings{this};
    Inject<Context> binder{this};
    Inject<LocallySavedData> locallySavedData{this};
    Inject<IServerApi> serverApi{this};
    Inject<Game> game{this};
    Task<> DebugAction() override;
};

/*  Erases all that the device knows of the player, with true also his account on the server, and quits. The next
    start is that of a new player.  */
class ResetAccountCommand : public DebugCommand {
    Payload<bool> deleteFromServer{this};
    Inject<Game> game{this};
    Inject<IServerApi> serverApi{this};
    Inject<ISocialManager> socialManager{this};
    Inject<Signals::QuitFromApp> quitFromApp{this};
    Task<> DebugAction() override;
};

/*  Put into a sequence, it shows how the game bears a slow step. Nothing shipped uses it yet.  */
class LongWaitDebugCommand : public AsyncCommand {
    Task<> ExecuteAsync() override { co_await GameSeconds(15); }
};

/*  Shows the level-up window for a moment, so that its effects are ready when they are first needed.
    Nothing shipped uses it yet.  */
class PrewarmParticlesCommand : public AsyncCommand {
    Inject<Signals::WindowRequestSignal> windowRequest{this};
    Inject<Signals::WindowHideRequest> windowHideRequest{this};
    Task<> ExecuteAsync() override;
};

/*  The place for a developer's hot keys, with the services that they usually need. It ships without any.
    Nothing shipped uses it yet.  */
class HotKeyListener : public MediatedView {
protected:
    Inject<IRewarder> rewarder{this};
    Inject<Signals::ReloadGym> reloadGym{this};
    Inject<Signals::ReloadGameCompletely> reloadGameCompletely{this};
};

}
