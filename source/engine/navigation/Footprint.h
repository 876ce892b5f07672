/*  A rectangle on the floor around an object: [x, z], or "recipe" for that of its model.  */
#pragma once

#include "engine/records/Convert.h"
#include "engine/values/Maths.h"

#include <optional>

namespace engine {

class SceneObject;

struct Footprint {
    std::optional<Vector2> size; /* none: that of the model */

    /*  The size at an object, in its own space. Nothing where there is no model either.  */
    Vector2 SizeOf(const SceneObject& object) const;
};

template <> struct Converter<Footprint> {
    static void Read(const Json& from, Footprint& into, Reading& reading) {
        into.size.reset();
        if (from.Text() != "recipe") reading.Read(from, into.size.emplace());
    }
    static Json Write(const Footprint& value, Writing& writing) {
        return value.size ? writing.Write(*value.size) : Json("recipe");
    }
};

}
