/*
 * Parses single rows of a recipe table and checks the fruit they cost and the number of lines
 * logged on the way.
 */
#include "game/features/juicebar/JuiceBarTables.h"

#include "engine/LogLines.h"
#include "engine/records/Table.h"

#include <gtest/gtest.h>

namespace Quillfen::Liftora {

TEST(JuiceRecipes, CostAllTheFruitThatTheyName) {
    using Fruits = Map<CommodityType, int>;
    const std::string columns = "ingredient_1,ingredient_1_count,ingredient_2,ingredient_2_count\n";
    // A count of 0 or a missing name adds nothing and is not logged. The same fruit named twice is
    // summed, 2 + 5 = 7, with one line in the log.
    const std::tuple<const char*, Fruits, size_t> cases[] = {
        {"Fruit_02,2,Fruit_01,1", {{CommodityType::Banana, 2}, {CommodityType::Apple, 1}}, 0},
        {"Fruit_01,0,,3", {}, 0},
        {"Fruit_01,2,Fruit_01,5", {{CommodityType::Apple, 7}}, 1},
    };
    for (const auto& [row, fruits, complaints] : cases) {
        LogLines log;
        EXPECT_EQ(Table(columns + row).Rows<JuiceRecipesTableData>().at(0).Price().resources, fruits) << row;
        EXPECT_EQ(log.lines.size(), complaints) << row;
    }
}

}
