/*  Touches on the gym that nothing in it has taken.  */
#pragma once

#include "engine/container/Signal.h"
#include "engine/pointer/Gestures.h"
#include "game/Common.h"

namespace Quillfen::Liftora::Signals {

class UserTouchedScreen : public Signal<Gesture> {};
class UserTappedOnScreen : public Signal<Gesture> {};

}
