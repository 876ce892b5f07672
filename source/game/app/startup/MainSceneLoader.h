/*  Loads the gym's scene in two steps, so that it is built while the start does other things: StartMainSceneLoading
    begins and holds it back, FinishMainSceneLoading lets it come to life. From there the scene starts itself.  */
#pragma once

#include "engine/container/Command.h"
#include "engine/objects/World.h"
#include "game/core/state/ApplicationSignals.h"

namespace Quillfen::Liftora {

class ICoroutineProvider;
class ISplash;
class LoadingTrouble;

class MainSceneLoader : public Object {
public:
    static constexpr std::string_view sceneName = "City1";

    /*  The progress, from 0 to 1, is told every frame until the scene is there.  */
    void StartScenePreload(Delegate<void(float)> onProgressUpdate);
    /*  Fails when what has come to life is no gym that could start.  */
    Task<> LoadScene();

private:
    void UpdateProgress();

    Inject<ICoroutineProvider> coroutineProvider{this, "Global"};
    Delegate<void(float)> onProgressUpdate_;
    Shared<SceneWork> loadOp_;
};

class StartMainSceneLoading : public Command {
    Inject<ISplash> splash{this};
    Inject<Signals::SwitchGameState> switchGameState{this};
    Inject<Signals::PerformingLoadingStep> performingLoadingStep{this};
    Inject<MainSceneLoader> mainSceneLoader{this};
    void Execute() override;
};

/*  Its sequence goes on at once.  */
class FinishMainSceneLoading : public AsyncCommand {
    Inject<MainSceneLoader> mainSceneLoader{this};
    Inject<LoadingTrouble> trouble{this};
    Task<> ExecuteAsync() override;
};

}
