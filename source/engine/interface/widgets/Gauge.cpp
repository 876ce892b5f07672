/*
 * Holds a value within a range and shows its share by the width of "Fill" and the position of
 * "Knob". Values from code and from dragging alike pass Fitting first; Changed then shows them,
 * writes them back and tells listeners.
 */
#include "engine/interface/widgets/Gauge.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/widgets/WidgetSurface.h"

namespace engine {

// std::clamp needs its bounds in order; with a range of 5 to 3 the value is 5.
float Gauge::Fitting(float value) const { return std::clamp(value, range().x, std::max(range().x, range().y)); }

float Gauge::Share() const {
    const float whole = range().y - range().x;
    return whole > 0 ? std::clamp((GetValue() - range().x) / whole, 0.0f, 1.0f) : 0;
}

void Gauge::ShowShare() {
    const float share = Share();
    if (const SceneObject* const fill = GetObject().Child("Fill")) {
        Rectangle& rectangle = *fill->GetRectangle();
        const auto surface = fill->Get<WidgetSurface>();
        const bool isRound = surface && share > 0; // a short one would lose its shape
        Place& place = rectangle.EditPlace();
        place.width = Extent{Extent::Kind::Part, share};
        place.least = Vector2(isRound ? 2 * surface->GetRadius().value : 0, 0);
    }
    if (const SceneObject* const knob = GetObject().Child("Knob")) {
        Place& place = knob->GetRectangle()->EditPlace();
        place.anchor = place.pivot = Vector2(share, place.anchor ? place.anchor->y : 0.5f);
    }
}

void Gauge::RangeChanged() {
    SetValue(GetValue());
    // Needed even where the value stays as it is: 5 fills half of 0 to 10, but a quarter of 0 to
    // 20.
    ShowShare();
}

void Gauge::Changed() {
    LookChanged();
    ShowShare();
    const float now = GetValue();
    WriteBack();
    if (GetValue() == now) change(now);
}

float Slider::Fitting(float value) const {
    // Steps count from the least value, not from 0: with a least of 1 and steps of 2, 3.8 gives 1
    // + 1 * 2 = 3.
    if (step() > 0) value = range().x + std::nearbyint((value - range().x) / step()) * step();
    return Gauge::Fitting(value);
}

void Slider::OnDragMayBegin(PointerData& data) {
    data.useDragThreshold = false;
    OnDrag(data);
}

void Slider::DragTo(const Vector2& point) {
    if (!CanBeUsed()) return;
    const SceneObject* const knob = GetObject().Child("Knob");
    const Rectangle* const handle = knob ? knob->GetRectangle() : nullptr;
    const Area room = GetObject().GetRectangle()->Bounds();
    const float width = handle ? handle->Size().x : 0, way = room.Size().x - width;
    // The middle of the knob travels the width less one knob. With a width of 100 and a knob of
    // 20, a point at 30 gives (30 - 10) / 80, a quarter of the range.
    if (way > 0) SetValue(glm::mix(range().x, range().y, (point.x - room.least.x - width / 2) / way));
}

}
