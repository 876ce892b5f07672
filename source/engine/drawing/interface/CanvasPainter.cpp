/*
 * Walks the objects of a canvas from parent to child and has the widget painter and the brush
 * append their quads to lists, one for each canvas that is painted. Around each object Paint saves
 * place_ and the brush's clip and puts them back, so that changes reach its descendants but not
 * its siblings. Within an object the order counts: the brush takes its stance, the object's own
 * quads follow, then the clip is narrowed for the children. Opacity comes last, over the quads
 * added since the object began.
 */
#include "engine/drawing/interface/CanvasPainter.h"

#include "engine/interface/Layout.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Field.h"
#include "engine/interface/widgets/Gauge.h"
#include "engine/interface/widgets/Group.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Scroll.h"
#include "engine/interface/widgets/Text.h"
#include "engine/interface/widgets/WidgetSurface.h"

#include <cmath>
#include <span>

namespace engine {

namespace {
constexpr float beyondSides = 40; /* units by which the contents of a scroll may stick out at the sides */
constexpr float widestFade = 28;  /* units, at an end of a scroll beyond which there is more */

// At 16 quads this makes at most 120 pairs; Fade takes a longer list as overlapping without
// looking.
constexpr size_t mostCompared = 16; /* quads, of which each is held against all others */

/*  Neighbouring letters of a colour do not count.  */
bool HasOverlaps(std::span<const InterfaceQuad> quads) {
    const auto isLetter = [](const InterfaceQuad& quad) { return quad.kind == InterfaceQuad::Kind::Letter; };
    for (size_t at = 1; at < quads.size(); ++at)
        for (size_t below = 0; below < at; ++below) {
            const InterfaceQuad &a = quads[at], &b = quads[below];
            // Passes over letters of equal top colour wherever they stand. An outline in another
            // colour below its letter does count, since it would show through the faint letter.
            if (isLetter(a) && isLetter(b) && a.top == b.top) continue;
            if (a.Bounds().Overlaps(b.Bounds())) return true;
        }
    return false;
}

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
    const Field* field = nullptr;
    const Button* button = nullptr;
    bool isOff = false; /* its canvas is */

