/*  The colours of the game by their names, for everything that is drawn in the world. Values are linear, as light
    adds up; the alpha of a colour is the number of its finish.  */
#pragma once

#include "engine/values/Collections.h"
#include "engine/values/Color.h"
#include "engine/values/Maths.h"

#include <string>
#include <string_view>

namespace engine {

class Json;

class Palette {
public:
    /*  How a surface answers the light; the shaders know these numbers. A lamp is glass that shines in the evening.  */
    enum class Finish { Matt, Lamp, Glass, Lacquer, Metal };

    Palette() = default;
    /*  Reads the members "colors" and "finishes" of look/palette.json.  */
    explicit Palette(const Json& file);

    /*  None when no colour has this name.  */
    const Vector4* Find(std::string_view name) const;

    static Vector3 Linear(const Color& color);
    static float Linear(float share);
    /*  The colour as one writes it, from a linear one.  */
    static Color Written(const Vector3& linear);

private:
    Map<std::string, Vector4> colors_;
};

}
