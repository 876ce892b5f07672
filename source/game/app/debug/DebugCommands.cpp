/*
 * Carries out developer steps as awaited commands. The base class lets DebugAction run only in a
 * debug build, so the two account steps make no check of their own; the particle step overrides
 * ExecuteAsync directly and has no such gate. Both account steps switch the game to read-only
 * before they change what the device keeps.
 */
#include "game/app/debug/DebugCommands.h"

#include "engine/Engine.h"
#include "engine/Facts.h"
#include "engine/files/Preferences.h"
#include "game/core/framework/Debug.h"
#include "game/core/saves/storage/ConflictSolvers.h"
#include "game/core/saves/storage/LocalSaveWorker.h"
#include "game/core/saves/storage/LocallySavedData.h"
#include "game/core/state/DebugSettings.h"
#include "game/core/state/Game.h"
#include "game/services/server/IServerApi.h"
#include "game/services/social/ISocialManager.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

Task<> DebugCommand::ExecuteAsync() {
    if (Facts::Current().isDebugBuild) co_await DebugAction();
}

Task<> CheckDebugSettingsCommand::DebugAction() {
    const DebugSettingsData settings = debugSettings->Data();
    if (settings.clientId.empty() && settings.profileId.empty()) co_return;
    Debug::LogWarning("Readonly mode activated, cid: *******, pid: {0}", settings.profileId);
    game->SwitchToReadOnly();
    binder->Bind<IAutoConflictSolver>().To<RemoteOnlyConflictSolver>().Shared();
    // A client id wins when both ids are set, since it can be used as it stands; a profile id must
    // first be turned into one by the server.
    if (!settings.clientId.empty()) co_return locallySavedData->InitWithClientId(settings.clientId);

    const std::optional<std::string> clientId = co_await serverApi->GetCidAsync(settings.profileId, settings.adminKey);
    if (!clientId) throw std::runtime_error("Error while converting Pid to Cid"); // rather than show the wrong account
    Debug::LogWarning("Setting cid to *******");
    locallySavedData->InitWithClientId(*clientId);
}

Task<> ResetAccountCommand::DebugAction() {
    // The server goes first: if the deletion throws, the sign-out and the local erasing are not
    // reached.
    if (deleteFromServer()) co_await serverApi->DeleteAccount();
    socialManager->SignOutEveryWhere();
    game->SwitchToReadOnly(); // or the save that quitting makes would bring him back
    // The handler is added before the quit request below, which could otherwise go by with nothing
    // erased.
    Engine::Current().quitting.Add(game.Get(), [] {
        remove(LocalSaveWorker::SaveFullPath());
        remove(BackupOf(LocalSaveWorker::SaveFullPath()));
        PersistentLocalDataSaver().Erase();
        CacheLocalDataSaver().Erase();
        Preferences::Shared().Clear();
    });
    quitFromApp->Dispatch(/*isCriticalError=*/false);
}

Task<> PrewarmParticlesCommand::ExecuteAsync() {
    windowRequest->Dispatch(WindowTypes::LevelUp());
    co_await RealSeconds(0.2);
    windowHideRequest->Dispatch();
}

}
