/*  While a gym runs and the configuration "check_connection" asks for it, the game looks again and again whether the
    internet can be reached, and tells the player when it cannot.  */
#pragma once

#include "game/Common.h"

namespace engine {
class Context;
}

namespace Quillfen::Liftora {

/*  Binds InternetChecker and ConnectionCheckWrapper in the context of a gym, and begins. It ends with the gym.  */
void InstallConnectionCheck(Context& gym);

}
