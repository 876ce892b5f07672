/*  The steps that lock and move the gym's camera. A move goes on after its state is left.  */
#include "game/core/framework/Debug.h"
#include "game/core/state/Game.h"
#include "game/features/tutorials/CutScene.h"
#include "game/features/tutorials/steps/SceneLookups.h"
#include "game/features/tutorials/steps/TutorialStep.h"
#include "game/features/tutorials/view/PresentationTutorial.h"
#include "game/gym/camera/IGameCamera.h"
#include "game/gym/rooms/IRoomView.h"
#include "game/gym/rooms/RoomType.h"

namespace Quillfen::Liftora {

namespace {
class LockCameraStep : public InstantStep {
    void Act() override {
        Debug::Log("Locking camera!");
        // The flag stays set after the step is over, so a scenario that locks the camera has to
        // reach an UnlockCameraStep on each of its ways out.
        IGameCamera::Instance()->states.manualInputForbidden = true;
    }
};

class UnlockCameraStep : public InstantStep {
    void Act() override { IGameCamera::Instance()->states.manualInputForbidden = false; }
};

// --------------------------------------------------------------------------------------------------------------- moves

/*  Sends its event when the move is over: arrived, interrupted or refused.  */
class MoveCameraStep : public TutorialStep {
protected:
    void MoveTo(const Vector3& position, bool replacesOthers = false) {
        CameraMovement movement;
        movement.position = position;
        // Zoom and rotation go into the movement only if the scenario sets them; otherwise the
        // fields keep their defaults.
        if (zoom.IsSet()) movement.zoom = zoom();
        if (rotation.IsSet()) movement.rotation = rotation();
        movement.ignoreOldCallback = replacesOthers;
        // The camera may still be moving when the step is gone, so the callback holds a Handle and
        // checks it. The bool is ignored, because an interrupted move counts as over too.
        movement.onComplete = [step = Handle(this)](bool) {
            if (step) step->Arrive();
        };
        // A refused move has to be reported here, or the scenario would wait for an arrival that
        // does not come.
        if (!IGameCamera::Instance()->Animate(std::move(movement), replacesOthers)) Arrive();
    }
    void Arrive() {
        Send(finishEvent());
        Finish();
    }

private:
    Parameter<float> zoom{this, "Zoom"}, rotation{this, "Rotation"};
    Parameter<std::string> finishEvent{this, "FinishEvent"};
};

class MoveCameraToRoomStep : public MoveCameraStep {
    void Enter() override {
        const IRoomView& room = *Found(presenter->GetRoomView(roomType()));
        // No move is needed for a room that is already activated, but the event is still sent so
        // that the scenario goes on.
        if (room.IsActivated()) return Arrive();
        MoveTo(useTransform() ? room.RoomObject().transform.Position() : room.HomeFocusPosition());
    }

    Parameter<RoomType> roomType{this, "RoomType"};
    Parameter<bool> useTransform{this, "UseTransform"};
};

class MoveCameraToTransformStep : public MoveCameraStep {
    void Enter() override {
        // With an empty variable there is nowhere to go, and the step reports its arrival at once.
        if (!goal()) return Arrive();
        // An object's icon point is preferred to its own position, where it has one.
        const IWorldPositionProvider* const point = FindIconPoint(*goal());
        const Vector3 target = point ? point->GetWorldPosition() : goal()->transform.Position();
        // Only the place on the floor counts: a target at (4, 2.5, 7) moves the camera to (4, 0,
        // 7). Unlike the moves to a room or a point, this one replaces a move under way.
        MoveTo({target.x, 0, target.z}, /*replacesOthers=*/true);
    }

    ObjectParameter goal{this, "goal"};
};

class MoveCameraToPointStep : public MoveCameraStep {
    void Enter() override { MoveTo({x(), 0, z()}); }

    Parameter<float> x{this, "X"}, z{this, "Z"};
};

class QuicMoveCameraStep : public InstantStep {
    void Act() override {
        CameraMovement jump;
        jump.position = Vector3(x(), 0, z());
        // No duration makes it a jump, and the forced interrupt lets it cut off a move under way.
        // No callback is set, as the step does not wait.
        jump.duration = 0;
        IGameCamera::Instance()->Animate(std::move(jump), /*forceInterrupt=*/true);
    }

    Parameter<float> x{this, "X"}, z{this, "Z"};
};

// Writes the two values that SetCameraZoomAndRotationStep reads under the same parameter names.
// Saving has to come first if the view is to be put back later.
class SaveCameraZoomAndRotationStep : public InstantStep {
    void Act() override {
        zoom.Set(IGameCamera::Instance()->CurrentZoomValue());
        rotation.Set(IGameCamera::Instance()->RotationAngle());
    }

    Parameter<float> zoom{this, "Zoom"}, rotation{this, "Rotation"};
};

class SetCameraZoomAndRotationStep : public TutorialStep {
    void Enter() override {
        // No position is set, since this step is about the view's zoom and angle. Other moves may
        // interrupt it, and it ends without sending an event.
        CameraMovement movement;
        movement.zoom = zoom();
        movement.rotation = rotation();
        movement.interruptable = true;
        movement.onComplete = [step = Handle(this)](bool) {
            // As in MoveCameraStep, the step may be gone by the time the camera calls back.
            if (step) step->Finish();
        };
        if (!IGameCamera::Instance()->Animate(std::move(movement))) Finish();
    }

    Parameter<float> zoom{this, "Zoom"}, rotation{this, "Rotation"};
};

// -------------------------------------------------------------------------------------------------------------- others

/*  Frames run only while the game is shown, so a pause that lasts two of them has missed its end.  */
class UnpauseGameIfWronglyPaused : public TutorialStep {
    void OnUpdate() override {
        // On the first update a pause is only noticed, because wasUpdatedOnce_ is still false. If
        // the second one finds the game still paused, the pause is lifted, and the check below can
        // end the step in that same update. A game that is not paused ends it on the first.
        if (game->IsGamePaused() && wasUpdatedOnce_) game->ForceUnpause();
        if (!game->IsGamePaused()) Finish();
        wasUpdatedOnce_ = true;
    }

    Inject<Game> game{this};
    bool wasUpdatedOnce_ = false;
};

class ActivateUiCamera : public InstantStep {
    void Act() override { CutScene::SetGuiCameraOn(active()); }

    Parameter<bool> active{this, "Active"};
};
}

void RegisterCameraSteps() {
    RegisterSteps<LockCameraStep, UnlockCameraStep, MoveCameraToRoomStep, MoveCameraToTransformStep,
                  MoveCameraToPointStep, QuicMoveCameraStep, SaveCameraZoomAndRotationStep,
                  SetCameraZoomAndRotationStep, UnpauseGameIfWronglyPaused>(
        "Quillfen.Liftora.Scenarios.Tutorial.Actions.Cameras");
    RegisterSteps<ActivateUiCamera>();
}

}
