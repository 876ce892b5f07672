/*
 * Draws rewards from a weighted box with dice that return one chosen share, which decides both the
 * row and the amount within its range.
 */
#include "game/features/dailybonus/DailyBonusTables.h"

#include "engine/LogLines.h"
#include "engine/values/Random.h"

#include <gtest/gtest.h>

namespace Quillfen::Liftora {

namespace {
struct LoadedDice : Random {
    double share = 0;
    uint32_t Next() override { return static_cast<uint32_t>(share * UINT32_MAX); }
};
}

TEST(DailyBonusBox, GivesRewardsByWeightAndAmountsWithBothEnds) {
    const DailyBonusBox box{
        {{1, 0, 9, 9, "Coins"}, {1, 2, 10, 20, "Coins"}, {1, 1, 3, 3, "Bucks"}, {1, 1, 1, 4, "Expand_01"}}};
    // The weights 0, 2, 1 and 1 add up to 4. A share of 0.49 lands at 1.96, within the second row,
    // and picks 15 from 10 to 20; 0.51 lands at 2.04, in the third.
    const std::pair<double, Cost> cases[] = {
        {0, Cost(Cost::CoinsOnly, 10)},
        {0.49, Cost(Cost::CoinsOnly, 15)},
        {0.51, Cost(Cost::BucksOnly, 3)},
        {1, Cost(CommodityType::Brick, 4)},
    };
    LoadedDice dice;
    const UseRandom use(dice);
    for (const auto& [share, expected] : cases) {
        dice.share = share;
        EXPECT_EQ(box.GetRandomReward()->GetReward(), expected) << share;
    }

    LogLines log;
    // A box whose only row weighs 0 gives nothing and logs one line.
    EXPECT_EQ(DailyBonusBox{{box.rewards[0]}}.GetRandomReward(), nullptr);
    EXPECT_EQ(log.lines.size(), 1u);
}

}
