#include "engine/interface/widgets/Gauge.h"

#include "engine/interface/Rectangle.h"

namespace engine {

float Gauge::Fitting(float value) const { return std::clamp(value, range().x, std::max(range().x, range().y)); }

float Gauge::Share() const {
    const float whole = range().y - range().x;
    return whole > 0 ? (GetValue() - range().x) / whole : 0;
}

void Gauge::Changed() {
    SizeChanged(); // of what fills it
    const float now = GetValue();
    WriteBack();
    if (GetValue() == now) change(now);
}

float Slider::Fitting(float value) const {
    if (step() > 0) value = range().x + std::nearbyint((value - range().x) / step()) * step();
    return Gauge::Fitting(value);
}

void Slider::DragTo(const Vector2& point) {
    if (!CanBeUsed()) return;
    const SceneObject* const knob = GetObject().Child("Knob");
    const Rectangle* const handle = knob ? knob->GetRectangle() : nullptr;
    const Area room = GetObject().GetRectangle()->Bounds();
    const float width = handle ? handle->Size().x : 0, way = room.Size().x - width;
    if (way > 0) SetValue(glm::mix(range().x, range().y, (point.x - room.least.x - width / 2) / way));
}

}
