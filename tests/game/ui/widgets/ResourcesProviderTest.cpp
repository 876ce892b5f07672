/*
 * Looks up a picture for the exercises, floors and walls of the real tables, so a new table row
 * without one fails here.
 */
#include "game/ui/widgets/ResourcesProvider.h"

#include "engine/LogLines.h"
#include "game/core/config/Configured.h"
#include "game/core/config/DataTables.h"

#include <gtest/gtest.h>

namespace Quillfen::Liftora {

TEST(ResourcesProvider, HasAPictureOfEverythingInTheTables) {
    Configured configured;
    DataTables tables;
    configured.Fill(tables);
    // Made after the tables are filled, so it counts only what the lookups log: one line, although
    // both 99 and -3 are unknown.
    LogLines log;
    for (const auto& [id, exercise] : tables.exercises)
        EXPECT_NE(ResourcesProvider::GetExerciseIcon(exercise->icon), "") << exercise->locNameId;
    for (const InteriorShopConfig& floor : tables.floorShop)
        EXPECT_TRUE(ResourcesProvider::FloorExists(floor.id)) << floor.id;
    for (const InteriorShopConfig& wall : tables.wallShop)
        EXPECT_TRUE(ResourcesProvider::WallExists(wall.id)) << wall.id;
    EXPECT_FALSE(ResourcesProvider::WallExists(99));
    EXPECT_EQ(ResourcesProvider::GetFloorSprite(7), "model:tile_07");
    EXPECT_EQ(ResourcesProvider::GetExerciseIcon(-3), "");
    EXPECT_EQ(log.lines.size(), 1u);
}

}
