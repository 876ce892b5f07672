/*  Somebody else who plays the game.  */
#pragma once

#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

class Player {
public:
    std::string profileId;
};

}
