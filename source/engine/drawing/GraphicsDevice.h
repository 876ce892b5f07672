/*  The graphics device: OpenGL ES 3 in a window, or off screen where there is no display. One at a time; everything
    that draws asks for it by drawing while it lives.

        const auto device = GraphicsDevice::InWindow("Liftora", {.width = 1280, .height = 720});
        if (!device) …                               // no display: the game goes on without a picture
        device->Open();                              // take the window's events before you draw: it may have another size
        painter.Draw(scene, device->Screen());
        device->Show();  */
#pragma once

#include "engine/drawing/EdgeSmoother.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/WindowPlace.h"

#include <cstdint>
#include <memory>
#include <string>

struct SDL_Window;

namespace engine {

/*  Where drawing goes.  */
struct DrawTarget {
    uint32_t frame = 0; /* OpenGL's name of the framebuffer */
    int width = 0, height = 0;
    /*  Whether all is drawn as cheaply as still looks right: light by the vertex, harder shadows.  */
    bool isSimple = false;
    bool hasSamples = false; /* the device smooths edges while it draws */
};

class GraphicsDevice {
public:
    /*  Whether a window could be seen anywhere.  */
    static bool HasDisplay();
    /*  A window that is still hidden. None, with a log line, when there is no display or no fitting driver.  */
    static std::unique_ptr<GraphicsDevice> InWindow(const std::string& title, const WindowPlace& place);
    /*  A device that only makes pictures; a processor is enough for it.  */
    static std::unique_ptr<GraphicsDevice> OffScreen();
    virtual ~GraphicsDevice() = default;

    /*  The processor does all its work, so every pixel counts.  */
    static bool IsSoftware();
    /*  The screen with its present size in pixels; nothing when off screen.  */
    virtual DrawTarget Screen() const = 0;
    /*  What was drawn into the screen appears.  */
    virtual void Show() = 0;
    /*  These are about the window; there is none off screen.  */
    virtual SDL_Window* Window() const { return nullptr; }
    virtual void Open() {}
    /*  That of the display on which it is, in pictures a second; 0 if nobody knows.  */
    virtual int RefreshRate() const { return 0; }
    /*  Notes where it stands. Call it in each frame: one that fills the screen no longer knows where it stood before.  */
    virtual void NotePlace() {}
    /*  Where the next start should open it: the noted place, and whether it fills the screen.  */
    virtual WindowPlace Place() const { return {}; }
};

/*  A picture to draw into, with smooth edges. In a simple one a device that draws in software has no samples for them,
    so it is asked to smooth them afterwards. It serves as a texture when it is finished, or is read back.  */
class DrawnPicture {
public:
    static constexpr int mostSamples = 4; /* of a pixel */
    DrawnPicture(int width, int height, bool isSimple = false, int samples = mostSamples);
    ~DrawnPicture();
    DrawnPicture(const DrawnPicture&) = delete;
    DrawnPicture& operator=(const DrawnPicture&) = delete;

    DrawTarget Target() const { return {samplesFrame_, width_, height_, isSimple_, samples_ > 0}; }
    /*  What was drawn since becomes visible in the texture. With smaller copies it looks right from afar, too.  */
    void Finish(bool withSmallerCopies = false);
    uint32_t Texture() const { return texture_; }
    /*  Smooths the edges of all that was drawn so far, where there are no samples.  */
    void SmoothEdges();
    Image Read() const;
    /*  Fills the texture with an image of the same size, in place of drawing.  */
    void Write(const Image& image);

private:
    int width_, height_;
    bool isSimple_;
    int samples_ = 0;
    uint32_t samplesFrame_ = 0, frame_ = 0, texture_ = 0;
    uint32_t buffers_[2] = {};
    EdgeSmoother smoother_;
    Image pixels_; /* while their edges are smoothed */
};

}
