/*  Tables of the juice bar: the trees in its garden, and what is mixed from their fruit.  */
#pragma once

#include "engine/values/DateTime.h"
#include "game/player/economy/Cost.h"

#include <array>
#include <string>

namespace Quillfen::Liftora {

struct FruitTreeDefinition {
    std::string name;
    int unlockLevel = 0;
    CommodityType type; /* of its fruit */
    Cost::CostType costType = Cost::None;
    int costAmount = 0;
    CommodityType commodityType;
    int resourceCost = 0;
    int maxFruits = 0;
    TimeSpan regenTime;
    static void Describe(RecordType& record);

    Cost Price() const;
};

struct JuiceRecipesTableData {
    CommodityType id; /* the juice */
    int level = 0;
    std::string locId;
    int exerciseId = 0, exerciseCompleteId = 0; /* drinking it, and what comes after */
    Map<CommodityType, int> ingredients;
    int rewardCoins = 0, rewardExp = 0;
    TimeSpan makeTime, drinkTime;
    static void Describe(RecordType& record);

    /*  A fruit that the row names twice is paid twice, though `ingredients` lists its first count only.  */
    const Cost& Price() const { return price_; }
    std::string NameLocalized() const; /* Nothing shipped uses it yet. */

private:
    template <size_t place> void SetIngredient(CommodityType kind) { kinds_[place] = kind; }
    template <size_t place> void SetCount(int count) { AddIngredient(kinds_[place], count); }
    void AddIngredient(CommodityType kind, int count);

    Cost price_{Cost::ResourcesOnly};
    std::array<CommodityType, 4> kinds_; /* only used while the row is read */
};

}
