/*
 * Runs a cut scene on a copy of its template and gives the screen back afterwards. The director
 * finds and checks the template, then plays the copy. Play may take the picture from the gym
 * camera and the GUI, and SwitchToGameCamera returns it, whether the scene ends by itself or is
 * destroyed. The saved culling mask tells whether there is anything to return. CarCutScene also
 * hides the cars for the time of the scene.
 */
#include "game/features/tutorials/CutScene.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/motion/Tween.h"
#include "engine/objects/World.h"
#include "engine/pointer/Raycaster.h"
#include "engine/statemachine/Film.h"
#include "game/features/tutorials/IScenarioRunner.h"
#include "game/features/tutorials/ITutorialsProvider.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/world/animation/WaypointsWalker.h"
#include "game/ui/overhead/OverheadUIManager.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

void CutScene::SetGuiCameraOn(bool on) {
    const Handle<GUIRoot> gui = GUIRoot::Instance();
    if (!gui) return;
    gui->GetObject().Get<Canvas>()->SetEnabled(on);
    if (OverheadUIManager* const icons = OverheadUIManager::Instance()) icons->SetCanvasOn(on); // they end first
}

void CutScene::Play() {
    OnPlay();
    if (File().Has("film")) GetObject().GetOrAdd<Film>().Play(File()["film"]);
    // A scene that stops here saves no mask, so SwitchToGameCamera will later leave the gym camera
    // and the GUI alone.
    if (!switchCameraOnStart()) return;

    CameraController& gymCamera = *CameraController::Instance();
    savedCameraCullingMask_ = gymCamera.CameraCullingMask();
    gymCamera.SetCameraCullingMask({0});
    gymCamera.GetObject().Get<Raycaster>()->SetEnabled(false); // what is not seen takes no taps
    SetGuiCameraOn(false);
    for (Camera* camera : GetObject().GetAllBelow<Camera>()) {
        camera->backdrop.Set(View::Backdrop::Sky);
        camera->GetObject().Add<CutSceneMainCamera>();
    }
}

void CutScene::SwitchToGameCamera() {
    const Handle<CameraController> gymCamera = CameraController::Instance();
    if (!savedCameraCullingMask_ || !gymCamera) return;
    // Emptying the saved mask makes a second call do nothing. That matters because SceneEnd
    // switches back and OnDestroyed tries again.
    gymCamera->SetCameraCullingMask(*std::exchange(savedCameraCullingMask_, std::nullopt));
    gymCamera->GetObject().Get<Raycaster>()->SetEnabled(true);
    const auto last = GetObject().Child(CameraTransitionName());
    if (last && SetTransformOnEnd()) gymCamera->SetCameraTransform(last->transform, /*ignoreZoom=*/true);
    for (const Camera* camera : GetObject().GetAllBelow<Camera>()) camera->GetObject().SetActive(false);
    SetGuiCameraOn(true);
}

void CutScene::PauseScene() {
    GetObject().GetOrAdd<Film>().SetPaused(true);
    // Listeners hear this at a pause as well as at the end, so it does not by itself mean that the
    // scene is over.
    cutSceneStopped();
}

void CutScene::ContinueScene() { GetObject().GetOrAdd<Film>().SetPaused(false); }

void CutScene::SceneEnd() {
    SwitchToGameCamera();
    GetObject().GetOrAdd<Film>().Stop();
    cutSceneStopped();
    Finish();
}

/*  One that is stopped from outside must not leave the screen empty.  */
void CutScene::OnDestroyed() { SwitchToGameCamera(); }

void CarCutScene::OnPlay() {
    for (const WaypointsWalker* const car : World::FindAll<WaypointsWalker>()) {
        // Only the cars hidden here are brought back later.
        traffic_.emplace_back(&car->GetObject());
        car->GetObject().SetActive(false);
    }
}

void CarCutScene::OnDestroyed() {
    constexpr float growSeconds = 0.4f;
    CutScene::OnDestroyed();
    for (const Handle<SceneObject>& car : traffic_) {
        // A car may have been destroyed during the scene.
        if (!car) continue;
        car->SetActive(true);
        // Starts at a tenth of the size, so the cars grow into view instead of popping up.
        car->transform.SetLocalScale(0.1f);
        ScaleTo(*car, 1, growSeconds).With(Ease::OutBack);
    }
}

void CutSceneMainCamera::TakeOver(bool isMain) {
    GetObject().tag = isMain ? "MainCamera" : "Untagged";
    // The gym camera gets the opposite value, so that the two are not main at the same time.
    if (const Handle<IGameCamera> gymCamera = IGameCamera::Instance()) gymCamera->SetMainCamera(!isMain);
}

CutScene& CutScenesDirector::Run(std::string_view id) {
    // Fetched at the first run and then kept; an empty result is asked for again next time.
    if (cutScenes_.empty()) cutScenes_ = cutScenesProvider->GetCutScenes();
    const auto found = std::ranges::find_if(cutScenes_, [id](const auto& each) { return each->Id() == id; });
    // An unknown id and a scene that fails its file check end in the same exception, before
    // anything is copied.
    if (found == cutScenes_.end() || !(*found)->CheckFile())
        throw std::invalid_argument(Format("[Tutorial] There is no cut scene '{0}' that can be played", id));
    CutScene& copy = scenarioRunner->Run(**found);
    copy.Play();
    return copy;
}

}
