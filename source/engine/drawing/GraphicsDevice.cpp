/*
 * Opens an OpenGL ES 3 context, in an SDL window or through EGL with no surface at all, and
 * manages the framebuffers and textures of pictures drawn with it. Both factories build a device,
 * let Make take the steps that can fail, and return null with a warning if one does; the
 * destructors release whatever a half-made device had. Make leaves the context current, and a
 * DrawnPicture needs it from its constructor to its destructor. Such a picture is drawn through
 * Target, smoothed if it has no samples, and then finished, after which its texture can be used or
 * read back.
 */
#include "engine/drawing/GraphicsDevice.h"

#include "engine/Log.h"
#include "engine/drawing/GraphicsCalls.h"
#include "engine/drawing/Quality.h"

#include <SDL.h>
#include <epoxy/egl.h>
#include <malloc.h>
#include <pthread.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <ctime>
#include <utility>
#include <vector>

#if defined(__GLIBC__) && !__has_feature(address_sanitizer) && !__has_feature(thread_sanitizer)
/*  The software driver destroys the lock of a finished picture while its drawing thread may still be letting go of it
    (lp_fence.c, seen up to Mesa 26), and what that thread writes then damages the heap. The driver finds this function
    before the system's. It waits until the lock is free; nothing else has to be done for one.  */
extern "C" __attribute__((visibility("default"))) int pthread_mutex_destroy(pthread_mutex_t* lock) noexcept {
    // pthread_mutex_timedlock wants a moment on the real-time clock, not a duration, so this is
    // now plus one second, the longest that a caller can be held up.
    timespec patience{};
    clock_gettime(CLOCK_REALTIME, &patience);
    ++patience.tv_sec;
    const int taken = pthread_mutex_timedlock(lock, &patience);
    // EOWNERDEAD also means that the lock was taken, though its former owner died, so it has to be
    // let go as well. After a second in vain the answer is EBUSY, as is usual for destroying a
    // lock that is still held.
    return taken == 0 || taken == EOWNERDEAD ? pthread_mutex_unlock(lock) : EBUSY;
}
#endif

namespace engine {

namespace {
// SDL's video must have been started, or there is no driver name to compare. The two drivers named
// here run without showing anything to anybody.
bool IsVideoDriverSeen() {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver != "offscreen" && driver != "dummy";
}

/*  A software driver takes and frees many megabytes in every frame; given back each
    time, they have to be zeroed anew.  */
void KeepFreedMemory() {
#ifdef __GLIBC__
    // Blocks below 32 MB now come from the heap instead of a mapping of their own, which would go
    // back to the system as soon as it is freed. The second setting lets up to 128 MB lie free at
    // the heap's end before it shrinks. Setting them also stops glibc from adjusting these limits
    // by itself.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 128 << 20);
#endif
}

class WindowDevice : public GraphicsDevice {
public:
    ~WindowDevice() override {
        // The context goes before its window and the window before the video system. Each is
        // checked because Make may have stopped at any of these steps.
        if (context_) SDL_GL_DeleteContext(context_);
        if (window_) SDL_DestroyWindow(window_);
        if (started_) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    bool Make(const std::string& title, const WindowPlace& wanted) {
        started_ = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
        if (!started_) return false;
        // SDL_SetError returns -1, so the comparison is false: this stores the message that
        // InWindow will log and fails in one go.
        if (!IsVideoDriverSeen()) return SDL_SetError("there is no display") == 0;
        // SDL chooses the window's pixel format by these attributes, so they have to be set before
        // MakeWindow.
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        // The world comes from a picture of its own, which has depths and samples.
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GL_FRAMEBUFFER_SRGB_CAPABLE, 0);
        MakeWindow(title, wanted);
        // This covers a missing window too, since MakeWindow only tries for a context when it has
        // one.
        if (!context_) return false;
        // Some systems give such a window unasked, and would lighten the finished colours once more.
        if (epoxy_has_gl_extension("GL_EXT_sRGB_write_control")) gl.Disable(GL_FRAMEBUFFER_SRGB_EXT);
        isSoftware_ = IsSoftware();
        if (isSoftware_) KeepFreedMemory();
        return true;
    }

