/*
 * Takes the program from its options to an exit code: it finds the data folders, sets up engine,
 * models and templates, loads a scene and runs frames until the engine stops or the time is up.
 * The game can run in a window, without a picture, or off screen with a picture saved at the end.
 * If the options name an interface window, just that window is drawn to a file and no scene is
 * loaded.
 */
#include "game/application/Program.h"

#include "engine/Engine.h"
#include "engine/Facts.h"
#include "engine/Log.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/interface/WindowPictures.h"
#include "engine/files/Folders.h"
#include "engine/files/Resources.h"
#include "engine/sound/SoundBank.h"
#include "engine/templates/SceneLoader.h"
#include "engine/templates/TemplateLoader.h"
#include "game/demo/Stroller.h"
#include "game/world/EstateSource.h"
#include "platform/window/Display.h"

namespace Quillfen::Liftora {

using namespace engine;

namespace {
constexpr const char* firstScene = "Walk";
}

int Program::DrawWindow(const FilePath& home) const {
    // The device is not passed on, but the variable holds it until the drawing is done.
    const auto device = GraphicsDevice::OffScreen();
    if (!device) return 1;
    WindowPictures pictures(home, {.width = options_.width, .height = options_.height}, options_.language);
    EstateSource::AddTo(pictures.Templates(), home / "look", pictures.GetStudio().models);
    // The chain stops at the first failure, so a window that cannot be shown leaves no file.
    return pictures.Show(options_.window) && pictures.Draw().Write(options_.picture) ? 0 : 1;
}

int Program::Run() {
    Facts::Current().product = "Liftora";
    if (options_.folder.empty())
        Folders::UseOwn("liftora");
    else
        Folders::Use(options_.folder);
    // The code below relies on the order asked for: data[0] is "content" and data[1] is "look".
    std::vector<FilePath> data = Resources::FindFolders({"content", "look"});
    if (data.empty()) {
        Log::Error("[Start] The folders \"content\" and \"look\" are not beside the program: install the game anew");
        return 1;
    }
    // This is a copy, since the push_back that follows may move the elements of the vector.
    const FilePath look = data[1];
    data.push_back(data[0] / "machines");
    Resources::SetFolders(data);

    const bool isSeen = !options_.isHeadless && options_.picture.empty();
    // A run that nobody watches takes stepped time instead of the device's clock. The explicit
    // shared_ptr<TimeSource> gives both branches a common type.
    Engine engine({.time = isSeen ? std::shared_ptr<TimeSource>(std::make_shared<DeviceTime>())
                                  : std::make_shared<SteppedTime>()});
    if (!options_.window.empty()) return DrawWindow(look.parent_path());

    RegisterSounds();
    ModelLibrary models{Palette(Json::ReadFile(look / "palette.json"))};
    models.AddFolder(look / "world/recipes");
    models.Publish();
    std::unique_ptr<platform::Display> display;
    if (isSeen) display = platform::Display::InWindow(engine, look, models, options_.width, options_.height);
    if (!options_.picture.empty())
        display = platform::Display::OffScreen(look, models, options_.width, options_.height);
    if (isSeen && !display) {
        Log::Info("[Start] There is no display, so the game runs without a picture");
        // With no window to close, the run needs another end, so it gets 60 seconds unless the
        // options set a limit.
        if (!options_.seconds) options_.seconds = 60;
    }

    Register<Demo::Stroller>("Quillfen.Liftora.Demo.Stroller");
    TemplateReader reader;
    reader.AddFolder(look / "interface/templates");
    reader.AddFolder(look / "scenes");
    TemplateLoader templates(std::move(reader), Screen::Current().GetDevice());
    EstateSource::AddTo(templates, look, models);
    World::Current().SetSceneSource(SceneLoader::From(templates));
    // A load that is done at once counts as a failure: a scene that exists is still loading when
    // Load() returns.
    if (World::Current().Load(options_.scene.empty() ? firstScene : options_.scene)->IsDone())
        return 1; // there is none

    const Clock& clock = Clock::Current();
    // The limit is in game time and is tested before each frame, so a limit of 0 runs none.
    while (engine.IsRunning() && (!options_.seconds || clock.GameTime() < *options_.seconds)) {
        if (display) display->Take();
        engine.RunFrame();
        if (display) display->Show();
    }
    Log::Info("[Start] {0} frames in {1:F1} s of game time", clock.Frame(), clock.GameTime());
    if (const std::string arrived = Demo::Stroller::ListArrived(); !arrived.empty())
        Log::Info("[Start] Arrived: {0}", arrived);
    // If no picture was asked for, the result is 0. Otherwise it is 0 only when there is a display
    // and the picture could be saved.
    return options_.picture.empty() || (display && display->Save(options_.picture)) ? 0 : 1;
}

}
