/*
 * Turns the setting of a rectangular piece of ground from and to JSON, and hands its footprint and
 * area to the mesh as a world-space shape.
 */
#include "engine/navigation/Ground.h"

#include "engine/objects/Layers.h"

namespace engine {

void Converter<GroundShape>::Read(const Json& from, GroundShape& into, Reading& reading) {
    into = {};
    // A recipe keeps the defaults set just above, so its area is 0.
    if (from.Text() == "recipe") return;
    reading.Read(from["size"], into.footprint);
    if (!from.Has("area")) return;
    into.area = Layers::FindArea(from["area"].Text());
    // A negative index means that Layers knows no such name.
    if (into.area < 0) Unexpected(from["area"], "an area");
}

Json Converter<GroundShape>::Write(const GroundShape& value, Writing& writing) {
    return Json::Map({{"size", writing.Write(value.footprint)}, {"area", Layers::NameOfArea(value.area)}});
}

NavShape Ground::GetShape() const {
    NavShape shape = Around(NavShape::Kind::Ground, ground().footprint);
    shape.area = ground().area;
    return shape;
}

}
