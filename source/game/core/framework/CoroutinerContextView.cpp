/*
 * Keeps two lists of actions and calls them every frame, and starts routines that wait for game
 * time. An action that is stopped leaves a blank, which the calls skip and the end of the pass
 * removes, so an index stays right while actions add or stop others.
 */
#include "game/core/framework/CoroutinerContextView.h"

#include "engine/Log.h"
#include "engine/time/Clock.h"

namespace Quillfen::Liftora {

Routine InvokeLater(ICoroutineProvider::Action action, float delay) {
    co_await GameSeconds(delay);
    if (action) action();
}

Routine CoroutinerContextView::StartDelayedCoroutine(Routine routine, float delay) {
    // With 0.05 s and frames of 0.02 s it waits three frames (0.03, 0.01, -0.01 left); with 0 or
    // less the routine starts at once.
    while (delay > 0) {
        delay -= Clock::Current().FrameTime();
        co_await NextFrame();
    }
    StartCoroutine(routine);
}

void CoroutinerContextView::DelayedInvoke(Action action, float delay) {
    StartCoroutine(InvokeLater(std::move(action), delay));
}

void CoroutinerContextView::StopAction(const Action& action) {
    Stop(updateActions_, action);
    if (runsLate_)
        stoppedLate_.push_back(action);
    else
        Stop(lateUpdateActions_, action);
}

void CoroutinerContextView::OnUpdate() {
    // Counting down, an action that is added meanwhile lies behind the index and waits for the
    // next frame.
    for (size_t at = updateActions_.size(); at-- > 0;) Call(updateActions_[at]);
    ForgetStopped(updateActions_);
}

void CoroutinerContextView::OnLateUpdate() {
    runsLate_ = true;
    // The size is taken beforehand, so late actions that are added during the pass first run in
    // the next frame.
    for (size_t at = 0, known = lateUpdateActions_.size(); at < known; ++at) Call(lateUpdateActions_[at]);
    runsLate_ = false;
    for (const Action& action : stoppedLate_) Stop(lateUpdateActions_, action);
    stoppedLate_.clear();
    ForgetStopped(lateUpdateActions_);
}

/*  The action comes by value, because the list may grow meanwhile.  */
void CoroutinerContextView::Call(Action action) {
    if (!action) return;
    const Object& owner = *action.Owner().Get();
    Guard([&owner] { return "[Update] an action of " + ClassName(owner); }, action);
}

/*  Leaves a blank, so that the others keep their places while they run.  */
void CoroutinerContextView::Stop(Actions& actions, const Action& action) {
    const auto found = std::find(actions.begin(), actions.end(), action);
    if (found != actions.end()) *found = Action();
}

void CoroutinerContextView::ForgetStopped(Actions& actions) {
    std::erase_if(actions, [](const Action& action) { return !action; });
}

}
