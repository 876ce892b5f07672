/*
 * Signals at its start that the scene is there, and waits to be called before it copies the prefab
 * that fits the game's mode. It keeps the copy, to destroy it at its own end.
 */
#include "game/core/framework/PresenterSpawner.h"

#include "engine/objects/World.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/Game.h"

namespace Quillfen::Liftora {

void PresenterSpawner::OnStart() {
    Debug::Log("GameScene loaded. Dispatching signal");
    gameSceneLoaded->Dispatch();
}

void PresenterSpawner::AddPresenters() {
    const Handle<SceneObject>& prefab = game->IsInMainMode() ? mainGamePrefab() : demoLevelPrefab();
    presentationInstance_ = &World::Copy(*prefab, &GetObject());
}

void PresenterSpawner::OnDestroyed() {
    // There is no copy if the gym ends before AddPresenters.
    if (presentationInstance_) presentationInstance_->Destroy();
}

}
