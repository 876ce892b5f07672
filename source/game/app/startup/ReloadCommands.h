/*  The steps of the transitions that take a gym down and load one: anew, a friend's, and the player's own again. Those
    behind the unloading run without the gym's context, and have only what the application shares.  */
#pragma once

#include "engine/container/Command.h"
#include "game/app/startup/GymTransitions.h"
#include "game/core/saves/SaveHolder.h"
#include "game/core/saves/SaveSignals.h"
#include "game/core/saves/storage/ISaveIoWorker.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/GymOwner.h"
#include "game/ui/windows/WindowSignals.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {

class IModalConfirmWindow;
class ISaver;
class ISplash;
class LoadingTrouble;
class SavePipeline;
class Session;
class XNetworkCore;

/*  The first step of each transition. It stops the sequence while another one is under way.  */
class BeginTransitionCommand : public AsyncCommand {
protected:
    Task<> ExecuteAsync() override;

private:
    Inject<GymTransitions> transitions{this};
};

/*  The way home also needs a home to go to.  */
class BeginReturnCommand : public BeginTransitionCommand {
    Inject<SaveHolder> saveHolder{this};
    Task<> ExecuteAsync() override;
};

class ShowSplashCommand : public Command {
    Inject<ISplash> splash{this};
    void Execute() override;
};

class RemoveSplashCommand : public Command {
    Inject<ISplash> splash{this};
    void Execute() override;
};

class CloseWindowsCommand : public Command {
    Inject<Signals::WindowHideRequest> windowHideRequest{this};
    void Execute() override { windowHideRequest->Dispatch(); }
};

class LogOutFromSessionCommand : public Command {
    Inject<Session> session{this};
    Inject<XNetworkCore> networkCore{this};
    void Execute() override;
};

/*  What an earlier transition has left there is not the game that is about to be chosen.  */
class ClearSaveHolderCommand : public Command {
    Inject<SaveHolder> saveHolder{this};
    void Execute() override { saveHolder->Clear(); }
};

template <GameMode mode> class SwitchModeCommand : public Command {
    Inject<Game> game{this};
    void Execute() override { game->SwitchGameMode(mode); }
};
using SwitchToDemoModeCommand = SwitchModeCommand<GameMode::DemoLevel>;
using SwitchToMainModeCommand = SwitchModeCommand<GameMode::MainGame>;

class RestoreSaveCommand : public Command {
    Inject<SaveHolder> saveHolder{this};
    Inject<Signals::PerformingLoadingStep> performingLoadingStep{this};
    void Execute() override;
};

/*  Makes the device's save the home to go to. In a friend's gym there is one already.  */
class ReloadLiftoraCommand : public AsyncCommand {
    Inject<SaveHolder> saveHolder{this};
    Inject<SavePipeline> savePipeline{this};
    Inject<ISaveIoWorker> localWorker{this, SaveOrigin::Local};
    Inject<Game> game{this};
    Inject<GymTransitions> transitions{this};
    Inject<Signals::ChangeSaveBehaviour> changeSaveBehaviour{this};
    Inject<Signals::RemoveSplash> removeSplash{this};

    Task<> ExecuteAsync() override;
    Task<bool> ReadHome();
};

/*  Fetches a friend's save, while the gym that is shown can still be gone back to.  */
class LoadAndCheckAnotherGymCommand : public AsyncCommand {
    Payload<std::shared_ptr<Player>> player{this};
    Inject<ISaveIoWorker> worker{this, SaveOrigin::Friend};
    Inject<SavePipeline> savePipeline{this};
    Inject<ISaver> saver{this};
    Inject<SaveHolder> saveHolder{this};
    Inject<GymOwner> gymOwner{this};
    Inject<GymTransitions> transitions{this};
    Inject<IStoreOpener> storeOpener{this};
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    Inject<LoadingTrouble> trouble{this};
    Inject<Signals::RemoveSplash> removeSplash{this};
    Inject<Signals::PerformingLoadingStep> performingLoadingStep{this};

    Task<> ExecuteAsync() override;
    Task<> TurnBack(bool isFromNewerBuild);
};

class UnloadMainSceneCommand : public AsyncCommand {
    Inject<Signals::SwitchGameState> switchGameState{this};
    Task<> ExecuteAsync() override;
};

}
