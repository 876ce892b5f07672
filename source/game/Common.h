/*  The game's classes stand in Quillfen::Liftora itself, whatever their feature, so that features can speak of each
    other. Only names that several things bear have a space of their own, such as Signals. The names of the engine and
    of the platform are used like the game's own; a class of the game with the same name goes first.  */
#pragma once

#include "platform/Common.h"

namespace engine {
class RecordType; // records need no more of it
}

namespace Quillfen::Liftora {
using namespace engine;
using namespace platform;
}
