/*  What layout needs to know of a widget: its preferred size. Widgets hand this to their rectangle when they wake,
    and tell it when the size has changed:

        GetObject().GetRectangle()->SetContent(this);
        GetObject().GetRectangle()->Changed();  */
#pragma once

#include "engine/interface/Place.h"

#include <optional>

namespace engine {

class Content {
public:
    virtual ~Content() = default;
    /*  An object with nothing to show takes neither room nor gap.  */
    virtual bool IsEmpty() const = 0;
    virtual float Width() const = 0;
    /*  A text is asked with the width that it got, everything else with the one that was wanted for it.  */
    virtual float HeightFor(float width) const = 0;
    /*  A text gives way where a row is too narrow.  */
    virtual bool IsText() const { return false; }
};

/*  What a surface says of its object where the author says nothing.  */
struct SurfaceRoom {
    std::optional<float> width, height;
    float leastWidth = 0;
    std::optional<Edges> pad{};
};

}