    DrawTarget Screen() const override {
        // The frame stays 0, which is the window's own framebuffer. The size is asked for anew
        // each time and is in pixels, which on a dense display are more than the window's units.
        DrawTarget screen{.isSimple = isSoftware_ && Quality::level <= Quality::everyday};
        SDL_GL_GetDrawableSize(window_, &screen.width, &screen.height);
        return screen;
    }
    void Show() override { SDL_GL_SwapWindow(window_); }
    SDL_Window* Window() const override { return window_; }
    void Open() override {
        SDL_ShowWindow(window_);
        if (!place_.isMaximized) return;
        // One that was created maximized would keep its old size on Wayland, for which strict compositors end the game.
        SDL_MaximizeWindow(window_);
        // At 3 ms a turn this waits 60 ms at most. Pumping the events lets SDL learn of the answer
        // and update the flags, while the events stay queued for the game.
        constexpr int mostWaits = 20; // there may be no window manager to answer
        for (int wait = 0; wait < mostWaits && !(SDL_GetWindowFlags(window_) & SDL_WINDOW_MAXIMIZED); ++wait) {
            SDL_Delay(3);
            SDL_PumpEvents();
        }
    }
    int RefreshRate() const override {
        SDL_DisplayMode mode{};
        // The display index is negative when SDL cannot tell it, and the first display is then
        // taken. If the mode cannot be had either, the zeroed one gives 0.
        SDL_GetCurrentDisplayMode(std::max(SDL_GetWindowDisplayIndex(window_), 0), &mode);
        return mode.refresh_rate;
    }
    void NotePlace() override {
        const uint32_t state = SDL_GetWindowFlags(window_);
        // This is noted before the early return, while size and corner keep the values of the last
        // ordinary state. A maximized window can so be given back its former size at the next
        // start.
        place_.isMaximized = state & SDL_WINDOW_MAXIMIZED;
        constexpr uint32_t unusual =
            SDL_WINDOW_MAXIMIZED | SDL_WINDOW_MINIMIZED | SDL_WINDOW_FULLSCREEN_DESKTOP | SDL_WINDOW_HIDDEN;
        if (state & unusual) return;
        WindowPlace::Corner corner{};
        int above = 0, beside = 0;
        SDL_GetWindowSize(window_, &place_.width, &place_.height);
        SDL_GetWindowPosition(window_, &corner.left, &corner.top);
        SDL_GetWindowBordersSize(window_, &above, &beside, nullptr, nullptr);
        // SDL tells where the contents begin, but the corner kept is that of the frame around
        // them. Contents at 100, 80 with a border of 5 at the left and a title bar of 30 give 95,
        // 50.
        place_.corner = {corner.left - beside, corner.top - above};
    }
    WindowPlace Place() const override { return place_; }

private:
    void MakeWindow(const std::string& title, const WindowPlace& wanted) {
        std::vector<DisplayRoom> displays;
        for (int display = 0; display < SDL_GetNumVideoDisplays(); ++display)
            if (SDL_Rect room; SDL_GetDisplayUsableBounds(display, &room) == 0)
                displays.push_back({room.x, room.y, room.w, room.h});
        // Displays that do not tell their bounds were left out. The place that results is kept, so
        // Place has an answer even before NotePlace is first called.
        place_ = wanted.On(displays);
        constexpr uint32_t kind =
            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN;
        constexpr int inTheMiddle = SDL_WINDOWPOS_CENTERED;
        // Without a noted corner both coordinates become SDL's special value for a centred window.
        const auto [left, top] = place_.corner.value_or(WindowPlace::Corner{inTheMiddle, inTheMiddle});
        window_ = SDL_CreateWindow(title.c_str(), left, top, place_.width, place_.height, kind);
        if (window_) context_ = SDL_GL_CreateContext(window_);
    }

    bool started_ = false, isSoftware_ = false;
    WindowPlace place_;
    SDL_Window* window_ = nullptr;
    SDL_GLContext context_ = nullptr;
};

class OffScreenDevice : public GraphicsDevice {
public:
    ~OffScreenDevice() override {
        if (!display_) return;
        // EGL puts off destroying a context that is still current, so it is released first.
        eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        if (context_) eglDestroyContext(display_, context_); // the display is the driver's own and stays
    }

