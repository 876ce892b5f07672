/*  The track of the growth fund: rewards by the player's level, in a regular and a premium line.  */
#pragma once

#include "game/player/economy/Currency.h"

#include <string>
#include <vector>

namespace Quillfen::Liftora {

struct GrowthFundReward {
    enum class RewardType { Coins, RavUrora, Item, Platinum, Resource };
    RewardType rewardType = RewardType::Coins;
    std::string spritePath; /* only its last name counts */
    int amount = 0;
    bool isPremium = false;

    /*  Throws for an item or a resource: the record does not say which.  */
    Currency Money() const { return {MoneyNamed(NameOf(rewardType)), amount}; }
};

struct GrowthFundData {
    std::string id; /* saves know it by this */
    int level = 0;
    GrowthFundReward reward;
};

struct GrowthFundDataBase {
    /*  Sorted by level. A reward that cannot be paid, or whose id is taken, is left out with a line in the log.  */
    static std::vector<GrowthFundData> GetBattlePassFromDataBase();
};

}
