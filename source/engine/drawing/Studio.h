/*  What the picture of the game is made of, read once: colours, models, people, light, and how the interface looks.

        Studio studio(lookFolder, models);
        studio.Draw(device->Screen());          // the scenes that run, seen by their cameras, under the interface

    Needs a graphics device and a running engine.  */
#pragma once

#include "engine/drawing/Daylight.h"
#include "engine/drawing/ModelLibrary.h"
#include "engine/drawing/Thumbnails.h"
#include "engine/drawing/interface/InterfacePainter.h"
#include "engine/drawing/people/People.h"
#include "engine/interface/InterfaceLook.h"

#include <filesystem>
#include <map>
#include <memory>
#include <string>

namespace engine {

class Studio final : private PictureSource {
    const std::filesystem::path folder_;
    const Json tokens_;

public:
    /*  The folder "look" of the game, and its models, which must outlive the studio.  */
    Studio(std::filesystem::path folder, ModelLibrary& models);
    ~Studio() override;

    ModelLibrary& models;
    People people;
    InterfaceLook look;
    WorldPainter world;
    std::unique_ptr<InterfacePainter> interface;

    /*  A time of day in world/light.json.  */
    void SetLight(std::string_view name);
    const Daylight& Light() const { return light_; }

    void Draw(const DrawTarget& target);

private:
    std::optional<Image> Draw(IconStyle::Kind kind, const std::string& name, int side) override;
    uint32_t DrawScene(const std::string& name, int width, int height) override;

    Daylight light_;
    Thumbnails thumbnails_;
    std::map<std::string, std::unique_ptr<DrawnPicture>> scenes_; /* by name and size */
    DrawList list_;
};

}
