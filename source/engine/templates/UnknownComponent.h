/*  Stands for a component whose class this program does not know.  */
#pragma once

#include "engine/objects/Component.h"

namespace engine {

class UnknownComponent : public Component {};

}
