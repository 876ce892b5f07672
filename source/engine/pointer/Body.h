/*  What rays and trigger volumes meet at an object.  */
#pragma once

#include "engine/objects/Setting.h"

namespace engine {

/*  {"box": [x, y, z]}, {"ball": radius} or {"capsule": [radius, length]}, each around "at"; "recipe" for the bounds of the
    object's model. With "trigger": true it only tells who enters and leaves.  */
struct BodyShape {
    enum class Kind : uint8_t { Model, Box, Ball, Capsule };
    Kind kind = Kind::Model;
    Vector3 size{0}; /* of the box; else radius and length */
    Vector3 at{0};
    bool isTrigger = false;
};

template <> struct Converter<BodyShape> {
    static void Read(const Json& from, BodyShape& into, Reading& reading);
    static Json Write(const BodyShape& value, Writing& writing);
};

class Body : public Component {
public:
    Setting<BodyShape> body{this, "body"};
};

}
