/*  What happens to the rooms.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora::Signals {

class StyleUpdated : public Signal<> {};

}
