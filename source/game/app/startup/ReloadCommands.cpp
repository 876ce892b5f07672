#include "game/app/startup/ReloadCommands.h"

#include "game/app/startup/LoadingBudget.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/app/startup/MainSceneLoader.h"
#include "game/core/localization/Loc.h"
#include "game/core/saves/SavePipeline.h"
#include "game/core/saves/Saver.h"
#include "game/features/tutorials/TutorialHistory.h"
#include "game/services/network/Player.h"
#include "game/services/network/XNetworkCore.h"
#include "game/services/server/Session.h"
#include "game/ui/loading/IModalConfirmWindow.h"
#include "game/ui/loading/ISplash.h"

namespace Quillfen::Liftora {

Task<> BeginTransitionCommand::ExecuteAsync() {
    if (co_await transitions->BeginWhenFree()) co_return;
    Debug::LogWarning("[Reload] A gym is being loaded already; this request is dropped");
    Fail();
}

Task<> BeginReturnCommand::ExecuteAsync() {
    if (saveHolder->HasSnapshot()) co_return co_await BeginTransitionCommand::ExecuteAsync();
    Debug::LogWarning("Trying to restore null snapshot!");
    Fail();
}

void ShowSplashCommand::Execute() {
    Retain();
    splash->UpdateProgress(0);
    splash->ShowProgress(true);
    splash->Show({this, [this] {
                      LoadingBudget::UseStartup();
                      Release();
                  }});
}

void RemoveSplashCommand::Execute() {
    Retain();
    LoadingBudget::UseInGame();
    splash->Hide({this, [this] { Release(); }});
}

void LogOutFromSessionCommand::Execute() {
    networkCore->CancelAllRequests();
    session->Logout();
}

void RestoreSaveCommand::Execute() {
    performingLoadingStep->Dispatch(LoadingStep::Loading);
    saveHolder->RestoreSnapshot();
}

Task<> ReloadLiftoraCommand::ExecuteAsync() {
    const bool hasHome = game->HasStarted() && (game->IsInDemoMode() || co_await ReadHome());
    transitions->End(); // the way home is a transition of its own
    if (hasHome) co_return;
    if (game->HasStarted()) removeSplash->Dispatch(); // a race has shown it before it gave way
    Fail();
}

Task<bool> ReloadLiftoraCommand::ReadHome() {
    NoteInTutorialHistory("res.");
    co_await EndOfFrame(); // a save that was asked for in this frame is written first
    // What this gym saved from here on would be overwritten by the next, though the store
    // had been told that it is safe.
    changeSaveBehaviour->Dispatch(SaveBehaviour::SaveDisabled, SaveBlockingContext::Reloading);
    SaveParsingResult read = co_await savePipeline->GetSaveModelAsync(&*localWorker, {});
    if (!read.saveModel || read.IsDamaged() || read.isBackup) { // the running game is better than an older one
        Debug::LogWarning("Could not load local save for reloading, ignoring");
        changeSaveBehaviour->Dispatch(SaveBehaviour::SaveEnabled, SaveBlockingContext::Reloading);
        co_return false;
    }
    saveHolder->MakeSnapshot(SaveData::Local(std::move(read)));
    co_return true;
}

Task<> LoadAndCheckAnotherGymCommand::ExecuteAsync() {
    performingLoadingStep->Dispatch(LoadingStep::DownloadingFriend);
    const Task<SaveParsingResult> asked = savePipeline->GetSaveModelAsync(&*worker, player()->profileId);
    trouble->NameWait("Startup.WaitsForServer", [asked] { return asked.IsDone(); }).Detach();
    SaveData save = SaveData::Remote(co_await asked);
    const bool isTooNew = save.SaveCameFromNewerBuild();
    if (save.IsEmpty() || save.IsDamaged() || isTooNew) co_return co_await TurnBack(isTooNew);
    gymOwner->SetOwner(player());
    // There is a home to return to if he comes from another friend, or has just chosen his account's gym.
    if (!saveHolder->HasSnapshot()) saveHolder->MakeSnapshot(saver->CreateSave());
    saveHolder->SetSave(std::move(save));
}

Task<> LoadAndCheckAnotherGymCommand::TurnBack(bool isFromNewerBuild) {
    const bool justReturns = co_await modalConfirmWindow->QueueModalConfirmMessageAsync(
        Loc::Get("SaveGameDemoLoadingFailedHeader"),
        Loc::Get(isFromNewerBuild ? "FriendsGymErrorOldClient" : "SaveGameDemoLoadingFailedMessage"), isFromNewerBuild,
        Loc::Get("idReturn"), Loc::Get("UpdateGameButton"));
    if (!justReturns) storeOpener->OpenStore();
    removeSplash->Dispatch();
    transitions->End();
    Fail();
}

Task<> UnloadMainSceneCommand::ExecuteAsync() {
    switchGameState->Dispatch(GameState::Reloading);
    Resources::UnloadUnused();
    const Scene* const gym = World::Current().FindScene(SettingsOf<AppSettingsData>().mainSceneName);
    if (gym)
        for (SceneObject* const root : gym->Roots()) root->SetActive(false);
    Tweens::StopAll([gym](const Object& owner) { // the loading screen goes on moving
        const auto* const object = dynamic_cast<const SceneObject*>(&owner);
        return object && object->GetScene() != gym;
    });
    const Shared<SceneWork> unload = World::Current().Unload(MainSceneLoader::sceneName);
    co_await Until([&unload] { return unload->IsDone(); });
}

}
