#include "engine/interface/widgets/Widget.h"

#include "engine/interface/binding/Bindings.h"

namespace engine {

void Widget::SizeChanged() { LookChanged(); }

void Widget::WriteBack() const {
    if (Bindings* const bindings = GetObject().Get<Bindings>()) bindings->WriteBack();
}

}
