/*  Hands on what the window system says: fingers, mouse, keys, typed text, the window's size, that it is hidden, that
    the player wants to leave. Ask it between two frames.

        WindowEvents events(engine, *device);
        while (engine.IsRunning()) {
            events.Take();
            engine.RunFrame();
        }  */
#pragma once

#include "engine/values/Maths.h"

namespace engine {
class Engine;
class GraphicsDevice;
}

namespace platform {

class WindowEvents {
public:
    /*  Both must outlive it.  */
    WindowEvents(engine::Engine& engine, engine::GraphicsDevice& device);

    /*  While the engine sleeps, so does this: until the window is seen again or the program has to end.  */
    void Take();

private:
    void TakeWaiting();
    void TakeWindow(int event);
    void TakeKey(int key, bool isDown);
    void MeasureScreen();
    engine::Vector2 PixelOf(int x, int y) const; /* of the window's own measure, which counts from above */

    engine::Engine& engine_;
    engine::GraphicsDevice& device_;
    engine::Vector2 scale_{1}; /* pixels for a unit of the window system */
    bool isShortcut_ = false;  /* the latest key: some window systems say that it types its letter, too */
};

}
