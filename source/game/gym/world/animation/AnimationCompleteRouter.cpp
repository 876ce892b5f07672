/*
 * Counts the finished loops of an animator state and reports them to the IAnimationComplete on the
 * animator's object.
 */
#include "game/gym/world/animation/AnimationCompleteRouter.h"

#include "engine/objects/SceneObject.h"

namespace Quillfen::Liftora {

void AnimationCompleteStateBehaviour::OnStep(Animator& animator, Moment moment) {
    // With lastLoop_ at 0 the first signal comes once loops reaches 1, the next at 2. One step
    // sends at most one signal.
    if (signalOnUpdate() && moment.loops >= static_cast<float>(lastLoop_ + 1)) Signal(animator);
}

void AnimationCompleteStateBehaviour::OnExit(Animator& animator, Moment moment) {
    // A lastLoop_ of 0 means that no end was reported during this stay, so an exit does not report
    // the same end twice.
    if (signalOnExit() && !moment.repeats && lastLoop_ == 0) Signal(animator);
    lastLoop_ = 0;
}

void AnimationCompleteStateBehaviour::Signal(const Animator& animator) {
    ++lastLoop_;
    if (const auto listener = animator.GetObject().Get<IAnimationComplete>()) listener->OnAnimationComplete(lastLoop_);
}

}
