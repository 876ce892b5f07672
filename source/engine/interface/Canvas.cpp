/*
 * Finds the canvas that an object belongs to, works out its place in the drawing order, and fits
 * its rectangle and transform to the world, the screen or a camera's picture. A canvas below
 * another one is left out of the fitting, as its size comes from the layout around it.
 */
#include "engine/interface/Canvas.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Layout.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/objects/Layers.h"

namespace engine {

void Converter<SortingLayer>::Read(const Json& from, SortingLayer& into, Reading&) {
    const int order = Layers::FindSorting(from.Text());
    if (order < 0) Unexpected(from, "a sorting layer");
    into.order = order;
}

Canvas* Canvas::Of(const SceneObject& object) {
    for (const SceneObject* each = &object; each; each = each->Parent())
        if (const auto canvas = each->Get<Canvas>(); canvas && !canvas->IsPart()) return canvas;
    // Reached when no canvas above the object stands for itself.
    return nullptr;
}

bool Canvas::IsPart() const {
    const SceneObject* const parent = GetObject().Parent();
    return parent && parent->GetRectangle();
}

const Viewer* Canvas::GetCamera() const { return !IsInWorld() && camera() ? camera()->Get<Viewer>() : nullptr; }

const Viewer* Canvas::SeenBy() const { return IsInWorld() ? Camera::Main() : GetCamera(); }

std::pair<SortingLayer, int> Canvas::DrawingOrder() const {
    // A part without a layer of its own goes on to the next canvas above and takes both values
    // from there; its own order is then ignored.
    if (sorting() || !IsPart()) return {sorting().value_or(SortingLayer()), order()};
    const auto around = GetObject().Parent()->GetAbove<Canvas>();
    return around ? around->DrawingOrder() : std::pair(SortingLayer(), order());
}

void Canvas::OnWake() {
    // Fit sets the size of this rectangle, so it has to exist first.
    GetObject().MakeRectangle();
    Fit();
    Layout::Current().Add(*this);
}

void Canvas::LookChanged() { GetObject().GetRectangle()->LookChanged(); }

void Canvas::Fit() {
    if (IsPart()) return;
    if (IsInWorld())
        GetObject().GetRectangle()->SetSize(*canvas());
    else
        FitScreen();
}

void Canvas::FitScreen() {
    const Screen& screen = Screen::Current();
    const ScreenFacts& facts = screen.Facts();
    const float scale = screen.Scale();
    Rectangle& area = *GetObject().GetRectangle();
    area.SetSize(screen.CanvasSize());
    const Edges& pixels = facts.unsafe;
    // From pixels to canvas units: 90 pixels at a scale of 3 are 30 units.
    const Edges unsafe{pixels.left / scale, pixels.top / scale, pixels.right / scale, pixels.bottom / scale};
    if (std::exchange(unsafe_, unsafe) != unsafe) area.Changed();

    Transform& transform = GetTransform();
    const Viewer* const viewer = GetCamera();
    if (!viewer) {
        transform.SetPosition({screen.Size() * 0.5f, 0});
        transform.SetLocalScale(scale);
        return;
    }
    const View view = viewer->GetView();
    // Two opposite corners of the screen, at the set distance before the camera; the canvas is
    // centred between them.
    const Vector3 low = view.FromScreen({0, 0, distance()}, facts.width, facts.height),
                  high = view.FromScreen({screen.Size(), distance()}, facts.width, facts.height);
    transform.SetPosition((low + high) * 0.5f);
    transform.SetTurn(view.turn);
    // The ratio of the diagonals is the length of one pixel in the world. If 2500 pixels span 50
    // units there, a scale of 2 becomes 2 * 50 / 2500 = 0.04.
    transform.SetLocalScale(scale * glm::length(high - low) / glm::length(screen.Size()));
}

}
