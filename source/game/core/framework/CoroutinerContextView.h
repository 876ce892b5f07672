/*  What the roots of the first scene and of the gym have in common: each owns a context and is the update host of
    everything that is bound there. Actions run from the last to the first, late actions from the first to the last.  */
#pragma once

#include "engine/container/ContextView.h"
#include "game/core/framework/ICoroutineProvider.h"

#include <vector>

namespace Quillfen::Liftora {

class CoroutinerContextView : public ContextView, public ICoroutineProvider {
public:
    StartedRoutine StartCoroutine(Routine routine) override { return StartRoutine(std::move(routine)); }
    Routine StartDelayedCoroutine(Routine routine, float delay) override;
    void StopCoroutine(Routine routine) override { routine.Stop(); }

    void PerformOnUpdate(Action action) override { updateActions_.push_back(std::move(action)); }
    void PerformOnLateUpdate(Action action) override { lateUpdateActions_.push_back(std::move(action)); }
    void StopAction(const Action& action) override;

    void DelayedInvoke(Action action, float delay) override;

protected:
    void OnUpdate() override;
    void OnLateUpdate() override;

private:
    using Actions = std::vector<Action>;
    static void Call(Action action);
    static void Stop(Actions& actions, const Action& action);
    static void ForgetStopped(Actions& actions);

    Actions updateActions_, lateUpdateActions_;
    Actions stoppedLate_; /* while late actions run: they stop afterwards */
    bool runsLate_ = false;
};

}
