/*  Tells code that an animation has played to its end: the behaviour sits on a state of the animator, the router on
    the animator's object.  */
#pragma once

#include "engine/motion/Animator.h"
#include "engine/objects/Event.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class IAnimationComplete {
public:
    virtual ~IAnimationComplete() = default;
    /*  The count is 1 at the end of the first loop, 2 at the end of the second.  */
    virtual void OnAnimationComplete(int loopCount) = 0;
};

class AnimationCompleteRouter : public Component, public IAnimationComplete {
public:
    Event<int> animationCompleteEvent;
    void OnAnimationComplete(int loopCount) override { animationCompleteEvent(loopCount); }
};

class AnimationCompleteStateBehaviour : public StateBehaviour {
    void OnEnter(Animator&, Moment) override { lastLoop_ = 0; }
    void OnStep(Animator& animator, Moment moment) override;
    void OnExit(Animator& animator, Moment moment) override;
    void Signal(const Animator& animator);

    Setting<bool> signalOnUpdate{this, "signalOnUpdate", true};
    Setting<bool> signalOnExit{this, "signalOnExit"}; /* for a state that plays once and is left before its end */
    int lastLoop_ = 0;
};

}
