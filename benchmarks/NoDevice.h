/*  While it lives the graphics device is left out and its calls are only counted: what remains is ours.  */
#pragma once

#include "engine/drawing/GraphicsCalls.h"

namespace engine {

struct NoDevice {
    NoDevice() { graphicsCount.only = true; }
    ~NoDevice() { graphicsCount.only = false; }
};

}
