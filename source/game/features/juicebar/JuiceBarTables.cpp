/*
 * Maps the columns of the tree and recipe tables to their fields and turns them into prices and
 * ingredients. The quoted names must match the column headings, spaces and capitals included. A
 * recipe's ingredients do not go straight into fields: setters receive their cells, and
 * AddIngredient() adds each to the price and the list.
 */
#include "game/features/juicebar/JuiceBarTables.h"

#include "engine/records/RecordType.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/Loc.h"

namespace Quillfen::Liftora {

void FruitTreeDefinition::Describe(RecordType& record) {
    record.Field("Name", &FruitTreeDefinition::name);
    record.Field("Unlock Level", &FruitTreeDefinition::unlockLevel);
    record.Field("Type", &FruitTreeDefinition::type);
    record.Field("Cost Type", &FruitTreeDefinition::costType);
    record.Field("Cost", &FruitTreeDefinition::costAmount);
    record.Field("Resource Type", &FruitTreeDefinition::commodityType);
    record.Field("Resource Cost", &FruitTreeDefinition::resourceCost);
    record.Field("Max Fruits", &FruitTreeDefinition::maxFruits);
    record.Field("Regen Time", &FruitTreeDefinition::regenTime);
}

Cost FruitTreeDefinition::Price() const {
    constexpr int level = 1;
    Cost price(costType, costAmount, level);
    // A tree may cost money and a resource together; both go into one Cost, which the planting
    // code asks whether it is free.
    price.AddResource(commodityType, resourceCost);
    return price;
}

void JuiceRecipesTableData::Describe(RecordType& record) {
    record.Field("id", &JuiceRecipesTableData::id);
    record.Field("level", &JuiceRecipesTableData::level);
    record.Field("loc_id", &JuiceRecipesTableData::locId);
    record.Field("exercise_id", &JuiceRecipesTableData::exerciseId);
    record.Field("exercise_complete_id", &JuiceRecipesTableData::exerciseCompleteId);
    record.Field("reward_coins", &JuiceRecipesTableData::rewardCoins);
    record.Field("reward_exp", &JuiceRecipesTableData::rewardExp);
    record.Field("make_time", &JuiceRecipesTableData::makeTime);
    record.Field("drink_time", &JuiceRecipesTableData::drinkTime);
    // Kind and count stand in separate columns. The columns count from 1, the setters' slots from
    // 0, so ingredient_4 belongs to slot 3.
    record.Cell("ingredient_1", &JuiceRecipesTableData::SetIngredient<0>);
    record.Cell("ingredient_1_count", &JuiceRecipesTableData::SetCount<0>);
    record.Cell("ingredient_2", &JuiceRecipesTableData::SetIngredient<1>);
    record.Cell("ingredient_2_count", &JuiceRecipesTableData::SetCount<1>);
    record.Cell("ingredient_3", &JuiceRecipesTableData::SetIngredient<2>);
    record.Cell("ingredient_3_count", &JuiceRecipesTableData::SetCount<2>);
    record.Cell("ingredient_4", &JuiceRecipesTableData::SetIngredient<3>);
    record.Cell("ingredient_4_count", &JuiceRecipesTableData::SetCount<3>);
}

void JuiceRecipesTableData::AddIngredient(CommodityType kind, int count) {
    // A recipe need not use all four slots: one with no count or no active kind adds nothing.
    if (count <= 0 || !kind.IsActive()) return;
    price_.AddResource(kind, count);
    if (ingredients.Has(kind))
        Debug::LogError("JuiceRecipesTableData : ingredient already added, skipping.. ({0} in {1})", kind.Id(),
                        id.Id());
    else
        ingredients.Set(kind, count);
}

std::string JuiceRecipesTableData::NameLocalized() const { return Loc::Get(locId); }

}
