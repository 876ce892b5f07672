/*  The running program, without the game: one frame after the other, each with the same steps in the same order.

        Engine engine({.time = std::make_shared<SteppedTime>()});
        World::Create("Main").Add<Game>();
        while (engine.IsRunning()) engine.RunFrame();  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/interface/Layout.h"
#include "engine/interface/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/World.h"
#include "engine/pointer/Colliders.h"
#include "engine/pointer/Gestures.h"
#include "engine/pointer/Keyboard.h"
#include "engine/pointer/PointerInput.h"
#include "engine/pointer/PointerSystem.h"
#include "engine/sound/SoundMixer.h"
#include "engine/time/Background.h"
#include "engine/time/Clock.h"
#include "engine/time/Waits.h"

#include <limits>
#include <memory>
#include <optional>

namespace engine {

class Engine : public EnginePart<Engine> {
public:
    struct Options {
        std::shared_ptr<TimeSource> time = std::make_shared<DeviceTime>();
    };
    Engine()
        : Engine(Options()) {}
    explicit Engine(Options options);
    ~Engine();

    /*  Does nothing while the engine sleeps.  */
    void RunFrame();
    /*  Frames until so much game time has passed, at least one.  */
    void RunFor(double seconds);
    bool IsRunning() const { return isRunning_; }

    /*  Called between two frames, by whoever owns the window. A pause is told at once and silences the sound; one more
        frame runs, in which the game saves, and what is being written is finished. Then the engine sleeps until it is
        resumed.  */
    void SetPaused(bool paused);
    bool IsAsleep() const { return isAsleep_; }
    /*  May be called from anywhere: the next frame begins a pause, and in place of sleeping the engine tells `quitting`
        and ends.  */
    void Quit() { isLeaving_ = true; }
    /*  Makes the signals by which the system or the terminal ends the whole process a Quit.  */
    static void QuitOnEndSignals();
    bool IsLeaving() const;

    /*  How many seconds of each frame go to what is loaded in the background.  */
    double loadingBudget = std::numeric_limits<double>::infinity();

    Event<bool> pauseChanged; /* true: the window is hidden, or the program is about to end */
    Event<bool> focusChanged;
    void SetFocus(bool hasFocus) { focusChanged(hasFocus_ = hasFocus); }
    bool HasFocus() const { return hasFocus_; }
    Event<> stillAsleep; /* whoever owns the window tells it a few times a second while the engine sleeps */
    Event<> quitting;

private:
    struct FreedLast {
        FreedLast() { Graveyard::Open(); }
        ~FreedLast() { Graveyard::Close(); }
    };

    void RunSteps();
    void TakeInput();
    void TellPause(bool paused);

    FreedLast freedLast_;
    Clock clock_;
    Waits waits_;
    BackgroundWorker background_;
    Tweens tweens_;
    SoundMixer sound_;
    Screen screen_;
    Layout layout_;
    PointerInput pointerInput_;
    Keyboard keyboard_;
    Gestures gestures_;
    PointerSystem pointerSystem_;
    Navigation navigation_;
    Colliders colliders_;
    World world_;
    bool isPaused_ = false;
    bool isAsleep_ = false;
    bool isLeaving_ = false;
    bool isRunning_ = true;
    bool hasFocus_ = true;
};

}
