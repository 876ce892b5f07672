/*
 * Resolves surface and ring to the values that hold, and tells the rectangle what room the surface
 * asks for. A style of the widget's own goes before a named one, which needs a current look.
 */
#include "engine/interface/widgets/WidgetSurface.h"

#include "engine/interface/InterfaceLook.h"
#include "engine/interface/Rectangle.h"

namespace engine {

const SurfaceStyle& WidgetSurface::Style() const {
    // Static, because a reference to it is handed out.
    static const SurfaceStyle none;
    if (surface().own) return *surface().own;
    InterfaceLook* const look = InterfaceLook::Current();
    return surface().IsEmpty() || !look ? none : look->Surface(surface().name);
}

const Border& WidgetSurface::GetBorder() const {
    if (ring().own) return *ring().own;
    InterfaceLook* const look = InterfaceLook::Current();
    // A named ring without a current look falls back to the style's border.
    return ring().IsEmpty() || !look ? Style().border : look->Ring(ring().name);
}

void WidgetSurface::OnWake() { ShowRoom(); }

/*  What the style says of its object where the author says nothing.  */
void WidgetSurface::ShowRoom() {
    Rectangle* const rectangle = GetObject().GetRectangle();
    if (!rectangle) return;
    if (surface().IsEmpty()) return rectangle->SetSurface(std::nullopt);
    const SurfaceStyle& style = Style();
    // A height of 0 means as high as size: 40 and 0 give 40 by 40. A pad of 12 applies left and
    // right only.
    SurfaceRoom room{style.size, style.height ? style.height : style.size, style.leastWidth, std::nullopt};
    if (style.pad > 0) room.pad = Edges{style.pad, 0, style.pad, 0};
    rectangle->SetSurface(room);
    LookChanged();
}

}
