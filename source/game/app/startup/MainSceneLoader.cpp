/*
 * Loads the gym's scene in the background and reports the progress to the splash from an update
 * action that removes itself once the load is done. StartScenePreload must run before LoadScene,
 * since both work on the one loadOp_ that it creates. A failure while the scene comes to life
 * leads to the offer of a restart.
 */
#include "game/app/startup/MainSceneLoader.h"

#include "engine/container/Context.h"
#include "game/app/startup/LoadingTrouble.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/framework/PresenterSpawner.h"
#include "game/core/state/Game.h"
#include "game/ui/loading/ISplash.h"

namespace Quillfen::Liftora {

void MainSceneLoader::StartScenePreload(Delegate<void(float)> onProgressUpdate) {
    onProgressUpdate_ = std::move(onProgressUpdate);
    Debug::Log("StartScenePreload()");
    loadOp_ = World::Current().Load(sceneName, false);
    coroutineProvider->PerformOnUpdate({this, &MainSceneLoader::UpdateProgress});
}

void MainSceneLoader::UpdateProgress() {
    // The action is stopped before the report, so the final progress is still told once.
    if (loadOp_->IsDone()) coroutineProvider->StopAction({this, &MainSceneLoader::UpdateProgress});
    onProgressUpdate_(loadOp_->Progress());
}

Task<> MainSceneLoader::LoadScene() {
    Debug::Log("LoadScene()");
    loadOp_->SetAllowed(true);
    co_await Until([this] { return loadOp_->IsDone(); });

    // The spawner begins the gym's start. It has a context only if that has got through its bindings.
    const auto spawner = World::FindFirst<PresenterSpawner>();
    if (!spawner || !spawner->GetContext()) throw std::runtime_error("the scene of the gym has not come to life");
    World::Current().SetActiveScene(*spawner->GetObject().GetScene());
}

void StartMainSceneLoading::Execute() {
    performingLoadingStep->Dispatch(LoadingStep::LoadingScene);
    switchGameState->Dispatch(GameState::Loading);
    splash->UpdateProgress(0);
    splash->ShowProgress(true);
    mainSceneLoader->StartScenePreload({&*splash, &ISplash::UpdateProgress});
}

Task<> FinishMainSceneLoading::ExecuteAsync() {
    Release();
    try {
        co_await mainSceneLoader->LoadScene();
    } catch (...) {
        // No retry is given, since OfferRestart brings its own action; the exception still goes on
        // to the caller.
        trouble->OfferRestart({ClassName(*this), {}});
        throw;
    }
}

}
