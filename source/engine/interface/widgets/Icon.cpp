/*
 * Makes the icon the content of its object's rectangle from waking until it is destroyed, and
 * turns a bound value into a choice: an object stays an object, and whatever else comes is taken
 * as a name.
 */
#include "engine/interface/widgets/Icon.h"

#include "engine/interface/Rectangle.h"

namespace engine {

IconChoice IconChoice::From(const Value& value) {
    if (value.GetObject()) return {{}, value};
    return {value.To<std::string>(), {}};
}

void Icon::OnWake() {
    if (Rectangle* const rectangle = GetObject().GetRectangle()) rectangle->SetContent(this);
}
void Icon::OnDestroyed() {
    if (Rectangle* const rectangle = GetObject().GetRectangle()) rectangle->SetContent(nullptr);
}

}
