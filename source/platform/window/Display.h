/*  What the player sees, hears and touches: a window with the game's picture, or the picture alone for whoever wants to
    save it. There may be no display at all; the game runs on without one.

        const auto display = Display::InWindow(engine, lookFolder, models, people, interfaceLook);
        while (engine.IsRunning()) {
            display->Take();                   // what the player has done since
            engine.RunFrame();
            display->Show();
        }  */
#pragma once

#include "engine/drawing/AdaptiveQuality.h"
#include "engine/drawing/GraphicsDevice.h"
#include "platform/window/FramePacer.h"

#include <filesystem>
#include <memory>

namespace engine {
class Engine;
class InterfaceLook;
class Json;
class ModelLibrary;
class People;
class SoundDevice;
class Renderer;
}

namespace platform {

class WindowEvents;

class Display {
public:
    /*  None, with a log line, where there is no display or no graphics device. Without a size the window has that of
        the last start, and its place.  */
    static std::unique_ptr<Display> InWindow(engine::Engine& engine, const std::filesystem::path& look,
                                             engine::ModelLibrary& models, engine::People& people,
                                             engine::InterfaceLook& style, const engine::WindowPlace& size = {});
    static std::unique_ptr<Display> OffScreen(const std::filesystem::path& look, engine::ModelLibrary& models,
                                              engine::People& people, engine::InterfaceLook& style, int width,
                                              int height);
    ~Display();
    /*  None while nothing is drawn.  */
    static Display* Current() { return current_; }

    void Take();
    /*  Draws the frame, and waits until the next one is due.  */
    void Show();
    /*  What the screen shows now; in memory, and as a PNG file.  */
    engine::Image Capture();
    bool Save(const std::filesystem::path& file);

private:
    Display(std::unique_ptr<engine::GraphicsDevice> device, const std::filesystem::path& look,
            engine::ModelLibrary& models, engine::People& people, engine::InterfaceLook& style);
    void LimitWindow(const engine::WindowPlace& size);
    void ShowFirst();
    void GiveIcon();

    static inline Display* current_ = nullptr;
    std::unique_ptr<engine::GraphicsDevice> device_;
    std::unique_ptr<engine::Renderer> renderer_;
    std::unique_ptr<engine::SoundDevice> sound_;
    std::unique_ptr<WindowEvents> events_; /* none off screen */
    bool hasShown_ = false;
    engine::AdaptiveQuality quality_;
    FramePacer pacer_;
    double secondsAsleep_;
};

}
