/*  The light of a time of day, as look/world/light.json describes it. All colours are linear and carry their power.  */
#pragma once

#include "engine/values/Maths.h"

#include <string_view>

namespace engine {

class Json;

struct Daylight {
    Vector3 toSun{0, 1, 0};
    Vector3 sun{0.8f}, sky{0.6f}, ground{0.47f};
    Vector3 room{0};   /* lamplight in rooms that are open to the camera */
    float outside = 1; /* how much of the daylight reaches them */
    Vector3 lamps{0};  /* colour of what shines by itself */
    float lampPower = 0;
    Vector3 pools{0};                            /* by how much lamps brighten the floor below them */
    float softness = 0.1f;                       /* metres over which the edge of a shadow fades */
    float contact = 0.3f, contactSpread = 0.14f; /* darkness around what stands on the floor, and its width */
    Vector3 mist{1};
    float mistFrom = 60, mistTo = 220; /* metres behind what the camera looks at */
    Vector3 skyTop{1}, skyLow{1};

    /*  One of the file's variants; an unknown name gives the first one and a log line.  */
    static Daylight Read(const Json& file, std::string_view name);
};

}
