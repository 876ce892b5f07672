/*
 * Brings frames to a window, or to a picture in memory, by joining the graphics device, the
 * renderer, the sound and the window's events. In each turn of the game loop Take passes on the
 * events, and Show draws and then sleeps; the first Show draws only a sketch. events_ exists just
 * for a window, and Take, Show and the destructor go by it. The window's place is kept in the
 * preferences from one start to the next.
 */
#include "platform/window/Display.h"

#include "engine/Engine.h"
#include "engine/drawing/Renderer.h"
#include "engine/files/Preferences.h"
#include "engine/interface/AwaitedPictures.h"
#include "engine/interface/Layout.h"
#include "engine/interface/Screen.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundMixer.h"
#include "engine/time/Clock.h"
#include "platform/window/WindowEvents.h"

#include <SDL.h>

#include <chrono>
#include <thread>

namespace platform {

using namespace engine;

namespace {
constexpr int iconSide = 128;
constexpr double leastSleep = 0.5; /* seconds; clocks are read one after the other */

/*  A window's place in the preferences: width, height, left, top, whether it fills the screen.  */
constexpr std::string_view placeKeys[] = {"window::width", "window::height", "window::left", "window::top",
                                          "window::maximized"};

// Without a kept width the place is left at its defaults. The left edge stands for the whole
// corner, since Keep writes both edges or neither.
WindowPlace KeptPlace() {
    const Preferences& kept = Preferences::Shared();
    const auto [width, height, left, top, isMaximized] = placeKeys;
    if (!kept.Has(width)) return {};
    WindowPlace place{.width = kept.Whole(width), .height = kept.Whole(height)};
    if (kept.Has(left)) place.corner = {kept.Whole(left), kept.Whole(top)};
    place.isMaximized = kept.Whole(isMaximized) != 0;
    return place;
}

void Keep(const WindowPlace& place) {
    Preferences& kept = Preferences::Shared();
    const auto [width, height, left, top, isMaximized] = placeKeys;
    kept.Set(width, place.width);
    kept.Set(height, place.height);
    kept.Set(isMaximized, place.isMaximized);
    // The corner of an earlier start then stays in the preferences.
    if (!place.corner) return;
    kept.Set(left, place.corner->left);
    kept.Set(top, place.corner->top);
}

/*  How long the machine has slept since it was started; only one of the two clocks counts that.  */
double SecondsAsleep() {
    const auto awake = std::chrono::steady_clock::now().time_since_epoch();
    // The value alone means little; Show looks at how much it has grown between two frames.
    return DeviceTime().Seconds() - std::chrono::duration<double>(awake).count();
}
}

Display::Display(std::unique_ptr<GraphicsDevice> device, const std::filesystem::path& look, ModelLibrary& models,
                 People& people, InterfaceLook& style)
    : device_(std::move(device))
    , renderer_(std::make_unique<Renderer>(look, models, people, style))
    , secondsAsleep_(SecondsAsleep()) {
    current_ = this;
}

Display::~Display() {
    // A display made later may have taken this place, and must keep it.
    if (current_ == this) current_ = nullptr;
    if (!events_) return;
    Keep(device_->Place());
    AwaitedPictures::count.reset(); // nobody draws them any more
}

std::unique_ptr<Display> Display::InWindow(Engine& engine, const std::filesystem::path& look, ModelLibrary& models,
                                           People& people, InterfaceLook& style, const WindowPlace& size) {
    auto device = GraphicsDevice::InWindow("Liftora", size.width > 0 ? size : KeptPlace());
    if (!device) return nullptr;
    // The constructor is private, so make_unique cannot reach it.
    std::unique_ptr<Display> display(new Display(std::move(device), look, models, people, style));
    display->LimitWindow(size);
    display->events_ = std::make_unique<WindowEvents>(engine, *display->device_);
    display->sound_ = std::make_unique<SoundDevice>(SoundMixer::Current());
    return display;
}

std::unique_ptr<Display> Display::OffScreen(const std::filesystem::path& look, ModelLibrary& models, People& people,
                                            InterfaceLook& style, int width, int height) {
    auto device = GraphicsDevice::OffScreen();
    if (!device) return nullptr;
    ScreenFacts screen = Screen::Current().Facts();
    screen.width = width;
    screen.height = height;
    Screen::Current().Set(screen);
    return std::unique_ptr<Display>(new Display(std::move(device), look, models, people, style));
}

void Display::LimitWindow(const WindowPlace& size) {
    const Json& rules = renderer_->look.tokens["window"];
    // A wish can only lower the limits: with rules of 800 by 600, a wish of 640 by 480 sets 640 by
    // 480, and one of 1920 by 1080 leaves 800 by 600.
    int width = int(rules["least_width"].Number()), height = int(rules["least_height"].Number());
    // Whoever asks for a smaller window gets it.
    if (size.width > 0) width = std::min(width, size.width), height = std::min(height, size.height);
    SDL_SetWindowMinimumSize(device_->Window(), width, height);
}

/*  Whatever needs the world's shaders, which take a slow driver seconds, comes after the first picture.  */
void Display::ShowFirst() {
    device_->Open();
    Take(); // the window system may have given it another size
    Layout::Current().Run();
    renderer_->DrawSketch(device_->Screen());
    device_->Show();
    GiveIcon();
}

void Display::GiveIcon() {
    const std::string recipe(renderer_->look.tokens["window"]["icon"].Text());
    if (!renderer_->models.Has(recipe)) return;
    Image icon = renderer_->DrawThumbnail(recipe, iconSide);
    // The surface borrows the pixels of icon, at 128 * 4 = 512 bytes a row, so icon must live
    // until the surface is freed. SDL makes its own copy for the window.
    SDL_Surface* const surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), iconSide, iconSide, 32,
                                                                    iconSide * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(device_->Window(), surface);
    SDL_FreeSurface(surface);
}

