/*  The estate (look/world/estate.json) as objects of a scene: "_Rooms" with the rooms, what stands in them from the
    start or from a stage on, and the points that code looks for; "Places" with all that stands around; "Grounds" on
    which people walk outside. Its settings, which look/scenes/format.md tells, fix a state of it.

        EstateSource::AddTo(templates, look, models);  */
#pragma once

#include "engine/templates/TemplateReader.h"
#include "game/Common.h"

#include <functional>

namespace engine {
class ModelLibrary;
class TemplateLoader;
}

namespace Quillfen::Liftora {

class EstateSource {
public:
    /*  The piece is the template of all slots. The models say how much room each
        takes; they must outlive the source.  */
    EstateSource(Json estate, TemplateTree piece, ModelLibrary& models)
        : estate_(std::move(estate))
        , piece_(std::move(piece))
        , models_(models) {}

    /*  Takes the file from the game's folder "look".  */
    static void AddTo(TemplateLoader& templates, const std::filesystem::path& look, ModelLibrary& models);

    void operator()(TemplateTree& object) const;

private:
    TemplateTree Room(const Json& room, const Json& settings) const;
    void AddView(TemplateTree& room, const Json& from) const;
    TemplateTree Place(const Json& from) const;
    TemplateTree Slot(const Json& slot, float cellSize) const;

    Json estate_;
    TemplateTree piece_;
    std::reference_wrapper<ModelLibrary> models_;
};

}
