/*
 * Collects what a step does as lists of callbacks and runs them later. Do and DoAwait append to
 * the start actions and DoAtFinish to the finish actions; each Show call adds to both, so that
 * what it shows is hidden again. Start launches two independent tasks, Run for the actions and the
 * waiting, and LosePatience for the time limit. These tasks, an event, a timer or the chain may
 * all call Complete; the first call wins, since complete_ turns later ones away. Its callback then
 * lets the chain go on.
 */
#include "game/features/tutorials/TutorStepLogic.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Texts.h"
#include "engine/time/Waits.h"
#include "game/core/framework/Debug.h"
#include "game/features/tutorials/view/PresentationTutorial.h"

namespace Quillfen::Liftora {

namespace {
/*  The point of the ground that is seen behind a point; the point itself if there is none.  */
Vector3 ProjectToGround(const Vector3& point) {
    const Vector3 forward = Camera::Main()->GetTransform().Forward();
    // Solves point.y + forward.y * distance = 0, with the ground at height 0: a height of 2 and a
    // forward.y of -0.5 give 4. An almost level view would divide by nearly zero, and a negative
    // distance would go against the view; both leave the point as it is.
    const float distance = std::abs(forward.y) > 1e-6f ? -point.y / forward.y : 0;
    return distance > 0 ? point + forward * distance : point;
}

Task<> DoneAlready() { co_return; }
}

TutorStepLogic::TutorStepLogic(PresentationTutorial& presenter)
    : presenter_(&presenter) {}

TutorStepLogic::Side TutorStepLogic::WhereLinesEnd() { return Texts::IsRightToLeft() ? Side::Left : Side::Right; }

// ------------------------------------------------------------------------------------------------------------ building

TutorStepLogic& TutorStepLogic::DebugName(std::string name) {
    name_ = std::move(name);
    return *this;
}

TutorStepLogic& TutorStepLogic::Delay(float seconds) {
    startDelay_ = seconds;
    return *this;
}

TutorStepLogic& TutorStepLogic::Do(Action action) {
    // Wrapped as a task that is done at once, so plain and awaited actions share one list and keep
    // their order.
    return DoAwait([action = std::move(action)] {
        action();
        return DoneAlready();
    });
}

TutorStepLogic& TutorStepLogic::DoAwait(std::function<Task<>()> action) {
    startActions_.push_back(std::move(action));
    return *this;
}

TutorStepLogic& TutorStepLogic::DoAtFinish(Action action) {
    completeActions_.push_back(std::move(action));
    return *this;
}

TutorStepLogic& TutorStepLogic::Subscribe(Action subscribe, Action unsubscribe) {
    subscribeActions_.push_back(std::move(subscribe));
    unsubscribeActions_.push_back(std::move(unsubscribe));
    return *this;
}

TutorStepLogic& TutorStepLogic::Until(Condition condition) {
    untilFuncs_.push_back(std::move(condition));
    return *this;
}

TutorStepLogic& TutorStepLogic::Wait(float realSeconds) {
    // Without this flag Run would complete the step right after its start actions. The time counts
    // from when the action below runs, so a delay or an earlier awaited action comes on top.
    hasUntilEvents_ = true;
    return Do([this, realSeconds] { CompleteAfter(realSeconds).Detach(); });
}

TutorStepLogic& TutorStepLogic::BreakAtStartIf(Condition condition, bool cancelAllSteps) {
    // Completing here keeps the later start actions from running, but all finish actions still
    // run, even those whose start action was never reached.
    return Do([=, this] {
        if (condition()) Complete(cancelAllSteps);
    });
}

TutorStepLogic& TutorStepLogic::GiveUpAfter(float seconds) {
    patienceSeconds_ = seconds;
    return *this;
}

TutorStepLogic& TutorStepLogic::ShowTutorialMessage(std::string message, Side side, std::string customAvatar) {
    Do([=, this] { presenter_->ShowTextHintMessage(message, side == Side::Left, customAvatar); });
    return DoAtFinish([this] { presenter_->HideTextHint(); });
}

TutorStepLogic& TutorStepLogic::ShowOverheadArrowAt(WorldPoint point, Vector3 screenPositionShift,
                                                    Vector3 rotationEuler) {
    Do([=, this] { presenter_->ShowArrow(*this, point(), screenPositionShift, rotationEuler); });
    return DoAtFinish([this] { presenter_->HideArrow(*this); });
}

TutorStepLogic& TutorStepLogic::ShowOverheadArrowAt(Element element, Vector3 offset, Vector3 rotationEuler) {
    Do([=, this] { presenter_->ShowArrow(*this, element(), offset, rotationEuler); });
    return DoAtFinish([this] { presenter_->HideArrow(*this); });
}

TutorStepLogic& TutorStepLogic::ShowRect(Actor actor, Vector2 rectSize, Vector2 rectOffset, Shade shade) {
    Do([=, this] { presenter_->ShowRectAround(*Found(actor()), rectSize, rectOffset, shade == Shade::Visible); });
    return DoAtFinish([this] { presenter_->HideRect(); });
}

TutorStepLogic& TutorStepLogic::ShowRect(Element element, Shade shade) {
    Do([=, this] { presenter_->ShowRectAt(*Found(element()), Vector2(0), shade == Shade::Visible); });
    return DoAtFinish([this] { presenter_->HideRect(); });
}

TutorStepLogic& TutorStepLogic::ShowBlockRect(Shade shade) {
    Do([this, shade] { presenter_->ShowBlockRect(shade == Shade::Visible); });
    return DoAtFinish([this] { presenter_->HideRect(); });
}

TutorStepLogic& TutorStepLogic::LockCameraForStep() {
    Do([this] { presenter_->LockCamera(true); });
    return DoAtFinish([this] { presenter_->LockCamera(false); });
}

namespace {
/*  It replaces a move that is under way: one that the camera refused would never call back.  */
void CenterCameraFor(TutorStepLogic& step, const Vector3& point, const TutorStepLogic::Arrived& onComplete) {
    // The camera may arrive after the step is gone, so the callback checks its handle first.
    const auto tell = [onComplete, step = Handle(&step)](bool hasArrived) {
        if (step && onComplete) onComplete(hasArrived);
    };
    CameraMovement movement;
    movement.position = point;
    movement.onComplete = tell;
    IGameCamera::Instance()->Animate(std::move(movement), /*forceInterrupt=*/true);
}
}

TutorStepLogic& TutorStepLogic::MoveCamera(Element object, Lock lock, Arrived onComplete) {
    Do([=, this] {
        if (const SceneObject* const target = object())
            CenterCameraFor(*this, target->transform.Position(), onComplete);
    });
    return LockIf(lock);
}

TutorStepLogic& TutorStepLogic::MoveCamera(Vector3 target, Lock lock, Arrived onComplete, bool use3D) {
    Do([=, this] { CenterCameraFor(*this, use3D ? ProjectToGround(target) : target, onComplete); });
    return LockIf(lock);
}

TutorStepLogic& TutorStepLogic::MoveCamera(WorldPoint point, Lock lock, Arrived onComplete) {
    // Drops the height: (3, 2, 5) becomes (3, 0, 5).
    Do([=, this] { CenterCameraFor(*this, Found(point())->GetWorldPosition() * Vector3(1, 0, 1), onComplete); });
    return LockIf(lock);
}

TutorStepLogic& TutorStepLogic::AnimateCamera(CameraMovement movement, bool projectPosition) {
    if (movement.position && projectPosition) movement.position = ProjectToGround(*movement.position);
    IGameCamera::Instance()->Animate(std::move(movement));
    return *this;
}

// ------------------------------------------------------------------------------------------------------------- running

void TutorStepLogic::Start() {
    complete_ = false;
    Run().Detach();
    if (patienceSeconds_ > 0) LosePatience().Detach();
}

Task<> TutorStepLogic::Run() {
    co_await NextFrame();
    if (startDelay_ > 0) co_await RealSeconds(startDelay_);
    // The step may have been cancelled during the frame or the delay; then its start actions must
    // not run.
    if (complete_) co_return;
    const auto isMet = [this] {
        bool last = true;
        // Every condition is called, though only the last answer is used; with none the result is
        // true and the step ends without a wait.
        for (const Condition& condition : untilFuncs_) last = condition();
        return last;
    };
    try {
        TrySubscribe();
        for (size_t at = 0; at < startActions_.size() && !complete_; ++at) co_await startActions_[at]();
        // The step is left to its event or timer, which calls Complete. If there is a condition as
        // well, the loop below runs and whichever comes first ends the step.
        if (untilFuncs_.empty() && hasUntilEvents_) co_return;
        while (!complete_ && !isMet()) co_await NextFrame();
        Complete(/*cancelAllSteps=*/false);
    } catch (...) {
        Log::Exception("[Tutorial] the step '" + name_ + "'", std::current_exception());
        Complete(/*cancelAllSteps=*/true);
    }
}

Task<> TutorStepLogic::CompleteAfter(float realSeconds) {
    co_await RealSeconds(realSeconds);
    Complete(/*cancelAllSteps=*/false);
}

Task<> TutorStepLogic::LosePatience() {
    // The patience is added to the delay: a delay of 2 and the usual 60 make 62 game seconds.
    co_await GameSeconds(startDelay_ + patienceSeconds_);
    if (complete_) co_return;
    // Set before Complete, because the chain ends inside that call and its listeners may ask
    // WasGivenUp().
    isGivenUp_ = true;
    Debug::Log("[Tutorial] Nothing has completed the step '{0}', so its tutorial ends", name_);
    Complete(/*cancelAllSteps=*/true);
}

void TutorStepLogic::Complete(bool cancelAllSteps) {
    // The flag is set before anything runs, so a finish action that fires the event again cannot
    // complete the step twice. The finish actions and the unsubscribing come before the callback,
    // which may start the next step.
    if (std::exchange(complete_, true)) return;
    RunAll(completeActions_);
    TryUnsubscribe();
    onCompletedCallback(cancelAllSteps);
}

void TutorStepLogic::Destroy() {
    if (complete_) return;
    // Does nothing for a step under way, which is subscribed already; one never reached runs both
    // lists in turn.
    TrySubscribe();
    TryUnsubscribe();
}

void TutorStepLogic::TrySubscribe() {
    if (!std::exchange(subscribed_, true)) RunAll(subscribeActions_);
}

void TutorStepLogic::TryUnsubscribe() {
    if (std::exchange(subscribed_, false)) RunAll(unsubscribeActions_);
}

void TutorStepLogic::RunAll(const std::vector<Action>& actions) const {
    for (const Action& action : actions) Guard([this] { return "[Tutorial] the step '" + name_ + "'"; }, action);
}

}
