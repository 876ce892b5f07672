/*  Walkable ground for the navigation mesh: a rectangle around its object.  */
#pragma once

#include "engine/navigation/NavMeshSource.h"
#include "engine/objects/Setting.h"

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

class Ground : public NavMeshSource {
public:
    Setting<GroundShape> ground{this, "ground"};

    NavShape GetShape() const override;
};

}
