/*
 * Runs a chain of steps one at a time: Start listens to every step and starts the first, and each
 * completed step calls RunNextStep, which starts the next or ends the chain. Whether a chain runs
 * is told by the index of the current step, which is empty before the start and after
 * CompleteSequence. Steps must be added before the base Start is called. Cancel goes through the
 * current step, so that its finish actions still run.
 */
#include "game/features/tutorials/TutorSequenceBase.h"

#include "game/core/framework/Debug.h"
#include "game/features/tutorials/view/PresentationTutorial.h"
#include "game/ui/windows/GUIRoot.h"

namespace Quillfen::Liftora {

const ClassType* TutorSequenceBase::Find(std::string_view id) {
    // Asks the sample object of each class, so ID() must answer without a started chain.
    for (const ClassType* type : Classes::Deriving<TutorSequenceBase>())
        if (static_cast<const TutorSequenceBase*>(type->Sample())->ID() == id) return type;
    return nullptr;
}

PresentationTutorial& TutorSequenceBase::Presenter() { return *World::FindFirst<PresentationTutorial>(); }

TutorStepLogic& TutorSequenceBase::AddStep() { return *steps_.emplace_back(Make<TutorStepLogic>(Presenter())); }

TutorStepLogic* TutorSequenceBase::CurrentStep() const {
    return currentStepIdx_ && *currentStepIdx_ < steps_.size() ? steps_[*currentStepIdx_].get() : nullptr;
}

bool TutorSequenceBase::WasGivenUp() const {
    return std::ranges::any_of(steps_, [](const Owned<TutorStepLogic>& step) { return step->IsGivenUp(); });
}

bool TutorSequenceBase::Init() {
    if (IsRepeatable() || steps_.empty()) return true;
    Debug::LogError("[Tutorial] Trying to initialize sequence {0} for second time!", ID());
    return false;
}

void TutorSequenceBase::Start() {
    if (IsRunning()) return Debug::LogError("[Tutorial] Trying to run sequence {0} for second time!", ID());
    if (steps_.empty()) {
        Debug::LogError("[Tutorial] There are no steps in sequence {0}, starting aborted. Try to add steps before "
                        "Start() method call.",
                        ID());
        if (!IsRepeatable()) CompleteSequence();
        return;
    }
    currentStepIdx_ = 0;
    wasStarted_ = true;
    Debug::Log("[Tutorial] Starting Sequence {0}!", ID());
    for (const Owned<TutorStepLogic>& step : steps_)
        step->onCompletedCallback.Add(this, &TutorSequenceBase::RunNextStep);
    CurrentStep()->Start();
}

void TutorSequenceBase::RunNextStep(bool cancelAllSteps) {
    // With two steps the index goes 0, 1, 2; at 2 CurrentStep() is null and the chain completes.
    ++*currentStepIdx_;
    if (!cancelAllSteps && CurrentStep()) return CurrentStep()->Start();
    // The step that would have let the window go again is never reached.
    if (cancelAllSteps) GUIRoot::Windows().PreventWindowClose(false);
    CompleteSequence();
}

void TutorSequenceBase::Cancel() {
    if (TutorStepLogic* const step = CurrentStep()) step->Complete(/*cancelAllSteps=*/true);
}

void TutorSequenceBase::CompleteSequence() {
    // Reset first, so IsRunning() is already false when onSequenceFinished is called.
    currentStepIdx_.reset();
    Debug::Log("[Tutorial] Sequence {0} finished!", ID());
    for (const Owned<TutorStepLogic>& step : steps_) step->onCompletedCallback.Clear();
    if (onSequenceFinished) onSequenceFinished();
}

void TutorSequenceBase::OnDestroy() {
    if (!wasStarted_) return;
    // Completed steps ignore this; it is for the one under way and those never reached.
    for (const Owned<TutorStepLogic>& step : steps_) step->Destroy();
}

}
