/*
 * Announces that the game scene is loaded, and puts a copy of the prefab for the current game mode
 * below its own object. It keeps that copy and destroys it when it goes itself.
 */
#include "game/framework/PresenterSpawner.h"

#include "engine/objects/World.h"
#include "game/application/ApplicationSignals.h"
#include "game/application/Game.h"
#include "game/framework/Debug.h"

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
    if (presentationInstance_) presentationInstance_->Destroy();
}

}
