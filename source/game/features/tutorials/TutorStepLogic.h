/*  One step of a tutorial that is built in code, see TutorSequenceBase. It is put together by a chain of calls:

        AddStep()
            .ShowTutorialMessage(Loc::Get("tapTheBoard"), Side::Right)
            .ShowRect([this] { return Board(); }, {120, 110}, {0, -40}, Shade::Visible)
            .Do([this] { rooms->AllowRoomsActivation(false); })
            .Until(boardOpened);

    A frame after it is started it subscribes, runs its start actions in the order of the calls, and waits for its
    events or its condition; without any it is complete at once. Then it takes back all that it has shown. Getters are
    called when their action runs.

    A step that fails, or that nothing completes for long, ends its whole chain: no save is written until then.  */
#pragma once

#include "engine/objects/Event.h"
#include "engine/time/Task.h"
#include "game/gym/camera/IGameCamera.h"

namespace Quillfen::Liftora {

class IWorldPositionProvider;
class PresentationTutorial;

class TutorStepLogic : public Object {
public:
    using Action = std::function<void()>;
    using Condition = std::function<bool()>;
    using WorldPoint = std::function<IWorldPositionProvider*()>;
    using Element = std::function<SceneObject*()>;
    using Actor = std::function<const SceneObject*()>; /* somebody or something in the gym that can be tapped */
    using Arrived = CameraMovement::Callback;
    enum class Side { Left, Right };
    enum class Shade { Visible, Invisible };
    enum class Lock { No, ForStep };

    /*  Tells the side of a message beside a window, which is mirrored for a script that runs from the right.  */
    static Side WhereLinesEnd();

    explicit TutorStepLogic(PresentationTutorial& presenter);

    // What it does.
    /*  The log calls the step so.  */
    TutorStepLogic& DebugName(std::string name);
    /*  Waits so many real seconds before anything happens.  */
    TutorStepLogic& Delay(float seconds);
    TutorStepLogic& Do(Action action);
    /*  The next action waits for the task.  */
    TutorStepLogic& DoAwait(std::function<Task<>()> action);
    TutorStepLogic& DoAtFinish(Action action);
    /*  The first runs before all start actions, the second after all finish actions. Both also run for a step that its
        chain never reaches.  */
    TutorStepLogic& Subscribe(Action subscribe, Action unsubscribe);

    // When it is complete.
    /*  The event must outlive the step. It is not heard before the actions in front of this call have run.  */
    template <class... Values> TutorStepLogic& Until(Event<Values...>& event) {
        hasUntilEvents_ = true;
        const auto listener = [this](Values...) { Complete(/*cancelAllSteps=*/false); };
        Do([this, &event, listener] { event.Add(this, listener); });
        return DoAtFinish([this, &event, listener] { event.Remove(this, listener); });
    }
    /*  Asked once a frame. Of several, only the last counts.  */
    TutorStepLogic& Until(Condition condition);
    TutorStepLogic& Wait(float realSeconds);
    TutorStepLogic& BreakAtStartIf(Condition condition, bool cancelAllSteps);
    /*  Sets how long the step waits, in place of the usual minute of game time; 0 waits for ever, for a step with a
        window that has a way out.  */
    TutorStepLogic& GiveUpAfter(float seconds);

    // What it shows; see PresentationTutorial.
    TutorStepLogic& ShowTutorialMessage(std::string message, Side side, std::string customAvatar = {});
    TutorStepLogic& ShowOverheadArrowAt(WorldPoint point, Vector3 screenPositionShift, Vector3 rotationEuler = {});
    TutorStepLogic& ShowOverheadArrowAt(Element element, Vector3 offset, Vector3 rotationEuler = {});
    TutorStepLogic& ShowRect(Actor actor, Vector2 rectSize, Vector2 rectOffset, Shade shade);
    TutorStepLogic& ShowRect(Element element, Shade shade);
    TutorStepLogic& ShowBlockRect(Shade shade);

    // The camera.
    TutorStepLogic& LockCameraForStep();
    /*  Given no object, it does not move, and does not call back.  */
    TutorStepLogic& MoveCamera(Element object, Lock lock, Arrived onComplete = {});
    /*  With use3D a point above the ground comes to the middle of the screen.  */
    TutorStepLogic& MoveCamera(Vector3 target, Lock lock, Arrived onComplete = {}, bool use3D = false);
    /*  Moves to the ground below the point.  */
    TutorStepLogic& MoveCamera(WorldPoint point, Lock lock, Arrived onComplete = {});
    /*  Moves it at once, while the chain is being built.  */
    TutorStepLogic& AnimateCamera(CameraMovement movement, bool projectPosition); /* Nothing shipped uses it yet. */

    // The step's chain calls these.
    void Start();
    void Complete(bool cancelAllSteps);
    /*  Unsubscribes a step that was not completed. Its finish actions do not run.  */
    void Destroy();

    bool IsGivenUp() const { return isGivenUp_; }

    Event<bool /*cancelAllSteps*/> onCompletedCallback;

private:
    Task<> Run();
    Task<> CompleteAfter(float realSeconds);
    Task<> LosePatience();
    void TrySubscribe();
    void TryUnsubscribe();
    void RunAll(const std::vector<Action>& actions) const;
    TutorStepLogic& LockIf(Lock lock) { return lock == Lock::ForStep ? LockCameraForStep() : *this; }

    const Handle<PresentationTutorial> presenter_;
    std::string name_;
    std::vector<Action> subscribeActions_, unsubscribeActions_, completeActions_;
    std::vector<std::function<Task<>()>> startActions_;
    std::vector<Condition> untilFuncs_;
    float startDelay_ = 0, patienceSeconds_ = 60;
    bool hasUntilEvents_ = false, complete_ = false, subscribed_ = false, isGivenUp_ = false;
};

}
