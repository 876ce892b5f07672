#include "platform/window/Display.h"

#include "engine/Engine.h"
#include "engine/drawing/Renderer.h"
#include "engine/interface/AwaitedPictures.h"
#include "engine/interface/Screen.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundMixer.h"
#include "platform/window/WindowEvents.h"

#include <SDL.h>

#include <thread>

namespace platform {

using namespace engine;

namespace {
constexpr std::chrono::microseconds frameTime(1'000'000 / 60), simpleFrameTime(1'000'000 / 30);
constexpr int iconSide = 128;
}

Display::Display(std::unique_ptr<GraphicsDevice> device, const std::filesystem::path& look, ModelLibrary& models,
                 People& people, InterfaceLook& style)
    : device_(std::move(device))
    , renderer_(std::make_unique<Renderer>(look, models, people, style)) {
    current_ = this;
}

Display::~Display() {
    if (current_ == this) current_ = nullptr;
}

std::unique_ptr<Display> Display::InWindow(Engine& engine, const std::filesystem::path& look, ModelLibrary& models,
                                           People& people, InterfaceLook& style, int width, int height) {
    auto device = GraphicsDevice::InWindow("Liftora", width, height);
    if (!device) return nullptr;
    std::unique_ptr<Display> display(new Display(std::move(device), look, models, people, style));
    display->LimitWindow(width, height);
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

void Display::LimitWindow(int width, int height) {
    const Json& rules = renderer_->look.tokens["window"];
    // Whoever asks for a smaller window gets it.
    SDL_SetWindowMinimumSize(device_->Window(), std::min(width, int(rules["least_width"].Number())),
                             std::min(height, int(rules["least_height"].Number())));
}

/*  Whatever needs the world's shaders, which take a slow driver seconds, comes after the first picture.  */
void Display::ShowFirst() {
    renderer_->DrawSketch(device_->Screen());
    device_->Show();
    GiveIcon();
}

void Display::GiveIcon() {
    const std::string recipe(renderer_->look.tokens["window"]["icon"].Text());
    if (!renderer_->models.Has(recipe)) return;
    Image icon = renderer_->DrawThumbnail(recipe, iconSide);
    SDL_Surface* const surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), iconSide, iconSide, 32,
                                                                    iconSide * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(device_->Window(), surface);
    SDL_FreeSurface(surface);
}

void Display::Take() {
    if (events_) events_->Take();
}

void Display::Show() {
    if (!events_ || Engine::Current().IsAsleep()) return;
    if (!std::exchange(hasShown_, true)) return ShowFirst();
    const DrawTarget screen = device_->Screen();
    renderer_->Draw(screen);
    AwaitedPictures::count = renderer_->interface->AwaitedCount();
    device_->Show();
    nextFrame_ = std::max(nextFrame_ + (screen.isSimple ? simpleFrameTime : frameTime),
                          std::chrono::steady_clock::now()); // no hurry after a slow frame
    std::this_thread::sleep_until(nextFrame_);
}

Image Display::Capture() {
    const ScreenFacts& screen = Screen::Current().Facts();
    DrawnPicture picture(screen.width, screen.height, device_->Screen().isSimple);
    const double usual = std::exchange(renderer_->interface->secondsForPictures, InterfacePainter::unlimited);
    renderer_->Draw(picture.Target());
    renderer_->interface->secondsForPictures = usual;
    picture.Finish();
    return picture.Read();
}

bool Display::Save(const std::filesystem::path& file) { return Capture().Write(file); }

}
