/*  Where people can walk: a rectangle around its object.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/walking/Footprint.h"

namespace engine {

/*  {"size": [x, z], "area": name}, or "recipe".  */
struct GroundShape {
    Footprint footprint;
    std::string area;
};
template <> struct Converter<GroundShape> {
    static void Read(const Json& from, GroundShape& into, Reading& reading) {
        into = {};
        if (from.Text() == "recipe") return;
        reading.Read(from["size"], into.footprint);
        reading.Member(from, "area", into.area);
    }
    static Json Write(const GroundShape& value, Writing& writing) {
        return Json::Map({{"size", writing.Write(value.footprint)}, {"area", value.area}});
    }
};

class Ground : public Component {
public:
    Setting<GroundShape> ground{this, "ground"};
};

}
