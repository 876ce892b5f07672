/*  The interface of a camera for code that only needs its View, such as a canvas that stands in the world.  */
#pragma once

#include "engine/drawing/View.h"

namespace engine {

class Viewer {
public:
    virtual ~Viewer() = default;
    virtual View GetView() const = 0;
};

}
