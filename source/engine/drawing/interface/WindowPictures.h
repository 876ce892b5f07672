/*  Pictures of windows and all other templates of the interface, without the game behind them: samples stand in place of its
    data. To look at what one changes, and for tests.

        WindowPictures pictures({.width = 1920, .height = 1080}, "ar");
        if (pictures.Show("UnlockWindow.waiting")) pictures.Draw().Write("window.png");

    Needs a graphics device and a running engine.  */
#pragma once

#include "engine/drawing/Daylight.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/Thumbnails.h"
#include "engine/drawing/interface/InterfacePainter.h"
#include "engine/drawing/people/People.h"
#include "engine/templates/TemplateLoader.h"

#include <map>

namespace engine {

class WindowPictures final : private PictureSource {
public:
    /*  Draws what is seen behind the interface, or nothing.  */
    using Ground = std::function<void(const DrawTarget& target)>;

    explicit WindowPictures(const ScreenFacts& screen, std::string_view language = "en");
    ~WindowPictures() override;

    /*  A template by its name, or one of its samples by that. On a plain ground, or with room for another. False, with a log
        line, for an unknown one.  */
    bool Show(std::string_view sample, bool hasGround = false);
    /*  Over what is there.  */
    bool ShowToo(std::string_view sample);
    Image Draw(const Ground& ground = {});

    InterfacePainter& Painter() { return *painter_; }

private:
    void AddShade(const Fill& fill);
    std::optional<Image> Draw(IconStyle::Kind kind, const std::string& name, int side) override;
    uint32_t DrawScene(const std::string& name, int width, int height) override;

    std::map<std::string, std::string, std::less<>> words_;
    std::unique_ptr<InterfaceLook> look_;
    TemplateReader reader_;
    std::unique_ptr<TemplateLoader> templates_;
    Handle<SceneObject> canvas_;
    bool hasGround_ = false;

    ModelLibrary models_;
    People people_;
    WorldPainter world_;
    Thumbnails thumbnails_;
    std::map<std::string, std::unique_ptr<DrawnPicture>> scenes_; /* by name and size */
    std::unique_ptr<InterfacePainter> painter_;
};

}
