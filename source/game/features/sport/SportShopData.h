/*  A summary of the sport shop: for each supply what it costs, what it trains, and how much of it the player has.  */
#pragma once

#include "game/features/sport/SportShopSaveModel.h"
#include "game/features/sport/SportTables.h"

namespace Quillfen::Liftora {

class IStorage;

struct SportShopItemInfo {
    std::string forTrainingSportsmanIcon, trainingResultSportsmanIcon;
    ItemPrice buyItemCost;
    CooldownStackInfo baseCooldownStack{.count = 0, .stackSize = 3}, currentCooldownStack;
    float cooldownTimeSeconds = 60;
    int countAtStorage = 0;

    /*  The best stocked comes first.  */
    bool operator<(const SportShopItemInfo& other) const { return countAtStorage > other.countAtStorage; }
};

struct SportShopResourceLogic : SportShopItemInfo {
    std::string itemIcon;

    SportShopResourceLogic(const SportResourceConfig& config, const IStorage& storage);
};

/*  The shop as a whole. Nothing shipped uses it yet.  */
struct SportShopData {
    std::vector<SportShopResourceLogic> shopResources;

    static const std::vector<SportEquipConfig>& TrainersItems();
    static const std::vector<SportResourceConfig>& ConsumablesItems();
};

}
