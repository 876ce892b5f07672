#pragma once

#include "game/player/economy/CommodityType.h"

namespace Quillfen::Liftora {

/*  A level of the player: the experience with which it begins, and what it brings.  */
struct PlayerLevelData {
    int exp = 0;
    int reward = 0;
    int dailyquestCoins = 0, dailyquestExp = 0;
    int lvl = 0;
    CommodityType resource1, resource2;
    static void Describe(RecordType& record);
};

}
