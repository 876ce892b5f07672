/*  What a zone of the estate covers of the map. Its houses are measured once, by the outermost points of their models;
    the outline on the screen follows from those, wherever the camera stands.  */
#pragma once

#include "engine/drawing/View.h"
#include "engine/values/Outline.h"
#include "game/Common.h"

#include <optional>

namespace engine {
class ModelInstance;
}

namespace Quillfen::Liftora {

class ZoneShape {
public:
    /*  Measures what stands in that place now. Of a room that grows only the open part counts, once there is one.  */
    explicit ZoneShape(const SceneObject& place);
    /*  None while a part of it is behind the camera, and where nothing stands.  */
    std::optional<Outline> OnScreen(const View& view) const;

private:
    /*  To all sides and corners of a cube.  */
    static constexpr size_t directions = 26;

    void Add(const ModelInstance& thing);
    void Add(const Vector3& point);
    bool ReachesBeyond(const Vector3& point) const;

    std::array<Vector3, directions> outermost_;
    std::array<float, directions> distances_; /* of those points, along their directions */
};

}
