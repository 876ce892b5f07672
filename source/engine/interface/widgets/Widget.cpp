/*
 * Passes a widget's changes to its own object's other parts: look and size to the rectangle,
 * values to the bindings. Where one is absent, nothing happens.
 */
#include "engine/interface/widgets/Widget.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/binding/Bindings.h"

namespace engine {

void Widget::LookChanged() {
    if (Rectangle* const rectangle = GetObject().GetRectangle()) rectangle->LookChanged();
}

void Widget::SizeChanged() {
    if (Rectangle* const rectangle = GetObject().GetRectangle()) rectangle->Changed();
}

void Widget::WriteBack() const {
    if (Bindings* const bindings = GetObject().Get<Bindings>()) bindings->WriteBack();
}

}
