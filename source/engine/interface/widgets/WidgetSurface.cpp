#include "engine/interface/widgets/WidgetSurface.h"

namespace engine {

const SurfaceStyle& WidgetSurface::Style() const {
    static const SurfaceStyle none;
    if (surface().own) return *surface().own;
    return surface().IsEmpty() ? none : SurfaceStyles::Get(surface().name);
}

const Border& WidgetSurface::GetBorder() const {
    if (ring().own) return *ring().own;
    return ring().IsEmpty() ? Style().border : SurfaceStyles::GetRing(ring().name);
}

}
