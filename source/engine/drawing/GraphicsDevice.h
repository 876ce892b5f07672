/*  The graphics device: OpenGL ES 3 in a window, or off screen where there is no display. One at a time; everything
    that draws asks for it by drawing while it lives.

        const auto device = GraphicsDevice::InWindow("Liftora", 1280, 720);
        if (!device) …                               // no display: the game goes on without a picture
        painter.Draw(scene, device->Screen());
        device->Show();  */
#pragma once

#include "engine/drawing/EdgeSmoother.h"
#include "engine/drawing/Image.h"

#include <cstdint>
#include <memory>
#include <string>

struct SDL_Window;

namespace engine {

/*  Where drawing goes.  */
struct DrawTarget {
    uint32_t frame = 0; /* OpenGL's name of the framebuffer */
    int width = 0, height = 0;
    /*  Whether all is drawn as cheaply as still looks right: light by the vertex, harder shadows, edges smoothed
        afterwards.  */
    bool isSimple = false;
};

class GraphicsDevice {
public:
    /*  Whether a window could be seen anywhere.  */
    static bool HasDisplay();
    /*  None, with a log line, when there is no display or no fitting driver.  */
    static std::unique_ptr<GraphicsDevice> InWindow(const std::string& title, int width, int height);
    /*  A device that only makes pictures; a processor is enough for it.  */
    static std::unique_ptr<GraphicsDevice> OffScreen();
    virtual ~GraphicsDevice() = default;

    /*  The processor does all its work, so every pixel counts.  */
    static bool IsSoftware();
    /*  The screen with its present size in pixels; nothing when off screen.  */
    virtual DrawTarget Screen() const = 0;
    /*  What was drawn into the screen appears.  */
    virtual void Show() = 0;
    virtual SDL_Window* Window() const = 0;
};

/*  A picture to draw into, with smooth edges; a simple one is asked to smooth them. It serves as a
    texture afterwards, or is read back.  */
class DrawnPicture {
public:
    DrawnPicture(int width, int height, bool isSimple = false);
    ~DrawnPicture();
    DrawnPicture(const DrawnPicture&) = delete;
    DrawnPicture& operator=(const DrawnPicture&) = delete;

    DrawTarget Target() const { return {samplesFrame_, width_, height_, isSimple_}; }
    /*  What was drawn since becomes visible in the texture. With smaller copies it looks right from afar, too.  */
    void Finish(bool withSmallerCopies = false);
    uint32_t Texture() const { return texture_; }
    /*  Smooths the edges of all that was drawn so far into a simple picture.  */
    void SmoothEdges();
    Image Read() const;
    /*  Fills the texture with an image of the same size, in place of drawing.  */
    void Write(const Image& image);

private:
    int width_, height_;
    bool isSimple_;
    uint32_t samplesFrame_ = 0, frame_ = 0, texture_ = 0;
    uint32_t buffers_[2] = {};
    EdgeSmoother smoother_;
    Image pixels_; /* while their edges are smoothed */
};

}
