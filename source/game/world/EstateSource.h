/*  The estate (look/world/estate.json) as objects of a scene: "_Rooms" with the rooms, what stands in them from the start
    or from a stage on, and the points that code looks for; "Places" with all that stands around.

        templates.AddSource("Estate", EstateSource(*Resources::Load<Json>("world/estate"), models));  */
#pragma once

#include "engine/templates/TemplateReader.h"
#include "game/Common.h"

#include <functional>

namespace engine {
class ModelLibrary;
}

namespace Quillfen::Liftora {

class EstateSource {
public:
    /*  The models say how much room a piece takes; they must outlive the source.  */
    EstateSource(Json estate, ModelLibrary& models)
        : estate_(std::move(estate))
        , models_(models) {}

    void operator()(TemplateTree& object) const;

private:
    TemplateTree Room(const Json& room) const;
    TemplateTree Slot(const Json& slot, float cellSize) const;

    Json estate_;
    std::reference_wrapper<ModelLibrary> models_;
};

}
