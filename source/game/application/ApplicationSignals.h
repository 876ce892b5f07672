/*  What happens to the program as a whole.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora::Signals {

/*  True when the game goes to the background, false when it comes back.  */
class ApplicationPausedSignal : public Signal<bool> {};
class ApplicationFocusSignal : public Signal<bool> {};

}
