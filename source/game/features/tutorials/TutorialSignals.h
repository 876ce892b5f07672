/*
 * Declares the signals that start a tutorial by name and those, without a value, that tell of its
 * progress.
 */
#pragma once

#include "engine/container/Signal.h"
#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora::Signals {

/*  Starts the tutorial of that name.  */
class ForceTutorialStart : public Signal<std::string> {};
class OnTutorialStarted : public Signal<> {};
class OnTutorialFinished : public Signal<> {};
class InitialTutorialsFinished : public Signal<> {};

}
