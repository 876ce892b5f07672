/*  The game's code uses the engine's names as its own. A class of the game with the same name goes first.  */
#pragma once

namespace engine {}
namespace Quillfen::Liftora {
using namespace engine;
}
