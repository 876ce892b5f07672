/*  Turns a canvas with all its widgets into quads, from the back to the front. Parts that are drawn in an order of
    their own get lists of their own.

        painter.Paint(canvas, toPixels, screen.Scale(), seen, parts);  */
#pragma once

#include "engine/drawing/interface/WidgetPainter.h"
#include "engine/interface/Canvas.h"

namespace engine {

/*  Quads that lie over each other and are faint only as a whole: what is behind shines through, not what is below.  */
struct FaintGroup {
    size_t first = 0, count = 0;
    float opacity = 1;
    Area bounds{}; /* pixels */
};

struct PaintedPart {
    std::pair<SortingLayer, int> order;
    size_t place = 0; /* among those of the same order */
    std::vector<InterfaceQuad> quads;
    std::vector<FaintGroup> groups; /* in the order of the quads, none inside another */
};

class CanvasPainter {
public:
    /*  All have to outlive it.  */
    CanvasPainter(WidgetPainter& widgets, InterfaceBrush& brush)
        : widgets_(widgets)
        , brush_(brush) {}

    /*  The matrix leads from the world to pixels, of which a unit of the canvas usually has so many. Nothing is seen
        beyond the area. The memory of the parts is used again.  */
    void Paint(const Canvas& canvas, const Matrix& toPixels, float usualScale, const Area& seen,
               std::vector<PaintedPart>& parts);

private:
    struct Widgets;
    /*  What holds for the object at hand, and changes on the way down.  */
    struct Place {
        size_t part = 0;
        Matrix toPixels{1};
        float opacity = 1;    /* of all groups around */
        bool isFaint = false; /* inside a faint group of this part */
    };
    void Begin(const Canvas& canvas);
    void Paint(const SceneObject& object, const Surroundings& around);
    void PaintWidgets(const SceneObject& object, const Widgets& widgets, Surroundings around);
    Matrix PutOnPixels(Matrix toPixels);
    void PaintChildren(const SceneObject& object, const Surroundings& around);
    void PaintIcon(const Icon& icon, const Area& box, const Surroundings& around);
    void ClipBy(const Widgets& widgets, const Area& box, const Surroundings& around);
    void Fade(size_t first, float opacity, bool isInGroup);

    WidgetPainter& widgets_;
    InterfaceBrush& brush_;
    float usualScale_ = 1;
    InterfaceBrush::Clip seen_;
    std::vector<PaintedPart>* parts_ = nullptr;
    size_t used_ = 0; /* of the parts */
    Place place_;
};

}
