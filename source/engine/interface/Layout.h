/*  Lays out the interface: once a frame, after all code has had its say, and only what has changed. Whoever changes
    something tells the rectangle; what a part of the interface wants stands in Place.

    When the language changes (Texts.h), all texts are measured anew. In those that are read from right to left rows and
    grids run that way, unless they keep their order.  */
#pragma once

#include "engine/EnginePart.h"
#include "engine/objects/Object.h"

#include <vector>

namespace engine {

class Canvas;
class Rectangle;

class Layout : public EnginePart<Layout> {
public:
    bool IsRightToLeft() const { return isRightToLeft_; }
    /*  Whether it lies in a row or grid that runs from right to left now; arrows in it point the other way.  */
    bool IsMirrored(const Rectangle& rectangle) const;

    /*  The canvases, also those that are parts of others. A handle is none when its canvas is gone.  */
    const std::vector<Handle<Canvas>>& Canvases() const { return canvases_; }

    /*  The step of the frame.  */
    void Run();

private:
    friend class Canvas;
    friend class Rectangle;
    void Add(Canvas& canvas);
    void Add(Rectangle& area);
    void Remove(Rectangle& area);
    void LayOut(Rectangle& area);
    void LayOutChanged();
    void FollowLanguage();

    std::vector<Handle<Canvas>> canvases_;
    std::vector<Rectangle*> changed_; /* areas in which something has; see LayoutPass */
    uint32_t language_ = 0;           /* the version of the texts that were measured */
    bool isRightToLeft_ = false;
};

}
