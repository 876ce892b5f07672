/*  Somebody else who plays the game.  */
#pragma once

#include "game/Common.h"

#include <string>

namespace Quillfen::Liftora {

enum class PlayerType { Stranger, Friend, Followee };

class Player {
public:
    std::string profileId;
    int level = 0;
    PlayerType type = PlayerType::Stranger;
};

}
