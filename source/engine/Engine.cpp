#include "engine/Engine.h"

#include "engine/Log.h"
#include "engine/container/Command.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/interface/binding/LiveBinding.h"
#include "engine/interface/widgets/Field.h"
#include "engine/motion/Animator.h"

#include <unistd.h>

#include <atomic>
#include <csignal>

namespace engine {

namespace {
constexpr unsigned secondsForWriting = 10;

std::atomic<bool> isToldToEnd = false;

void OnEndSignal(int) {
    if (!isToldToEnd.exchange(true)) alarm(2 * secondsForWriting); // ends a program that hangs
}
}

Engine::Engine(Options options)
    : clock_(std::move(options.time)) {}
Engine::~Engine() { Preferences::Shared().Write(); }

void Engine::QuitOnEndSignals() {
    for (const int signal : {SIGINT, SIGTERM, SIGHUP})
        if (std::signal(signal, OnEndSignal) == SIG_IGN) std::signal(signal, SIG_IGN); // as whoever started us wants
}

bool Engine::IsLeaving() const { return isLeaving_ || isToldToEnd; }

void Engine::SetPaused(bool paused) {
    if (!IsLeaving()) TellPause(paused);
}

void Engine::TellPause(bool paused) {
    if (paused == pausedAt_.has_value()) return;
    pausedAt_ = paused ? std::optional(clock_.RealTime()) : std::nullopt;
    isAsleep_ = false;
    sound_.SetPaused(paused);
    Guard("[Engine] the pause notice", [&] { pauseChanged(paused); });
}

void Engine::RunFrame() {
    if (!isAsleep_) {
        RunSteps();
        isAsleep_ = pausedAt_ && (!isWriting() || clock_.RealTime() - *pausedAt_ > secondsForWriting);
        if (isAsleep_) Preferences::Shared().Write(); // a program that sleeps may be ended without a word
    }
    if (isAsleep_ && IsLeaving() && std::exchange(isRunning_, false)) quitting();
}

void Engine::RunSteps() {
    clock_.NextFrame();
    if (IsLeaving()) TellPause(true);
    world_.AdvanceLoads();
    TakeInput();
    world_.StartNew();
    walking_.Advance(clock_.FrameTime());
    bodies_.TellVolumes();
    world_.Update();
    Resources::Deliver(loadingBudget);
    waits_.Resume();
    tweens_.Advance();
    Animator::AdvanceAll();
    world_.StartNew(); // what was made since must not flash for a frame
    world_.UpdateLate();
    LiveBinding::Poll();
    layout_.Run();
    sound_.Advance(clock_.UnscaledFrameTime());
    waits_.ResumeFrameEnd();
    world_.DestroyPending();
    Command::FreeFinished();
    Graveyard::Empty();
}

void Engine::TakeInput() {
    pointerInput_.NextFrame(clock_.UnscaledFrameTime());
    keyboard_.NextFrame();
    gestures_.Advance(); // they may switch the pointer system off
    pointerSystem_.Advance();
    Field::TakeKeys();
}

void Engine::RunFor(double seconds) {
    const double end = clock_.GameTime() + seconds - 1e-6;
    do RunFrame();
    while (!isAsleep_ && clock_.GameTime() < end);
}

}
