#include "game/app/Program.h"

#include "engine/Log.h"
#include "engine/files/Folders.h"
#include "engine/preview/WindowPictures.h"
#include "game/app/Application.h"
#include "game/gym/world/EstateSource.h"
#include "platform/window/Display.h"

namespace Quillfen::Liftora {

int Program::Run() {
    if (options_.folder.empty())
        Folders::UseOwn("liftora");
    else
        Folders::Use(options_.folder);
    const bool isSeen = !options_.isHeadless && options_.picture.empty();
    Application::Setup setup;
    if (isSeen) setup.time = std::make_shared<DeviceTime>();
    Application application(std::move(setup));
    return options_.window.empty() ? Play(application, isSeen) : DrawWindow(application.look.parent_path());
}

int Program::Play(Application& application, bool isSeen) {
    Engine& engine = application.engine;
    std::unique_ptr<Display> display;
    if (isSeen)
        display = Display::InWindow(engine, application.look, application.models, application.style, options_.width,
                                    options_.height);
    else if (!options_.picture.empty())
        display = Display::OffScreen(application.look, application.models, application.style, options_.width,
                                     options_.height);
    if (isSeen && !display) {
        Log::Info("[Start] There is no display, so the game runs without a picture");
        if (!options_.seconds) options_.seconds = 60;
    }

    if (options_.scene.empty())
        application.Start();
    else
        application.Show(options_.scene);

    const Clock& clock = Clock::Current();
    const auto runFrame = [&] {
        if (display) display->Take();
        engine.RunFrame();
        if (display) display->Show();
    };
    while (!engine.IsLeaving() && (!options_.seconds || clock.GameTime() < *options_.seconds)) runFrame();
    const bool isPictureMissing = !options_.picture.empty() && !(display && display->Save(options_.picture));
    engine.Quit();
    while (engine.IsRunning()) runFrame();
    Log::Info("[Start] {0} frames in {1:F1} s of game time", clock.Frame(), clock.GameTime());
    return isPictureMissing ? 1 : 0;
}

int Program::DrawWindow(const FilePath& home) const {
    const auto device = GraphicsDevice::OffScreen();
    if (!device) return 1;
    WindowPictures pictures(home, {.width = options_.width, .height = options_.height}, options_.language);
    EstateSource::AddTo(pictures.Templates(), home / "look", pictures.GetRenderer().models);
    return pictures.Show(options_.window) && pictures.Draw().Write(options_.picture) ? 0 : 1;
}

}
