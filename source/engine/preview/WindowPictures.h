/*  Pictures of windows, all other templates of the interface and scenes, without the game behind them: samples stand in
    place of its data. To look at what one changes, and for tests.

        WindowPictures pictures(home, {.width = 1920, .height = 1080}, "ar");
        if (pictures.Show("UnlockWindow.waiting")) pictures.Draw().Write("window.png");

    Needs a graphics device and a running engine.  */
#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/templates/TemplateLoader.h"

#include <map>

namespace engine {

class SceneWork;

class WindowPictures {
public:
    /*  The folder in which "look" and "content" lie.  */
    explicit WindowPictures(const std::filesystem::path& home, const ScreenFacts& screen,
                            std::string_view language = "en");
    WindowPictures(const WindowPictures&) = delete;
    ~WindowPictures();

    /*  A template by its name, or one of its samples by that, over a small gym or on a plain ground, as the widget kit
        always is; or a scene. False, with a log line, for an unknown one.  */
    bool Show(std::string_view sample, bool isPlain = false);
    /*  Shows another one over what is there.  */
    bool ShowToo(std::string_view sample);
    Image Draw(bool isSimple = false);

    /*  The game adds the sources of scenes to these.  */
    TemplateLoader& Templates() { return *templates_; }
    Renderer& GetRenderer() { return *renderer_; }
    InterfacePainter& Painter() { return *renderer_->interface; }

private:
    void Await(const SceneWork& work);
    SceneObject& AddScreen();
    void AddShade(const Fill& fill);

    const std::filesystem::path home_;
    InterfaceLook look_;
    std::map<std::string, std::string, std::less<>> words_;
    ModelLibrary models_;
    std::optional<People> people_;
    std::unique_ptr<Renderer> renderer_;
    TemplateReader reader_;
    std::unique_ptr<TemplateLoader> templates_;
    std::string scene_; /* that is loaded */
    Handle<SceneObject> canvas_;
    bool isPlain_ = false;
};

}
