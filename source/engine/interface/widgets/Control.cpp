#include "engine/interface/widgets/Control.h"

#include "engine/interface/widgets/Group.h"

namespace engine {

bool Control::CanBeUsed() const { return IsEnabled() && Group::IsInteractive(GetObject()); }

}
