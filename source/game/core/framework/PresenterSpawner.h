/*  Stands in the scene of a gym and begins its start. When the start asks for them, it brings the presenters: those of
    the player's own gym, or those of a friend's, all on one object.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/objects/Setting.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class Game;
namespace Signals {
class GameSceneLoaded;
}

class PresenterSpawner : public MediatedView {
public:
    static constexpr bool onlyOne = true;

    void AddPresenters();

private:
    void OnStart() override;
    void OnDestroyed() override;

    Inject<Signals::GameSceneLoaded> gameSceneLoaded{this};
    Inject<Game> game{this};
    Setting<Handle<SceneObject>> mainGamePrefab{this, "mainGamePrefab"};
    Setting<Handle<SceneObject>> demoLevelPrefab{this, "demoLevelPrefab"};
    Handle<SceneObject> presentationInstance_;
};

}
