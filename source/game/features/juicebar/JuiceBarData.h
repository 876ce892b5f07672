/*  What is saved of the juice bar's orders and trees.  */
#pragma once

#include "game/core/util/TimerFloat.h"
#include "game/player/economy/CommodityType.h"

#include <optional>

namespace Quillfen::Liftora {

struct JuiceOrder {
    CommodityType id; /* the juice */
    TimerFloat time;
    static void Describe(RecordType& record);
};

struct FruitTree {
    bool unlocked = false;
    std::optional<TimerFloat> maxFruitsRegenTimer;
    int numFruits = 0;
    static void Describe(RecordType& record);
};

}
