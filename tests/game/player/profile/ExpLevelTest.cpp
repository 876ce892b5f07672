/*
 * Restores levels from saved values and adds experience, checking which level results and who is
 * told. All tests use one table: for level L, entry L - 1 is where the level begins and entry L
 * where it ends, so level 5 runs from 1000 to 1300.
 */
#include "game/player/profile/ExpLevel.h"

#include <gtest/gtest.h>

namespace Quillfen::Liftora {
namespace {

const std::vector<int> expTable{0, 10, 100, 500, 1000, 1300, 2000};

TEST(ExpLevelTest, ASavedLevelAndFractionOutweighTheSavedTotal) {
    const struct {
        int exp;
        double fraction;
        int level;
        int wantedExp, wantedLevel;
    } cases[] = {
        {7, 0.5, 5, 1150, 5},  {7, 0.9999, 5, 1299, 5}, {7, 0.25, 1, 2, 1},    {60, 0, 2, 60, 2},
        {600, 0, 2, 10, 2},    {3, 0, 4, 500, 4},       {2000, 0, 6, 2000, 6}, {7, 1, 6, 2000, 6},
        {7, 0.5, 99, 2000, 6}, {7, 0, 99, 2000, 6},     {7, 1e20, 2, 99, 2},
    };
    for (const auto& each : cases) {
        const ExpLevel restored(each.exp, Decimal(each.fraction), each.level, expTable, ExpLevel::LevelUp::Automatic);
        EXPECT_EQ(std::pair(restored.Experience(), restored.Level()), std::pair(each.wantedExp, each.wantedLevel))
            << each.fraction << " of level " << each.level;
    }
}

TEST(ExpLevelTest, SeveralLevelsAreToldOnceOrConfirmedOneByOne) {
    const Owned<Object> listener = Make<Object>();
    std::vector<int> told;
    ExpLevel player(0, 0, 1, expTable, ExpLevel::LevelUp::Automatic);
    player.leveledUp.Add(listener.get(), [&](int level) { told.push_back(level); });
    for (const int exp : {600, -600, std::numeric_limits<int>::max(), 5}) player.AddExp(exp);
    // 600 leads from level 1 straight to 4 and is told once. The negative amount tells nothing,
    // and after the last level there is nothing more to tell.
    EXPECT_EQ(told, (std::vector{4, 6}));
    EXPECT_EQ(player.NeedForNextLevel(), -1);

    ExpLevel trainer(0, 0, 1, expTable, ExpLevel::LevelUp::OnConfirmation);
    trainer.AddExp(150);
    trainer.LevelUpManually();
    const ExpLevel::State saved = trainer.GetAll();
    const ExpLevel loaded(saved.experience, saved.expFract, saved.realLevel, expTable,
                          ExpLevel::LevelUp::OnConfirmation, saved.level);
    // 150 is enough for level 3, but a single confirmation has raised the level to 2. Both levels
    // are saved, so the other step can still be confirmed after loading.
    EXPECT_EQ(std::tuple(loaded.Experience(), loaded.Level(), loaded.RealLevel()), std::tuple(150, 2, 3));
    EXPECT_TRUE(loaded.CanLevelUp());
}

}
}
