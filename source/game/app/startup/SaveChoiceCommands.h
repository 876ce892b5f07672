/*  The steps of the start that find out who this device is, and which game it plays. The one that is chosen goes to the
    SaveHolder, where the gym waits for it.  */
#pragma once

#include "engine/container/Command.h"
#include "game/core/saves/SaveHolder.h"
#include "game/core/saves/storage/ISaveIoWorker.h"
#include "game/core/state/ApplicationSignals.h"
#include "platform/store/IIapStore.h"

namespace Quillfen::Liftora {

class DebugSettings;
class Game;
class GymTransitions;
class IAutoConflictSolver;
class ILocalDataSaver;
class IManualConflictSolver;
class IModalConfirmWindow;
class LoadingTrouble;
class LocallySavedData;
class LocalNetworkData;
class RefusedFiles;
class ReplyingServerSaveWorker;
class SavePipeline;

class StartupType : public Object {
public:
    /*  The device has neither a save nor an identity.  */
    bool IsFirstStartup() const;

private:
    Inject<LocallySavedData> data{this};
    Inject<ISaveIoWorker> saveWorker{this, SaveOrigin::Local};
};

/*  Looks wherever a version of the game has kept the identity; failing that, makes one.  */
class LoadLocallySavedData : public Command {
    Inject<LocallySavedData> data{this};
    Inject<ILocalDataSaver> localDataSaver{this};
    Inject<LocalNetworkData> localNetworkData{this};
    Inject<LoadingTrouble> trouble{this};
    void Execute() override;
};

class StartPreloadingRemoteSave : public Command {
    Inject<StartupType> startupType{this};
    Inject<ReplyingServerSaveWorker> remoteWorker{this, SaveOrigin::Remote};
    void Execute() override;
};

class ChooseStartUpTypeCommand : public AsyncCommand {
    Inject<StartupType> startupType{this};
    Inject<Game> game{this};
    Inject<Signals::UsualStartupSequence> usualStartupSequence{this};
    Inject<Signals::InitialStartUpSequence> initialStartUpSequence{this};
    Task<> ExecuteAsync() override;
};

/*  Reads the device's save and the server's, and hands over the one that counts.  */
class ProcessSavesCommand : public AsyncCommand {
    Inject<LocallySavedData> localData{this};
    Inject<GymTransitions> transitions{this};
    Inject<DebugSettings> debugSettings{this};
    Inject<SavePipeline> savePipeline{this};
    Inject<ISaveIoWorker> localWorker{this, SaveOrigin::Local};
    Inject<ReplyingServerSaveWorker> remoteWorker{this, SaveOrigin::Remote};
    Inject<IAutoConflictSolver> autoConflictSolver{this};
    Inject<IManualConflictSolver> manualConflictSolver{this};
    Inject<SaveHolder> saveHolder{this};
    Inject<IStoreOpener> storeOpener{this};
    Inject<IModalConfirmWindow> modalConfirmWindow{this};
    Inject<LoadingTrouble> trouble{this};
    Inject<RefusedFiles> refusedFiles{this};
    Inject<Signals::PerformingLoadingStep> performingLoadingStep{this};
    Inject<Signals::QuitFromApp> quitFromApp{this};
    Inject<Signals::ContactSupportRequest> contactSupportRequest{this};

    Task<> ExecuteAsync() override;
    Task<> Choose();
    Task<SaveParsingResult> ReadDevice();
    Task<> LetPlayerChoose(SaveData local, SaveData remote);
    Task<> OfferUpdate();
    Task<> OfferNewGame(std::string textKey);
    Task<> OfferSupport();
};

class PrepareInitialSaveCommand : public Command {
    Inject<SaveHolder> saveHolder{this};
    void Execute() override { saveHolder->SetSave(SaveData::Initial()); }
};

}
