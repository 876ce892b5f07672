/*  Two players made of code play the whole game.  */
#include "play/Monkey.h"
#include "play/Regular.h"
#include "play/Riches.h"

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
    const auto [level, least, most] = IsLong() ? std::tuple(8, 19, 37) : std::tuple(4, 3, 9); // minutes
    Playthrough play;
    play.AsPupil();
    play.Enter();
    const TimeSpan taken = Regular(play).PlayToLevel(level, TimeSpan::FromMinutes(most));
    play.Picture("his-gym");
    std::printf("The regular has reached level %d in %.1f minutes\n", level, taken.Seconds() / 60);
    EXPECT_GT(taken.Seconds() / 60, least);
    EXPECT_THAT(play.errors, testing::IsEmpty());
}

}
}
