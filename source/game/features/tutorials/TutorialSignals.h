#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora::Signals {

/*  By its name.  */
class ForceTutorialStart : public Signal<std::string> {};
class OnTutorialStarted : public Signal<> {};
class OnTutorialFinished : public Signal<> {};
class InitialTutorialsFinished : public Signal<> {};

}
