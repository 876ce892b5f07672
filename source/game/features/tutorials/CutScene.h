/*  A cut scene: a short film with cameras of its own, played inside the gym (see "Films" in
    content/machines/format.md). Meanwhile the gym's camera draws nothing and the interface is off. The film itself
    calls SwitchToGameCamera, PauseScene and SceneEnd.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/objects/LayerMask.h"
#include "engine/objects/Operation.h"
#include "engine/objects/Setting.h"
#include "game/features/tutorials/ICutScenesDirector.h"
#include "game/features/tutorials/Scenario.h"
#include "game/ui/windows/IBackKeyTaker.h"

namespace Quillfen::Liftora {

class ICutScenesProvider;

class CutScene : public Scenario {
public:
    /*  Switches the whole interface of the gym, the icons over the world too.  */
    static void SetGuiCameraOn(bool on);

    std::string Id() const override { return id(); }

    void Play();
    void SwitchToGameCamera();
    void PauseScene();
    void ContinueScene();
    void SceneEnd();

    Event<> cutSceneStopped; /* it has paused or ended */

protected:
    void OnDestroyed() override;

private:
    virtual void OnPlay() {}
    /*  The camera of the film from which the gym's camera goes on, if it does.  */
    virtual std::string_view CameraTransitionName() const { return "Camera"; }
    virtual bool SetTransformOnEnd() const { return false; }

    Setting<std::string> id{this, "id"};
    Setting<bool> switchCameraOnStart{this, "SwitchCameraOnStart", true};
    Operation switchToGameCamera_{this, "SwitchToGameCamera", &CutScene::SwitchToGameCamera};
    Operation pauseScene_{this, "PauseScene", &CutScene::PauseScene};
    Operation sceneEnd_{this, "SceneEnd", &CutScene::SceneEnd};

    std::optional<LayerMask> savedCameraCullingMask_; /* while the film has the screen */
};

/*  Its car has the street to itself: the traffic is taken off, and then goes on from where it was.  */
class CarCutScene : public CutScene, public IBackKeyTaker {
    // The back key would ask whether to quit, and nobody would see the question.
    Rank BackKeyRank() const override { return Rank::Selection; }
    bool OnBackKey() override { return true; }
    void OnPlay() override;
    void OnDestroyed() override;
    std::string_view CameraTransitionName() const override { return "Cam3"; }
    bool SetTransformOnEnd() const override { return true; }

    std::vector<Handle<SceneObject>> traffic_;
};

class IntroCutScene : public CutScene {
    bool SetTransformOnEnd() const override { return true; }
};

/*  Makes a camera of a film the main one while its object is active.  */
class CutSceneMainCamera : public Component {
    void OnEnabled() override { TakeOver(true); }
    void OnDisabled() override { TakeOver(false); }
    void TakeOver(bool isMain);
};

class CutScenesDirector : public Object, public ICutScenesDirector {
public:
    CutScene& Run(std::string_view id) override;

private:
    Inject<ICutScenesProvider> cutScenesProvider{this};
    Inject<IScenarioRunner> scenarioRunner{this};
    std::vector<Handle<CutScene>> cutScenes_; /* read when the first is played */
};

}