void Display::Take() {
    if (events_) events_->Take();
}

void Display::Show() {
    // While the engine sleeps this returns before hasShown_ is set, so the sketch still comes
    // first afterwards.
    if (!events_ || Engine::Current().IsAsleep()) return;
    if (!std::exchange(hasShown_, true)) return ShowFirst();

    const double slept = SecondsAsleep();
    // The newest value is kept each time, so small drift between the clocks does not add up. From
    // 100 to 100.2 nothing happens; from 100 to 160 DrawAnew is called.
    if (slept > std::exchange(secondsAsleep_, slept) + leastSleep) renderer_->DrawAnew();
    const DrawTarget screen = device_->Screen();
    if (pacer_.SetDisplay(device_->RefreshRate(), screen.isSimple)) SDL_GL_SetSwapInterval(pacer_.Refreshes());
    // Follows SetDisplay, which can change how long a frame should last.
    quality_.Begin(screen.isSimple, pacer_.SecondsOfAFrame());
    renderer_->Draw(screen, &quality_);
    AwaitedPictures::count = renderer_->interface->AwaitedCount();
    device_->Show();
    device_->NotePlace();
    const double shown = DeviceTime().Seconds();
    // NextFrame gives no time before shown, so the sleep is never negative.
    std::this_thread::sleep_for(std::chrono::duration<double>(pacer_.NextFrame(shown) - shown));
}

Image Display::Capture() {
    const ScreenFacts& screen = Screen::Current().Facts();
    DrawnPicture picture(screen.width, screen.height, device_->Screen().isSimple);
    // Lifts the time limit for pictures during this one drawing; the old value must return before
    // the next Show.
    const double usual = std::exchange(renderer_->interface->secondsForPictures, InterfacePainter::unlimited);
    renderer_->Draw(picture.Target());
    renderer_->interface->secondsForPictures = usual;
    picture.Finish();
    return picture.Read();
}

bool Display::Save(const std::filesystem::path& file) { return Capture().Write(file); }

}
