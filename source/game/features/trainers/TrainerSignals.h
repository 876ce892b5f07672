/*  What happens to trainers.  */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

/* Declares the signal for a trainer's changed name, which carries his handle and a string. */
class IPersonTrainerInfo;

}

namespace Quillfen::Liftora::Signals {

class TrainerChangedNameSignal : public Signal<Handle<IPersonTrainerInfo>, std::string> {};

}
