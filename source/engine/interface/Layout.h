/*  Lays out the interface: once a frame, after all code has had its say, and only what has changed.  */
#pragma once

#include "engine/objects/Object.h"

#include <vector>

namespace engine {

class Canvas;

class Layout {
public:
    Layout();
    Layout(const Layout&) = delete;
    ~Layout();
    static Layout& Current();

    /*  The step of the frame.  */
    void Run();

private:
    friend class Canvas;
    void Add(Canvas& canvas);

    std::vector<Handle<Canvas>> canvases_;
};

}
