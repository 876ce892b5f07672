/*  The running program, without the game: one frame after the other, each with the same steps in the same order.

        Engine engine({.time = std::make_shared<SteppedTime>()});
        World::Create("Main").Add<Game>();
        while (engine.IsRunning()) engine.RunFrame();  */
#pragma once

#include "engine/interface/Layout.h"
#include "engine/interface/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/objects/World.h"
#include "engine/pointer/Bodies.h"
#include "engine/pointer/Gestures.h"
#include "engine/pointer/Keyboard.h"
#include "engine/pointer/PointerInput.h"
#include "engine/pointer/PointerSystem.h"
#include "engine/sound/SoundMixer.h"
#include "engine/time/Clock.h"
#include "engine/time/Waits.h"
#include "engine/walking/Walking.h"

#include <memory>

namespace engine {

class Engine {
public:
    struct Options {
        std::shared_ptr<TimeSource> time = std::make_shared<DeviceTime>();
    };
    Engine()
        : Engine(Options()) {}
    explicit Engine(Options options);
    ~Engine();
    static Engine& Current();

    void RunFrame();
    /*  Frames until so much game time has passed, at least one.  */
    void RunFor(double seconds);
    bool IsRunning() const { return isRunning_; }
    void Quit() { isRunning_ = false; }

    /*  What the system says. Whoever owns the window raises them, between two frames.  */
    Event<bool> pauseChanged; /* true: the window is hidden */
    Event<bool> focusChanged;
    Event<> quitting;

private:
    struct FreedLast {
        FreedLast() { Graveyard::Open(); }
        ~FreedLast() { Graveyard::Close(); }
    };

    void TakeInput();

    FreedLast freedLast_;
    Clock clock_;
    Waits waits_;
    Tweens tweens_;
    SoundMixer sound_;
    Screen screen_;
    Layout layout_;
    PointerInput pointerInput_;
    Keyboard keyboard_;
    Gestures gestures_;
    PointerSystem pointerSystem_;
    Walking walking_;
    Bodies bodies_;
    World world_;
    bool isRunning_ = true;
};

}