    bool Make() {
        if (!epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless")) return false;
        display_ = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
        if (!display_ || !eglInitialize(display_, nullptr, nullptr)) return false;
        // The surface type has to be named: left out, EGL looks for configurations that can draw
        // to windows, which this platform does not offer.
        const EGLint wanted[] = {EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_NONE};
        const EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
        EGLConfig config = nullptr;
        EGLint count = 0;
        eglBindAPI(EGL_OPENGL_ES_API);
        // The call also succeeds when nothing fits, and then only the count tells.
        if (!eglChooseConfig(display_, wanted, &config, 1, &count) || count == 0) return false;
        context_ = eglCreateContext(display_, config, EGL_NO_CONTEXT, version);
        if (!context_ || !eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, context_)) return false;
        if (IsSoftware()) KeepFreedMemory();
        return true;
    }

    // There is no framebuffer 0 with a size here, so whoever draws off screen needs a DrawnPicture
    // as the target.
    DrawTarget Screen() const override { return {}; }
    void Show() override { gl.Finish(); }

private:
    EGLDisplay display_ = nullptr;
    EGLContext context_ = nullptr;
};
}

bool GraphicsDevice::IsSoftware() {
    // Needs a current context. The text is null without an answer, and told is tested before the
    // search so that strstr is not given null.
    const auto* const told = reinterpret_cast<const char*>(gl.GetString(GL_RENDERER));
    const auto isNamed = [told](const char* driver) { return std::strstr(told, driver) != nullptr; };
    return told && std::ranges::any_of(std::array{"llvmpipe", "softpipe", "SwiftShader", "Software"}, isNamed);
}

bool GraphicsDevice::HasDisplay() {
    // The window systems' libraries complain on the terminal when they are asked without a desktop session.
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY") && !std::getenv("SDL_VIDEODRIVER")) return false;
    // SDL counts starts and stops of a subsystem, so this pair does not end the video of a window
    // that is already open.
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    const bool isSeen = IsVideoDriverSeen();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return isSeen;
}

std::unique_ptr<GraphicsDevice> GraphicsDevice::InWindow(const std::string& title, const WindowPlace& place) {
    auto device = std::make_unique<WindowDevice>();
    if (device->Make(title, place)) return device;
    // The message is read while the failed device still lives; its destructor calls SDL again and
    // runs only on return.
    Log::Warning("[Drawing] no window: {0}", SDL_GetError());
    return nullptr;
}

std::unique_ptr<GraphicsDevice> GraphicsDevice::OffScreen() {
    auto device = std::make_unique<OffScreenDevice>();
    if (device->Make()) return device;
    Log::Warning("[Drawing] no pictures off screen: EGL says {0}; libegl1 and libgl1-mesa-dri are needed",
                 eglGetError());
    return nullptr;
}

// Makes two framebuffers: frame_ always holds the texture, and samplesFrame_ is the one drawn
// into. With samples the latter has a colour buffer of its own that Finish copies over; without
// them it holds the same texture and nothing needs copying. It stays bound afterwards.
DrawnPicture::DrawnPicture(int width, int height, bool isSimple, int samples)
    : width_(width)
    , height_(height)
    , isSimple_(isSimple) {
    gl.GenTextures(1, &texture_);
    gl.BindTexture(GL_TEXTURE_2D, texture_);
    gl.TexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        gl.TexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_EDGE);
    // OpenGL's default filter for shrinking expects smaller copies. Without this the texture would
    // count as incomplete until they are made.
    for (const GLenum size : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        gl.TexParameteri(GL_TEXTURE_2D, size, GL_LINEAR);
    const auto drawIntoTexture = [this] {
        gl.FramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture_, 0);
    };
    gl.GenFramebuffers(1, &frame_);
    gl.BindFramebuffer(GL_FRAMEBUFFER, frame_);
    drawIntoTexture();

