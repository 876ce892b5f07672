/*  Turns a canvas with all its widgets into quads, from the back to the front. Parts that are drawn in an order of their own
    get lists of their own.

        painter.Paint(canvas, toPixels, screen.Scale(), seen, parts);  */
#pragma once

#include "engine/drawing/interface/WidgetPainter.h"
#include "engine/interface/Canvas.h"

namespace engine {

class Rectangle;

struct PaintedPart {
    std::pair<SortingLayer, int> order;
    size_t place = 0; /* among those of the same order */
    std::vector<InterfaceQuad> quads;
};

class CanvasPainter {
public:
    /*  All have to outlive it.  */
    CanvasPainter(WidgetPainter& widgets, InterfaceBrush& brush)
        : widgets_(widgets)
        , brush_(brush) {}

    /*  The matrix leads from the world to pixels, of which a unit of the canvas usually has so many. Nothing is seen beyond
        the area. The memory of the parts is used again.  */
    void Paint(const Canvas& canvas, const Matrix& toPixels, float usualScale, const Area& seen,
               std::vector<PaintedPart>& parts);

private:
    struct Widgets;
    void Begin(const Canvas& canvas);
    void Paint(const SceneObject& object, Surroundings around);
    void PaintChildren(const SceneObject& object, const Surroundings& around);
    void ClipBy(const Widgets& widgets, const Area& box, const Surroundings& around);

    WidgetPainter& widgets_;
    InterfaceBrush& brush_;
    Matrix toPixels_{1};
    float usualScale_ = 1;
    InterfaceBrush::Clip seen_;
    std::vector<PaintedPart>* parts_ = nullptr;
    size_t part_ = 0, used_ = 0;
};

}
