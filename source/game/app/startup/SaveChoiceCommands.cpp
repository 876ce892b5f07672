/*
 * Settles who the device is and which save the gym gets. LoadLocallySavedData restores or makes
 * the identity, and ChooseStartUpTypeCommand then dispatches one of two sequences. In the usual
 * one, ProcessSavesCommand reads the device's save, then the server's, and compares them. Its
 * outcome is either one SetSave on the SaveHolder or a request to quit, apart from a restart in
 * the middle, which ends the command early.
 */
#include "game/app/startup/SaveChoiceCommands.h"

#include "engine/records/Cipher.h"
#include "engine/time/Clock.h"
#include "game/app/startup/GymTransitions.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/app/startup/RefusedFiles.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/SavePipeline.h"
#include "game/core/saves/storage/ConflictSolvers.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/Game.h"
#include "game/features/tutorials/TutorialHistory.h"
#include "game/services/server/LocalNetworkData.h"
#include "game/services/server/ServerSaveWorkers.h"
#include "game/ui/loading/IModalConfirmWindow.h"

namespace Quillfen::Liftora {

// Both signs must be missing, and the save is read only when the client id is empty. A save that
// cannot be read throws FileError and counts as a sign of earlier play, so the answer is false.
bool StartupType::IsFirstStartup() const {
    try {
        return data->ClientId().empty() && !saveWorker->Read({}).Result(); // the device answers within the call
    } catch (const FileError&) { return false; }
}

void LoadLocallySavedData::Execute() {
    // The order matters, as the first source that succeeds ends the command. A new identity is
    // made only after all three have failed, because it would otherwise replace one that could
    // still be found.
    if (data->TryRestore() || localNetworkData->TryConvertFromNetworkData() || data->TryRestore(CacheLocalDataSaver()))
        return;
    constexpr size_t clientIdBytesLength = 18;
    // 18 bytes are a multiple of three, so Base64 turns them into 24 characters (18 / 3 * 4) with
    // no need for padding.
    data->InitWithClientId(ToBase64(Cipher::RandomBytes(clientIdBytesLength), Base64::Address));
    if (localDataSaver->Exists() && !localDataSaver->IsRefused()) trouble->Tell("Startup.IdentityLost");
}

void StartPreloadingRemoteSave::Execute() {
    if (!startupType->IsFirstStartup()) remoteWorker->StartProfilePreload();
}

Task<> ChooseStartUpTypeCommand::ExecuteAsync() {
    co_await NextFrame();
    // A read-only game takes the usual sequence without the startup type being asked at all.
    if (game->IsReadOnly() || !startupType->IsFirstStartup())
        usualStartupSequence->Dispatch();
    else
        initialStartUpSequence->Dispatch();
}

Task<> ProcessSavesCommand::ExecuteAsync() {
    // Choose is tied to this transition. If TaskGoneError arrives while the handle is still valid,
    // something else has gone and the error is passed on; if the handle is empty, the transition
    // itself has ended and this command gives up.
    const Handle<Object> transition = transitions->Lifetime();
    try {
        co_await Choose().EndWith(transition.Get());
    } catch (const TaskGoneError&) {
        if (transition) throw;
        Fail(); // the game has been restarted, and chooses anew
    }
}

Task<> ProcessSavesCommand::Choose() {
    co_await NextFrame();
    NoteInTutorialHistory("res.");
    performingLoadingStep->Dispatch(LoadingStep::Downloading);
    const SaveParsingResult fromDevice = co_await ReadDevice();
    const SaveData local = SaveData::Local(fromDevice);
    // The server is asked only after ReadDevice has finished, question to the player included. The
    // task is kept in a variable because the named wait below watches the same request that is
    // awaited here.
    const Task<SaveParsingResult> asked = savePipeline->GetSaveModelAsync(&*remoteWorker, localData->ClientId());
    trouble->NameWait("Startup.WaitsForServer", [asked] { return asked.IsDone(); }).Detach();
    const SaveParsingResult fromServer = co_await asked;
    const SaveData remote = SaveData::Remote(fromServer);
    performingLoadingStep->Dispatch(LoadingStep::Downloaded);
    Debug::Log("[Saves] All saves loaded.");
    // A failed read alone is not told when the device has a save to go on with; a silent server is
    // told in either case.
    if (fromServer.wasSilent || (remoteWorker->HasReadFailed() && local.IsEmpty()))
        trouble->Tell("Startup.ServerSilent");
    // A server that gave no answer was not compared with anything, so it must not be marked.
    if (!fromServer.wasSilent) remoteWorker->MarkAsCompared();
    // With useLocalSave set, a newer build on the server no longer forces an update. The solver
    // below still receives the remote save.
    const bool heedsServer = !debugSettings->Data().useLocalSave;
    // This has to precede the solver, so that a save from a newer build is neither weighed nor
    // handed to the SaveHolder.
    if (local.SaveCameFromNewerBuild() || (heedsServer && remote.SaveCameFromNewerBuild()))
        co_return co_await OfferUpdate();

    const ConflictSolveResult choice = autoConflictSolver->Solve(local, remote);
    switch (choice.status) {
    case ConflictSolveStatus::Solved:
        // ReadDevice leaves isRefused set on a backup taken after the player declined another try.
        // He knows of the trouble by then, so the notice is left out.
        if (choice.result.value().IsBackup() && !fromDevice.isRefused) trouble->Tell("Saves.BackupRestored");
        co_return saveHolder->SetSave(choice.result.value());
    case ConflictSolveStatus::BothEmpty:
        // Damage on the device is looked at before damage on the server, and a fresh game starts
        // unasked only when neither is damaged.
        if (local.IsDamaged()) co_return co_await OfferNewGame(fromDevice.isRefused ? "Saves.NoOlder" : "Saves.Lost");
        if (remote.IsDamaged()) co_return co_await OfferNewGame("Saves.CloudUnreadable");
        co_return saveHolder->SetSave(SaveData::Initial());
    case ConflictSolveStatus::NotSolved: co_return co_await LetPlayerChoose(local, remote);
    case ConflictSolveStatus::BothCorrupted: co_return co_await OfferSupport();
    }
}

// Reads again for as long as the save is refused and the player wants another try. A worker that
// is no ISaveBackup has no older copy to offer, so its result is returned at once, refused or not.
Task<SaveParsingResult> ProcessSavesCommand::ReadDevice() {
    for (;;) {
        SaveParsingResult read = co_await savePipeline->GetSaveModelAsync(&*localWorker, localData->ClientId());
        auto* const place = dynamic_cast<ISaveBackup*>(&*localWorker);
        if (!read.isRefused || !place) co_return read;
        if (co_await refusedFiles->AskToTryAgain()) continue;
        read = savePipeline->TakeBackup(*place, std::move(read));
        // Set after TakeBackup has replaced the result, since Choose picks its messages by this
        // mark.
        read.isRefused = true;
        co_return read;
    }
}

Task<> ProcessSavesCommand::LetPlayerChoose(SaveData local, SaveData remote) {
    SaveData chosen = co_await manualConflictSolver->Solve(std::move(local), std::move(remote));
    // Logged before the move on the next line, after which chosen may no longer be asked where it
    // came from.
    Debug::Log("[Saves] Manually chosen data is: {0}.", chosen.IsLocalSave() ? "local" : "remote");
    saveHolder->SetSave(std::move(chosen));
}

// There is no cancel button and the answer is not looked at: the store opens, then the game quits.
// No save is set on this path.
Task<> ProcessSavesCommand::OfferUpdate() {
    Debug::Log("[Saves] Client is outdated for this save.");
    co_await modalConfirmWindow->QueueModalConfirmMessageAsync(Loc::Get("SaveGameLoadingFailedHeader"),
                                                               Loc::Get("StartupErrorOldClient"), /*showCancel=*/false,
                                                               Loc::Get("UpdateGameButton"));
    storeOpener->OpenStore();
    quitFromApp->Dispatch(/*isCriticalError=*/false);
}

/*  What is damaged stays as it is unless he agrees; the new game's first save then sets the device's files aside.  */
Task<> ProcessSavesCommand::OfferNewGame(std::string textKey) {
    const bool startsAnew = co_await modalConfirmWindow->QueueModalConfirmMessageAsync(
        Loc::Get("SaveGameLoadingFailedHeader"), Loc::Get(textKey), /*showCancel=*/true, Loc::Get("Saves.NewGame"),
        Loc::Get("idQuitGame"));
    if (startsAnew)
        saveHolder->SetSave(SaveData::Initial());
    else
        quitFromApp->Dispatch(/*isCriticalError=*/true);
}

/*  No gym starts, so nothing is written over what support may be able to mend.  */
Task<> ProcessSavesCommand::OfferSupport() {
    performingLoadingStep->Dispatch(LoadingStep::Error);
    // Asking for support leads back to this same message, so the only way out of the loop is to
    // quit.
    while (co_await modalConfirmWindow->QueueModalConfirmMessageAsync(
        Loc::Get("SaveGameLoadingFailedHeader"), Loc::Get("StartupErrorSaveParsinfError"), /*showCancel=*/true,
        Loc::Get("idSupport"), Loc::Get("idQuitGame"))) {
        // Each round needs its own completion, as one that is already complete would end the next
        // wait at once. Whoever handles the request has to run its action, or the command stays at
        // the await.
        Completion<> written;
        SupportRequest request = SupportRequest::SaveLoadingFailed();
        request.action = [written]() mutable { written.TryComplete(); };
        contactSupportRequest->Dispatch(request);
        co_await written.GetTask(); // else this message would cover the form
    }
    quitFromApp->Dispatch(/*isCriticalError=*/true);
}

}