    // Sorts by the exact class, so the casts hold, but a class derived from one of these is not
    // found. Of two components of a class the later one counts; idle ones stay null like missing
    // ones.
    explicit Widgets(const SceneObject& object) {
        for (const Component* const component : object.Components().Items()) {
            const ClassType* const type = &component->Type();
            if (!component->Acts()) {
                isOff |= type == &ClassType::Of<Canvas>();
                continue;
            }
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
            else if (type == &ClassType::Of<Field>())
                field = static_cast<const Field*>(component);
            else if (type == &ClassType::Of<Button>())
                button = static_cast<const Button*>(component);
        }
    }
};

void CanvasPainter::Paint(const Canvas& canvas, const Matrix& toPixels, float usualScale, const Area& seen,
                          std::vector<PaintedPart>& parts) {
    usualScale_ = usualScale;
    seen_ = {.box = seen, .bounds = seen};
    parts_ = &parts;
    used_ = 0;
    place_ = {.toPixels = toPixels};
    Begin(canvas);
    PaintChildren(canvas.GetObject(), {.isRightToLeft = Layout::Current().IsRightToLeft()});
    parts.resize(used_);
}

// Opens the next list and points the brush at it. The opacity in place_ is kept, as an inner
// canvas has to fade for the groups around it. A new part may move all lists in memory, so they
// are found by index, and Paint points the brush at the outer list again afterwards.
void CanvasPainter::Begin(const Canvas& canvas) {
    place_.part = used_++;
    place_.isFaint = canvas.IsInWorld(); // there nothing can be drawn elsewhere first
    if (parts_->size() < used_) parts_->emplace_back();
    PaintedPart& part = (*parts_)[place_.part];
    part.order = canvas.DrawingOrder();
    part.quads.clear();
    part.groups.clear();
    brush_.Begin(part.quads);
    brush_.clip = seen_;
}

void CanvasPainter::PaintChildren(const SceneObject& object, const Surroundings& around) {
    for (const SceneObject* const child : object.Children())
        if (child->IsActive() && child->GetRectangle()) Paint(*child, around);
}

void CanvasPainter::Paint(const SceneObject& object, const Surroundings& around) {
    const Widgets widgets(object);
    float opacity = widgets.group ? widgets.group->opacity() : 1;
    if (opacity <= 0 || widgets.isOff) return;
    const Place place = place_;
    const InterfaceBrush::Clip clip = brush_.clip;
    place_.opacity *= opacity;
    if (widgets.canvas) {
        Begin(*widgets.canvas);
        // These quads lie in a list that the Fade of an outer group does not reach, so the product
        // of all groups counts: in a group of 0.5, a canvas with 0.8 of its own fades by 0.4.
        opacity = place_.opacity; // no group around has a hold on it
    }
    const size_t first = (*parts_)[place_.part].quads.size();
    // The old value is for this object's own Fade, the new one for its children. Theirs then goes
    // straight into the quads, which keeps groups from lying inside each other.
    const bool isInGroup = std::exchange(place_.isFaint, place_.isFaint || opacity < 1);
    PaintWidgets(object, widgets, around);
    if (opacity < 1) Fade(first, opacity, isInGroup);
    place_ = place;
    brush_.clip = clip;
    if (widgets.canvas) brush_.Begin((*parts_)[place.part].quads);
}

// The surroundings are a copy, so changes go down to the children and end with this object.
// Editing and selection are passed on, while depth and isPointedAt are set afresh each time. Of
// the colours set here the last one wins.
void CanvasPainter::PaintWidgets(const SceneObject& object, const Widgets& widgets, Surroundings around) {
    const Rectangle& rectangle = *object.GetRectangle();
    const Area box = rectangle.Bounds();
    if (widgets.surface && !widgets.surface->color().empty()) around.color = widgets.surface->color();
    if (widgets.button && !widgets.button->button()) around.color = "off";
    const bool isFull = widgets.bar && widgets.bar->Share() >= 1;
    if (isFull) around.color = "go";
    around.isEdited |= widgets.field && widgets.field->IsEdited();
    around.isSelected |= widgets.field && widgets.field->IsSelected();
    around.depth = widgets.button ? widgets.button->Depth() : 0;
    around.isPointedAt = widgets.button && widgets.button->IsPointedAt();
    if (around.depth != 0) place_.toPixels[3].y -= around.depth * widgets_.PressedDown() * usualScale_;

    Matrix toPixels = place_.toPixels * object.transform.ToWorld();
    if (toPixels[3].w <= 0) return; // behind the camera
    if (rectangle.IsMoved()) toPixels = PutOnPixels(toPixels);
    brush_.Stand(toPixels, usualScale_);
    const bool hasSurface = widgets.surface && !widgets.surface->surface().IsEmpty();
    const bool cuts = widgets.surface && widgets.surface->cut().cuts;
    const bool hasContent = widgets.text || widgets.icon;
    if (hasSurface) {
        around.isColored = WidgetPainter::IsColored(*widgets.surface);
        around.isOnBar = widgets.bar != nullptr;
    }
    if (!rectangle.IsEmpty()) {
        const size_t first = (*parts_)[place_.part].quads.size();
        // The border is drawn at one of three moments: with the surface if nothing lies on it,
        // after the text and icon if there are any, or after the children if the surface cuts
        // them.
        if (hasSurface) widgets_.Draw(*widgets.surface, box, around, !cuts && !hasContent);
        const Area inner = Without(box, rectangle.GetPlace().inset);
        if (widgets.text) widgets_.Draw(*widgets.text, inner, around);
        if (widgets.icon) PaintIcon(*widgets.icon, inner, around);
        if (hasSurface && !cuts && hasContent) widgets_.DrawBorder(*widgets.surface, box, around);
        // Takes in only the object's own quads, as the children are not painted yet. Passing true
        // puts the opacity into each quad even where they overlap.
        if (widgets.group && widgets.group->ownOpacity() < 1)
            Fade(first, widgets.group->ownOpacity(), /*isInGroup=*/true);
    }

    const InterfaceBrush::Clip clip = brush_.clip;
    if (cuts || widgets.scroll) ClipBy(widgets, box, around);
    Surroundings inside = around;
    const auto& group = rectangle.GetPlace().group;
    if (group && group->kind != GroupLayout::Kind::Column)
        inside.isMirrored = around.isRightToLeft && !group->keepsOrder;
    if (const SceneObject* const busySign = widgets.button ? widgets.button->BusySign() : nullptr)
        Paint(*busySign, inside);
    else
        PaintChildren(object, inside);

    if (!cuts || !hasSurface || rectangle.IsEmpty()) return;
    // The children left the brush with a stance of their own, and the clip was narrowed for them;
    // the border needs both as before. By now place_ holds this object's values again, with any
    // shift from PutOnPixels.
    brush_.clip = clip;
    brush_.Stand(place_.toPixels * object.transform.ToWorld(), usualScale_);
    widgets_.DrawBorder(*widgets.surface, box, around);
}

/*  What code moves lies on whole pixels with all that is in it, or its parts would tremble against each other. How far
    it is from the camera changes its place but not its size.  */
Matrix CanvasPainter::PutOnPixels(Matrix toPixels) {
    // The columns hold values before the division by w. An origin of (600.6, 300.2) with w = 2 is
    // seen at (300.3, 150.1) and goes to (300, 150), so both matrices move by (-300.6, -150.2).
    // Without the change to place_ the children would stay behind.
    const Vector2 place(toPixels[3]), seen = glm::round(place / toPixels[3].w);
    for (Matrix* const matrix : {&toPixels, &place_.toPixels}) {
        for (int column = 0; column < 4; ++column) (*matrix)[column].w = column == 3;
        (*matrix)[3] += Vector4(seen - place, 0, 0);
    }
    return toPixels;
}

/*  Fades everything since the first quad. What does not lie over each other can be faint by itself.  */
void CanvasPainter::Fade(size_t first, float opacity, bool isInGroup) {
    PaintedPart& part = (*parts_)[place_.part];
    const std::span<InterfaceQuad> quads = std::span(part.quads).subspan(first);
    if (quads.empty()) return;
    // Overlapping quads become one group with the bounds of all, because fading each would let the
    // lower ones show through. As this runs after the children, the list of the group is complete,
    // and groups are added in the order of their quads.
    if (!isInGroup && (quads.size() > mostCompared || HasOverlaps(quads))) {
        Area bounds = quads[0].Bounds();
        for (const InterfaceQuad& quad : quads) {
            const Area own = quad.Bounds();
            bounds = {glm::min(bounds.least, own.least), glm::max(bounds.most, own.most)};
        }
        part.groups.push_back({first, quads.size(), opacity, bounds});
        return;
    }
    for (InterfaceQuad& quad : quads) quad.Fade(opacity);
}

/*  Some icons are seen in part only, from below.  */
void CanvasPainter::PaintIcon(const Icon& icon, const Area& box, const Surroundings& around) {
    const float share = icon.share();
    if (share <= 0) return;
    const InterfaceBrush::Clip clip = brush_.clip;
    // With a share of 0.25 and a box from y = 10 to 50 the clip ends at 20; the icon itself keeps
    // its full size.
    if (share < 1) brush_.ClipTo({box.least, {box.most.x, Mix(box.least.y, box.most.y, share)}}, 0);
    widgets_.Draw(icon, box, around);
    brush_.clip = clip;
}

/*  Clips what is inside at the border. What scrolls one way may stick out to the sides.  */
void CanvasPainter::ClipBy(const Widgets& widgets, const Area& box, const Surroundings& around) {
    const bool hasSurface = widgets.surface && !widgets.surface->surface().IsEmpty();
    const float border = hasSurface ? widgets_.BorderOf(*widgets.surface, around).width : 0;
    Area seen = Without(box, {border, border, border, border});
    if (widgets.scroll) {
        const Edges hidden = widgets.scroll->Hidden();
        // A fade is as wide as what is hidden at that end, up to the limit: 10 hidden units give
        // 10, 300 give 28. If nothing is hidden, the fade of an outer scroll stays.
        const Vector4 widths = glm::min(Vector4(hidden.left, hidden.bottom, hidden.right, hidden.top), widestFade);
        if (widths != Vector4(0)) brush_.FadeTo(seen, widths);
    }
    if (widgets.scroll && widgets.scroll->Axes().x != widgets.scroll->Axes().y) {
        // The room is added across the direction of scrolling, so the ends stay cut exactly where
        // the fades are.
        const Vector2 sides = widgets.scroll->Axes().x ? Vector2(0, beyondSides) : Vector2(beyondSides, 0);
        return brush_.ClipTo({seen.least - sides, seen.most + sides}, 0);
    }
    float radius = 0;
    if (widgets.surface) {
        const std::optional<float>& own = widgets.surface->cut().radius;
        // Inside the border the curve is tighter by its width: radius 12 and border 3 leave 9. A
        // radius given with the cut is taken as it is.
        radius = own ? *own : widgets.surface->GetRadius().In(box.Size().x, box.Size().y) - border;
    }
    brush_.ClipTo(seen, std::max(radius, 0.0f));
}

}
