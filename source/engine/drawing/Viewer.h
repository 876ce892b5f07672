/*  Something in a scene that sees: a camera. Whoever has to know where things stand in its picture asks it, whatever else
    a camera does.  */
#pragma once

#include "engine/drawing/View.h"

namespace engine {

class Viewer {
public:
    virtual ~Viewer() = default;
    virtual View GetView() const = 0;
};

}