    // Stays 0 for a simple picture on a software device; otherwise the driver's limit is cut to
    // what was asked for. A limit of 8 and a wish for 4 give 4.
    if (!isSimple || !GraphicsDevice::IsSoftware()) gl.GetIntegerv(GL_MAX_SAMPLES, &samples_);
    samples_ = std::min(samples_, samples);
    const auto addBuffer = [&](uint32_t buffer, GLenum format, GLenum place) {
        gl.BindRenderbuffer(GL_RENDERBUFFER, buffer);
        gl.RenderbufferStorageMultisample(GL_RENDERBUFFER, samples_, format, width, height);
        gl.FramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
    };
    gl.GenFramebuffers(1, &samplesFrame_);
    gl.GenRenderbuffers(2, buffers_);
    gl.BindFramebuffer(GL_FRAMEBUFFER, samplesFrame_);
    if (samples_ == 0)
        drawIntoTexture();
    else
        addBuffer(buffers_[0], GL_RGBA8, GL_COLOR_ATTACHMENT0);
    // With 0 samples this makes an ordinary buffer. All parts of a framebuffer must agree in their
    // samples, so depth follows whatever the colour has.
    addBuffer(buffers_[1], GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT);
}

DrawnPicture::~DrawnPicture() {
    gl.DeleteTextures(1, &texture_);
    gl.DeleteRenderbuffers(2, buffers_);
    gl.DeleteFramebuffers(1, &frame_);
    gl.DeleteFramebuffers(1, &samplesFrame_);
}

void DrawnPicture::Finish(bool withSmallerCopies) {
    gl.BindFramebuffer(GL_READ_FRAMEBUFFER, samplesFrame_);
    if (samples_ > 0) {
        gl.BindFramebuffer(GL_DRAW_FRAMEBUFFER, frame_);
        // The copy averages the samples of each pixel. OpenGL ES requires both rectangles to be
        // the same for that.
        gl.BlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    // Otherwise a phone's chip writes them to its memory, each as large as the picture.
    constexpr GLenum served[] = {GL_DEPTH_STENCIL_ATTACHMENT, GL_COLOR_ATTACHMENT0};
    // Without samples the colour attachment is the texture itself and must survive, so only the
    // first entry is dropped; their order matters. The depths are undefined afterwards, and the
    // next drawing has to clear them.
    gl.InvalidateFramebuffer(GL_READ_FRAMEBUFFER, samples_ > 0 ? 2 : 1, served);
    if (!withSmallerCopies) return;
    gl.BindTexture(GL_TEXTURE_2D, texture_);
    gl.GenerateMipmap(GL_TEXTURE_2D);
    // The filter outlasts this call. A picture once finished with copies should be finished so
    // each time, or from afar it shows old ones.
    gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                     isSimple_ ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR);
    if (isSimple_) return;
    const auto* const extras = reinterpret_cast<const char*>(gl.GetString(GL_EXTENSIONS));
    const bool sharpWhenAslant = extras && std::strstr(extras, "GL_EXT_texture_filter_anisotropic");
    if (sharpWhenAslant) gl.TexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_ANISOTROPY_EXT, 4);
}

// Call it before Finish, so that smaller copies are made from the smoothed pixels. Without
// samples, samplesFrame_ draws into the texture, so what is read here goes back to the same place,
// in the device's own row order and without turning.
void DrawnPicture::SmoothEdges() {
    if (samples_ > 0) return;
    if (pixels_.width != width_) pixels_ = Image(width_, height_);
    gl.BindFramebuffer(GL_FRAMEBUFFER, samplesFrame_);
    gl.ReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels_.pixels.data());
    smoother_.Smooth(pixels_);
    gl.BindTexture(GL_TEXTURE_2D, texture_);
    gl.TexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels_.pixels.data());
}

// Row 0 of an image three rows high goes to the device's row 2. This fills the texture directly:
// with samples, a later Finish would copy the drawn buffer over it.
void DrawnPicture::Write(const Image& image) {
    gl.BindTexture(GL_TEXTURE_2D, texture_);
    for (int y = 0; y < height_; ++y) // the device's rows begin at the bottom
        gl.TexSubImage2D(GL_TEXTURE_2D, 0, 0, height_ - 1 - y, width_, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                         &image.pixels[size_t(y) * size_t(width_)]);
}

// Reads the texture's framebuffer, so a picture with samples must be finished first. Rows are then
// swapped in pairs: of five, 0 with 4 and 1 with 3, while the middle one stays.
Image DrawnPicture::Read() const {
    Image image(width_, height_);
    gl.BindFramebuffer(GL_FRAMEBUFFER, frame_);
    gl.ReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    for (int y = 0; y < height_ / 2; ++y) // the device's rows begin at the bottom
        std::swap_ranges(&image.At(0, y), &image.At(0, y) + width_, &image.At(0, height_ - 1 - y));
    return image;
}

}
