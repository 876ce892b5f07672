#include "engine/Engine.h"

#include "engine/container/Command.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/interface/binding/LiveBinding.h"
#include "engine/interface/widgets/Field.h"
#include "engine/motion/Animator.h"

namespace engine {

namespace {
Engine* currentEngine = nullptr;
}

Engine::Engine(Options options)
    : clock_(std::move(options.time)) {
    currentEngine = this;
}
Engine::~Engine() {
    Preferences::Shared().Write();
    currentEngine = nullptr;
}

Engine& Engine::Current() {
    if (!currentEngine) throw std::logic_error("no engine runs");
    return *currentEngine;
}

void Engine::RunFrame() {
    clock_.NextFrame();
    world_.BringScenesToLife();
    TakeInput();
    world_.StartNew();
    walking_.Advance(clock_.FrameTime());
    bodies_.TellVolumes();
    world_.Update();
    Resources::Deliver();
    waits_.Resume();
    tweens_.Advance();
    Animator::AdvanceAll();
    world_.StartNew(); // what was made since must not flash for a frame
    world_.UpdateLate();
    LiveBinding::Poll();
    layout_.Run();
    sound_.Advance(clock_.UnscaledFrameTime());
    waits_.ResumeFrameEnd();
    world_.SayFarewell();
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
    while (isRunning_ && clock_.GameTime() < end);
}

}
