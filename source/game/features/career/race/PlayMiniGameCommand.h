/*  Takes a talent to his race and back. The race's scene is loaded behind the loading screen, beside the gym, which
    runs on unseen. Its energy is spent at the start line, so a race that cannot be run costs none, nor does one whose
    track still loads when the player leaves. One that is interrupted pays nothing.  */
#pragma once

#include "engine/container/Command.h"
#include "engine/container/Payload.h"
#include "engine/time/Routine.h"
#include "game/features/career/CareerSignals.h"

namespace engine {
class Camera;
class SceneWork;
}

namespace Quillfen::Liftora {

class AndroidPerformanceTunerWrapper;
class Game;
class IPersonaManager;
class ISplash;
class MiniGameRewards;
class MiniGameView;

class PlayMiniGameCommand : public AsyncCommand {
    Task<> ExecuteAsync() override;
    void OnEnd() override { ReleaseGame(); }

    Task<> SetSplash(bool isShown);
    Task<> ShowProgressOf(Shared<SceneWork> work);
    /*  None, and a line in the log, if the scene cannot run this race.  */
    Handle<MiniGameView> PrepareScene();
    Task<int> RunRace(Handle<MiniGameView> view);
    Task<> ReturnToGym();
    /*  Something else has it loaded anew, such as a long pause. Its scene goes then, and
        that of the race unloads itself.  */
    bool IsGymBeingLeft() const;
    Routine UnloadAndRestoreGameState(std::function<void()> reload);
    void SetGymShown(bool isShown);
    void ReleaseGame();

    Payload<MiniGameOptions> options{this};
    Inject<ISplash> splash{this};
    Inject<Game> game{this};
    Inject<IPersonaManager> personaManager{this};
    Inject<MiniGameRewards> rewards{this};
    Inject<AndroidPerformanceTunerWrapper> performanceTuner{this};
    Inject<Signals::MiniGameStarted> miniGameStarted{this};
    Inject<Signals::MiniGameComplete> miniGameComplete{this};
    Handle<Camera> gymCamera_;
    bool holdsGame_ = false, isSplashMoving_ = false;
};

}
