/*
 * Fills every configurable object from the shipped tables and demands that this happens without a
 * line in the log. It is the check that a change to the content still fits the code that reads it.
 */
#include "game/configuration/DataTables.h"

#include "engine/LogLines.h"
#include "game/career/CareerConfig.h"
#include "game/configuration/Configured.h"
#include "game/economy/StorageDataConfig.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

namespace Quillfen::Liftora {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
/*  Everything that the game fills from the configuration.  */
struct AllConfigurables {
    DataTables tables;
    StorageDataConfig storage;
    CareerConfig career;
    WheelOfFortuneConfig wheel;

    explicit AllConfigurables(Configured& configured) {
        // The objects are filled in this order, one after the other, with the tables first.
        for (IConfigurable* const object : std::initializer_list<IConfigurable*>{&tables, &storage, &career, &wheel})
            configured.Fill(*object);
    }
};
}

TEST(ShippedTables, LoadWithoutAWarning) {
    // Declared first, so that lines logged while the configuration is set up count too.
    LogLines log;
    Configured configured;
    const AllConfigurables all(configured);
    EXPECT_THAT(log.all, IsEmpty());
    EXPECT_EQ(all.tables.exercises.Size(), 105u);
    printf("%zu %zu %zu %d\n", all.tables.exercises.Size(), all.tables.estateTypes.Size(), all.tables.specialOffers.size(), all.career.general.levelToStart);
}

}
