/*  Two players made of code play the whole game.  */
#include "play/Monkey.h"
#include "play/Riches.h"
#include "play/Visits.h"

namespace Quillfen::Liftora {
namespace {

bool IsLong() { return std::getenv("LONG_TESTS") != nullptr; }

class MonkeyTest : public testing::TestWithParam<int> {};

TEST_P(MonkeyTest, HeBreaksNothing) {
    constexpr int levels[] = {1, 4, 15, 40};
    const int seed = GetParam();
    Playthrough play(seed);
    play.hasOffers = true;
    play.AsPupil();
    if (const int level = levels[seed % std::size(levels)]; level > 1)
        play.PutSave(Playthrough::SaveOf({.level = level}));
    play.Enter();
    if (seed % 4 > 0) Give(play, Coins(50'000)), Give(play, RavUrora(2'000));
    Monkey(play, seed).Play(TimeSpan::FromMinutes(IsLong() ? 180 : 5));
}
INSTANTIATE_TEST_SUITE_P(Seed, MonkeyTest, testing::Range(0, IsLong() ? 8 : 4));

TEST(RegularTest, HeRisesAtThePaceThatTheBalanceReckons) {
    const char* const goal = std::getenv("REGULAR_TO");
    Playthrough play;
    play.AsPupil();
    Visits visits(play);
    visits.PlayToLevel(goal ? std::atoi(goal) : 5);
    EXPECT_THAT(play.warnings, testing::IsEmpty());
    EXPECT_THAT(play.errors, testing::IsEmpty());
}

}
}
