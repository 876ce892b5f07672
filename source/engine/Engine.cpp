/*
 * Runs the program frame by frame in a fixed order, from the clock and input through updates and
 * layout to the freeing of what is finished. A pause lets one more frame run, after which
 * background work is finished and the preferences are written; then the engine sleeps until the
 * pause is lifted. Leaving takes the same path: the next frame pauses the game, and the quit
 * notice follows once the engine sleeps.
 */
#include "engine/Engine.h"

#include "engine/Log.h"
#include "engine/container/Command.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/interface/binding/LiveBinding.h"
#include "engine/interface/widgets/Field.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ClassRegistry.h"

#include <unistd.h>

#include <atomic>
#include <csignal>

namespace engine {

namespace {
constexpr unsigned secondsToEnd = 20;

std::atomic<bool> isToldToEnd = false;

// Only raises a flag, which IsLeaving reads, and sets the alarm, whose signal ends the process by
// default. Further signals do not put the alarm off.
void OnEndSignal(int) {
    if (!isToldToEnd.exchange(true)) alarm(secondsToEnd); // ends a program that hangs
}
}

Engine::Engine(Options options)
    : clock_(std::move(options.time)) {}
Engine::~Engine() {
    Preferences::Shared().Write();
    ForgetClasses();
}

void Engine::QuitOnEndSignals() {
    // std::signal returns the previous handler, and one that ignored the signal is put back. A
    // program started with nohup thus goes on ignoring SIGHUP.
    for (const int signal : {SIGINT, SIGTERM, SIGHUP})
        if (std::signal(signal, OnEndSignal) == SIG_IGN) std::signal(signal, SIG_IGN); // as whoever started us wants
}

bool Engine::IsLeaving() const { return isLeaving_ || isToldToEnd; }

// Once the program is leaving, requests from outside are dropped, so none can lift the pause that
// RunSteps sets.
void Engine::SetPaused(bool paused) {
    if (!IsLeaving()) TellPause(paused);
}

void Engine::TellPause(bool paused) {
    if (paused == isPaused_) return;
    isPaused_ = paused;
    // Waking on each change gives a new pause its one last frame, in which listeners can still
    // finish their work.
    isAsleep_ = false;
    sound_.SetPaused(paused);
    Guard("[Engine] the pause notice", [&] { pauseChanged(paused); });
}

void Engine::RunFrame() {
    if (!isAsleep_) {
        RunSteps();
        isAsleep_ = isPaused_;
        if (isAsleep_) { // a program that sleeps may be ended without a word
            Guard("[Engine] background work", BackgroundWorker::FinishAll);
            Preferences::Shared().Write();
        }
    }
    // The exchange lets the notice go out once, however many frames are still asked for.
    if (isAsleep_ && IsLeaving() && std::exchange(isRunning_, false))
        Guard("[Engine] the quit notice", [&] { quitting(); });
}

/*  Each step is guarded: whatever fails, the frames go on, and with them the one in which the game saves.  */
void Engine::RunSteps() {
    clock_.NextFrame();
    // Done before the updates, so what the pause notice sets going can still advance in this
    // frame.
    if (IsLeaving()) TellPause(true);
    Guard("[Frame] loading scenes", [&] { world_.AdvanceLoads(); });
    TakeInput();
    Guard("[Frame] starting components", [&] { world_.StartNew(); });
    Guard("[Frame] navigation", [&] { navigation_.Advance(clock_.FrameTime()); });
    Guard("[Frame] trigger volumes", [&] { colliders_.TellVolumes(); });
    Guard("[Frame] the update", [&] { world_.Update(); });
    Guard("[Frame] loading resources", [&] { Resources::Deliver(loadingBudget); });
    Guard("[Frame] waits", [&] { waits_.Resume(); });
    // With a stepped clock, results arrive in the same frame however fast the threads are.
    if (clock_.IsStepped()) background_.WaitUntilIdle();
    Guard("[Frame] background work", [&] { background_.DeliverFinished(); });
    Guard("[Frame] tweens", [&] { tweens_.Advance(); });
    Guard("[Frame] animators", [&] { Animator::AdvanceAll(); });
    Guard("[Frame] starting components", [&] { world_.StartNew(); }); // what was made since must not flash for a frame
    Guard("[Frame] the late update", [&] { world_.UpdateLate(); });
    Guard("[Frame] polled bindings", [&] { LiveBinding::Poll(); });
    Guard("[Frame] layout", [&] { layout_.Run(); });
    Guard("[Frame] sound", [&] { sound_.Advance(clock_.UnscaledFrameTime()); });
    Guard("[Frame] waits for the end of the frame", [&] { waits_.ResumeFrameEnd(); });
    Guard("[Frame] destroying objects", [&] { world_.DestroyPending(); });
    if (clock_.IsStepped()) Guard("[Frame] background work", BackgroundWorker::FinishAll); // between frames all is done
    Guard("[Frame] freeing commands", [&] { Command::FreeFinished(); });
    Guard("[Frame] freeing objects", [&] { Graveyard::Empty(); });
}

void Engine::TakeInput() {
    Guard("[Frame] pointer input", [&] { pointerInput_.NextFrame(clock_.UnscaledFrameTime()); });
    Guard("[Frame] the keyboard", [&] { keyboard_.NextFrame(); });
    Guard("[Frame] gestures", [&] { gestures_.Advance(); }); // they may switch the pointer system off
    Guard("[Frame] pointer events", [&] { pointerSystem_.Advance(); });
    Guard("[Frame] typing", [&] { Field::TakeKeys(); });
}

void Engine::RunFor(double seconds) {
    // The small allowance absorbs rounding: sixty steps of 1/60 s may add up to slightly less than
    // 1 and would otherwise cost a 61st frame. At least one frame runs, even for 0 seconds. A
    // sleeping engine ends the loop, because its clock no longer advances.
    const double end = clock_.GameTime() + seconds - 1e-6;
    do RunFrame();
    while (!isAsleep_ && clock_.GameTime() < end);
}

}
