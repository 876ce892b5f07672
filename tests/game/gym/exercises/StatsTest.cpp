/*
 * Checks the grades of training values and which type counts as the strongest, above all where
 * values are equal.
 */
#include "game/gym/exercises/Stats.h"

#include <gtest/gtest.h>

namespace Quillfen::Liftora {

TEST(Stats, AreGraded) {
    // Both ends of each grade are listed: 1 to 10, 11 to 24, 25 to 40, and from 41 on.
    const std::pair<int, int> cases[] = {{0, 0}, {1, 1}, {10, 1}, {11, 2}, {24, 2}, {25, 3}, {40, 3}, {41, 4}};
    for (const auto& [value, grade] : cases) EXPECT_EQ(Stats::NormalizedValue(value), grade) << value;
}

TEST(Stats, TellWhatIsTrainedMost) {
    const Stats stats(0, 3, 3, 0);
    EXPECT_EQ(stats.Type(), ExerciseType::Torso);
    EXPECT_EQ(stats.GetMaxStat(), (Stats::StatValue{ExerciseType::Torso, 3}));
    EXPECT_EQ(Stats().Type(), ExerciseType::Unknown);

    // Three of the four values are equal, so the expected order also settles how ties fall.
    const auto sorted = Stats(5, 5, 1, 5).GetSorted();
    const ExerciseType expected[] = {ExerciseType::Torso, ExerciseType::Cardio, ExerciseType::Legs, ExerciseType::Arms};
    for (size_t at = 0; at < sorted.size(); ++at) EXPECT_EQ(sorted[at].type, expected[at]) << at;
}

}
