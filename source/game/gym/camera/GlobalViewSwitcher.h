/*  Turns the player's own gym into the map of the estate when the camera beside it is far enough out, and back.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "game/core/state/Game.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/camera/GlobalViewData.h"
#include "game/ui/windows/WindowSignals.h"

namespace Quillfen::Liftora {

class GlobalViewSwitcher : public MediatedView {
    void OnStart() override {
        cameraController_ = GetObject().Get<CameraController>();
        cameraController_->onZoom.Add(this, &GlobalViewSwitcher::OnZoom);
    }
    void OnZoom(float distance) {
        const bool isFarOut = distance >= cameraController_->Settings().distanceToEnableGlobalView;
        if (!game->IsInMainMode() || isFarOut == globalViewData->IsGlobalViewEnabled()) return;
        globalViewData->SetGlobalViewEnabled(isFarOut);
        switchGlobalView->Dispatch(isFarOut);
    }

    Inject<Game> game{this};
    Inject<GlobalViewData> globalViewData{this};
    Inject<Signals::SwitchGlobalViewSignal> switchGlobalView{this};
    Handle<CameraController> cameraController_;
};

}
