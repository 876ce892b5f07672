/*  All features of the game, in the order of their folders. See Feature.  */
#pragma once

#include "game/Common.h"

namespace engine {
class Context;
}

namespace Quillfen::Liftora {
enum class GameMode;
}

namespace Quillfen::Liftora::Features {

/*  Everything that files, saves and contexts may name. It is harmless to call this twice.  */
void RegisterClasses();
void BindApp(Context& app);
void BindGym(Context& gym, GameMode mode);
void PrepareLogic(Context& gym, GameMode mode);

}
