#include "engine/interface/widgets/Widget.h"

namespace engine {

void Widget::SizeChanged() { LookChanged(); }

}
