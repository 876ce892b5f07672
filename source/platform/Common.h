/*  The outside world as the game asks for it. The platform uses the engine's names as its own.  */
#pragma once

namespace engine {}
namespace platform {
using namespace engine;
}
