/*  Brings the view back from where the game has led it for the sake of a panel or a mode: when that has ended, and the
    player has pressed nothing for a moment. What the view was led to has the same moment to appear. Any press stops the
    way back. Where he has moved the view himself, it stays.  */
#pragma once

#include "engine/container/MediatedView.h"
#include "engine/pointer/PointerInput.h"
#include "engine/time/Clock.h"
#include "game/features/tutorials/ILogicTutorial.h"
#include "game/gym/camera/CameraController.h"
#include "game/gym/persons/Selections.h"
#include "game/ui/hud/HUD.h"
#include "game/ui/windows/GUIRoot.h"
#include "game/ui/windows/PlayerActivity.h"

namespace Quillfen::Liftora {

class ViewReturn : public MediatedView {
    static constexpr double quietSeconds = 1;

    void OnUpdate() override {
        CameraController& camera = *CameraController::Instance();
        const bool isPressed = !PointerInput::Current().Fingers().empty();
        if (isPressed && way_.IsRunning())
            (void)camera.TryInterruptAutoMove(/*forceInterrupt=*/false, /*ignoreMoveCallback=*/false);
        if (!camera.IsAway()) return;
        const double now = Clock::Current().SeenTime();
        if (isPressed || camera.IsInAutoMove() || IsPlayerBusy()) busyAt_ = now;
        if (now - busyAt_ >= quietSeconds) way_ = camera.GoBack().value_or(Tween());
    }

    bool IsPlayerBusy() const {
        return !playerActivity->IsFreeForWindow() || tutorials->IsTutorialRunning<Object>() || selections->HasAny() ||
               GUIRoot::Hud().IsSomeBottomSlidingPanelActive();
    }

    Inject<PlayerActivity> playerActivity{this};
    Inject<ILogicTutorial> tutorials{this};
    Inject<Selections> selections{this};
    Tween way_;
    double busyAt_ = 0;
};

}
