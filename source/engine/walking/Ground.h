/*  Where people can walk: a rectangle around its object.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/walking/WalkingPart.h"

namespace engine {

/*  {"size": [x, z], "area": name}, or "recipe".  */
struct GroundShape {
    Footprint footprint;
    int area = 0; /* see Layers */
};
template <> struct Converter<GroundShape> {
    static void Read(const Json& from, GroundShape& into, Reading& reading);
    static Json Write(const GroundShape& value, Writing& writing);
};

class Ground : public WalkingPart {
public:
    Setting<GroundShape> ground{this, "ground"};

    WalkingShape GetShape() const override;
};

}
