/*  The renderer: it draws each camera's view of the world and then the interface, and owns the lights, the icons
    and the painters for that.

        Renderer renderer(lookFolder, models, people, interfaceLook);
        renderer.Draw(device->Screen());          // the scenes that run, seen by their cameras, under the interface

    Needs a graphics device and a running engine.  */
#pragma once

#include "engine/drawing/Daylight.h"
#include "engine/drawing/LivePictures.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/ShaderProgram.h"
#include "engine/drawing/Thumbnails.h"
#include "engine/drawing/interface/InterfacePainter.h"
#include "engine/drawing/people/People.h"
#include "engine/interface/InterfaceLook.h"

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>

namespace engine {

class AdaptiveQuality;
class ModelInstance;

class Renderer final : private PictureSource {
    const std::filesystem::path folder_;
    const Json lightFile_;
    std::map<std::string, Daylight, std::less<>> lights_;

public:
    /*  The folder "look" of the game, and what has been read of it, which must outlive the renderer.  */
    Renderer(std::filesystem::path folder, ModelLibrary& models, People& people, InterfaceLook& look);
    ~Renderer() override;

    ModelLibrary& models;
    People& people;
    InterfaceLook& look;
    WorldPainter world;
    std::unique_ptr<InterfacePainter> interface;

    /*  A time of day in world/light.json.  */
    const Daylight& Light(std::string_view name = "noon");

    /*  The screen's picture adapts; without that, the target says how all is drawn.  */
    void Draw(const DrawTarget& target, AdaptiveQuality* adaptive = nullptr);
    /*  Draws only the interface, and of that only what is ready at once: the first picture in a window.  */
    void DrawSketch(const DrawTarget& target);
    /*  Some devices lose what they have drawn while the machine sleeps. So what is kept from picture to picture is
        drawn once more.  */
    void DrawAnew();
    /*  A recipe alone on a transparent ground.  */
    Image DrawThumbnail(std::string_view recipe, int side) { return thumbnails_.Draw(*models.Get(recipe), side); }
    /*  Fills the list anew.  */
    void Gather(std::span<Humanoid* const> persons, std::span<ModelInstance* const> things, DrawList& list);

private:
    void RefinePeople(bool isSimple);
    void DrawWorld(const DrawTarget& target);
    void CopyWorld(const DrawTarget& target, AdaptiveQuality* adaptive);
    bool FitWorldPicture(const DrawTarget& target);
    void FillWithWorld(const DrawTarget& target);

    std::optional<Image> Draw(IconStyle::Kind kind, const std::string& name, int side) override;
    uint32_t DrawScene(const Icon& icon, const std::string& name, int width, int height) override;
    uint32_t DrawLiving(const Icon& icon, Object& living, int width, int height) override;

    Thumbnails thumbnails_;
    LivePictures live_{*this};
    std::set<std::string> missingScenes_;
    bool isSketching_ = false;
    DrawList list_;
    std::unique_ptr<DrawnPicture> worldPicture_; /* for targets without samples */
    int worldSamples_ = 0;                       /* that were wanted for it */
    std::optional<ShaderProgram> copy_;
    bool isCovered_ = false; /* by the interface */
    unsigned framesDimmed_ = 0;
};

}
