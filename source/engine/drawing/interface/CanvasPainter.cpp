#include "engine/drawing/interface/CanvasPainter.h"

#include "engine/interface/Layout.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Group.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/WidgetSurface.h"

namespace engine {

namespace {
constexpr float beyondSides = 40; /* units by which the contents of a scroll may stick out at the sides */
constexpr float pressedDown = 4;  /* units */

Area Without(const Area& box, const Edges& edges) {
    return {box.least + Vector2(edges.left, edges.bottom), box.most - Vector2(edges.right, edges.top)};
}
}

/*  What an object has of what can be seen.  */
struct CanvasPainter::Widgets {
    const Canvas* canvas = nullptr;
    const WidgetSurface* surface = nullptr;
    const Text* text = nullptr;
    const Icon* icon = nullptr;
    const Group* group = nullptr;
    const Bar* bar = nullptr;
    const Scroll* scroll = nullptr;
    const Button* button = nullptr;

    explicit Widgets(const SceneObject& object) {
        for (const Component* const component : object.Components()) {
            if (!component->Acts()) continue;
            const ClassType* const type = &component->Type();
            if (type == &ClassType::Of<WidgetSurface>())
                surface = static_cast<const WidgetSurface*>(component);
            else if (type == &ClassType::Of<Text>())
                text = static_cast<const Text*>(component);
            else if (type == &ClassType::Of<Icon>())
                icon = static_cast<const Icon*>(component);
            else if (type == &ClassType::Of<Group>())
                group = static_cast<const Group*>(component);
            else if (type == &ClassType::Of<Bar>())
                bar = static_cast<const Bar*>(component);
            else if (type == &ClassType::Of<Canvas>())
                canvas = static_cast<const Canvas*>(component);
            else if (type == &ClassType::Of<Scroll>())
                scroll = static_cast<const Scroll*>(component);
            else if (type == &ClassType::Of<Button>())
                button = static_cast<const Button*>(component);
        }
    }
};

void CanvasPainter::Paint(const Canvas& canvas, const Matrix& toPixels, float usualScale, const Area& seen,
                          std::vector<PaintedPart>& parts) {
    toPixels_ = toPixels;
    usualScale_ = usualScale;
    seen_ = {.box = seen, .bounds = seen};
    parts_ = &parts;
    used_ = 0;
    Begin(canvas);
    brush_.opacity = 1;
    PaintChildren(canvas.GetObject(), {.isRightToLeft = Layout::Current().IsRightToLeft()});
    parts.resize(used_);
}

void CanvasPainter::Begin(const Canvas& canvas) {
    part_ = used_++;
    if (parts_->size() < used_) parts_->emplace_back();
    PaintedPart& part = (*parts_)[part_];
    part.order = canvas.DrawingOrder();
    part.quads.clear();
    brush_.Begin(part.quads);
    brush_.clip = seen_;
}

void CanvasPainter::PaintChildren(const SceneObject& object, const Surroundings& around) {
    for (const SceneObject* const child : object.Children())
        if (child->IsActive() && child->GetRectangle()) Paint(*child, around);
}

void CanvasPainter::Paint(const SceneObject& object, Surroundings around) {
    const Widgets widgets(object);
    const float opacity = brush_.opacity;
    if (widgets.group) brush_.opacity *= widgets.group->opacity();
    if (brush_.opacity <= 0) {
        brush_.opacity = opacity;
        return;
    }
    const InterfaceBrush::Clip clip = brush_.clip;
    const size_t part = part_;
    if (widgets.canvas) Begin(*widgets.canvas);

    const Rectangle& rectangle = *object.GetRectangle();
    const Area box = rectangle.Bounds();
    if (widgets.surface && !widgets.surface->color().empty()) around.color = widgets.surface->color();
    if (widgets.button && !widgets.button->button()) around.color = "off";
    const bool isFull = widgets.bar && widgets.bar->Share() >= 1;
    if (isFull) around.color = "go";

    const Matrix toPixels = toPixels_;
    around.isPressed = widgets.button && widgets.button->IsHeld();
    if (around.isPressed) toPixels_[3].y -= pressedDown * usualScale_;
    brush_.Stand(toPixels_ * object.transform.ToWorld(), usualScale_);
    const bool hasSurface = widgets.surface && !widgets.surface->surface().IsEmpty();
    const bool cuts = widgets.surface && widgets.surface->cut().cuts;
    const bool hasContent = widgets.text || widgets.icon;
    if (hasSurface) around.isColored = WidgetPainter::IsColored(*widgets.surface) || isFull;
    if (!rectangle.IsEmpty()) {
        if (hasSurface) widgets_.Draw(*widgets.surface, box, around, !cuts && !hasContent);
        const Area inner = Without(box, rectangle.GetPlace().inset);
        if (widgets.text) widgets_.Draw(*widgets.text, inner, around);
        if (widgets.icon) widgets_.Draw(*widgets.icon, inner, around);
        if (hasSurface && !cuts && hasContent) widgets_.DrawBorder(*widgets.surface, box, around);
    }

    if (cuts || widgets.scroll) ClipBy(widgets, box, around);
    Surroundings inside = around;
    const auto& group = rectangle.GetPlace().group;
    if (group && group->kind != GroupLayout::Kind::Column)
        inside.isMirrored = around.isRightToLeft && !group->keepsOrder;
    PaintChildren(object, inside);

    brush_.clip = clip;
    if (cuts && hasSurface && !rectangle.IsEmpty()) {
        brush_.Stand(toPixels_ * object.transform.ToWorld(), usualScale_);
        widgets_.DrawBorder(*widgets.surface, box, around);
    }
    toPixels_ = toPixels;
    if (part_ != part) {
        part_ = part;
        brush_.Begin((*parts_)[part].quads);
    }
    brush_.opacity = opacity;
}

/*  Up to the border. What scrolls one way may stick out to the sides.  */
void CanvasPainter::ClipBy(const Widgets& widgets, const Area& box, const Surroundings& around) {
    const bool hasSurface = widgets.surface && !widgets.surface->surface().IsEmpty();
    const float border = hasSurface ? widgets_.BorderOf(*widgets.surface, around).width : 0;
    Area seen = Without(box, {border, border, border, border});
    if (widgets.scroll && widgets.scroll->Axes().x != widgets.scroll->Axes().y) {
        const Vector2 sides = widgets.scroll->Axes().x ? Vector2(0, beyondSides) : Vector2(beyondSides, 0);
        return brush_.ClipTo({seen.least - sides, seen.most + sides}, 0);
    }
    float radius = 0;
    if (widgets.surface) {
        const std::optional<float>& own = widgets.surface->cut().radius;
        radius = own ? *own : widgets.surface->GetRadius().In(box.Size().x, box.Size().y) - border;
    }
    brush_.ClipTo(seen, std::max(radius, 0.0f));
}

}
