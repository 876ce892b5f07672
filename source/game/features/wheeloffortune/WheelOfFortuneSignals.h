/*  The lucky wheel.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

namespace Quillfen::Liftora {
class Reward;
}

namespace Quillfen::Liftora::Signals {

/*  The wheel has come to rest, with that place of the prizes under its pointer.  */
class WheelOfFortuneSpinFinished : public Signal<int> {};
class WheelOfFortunePrizeReceived : public Signal<const Reward&> {};
class WheelOfFortuneChangeFreeSpin : public Signal<> {};

}
